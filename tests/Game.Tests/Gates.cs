using Events;
using ServerAdminDatabase;

static class Gates
{
    /// <summary>Starts a season of this event now.</summary>
    public static void Begin(EventType feast) => Singleton.Of<ServerAdminLoadService>().EventTimes[feast].FirstSeason = TimeService.CurrentTime;

    /// <summary>Unlocks all features until the next start.</summary>
    public static void OpenAll()
    {
        // Otherwise the test runner would wait for ever for tasks started here.
        Loop.AttachThread();
        var gates = PlayerService.UnlockFeatureService;
        // Views that only present a new feature would cover the main screen.
        EntryPopUp[] news = [EntryPopUp.first_purchase, EntryPopUp.newbie_gift, EntryPopUp.endless_treasure, EntryPopUp.battle_pass];
        foreach (var each in news) MainMenuEntries.AddPopUp(each, () => Task.FromResult(false));
        foreach (var condition in Enum.GetValues<UnlockConditionType>()) gates.AddProgress(condition, () => int.MaxValue, _ => "");
        gates.Pub(MessageId.unlock_feature_has_new_unlocked, Enum.GetValues<FeatureType>().ToList());
        foreach (var feature in Enum.GetValues<FeatureType>()) gates.Pub(MessageId.unlock_feature_told, feature);
    }
}
