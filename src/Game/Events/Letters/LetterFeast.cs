using Events;

namespace EventLetter;

/// <summary>What sets one letter event apart from the other.</summary>
/// <param name="Drawn">Message after each draw of a prize.</param>
/// <param name="Folder">The folder of art with the event's letters, lit and dark.</param>
/// <param name="Road">Background behind the letters, a drawing in art/lands.</param>
/// <param name="FirstRow">Number of letters in the upper row.</param>
public sealed record LetterFeast(
    EventType Type, FeatureType Feature, NotificationType Mark, EarnSource Source, ResourceType Letter, ResourceType Ticket, MessageId Drawn,
    ModalType Sign, ModalType Booth, string Folder, string Road, int FirstRow)
{
    public static readonly LetterFeast
        LongSign = new(EventType.event_letter, FeatureType.event_letter, NotificationType.event_letter, EarnSource.event_letter,
            ResourceType.event_letter_letter, ResourceType.event_letter_ticket, MessageId.event_letter_on_gacha,
            ModalType.modal_event_letter_collect, ModalType.modal_event_letter_gacha, "event_letter", "night-road", FirstRow: 7),
        Harvest = new(EventType.event_thanksgiving, FeatureType.event_thanksgiving, NotificationType.thanksgiving, EarnSource.event_thanksgiving,
            ResourceType.thanksgiving_letter, ResourceType.thanksgiving_ticket, MessageId.thanksgiving_on_gacha,
            ModalType.modal_thanksgiving_collect, ModalType.modal_thanksgiving_gacha, "thanksgiving", "harvest-road", FirstRow: 5);

    public Sprite GetLetter(int id, bool isLit) => isLit ? LoadSpriteService.LoadIcon(Letter, id)! : Art.Sprite($"{Folder}/off_{id}");
}
