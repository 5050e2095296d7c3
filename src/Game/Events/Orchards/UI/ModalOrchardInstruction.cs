namespace Orchards;

/// <summary>How fruit ripen, for the orchard that is open now.</summary>
public sealed class ModalOrchardInstruction() : ModalInstruction(
    Kind.Feature, Kind.Land, top: 180, "event_orchard_rule", "icons/stall", Kind.PictureOf(3).Name, "icons/gift")
{
    static OrchardKind Kind => (OrchardWiring.All.FirstOrDefault(orchard => orchard.Check().IsSuccess) ?? OrchardWiring.All[0]).Kind;
}
