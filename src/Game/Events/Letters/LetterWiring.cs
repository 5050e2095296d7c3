/*
 * Connects the two letter events to the rest of the game. PlayerService exposes their services as
 * singletons, and Register() enters their table, player records, windows and cheat panel before it
 * hands each feast to the overload below. That overload adds the live event, the handlers for
 * letters and tickets, and the entries for RichPlayer and PatientPlayer. The service is passed as
 * a function, so each handler looks it up only when it runs, not during registration.
 */
using EventLetter;
using Events;

namespace PlayerData;

public static partial class PlayerService
{
    public static EventLetterService EventLetterService => Singleton.Of<EventLetterService>();
    public static ThanksgivingService ThanksgivingService => Singleton.Of<ThanksgivingService>();
}

/// <summary>Registers both letter events. Called in Events/Wiring.cs.</summary>
static class LetterWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<EventLetterConfigData>("letters"));
        PlayerSaveLoadService.AddCollection<PlayerEventLetterCollection>(PlayerCollectionName.PLAYER_EVENT_LETTER, "event_letter");
        PlayerSaveLoadService.AddCollection<PlayerThanksgivingCollection>(PlayerCollectionName.PLAYER_THANKSGIVING, "event_thanksgiving");
        Templates.Add<ModalEventLetterCollect>(nameof(ModalType.modal_event_letter_collect));
        Templates.Add<ModalEventLetterGacha>(nameof(ModalType.modal_event_letter_gacha));
        Templates.Add<ModalThanksgivingCollect>(nameof(ModalType.modal_thanksgiving_collect));
        Templates.Add<ModalThanksgivingGacha>(nameof(ModalType.modal_thanksgiving_gacha));
        Templates.Add<CheatLetters>(nameof(CheatLetters));

        Register(LetterFeast.Harvest, () => PlayerService.ThanksgivingService);
        Register(LetterFeast.LongSign, () => PlayerService.EventLetterService);
        // Select is lazy, so GetDropLetters runs while the caller goes through the result, and
        // again each time it does so.
        FeatureLinks.FindLetters = () => Services.Select(service => (service.Feast.Source, service.GetDropLetters()));
    }

    internal static ILetterService[] Services => [PlayerService.ThanksgivingService, PlayerService.EventLetterService];

    static void Register(LetterFeast feast, Func<ILetterService> service)
    {
        EventService.Add(new LiveEvent(feast.Type, feast.Feature, feast.Mark)
        {
            Open = () => UIService.OpenModalAsync(feast.Sign).Forget(),
            News = () => service().GetNotificationType(),
            Standing = () => GetLocalizedString("letters_x_of_y_found", service().GetNumberFound(), service().Word.Length),
            Decorate = poster => poster.Add(new LetterSign(service(), new Vector2(66, 77), 70, 96, isCounted: false).At(366, 54, 540, 200)),
            HasValidTable = () => service().Prizes.Count > 0,
            TakeRest = () => service().DrawRest(),
        });

        ResourceRegistry.Grant(feast.Letter, letter => service().OnGetLetter(letter));
        ResourceRegistry.Grant(feast.Ticket, ticket => service().OnGetTicket(ticket));
        foreach (var type in new[] { feast.Letter, feast.Ticket }) ResourceRegistry.Name(type, _ => $"resource_type_{type}");

        RichPlayer.AddWealth(() =>
        {
            // Letter ids run from 1 to the length of the word. The id is also the item's last
            // argument, so letter 3 is granted with 3, where the ticket below has 20.
            for (int id = 1; id <= service().Word.Length; id++) service().OnGetLetter(new ResourceItem(feast.Letter, id, id));
            service().OnGetTicket(new ResourceItem(feast.Ticket, 0, 20));
        });
        PatientPlayer.AddHabit(feast.Feature, () =>
        {
            if (!service().IsRunning) return;
            // The exchange comes first, so that a ticket gained here can be used by the draw in
            // the same turn. Both results are ignored: a refused exchange doesn't keep the player
            // from drawing with tickets already held.
            service().ExchangeTicket();
            service().GetItemGacha();
        });
    }
}
