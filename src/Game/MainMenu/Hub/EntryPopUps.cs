namespace UI;

/// <summary>
/// What may open by itself, in this order. Offers that come only once stand before those that come again. The last ones come only on an
/// occasion of their own.
/// </summary>
public enum EntryPopUp
{
    losses, purchases, ring_dungeon, newbie_gift, endless_treasure, first_purchase, surprise_gift, bundles, event_login, event_halloween_login,
    orchards,
    membership, idle_reward, seven_day_login,
    battle_pass, segment,
}

/// <summary>
/// Opens it over the main screen: all that there is after the start and with the first return on a new day, single ones when something
/// happens to them. Each waits until the player has closed the one before. Only one offer comes in a day.
/// </summary>
public sealed class EntryPopUps : SceneComponent
{
    const string OfferedOn = "offered_on";

    readonly SortedSet<EntryPopUp> _atNextReturn = [.. Daily], _waiting = [];
    bool _isAtWork;

    static IReadOnlyDictionary<EntryPopUp, PopUp> All => MainMenuEntries.PopUps;
    static IEnumerable<EntryPopUp> Daily => All.Keys.Where(place => place <= EntryPopUp.seven_day_login);

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, () =>
        {
            _atNextReturn.UnionWith(Daily.Where(place => !All[place].IsAtMidnight));
            Ask(All.Keys.Where(place => All[place].IsAtMidnight));
        });
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, features =>
            Ask(All.Keys.Where(place => features.Contains(All[place].Feature))));
        foreach (var (place, popUp) in All)
            if (popUp.Again is { } again) this.Sub(again, () => _atNextReturn.Add(place));
    }

    /// <summary>The player has come to the main screen.</summary>
    public async Task Return(float delay)
    {
        if (_atNextReturn.Count == 0) return;
        await Wait.Seconds(delay, Lifetime);
        Ask(_atNextReturn);
        _atNextReturn.Clear();
    }

    void Ask(IEnumerable<EntryPopUp> popUps)
    {
        // Whoever has asked for one view wants to see that.
        if (Boot.Application.Options.OpenView != null) return;
        _waiting.UnionWith(popUps);
        if (!_isAtWork) ShowInTurn().Forget();
    }

    async Task ShowInTurn()
    {
        _isAtWork = true;
        while (_waiting.Count > 0)
        {
            await UIService.NextTurn();
            var next = _waiting.Min;
            _waiting.Remove(next);
            try { await Show(All[next]); }
            catch (Exception error) { Loop.Report(error, $"what opens by itself: {next}"); }
        }
        _isAtWork = false;
    }

    static async Task Show(PopUp popUp)
    {
        bool isOffer = popUp.IsOffer();
        string today = $"{TimeService.TodayMidnight:yyyy-MM-dd}";
        if (isOffer && Boot.Host.Preferences.Get(OfferedOn) == today) return;
        await popUp.Show();
        if (isOffer && !UIService.IsFree) Boot.Host.Preferences.Set(OfferedOn, today);
    }
}
