namespace Story;

/// <summary>
/// A picture of the story, with a frame and a text. It fades in and grows a little while the player reads, and one thing in it moves.
/// </summary>
public sealed class StoryPageUnit : Widget
{
    const float _fadeInDuration = 0.5f, _timeShowWithSentence = 2, _timeShowWithoutSentence = 1;
    const float Inset = 20, Drift = 0.02f, SentenceHeight = 78, SentenceMargin = 16;

    readonly Label? _sentence;
    float _time;

    /// <param name="sentence">Key of the text; empty for a picture without text.</param>
    /// <param name="corner">Corner for the text: 0 0 is lower left, 1 1 upper right.</param>
    public StoryPageUnit(string sentence, Vector2 corner)
    {
        Alpha = 0;
        Picture = Add(new Widget { Clips = true }.Fill(Inset, Inset, Inset, Inset)).Add(new Widget().Fill());
        Add(new Image("story/frame").Fill());
        if (sentence == "") return;
        _sentence = Add(new Image("story/caption") { Pivot = corner })
            .Add(Pieces.Text(new TextStyle(32, Weight.SemiBold, Palette.OnGold), GetLocalizedString(sentence), Align.Center)
            .Fill(SentenceMargin, 0, SentenceMargin, 7));
    }

    /// <summary>The widget inside the frame. Positions count from its upper left corner, and everything beyond the frame is cut off.</summary>
    public Widget Picture { get; }

    /// <summary>Called each frame with the seconds since the picture appeared.</summary>
    public Action<float>? Moves { private get; set; }

    /// <summary>Shows the picture. The task is done when the player has had time to read it.</summary>
    /// <param name="isLast">Whether this is the page's last picture. It needs no reading time, since the page stays for a while.</param>
    public async Task Show(bool isLast, CancellationToken cancel)
    {
        Tween.Run(this, "fade", _fadeInDuration, t => Alpha = t);
        float read = _sentence != null ? _timeShowWithSentence : _timeShowWithoutSentence;
        Tween.Run(this, "drift", _fadeInDuration + read + 1, t => Picture.Object.Scale = new Vector2(1 + Drift * t), Ease.Linear);
        await Wait.RealSeconds(isLast ? _fadeInDuration : _fadeInDuration + read, cancel);
    }

    public void ShowNow()
    {
        Tween.Kill(this, "fade");
        Alpha = 1;
    }

    protected override void OnResized()
    {
        if (_sentence?.Parent is not { Pivot: var corner } caption) return;
        // The text is never wider than its picture.
        float width = Math.Min(_sentence.FullWidth + 2 * SentenceMargin, Size.X - 2 * Inset);
        caption.Anchored(corner.X, corner.Y, width, SentenceHeight, (1 - 2 * corner.X) * (Inset + 2), (1 - 2 * corner.Y) * Inset);
    }

    protected override void OnUpdate(float seconds)
    {
        if (Alpha > 0) Moves?.Invoke(_time += Loop.RealStep);
    }
}
