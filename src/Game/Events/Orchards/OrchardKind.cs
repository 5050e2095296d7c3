using Events;

namespace Orchards;

/// <summary>One of the three orchards, which have the same rules, but different seasons and colours.</summary>
/// <param name="Colours">Suffix in the names of drawings in the event's colours.</param>
public sealed record OrchardKind(
    EventType Type, FeatureType Feature, NotificationType Mark, ModalType View, EarnSource Source, string Colours = "")
{
    public static readonly OrchardKind
        Summer = new(EventType.event_summon, FeatureType.event_summon, NotificationType.event_summon, ModalType.modal_event_summon,
            EarnSource.event_summon),
        NewYear = new(EventType.event_new_year, FeatureType.event_new_year, NotificationType.event_new_year, ModalType.modal_event_new_year,
            EarnSource.event_new_year, "-frost"),
        PaperMoon = new(EventType.event_lunar_new_year, FeatureType.event_lunar_new_year, NotificationType.event_lunar_new_year,
            ModalType.modal_lunar_event_new_year, EarnSource.event_lunar_new_year, "-paper");

    public string Land => $"orchard{Colours}";

    public Sprite PictureOf(int slot) => Art.Sprite($"fruit/{slot}{Colours}");
}
