/*
 * Keeps one line of typed text in a label and shows a second label as a hint while it is empty. A
 * tap stores the field in Touch.Focus, and Type edits Text by one character at a time. The setter
 * of Text cuts the value, updates both labels and raises TextChanged last, so handlers see the new
 * state.
 */
using System.Numerics;

namespace Engine;

/// <summary>One line of text that the player writes.</summary>
public sealed class InputField : Widget
{
    const float Margin = 24;
    readonly Label _label, _hint;

    public InputField(TextStyle style, string hint, Color hintColor)
    {
        IsTouchTarget = true;
        Clips = true;
        _label = Add(new Label(style) { Markup = false }.Fill(Margin, 0, Margin));
        _hint = Add(new Label(style with { Color = hintColor }, hint).Fill(Margin, 0, Margin));
    }

    public event Action<string>? TextChanged;
    public event Action? Submitted;

    public int MaxLength { get; init; } = 64;

    /// <summary>Keeps the keyboard even if the player taps elsewhere or submits the text, until <see cref="LoseFocus"/> is called.</summary>
    public bool KeepsFocus { get; set; }

    public string Text
    {
        get => _label.Text;
        set
        {
            // The length counts UTF-16 units, and the cut doesn't split a surrogate pair: with 64,
            // a pair at indices 63 and 64 is dropped whole, which leaves 63.
            if (value.Length > MaxLength) value = value[..(char.IsSurrogatePair(value, MaxLength - 1) ? MaxLength - 1 : MaxLength)];
            // Compared after the cut, so a value that is merely cut back to the old text raises no
            // event.
            if (_label.Text == value) return;
            _label.Text = value;
            _hint.Visible = value.Length == 0;
            TextChanged?.Invoke(value);
        }
    }

    public bool HasFocus => Touch.Focus == this;

    protected internal override bool TakesClicks => true;
    protected internal override void OnTap(Vector2 point) => Focus();
    protected override void OnDisabled() => LoseFocus();

    public void Focus() => Touch.Focus = this;

    public void LoseFocus()
    {
        // Another field may have the focus by now and must keep it.
        if (HasFocus) Touch.Focus = null;
    }

    public void Type(char character)
    {
        if (character is '\r' or '\n')
        {
            if (!KeepsFocus) LoseFocus();
            // Raised after the focus is given up, so a handler can call Focus and keep it.
            Submitted?.Invoke();
        }
        else if (character == '\b') Text = Text[..^(Text.Length > 1 && char.IsLowSurrogate(Text[^1]) ? 2 : Math.Min(1, Text.Length))];
        else if (!char.IsControl(character)) Text += character;
    }

    protected override void OnDrawOver(Painter painter, float alpha)
    {
        if (!HasFocus || Loop.RealTime % 1 > 0.55) return;
        // In an empty field, the cursor stands before the hint.
        float x = Math.Min(LaidOut.Left + Margin + (Text.Length == 0 ? -7 : _label.Layout.Size.X + 3), LaidOut.Right - 8), size = _label.Style.Size;
        var color = _label.Color.Fade(alpha);
        painter.DrawQuad(Object.World, new Rect(x, LaidOut.Center.Y - size * 0.6f, 4, size * 1.2f), color, color, color, color);
    }
}
