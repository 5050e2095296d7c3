namespace Kit;

/// <summary>Lets the player step through many choices, such as levels or weeks, with an arrow on each side.</summary>
public sealed class Stepper : Widget
{
    readonly ButtonHold _back, _forward;
    readonly Label _name, _note;

    /// <param name="height">Height of the row: 132 with a note below the name, 72 without.</param>
    public Stepper(float height = 132)
    {
        this.Sized(ModalFrame.Width, height);
        Add(Pieces.Row().Fill());
        _name = Add(Pieces.Text(Styles.Heading, align: Align.Center).Fill(140, 0, 140, 4));
        _note = Add(Pieces.Text(Styles.Small, align: Align.Center).Fill(140, height / 2 + 8, 140, 12));
        float side = height > 100 ? 96 : height;
        _back = Add(Arrow(side, 0, -1));
        _forward = Add(Arrow(side, 1, 1));
    }

    /// <summary>Raised with -1 for the previous choice, and with 1 for the next one.</summary>
    public event Action<int>? Stepped;

    public Stepper Show(string name, string note = "", bool hasLess = true, bool hasMore = true)
    {
        (_name.Text, _note.Text, _back.Visible, _forward.Visible) = (name, note, hasLess, hasMore);
        _name.Fill(140, 0, 140, note.Length > 0 ? 40 : 4);
        return this;
    }

    /// <summary>Creates the arrow at one end of the row.</summary>
    ButtonHold Arrow(float side, float end, int step) =>
        Pieces.StepButton("icons/arrow", () => Stepped?.Invoke(step), isMirrored: step < 0).Named(step < 0 ? "back" : "forward")
            .Anchored(end, 0.5f, side, side, -step * SizeDelta.Y / 2);
}
