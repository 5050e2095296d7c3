/*
 * Registers the events' common entrances, which are the list of events, its menu button and the
 * pop-up for forgotten gifts, and then lets each event's own wiring class add the rest. A new
 * event needs its Register call here, or its tables, records and views stay unknown to the game.
 */
using Events;

namespace PlayerData;

public static partial class PlayerService
{
    public static EventService EventService => Singleton.Of<EventService>();
}

public static partial class Wiring
{
    static partial void Events()
    {
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.events);
        Templates.Add<ModalEvents>(nameof(ModalType.modal_events));
        MainMenuEntries.AddSideButton(SideButton.events, () =>
            new MenuFeatureButton(FeatureType.events, "events_short", ModalType.modal_events, NotificationType.events)
            {
                // All other events are unlocked together with the button.
                NeedsInternet = true, Features = [FeatureType.event_angry_giant],
            });
        // The lambda looks up EventService when the pop-up is called for, not during registration.
        MainMenuEntries.AddPopUp(EntryPopUp.forgotten_gifts, new PopUp(() => PlayerService.EventService.ShowForgotten())
        {
            Feature = FeatureType.events, IsAtMidnight = true, OpensAtOnceAfter = MessageId.forgotten_gifts,
        });
        LetterWiring.Register();
        AngryGiantWiring.Register();
        OrchardWiring.Register();
        CalendarWiring.Register();
        SevenEveningsWiring.Register();
    }
}
