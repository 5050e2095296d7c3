using Tutorial;

namespace UI;

/// <summary>
/// What may open by itself, in this order: gifts, then offers, and of these first what comes only once. The last ones come only on an
/// occasion of their own.
/// </summary>
public enum EntryPopUp
{
    losses, purchases, gift_codes, ring_dungeon, event_login, event_halloween_login, orchards, forgotten_pages, membership, idle_reward, seven_day_login,
    rate_us, newbie_gift, endless_treasure, first_purchase, surprise_gift, bundles,
    battle_pass, segment,
}

/// <summary>
/// Opens it over the main screen: all that there is after the start and with the first return on a new day, single ones when something
/// happens to them. Each waits until the player has closed the one before. Only one offer comes in a day, and not right behind a gift.
/// </summary>
public sealed class EntryPopUps : SceneComponent
{
    const string OfferedOn = "offered_on";

    readonly SortedSet<EntryPopUp> _atNextReturn = [.. Daily], _waiting = [];
    bool _isAtWork, _hasOpened;

    static IReadOnlyDictionary<EntryPopUp, PopUp> All => MainMenuEntries.PopUps;
    static IEnumerable<EntryPopUp> Daily => All.Keys.Where(place => place <= EntryPopUp.bundles);

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, () =>
        {
            _atNextReturn.UnionWith(Daily.Where(place => !All[place].IsAtMidnight));
            Ask(All.Keys.Where(place => All[place].IsAtMidnight));
        });
        this.Sub<FeatureType>(MessageId.unlock_feature_told, feature => Ask(All.Keys.Where(place => All[place].Feature == feature)));
        this.Sub<TutorialMessageId, string>(TutorialMessageId.view_opened, view =>
        {
            foreach (var asked in new[] { _atNextReturn, _waiting }) asked.RemoveWhere(place => All[place].View == view);
        });
        foreach (var (place, popUp) in All)
        {
            if (popUp.Again is { } again) this.Sub(again, () => _atNextReturn.Add(place));
            if (popUp.AtOnce is { } atOnce) this.Sub(atOnce, () => Ask([place]));
        }
    }

    /// <summary>The player has come to the main screen.</summary>
    public async Task Return(float delay)
    {
        if (_atNextReturn.Count == 0) return;
        UIService.IsGreeting = true;
        await Wait.Seconds(delay, Lifetime);
        EntryPopUp[] due = [.. _atNextReturn];
        _atNextReturn.Clear();
        Ask(due);
    }

    void Ask(IEnumerable<EntryPopUp> popUps)
    {
        // Whoever has asked for one view wants to see that.
        if (Boot.Application.Options.OpenView != null) return;
        _waiting.UnionWith(popUps);
        if (_waiting.Count == 0) return;
        UIService.IsGreeting = true;
        if (!_isAtWork) ShowInTurn().Forget();
    }

    async Task ShowInTurn()
    {
        (_isAtWork, _hasOpened) = (true, false);
        await UIService.NextTurn();
        while (_waiting.Count > 0)
        {
            var next = _waiting.Min;
            _waiting.Remove(next);
            try { await Show(next); }
            catch (Exception error) { Loop.Report(error, $"what opens by itself: {next}"); }
            UIService.IsGreeting = _waiting.Count > 0;
            // What is asked for while this one is open comes right behind it.
            await UIService.NextTurn();
        }
        _isAtWork = false;
    }

    async Task Show(EntryPopUp place)
    {
        bool isOffer = All[place].IsOffer();
        string today = $"{TimeService.TodayMidnight:yyyy-MM-dd}";
        if (isOffer && Boot.Host.Preferences.Get(OfferedOn) == today) return;
        if (isOffer && _hasOpened)
        {
            _atNextReturn.Add(place);
            return;
        }
        if (!await UIService.Surprise(All[place].Show)) return;
        _hasOpened = true;
        if (isOffer) Boot.Host.Preferences.Set(OfferedOn, today);
    }
}
