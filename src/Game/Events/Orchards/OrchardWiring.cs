/*
 * Connects the three orchards with the rest of the game as it starts. Register adds what they
 * share, which is one table of rules, the start order and the instruction, and then passes each
 * kind to the generic overload, which adds its view, its live event and the actions of the
 * simulated players. Saved records are registered under a name of their own, so progress in one
 * orchard does not touch another.
 */
using Events;
using Orchards;

namespace PlayerData;

public static partial class PlayerService
{
    public static EventSummonService EventSummonService => Singleton.Of<EventSummonService>();
    public static EventNewYearService EventNewYearService => Singleton.Of<EventNewYearService>();
    public static EventLunarNewYearService EventLunarNewYearService => Singleton.Of<EventLunarNewYearService>();
}

/// <summary>Registers the orchards. Called in Events/Wiring.cs.</summary>
static class OrchardWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<OrchardConfigData>("fruit"));
        PlayerSaveLoadService.AddCollection<PlayerEventSummonCollection>(PlayerCollectionName.PLAYER_EVENT_SUMMON, "event_summon");
        PlayerSaveLoadService.AddCollection<PlayerEventNewYearCollection>(PlayerCollectionName.PLAYER_EVENT_NEW_YEAR, "event_new_year");
        PlayerSaveLoadService.AddCollection<PlayerEventLunarNewYearCollection>(
            PlayerCollectionName.PLAYER_EVENT_LUNAR_NEW_YEAR, "event_lunar_new_year");
        // The orchards must exist from the start, to count every summon.
        PlayerService.AddToStart(StartOrder.orchards, () => Orchard.All);

        Register<ModalEventSummon>(OrchardKind.Summer, () => PlayerService.EventSummonService.Orchard);
        Register<ModalEventNewYear>(OrchardKind.NewYear, () => PlayerService.EventNewYearService.Orchard);
        Register<ModalEventLunarNewYear>(OrchardKind.PaperMoon, () => PlayerService.EventLunarNewYearService.Orchard);
        Templates.Add<ModalOrchardInstruction>(nameof(ModalType.modal_orchard_instruction));
        Templates.Add<CheatOrchard>(nameof(CheatOrchard));
    }

    /// <summary>
    /// The orchard comes as a function that is called only inside the lambdas below, so registering
    /// an event does not itself ask for its service.
    /// </summary>
    static void Register<TView>(OrchardKind kind, Func<Orchard> orchard) where TView : ModalOrchard, new()
    {
        // The key is the name of kind.View, the same value with which Open asks for the view.
        Templates.Add<TView>($"{kind.View}");
        EventService.Add(new LiveEvent(kind.Type, kind.Feature, kind.Mark)
        {
            Open = () => UIService.OpenModalAsync(kind.View).Forget(),
            News = () => NotificationService.DotIf(orchard().HasNews),
            HasValidTable = () => orchard().MaxNumberFruit > 0,
            Standing = () => orchard().Describe(),
            TakeRest = () => orchard().Gifts.TakeAll(),
            Decorate = poster => OrchardPoster.Hang(poster, orchard()),
        });
        PatientPlayer.AddHabit(kind.Feature, () => OrchardHabits.Harvest(orchard()));
        // Adds 120 summons, but only while the orchard's Check succeeds.
        RichPlayer.AddWealth(() => OrchardHabits.Ripen(orchard()));
    }
}
