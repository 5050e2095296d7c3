using Utils;

namespace UI;

/// <summary>Lines of text in which some words can be tapped: those in a colour of their own. The first of each is underlined.</summary>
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

    /// <summary>A tap beside its words is for what lies below.</summary>
    protected override bool Covers(Vector2 point) => base.Covers(point) && TextDetectCharacterHelper.FindLinkInTouchText(_textTarget, point) != null;

    /// <param name="onClickAction">Gets the id of what is described, and that to which the word leads.</param>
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

    /// <summary>A word that goes on in the next line has a bar in each.</summary>
    void UpdateUnderLine()
    {
        // Laying it out may resize it, and that leads here once more.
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
