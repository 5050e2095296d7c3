using Events;

namespace EventLetter;

/// <summary>What sets one letter event apart from the other.</summary>
/// <param name="Drawn">Message after each draw of a prize.</param>
/// <param name="Road">Background behind the letters, a drawing in art/lands.</param>
/// <param name="FirstRow">Number of letters in the upper row.</param>
public sealed record LetterFeast(
    EventType Type, FeatureType Feature, NotificationType Mark, EarnSource Source, ResourceType Letter, ResourceType Ticket, MessageId Drawn,
    ModalType Sign, ModalType Booth, string Road, int FirstRow)
{
    public static readonly LetterFeast
        LongSign = new(EventType.event_letter, FeatureType.event_letter, NotificationType.event_letter, EarnSource.event_letter,
            ResourceType.event_letter_letter, ResourceType.event_letter_ticket, MessageId.event_letter_on_gacha,
            ModalType.modal_event_letter_collect, ModalType.modal_event_letter_gacha, "night-road", FirstRow: 7),
        Harvest = new(EventType.event_thanksgiving, FeatureType.event_thanksgiving, NotificationType.thanksgiving, EarnSource.event_thanksgiving,
            ResourceType.thanksgiving_letter, ResourceType.thanksgiving_ticket, MessageId.thanksgiving_on_gacha,
            ModalType.modal_thanksgiving_collect, ModalType.modal_thanksgiving_gacha, "harvest-road", FirstRow: 5);

    /// <summary>The word to collect, in the player's language.</summary>
    public string Word => GetLocalizedString(WordKey);

    internal string WordKey => $"{Type}_word";

    public Sprite GetLetter(int id, bool isLit) => isLit ? LoadSpriteService.LoadIcon(Letter, id)! : Art.Sprite($"event_letter/off_{Word[id - 1]}");
}
