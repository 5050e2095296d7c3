namespace Kit;

/// <summary>A modal for a place such as the orchard. It fills the window and covers the tabs.</summary>
public abstract class PlaceFrame : Modal
{
    const float FromEdge = 62, FromTop = 60, SignWidth = 372, SignHeight = 68;

    /// <param name="name">Name on the wooden sign; empty for no sign.</param>
    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="clothTop">Distance from the window's top to the wine-red cloth; null for no cloth.</param>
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

    protected void AddHelp(Action explain) => Add(Pieces.HelpButton(explain).Anchored(0, 1, 84, 84, FromEdge, -FromTop));

    /// <summary>Adds buttons at the lower edge, each with its share of the width.</summary>
    protected void AddButtons(params ReadOnlySpan<(BaseButtonUI Button, float Share)> buttons) => Scenery.AddButtons(72, buttons);

    protected virtual void Close() => UIService.CloseModal(this);
}
