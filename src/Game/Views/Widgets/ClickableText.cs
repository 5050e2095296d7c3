using Utils;

namespace UI;

/// <summary>Text in which the coloured words can be tapped. Each word is underlined where it first appears.</summary>
public sealed class ClickableText : Widget
{
    const float LineHeight = 1.2f, Thickness = 0.1f;

    readonly Label _textTarget;
    ClickableTextDescriptionMessage _message = new(0, "", []);
    Action<int, int>? _onClickAction;

    public ClickableText(TextStyle style)
    {
        IsTouchTarget = true;
        _textTarget = Add(new Label(style) { Wraps = true, Across = Across.Top, LineSpacing = 1.05f }.Fill());
    }

    protected override bool TakesClicks => true;

    /// <summary>A tap beside these words is for the widget below.</summary>
    protected override bool Covers(Vector2 point) => base.Covers(point) && TextDetectCharacterHelper.FindLinkInTouchText(_textTarget, point) != null;

    /// <param name="onClickAction">Called with the id of the described item, and with the number of the tapped word.</param>
    public void InitData(ClickableTextDescriptionMessage message, Action<int, int> onClickAction)
    {
        (_message, _onClickAction) = (message, onClickAction);
        _textTarget.Text = message.Content;
        UpdateUnderLine();
    }

    protected override void OnResized() => UpdateUnderLine();

    protected override void OnTap(Vector2 point)
    {
        string? word = TextDetectCharacterHelper.FindLinkInTouchText(_textTarget, point);
        if (word == null || !_message.TextClickableMapping.TryGetValue(word, out int value)) return;
        BaseButtonUI.PlayClick();
        _onClickAction?.Invoke(_message.Id, value);
    }

    /// <summary>A word that is broken between two lines gets a bar on each.</summary>
    void UpdateUnderLine()
    {
        // This comes first, since the layout may resize the text, which calls this method again.
        var layout = _textTarget.Layout;
        foreach (var bar in _textTarget.Object.Children) bar.Active = false;
        foreach (var (start, end, _) in TextDetectCharacterHelper.GetLinkPosition(_message.Content, _message.TextClickableMapping.Keys))
        {
            if (start < 0) continue;
            var letters = layout.Characters.Take(start..end).Where((_, i) => _message.Content[start + i] != ' ');
            foreach (var line in letters.GroupBy(letter => letter.Line))
            {
                var last = line.Last();
                float left = line.First().X, size = layout.Style.Size;
                var bar = _textTarget.Spare(() => new Image { Tint = Palette.Maximum });
                bar.At(left, size * LineHeight - last.Y, last.X + last.Width - left, size * Thickness);
            }
        }
    }
}
