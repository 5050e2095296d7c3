namespace Kit;

/// <summary>Numbers for damage and healing, which rise over the battle and fade. Touches pass through.</summary>
public sealed class FloatingNumbers : Widget
{
    public static readonly TextStyle
        Hit = new(40, Weight.Bold, Palette.Text, 5, null, 3),
        Critical = new(62, Weight.Bold, Color.Parse("#FFD94D"), 6, null, 3),
        Loss = new(32, Weight.Bold, Palette.Loss, 4, null, 3),
        Heal = new(34, Weight.Bold, Color.Parse("#8FF06A"), 4, null, 3),
        Skill = new(52, Weight.Bold, Color.Parse("#FF9A3C"), 6, null, 3);

    /// <summary>Greatest number of texts at once. More would hide the fight.</summary>
    const int Most = 6;
    const float Settle = 0.1f, Life = 0.6f, Fade = 0.2f, Rise = 70;

    readonly Queue<Label> _shown = [];

    /// <param name="place">Position on the canvas.</param>
    public void Show(string text, TextStyle style, Vector2 place)
    {
        if (_shown.Count >= Most) End(_shown.Peek());
        var label = this.Spare(() => new Label(style) { Align = Align.Center, Shrinks = false });
        _shown.Enqueue(label);
        (label.Text, label.Style) = (text, style);
        label.Object.SetAsLastSibling();
        label.Anchored(0, 0, 300, 80);
        var start = SceneObject.ToLocal(Object.World, place) - new Vector2(Rect.Left, Rect.Bottom);
        Tween.Run(label, "float", Life, t =>
        {
            float time = t * Life;
            label.AnchoredPosition = start + new Vector2(0, Rise * Ease.QuadOut.At(t));
            label.Object.Scale = new Vector2(1 + 0.35f * Math.Max(0, 1 - time / Settle));
            label.Alpha = Math.Min(1, (Life - time) / Fade);
        }, Ease.Linear).Then(() => End(label));
    }

    void End(Label label)
    {
        // All texts last equally long, so the oldest one is always the next to end.
        Tween.Kill(label);
        label.Visible = false;
        if (_shown.Count > 0 && _shown.Peek() == label) _shown.Dequeue();
    }

    protected override void OnDisabled()
    {
        while (_shown.Count > 0) End(_shown.Peek());
    }
}
