namespace Kit;

/// <summary>Where the player leaves the road: it fills the window, without tabs, and has its own way back.</summary>
public abstract class PlaceFrame : Modal
{
    const float FromEdge = 62, FromTop = 60, SignWidth = 372, SignHeight = 68;

    /// <param name="name">On a wooden sign; without one there is none.</param>
    /// <param name="land">A drawing of art/lands.</param>
    /// <param name="clothTop">Where the cloth begins; none for a picture alone.</param>
    protected PlaceFrame(string name, string land, float? clothTop = null)
    {
        Scenery = Add(new Scenery(land, clothTop));
        if (name.Length > 0) Add(new Sign(name, SignHeight, SignWidth).Tied(0.5f, 1, 0, -FromTop));
        Add(Pieces.CloseButton(Close).Anchored(1, 1, 92, 92, -FromEdge, -FromTop));
    }

    public override bool IsOpaque => true;
    protected internal override ViewAnimation Animation => ViewAnimation.None;

    protected Scenery Scenery { get; }
    protected Widget Picture => Scenery.Picture;
    protected Widget Cloth => Scenery.Cloth;

    /// <summary>Explains the place, from the upper left corner.</summary>
    protected void AddHelp(Action explain) => Add(Pieces.HelpButton(explain).Anchored(0, 1, 84, 84, FromEdge, -FromTop));

    /// <summary>Buttons at the lower edge, the wider the more they matter.</summary>
    protected void AddButtons(params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons) => Scenery.AddButtons(72, buttons);

    protected virtual void Close() => UIService.CloseModal(this);
}
