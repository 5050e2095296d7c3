namespace Orchards;

/// <summary>Explains how fruit ripen, with pictures of the orchard that is open now.</summary>
public sealed class ModalOrchardInstruction : ModalInstruction
{
    const float Top = 80;

    public ModalOrchardInstruction()
        : base(Kind.Feature, Kind.Land, Top, "event_orchard_rule", "icons/stall", Kind.PictureOf(3).Name, "icons/gift") =>
        Window.Inside.Add(new OrchardTree(Kind) { TakesTouches = false }.At((Width - Canvas.Width) / 2, -Top, Canvas.Width, Canvas.Height));

    static OrchardKind Kind => (Orchard.All.FirstOrDefault(orchard => orchard.Check().IsSuccess) ?? Orchard.All[0]).Kind;
}
