using Events;
using ServerAdminDatabase;

static class Gates
{
    /// <summary>A season of this feast begins now, whatever the operator has planned.</summary>
    public static void Begin(EventType feast) => Singleton.Of<ServerAdminLoadService>().EventTimes[feast].FirstSeason = TimeService.CurrentTime;

    /// <summary>Everything is open until the end of the test, however far the player has come.</summary>
    public static void OpenAll()
    {
        // Else the test runner takes what opens now for its own, and waits until it has.
        Loop.AttachThread();
        var gates = PlayerService.UnlockFeatureService;
        // What is only news would lie over the main screen.
        EntryPopUp[] news = [EntryPopUp.first_purchase, EntryPopUp.newbie_gift, EntryPopUp.endless_treasure, EntryPopUp.battle_pass];
        foreach (var each in news) MainMenuEntries.AddPopUp(each, () => Task.FromResult(false));
        foreach (var condition in Enum.GetValues<UnlockConditionType>()) gates.AddProgress(condition, () => int.MaxValue, _ => "");
        gates.Pub(MessageId.unlock_feature_has_new_unlocked, Enum.GetValues<FeatureType>().ToList());
        foreach (var feature in Enum.GetValues<FeatureType>()) gates.Pub(MessageId.unlock_feature_told, feature);
    }
}
