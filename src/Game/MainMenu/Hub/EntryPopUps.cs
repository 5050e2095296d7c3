using Tutorial;

namespace UI;

/// <summary>
/// What may open by itself, in this order: what the company has earned, other gifts, then offers, and of these first what comes only once.
/// The last ones come only on an occasion of their own.
/// </summary>
public enum EntryPopUp
{
    idle_reward, losses, purchases, gift_codes, ring_dungeon, event_login, event_halloween_login, orchards, forgotten_pages, membership, seven_day_login,
    rate_us, newbie_gift, endless_treasure, first_purchase, surprise_gift, bundles,
    battle_pass, segment,
}

/// <summary>
/// Opens it over the main screen: all that there is after the start and with the first return on a new day, single ones when something
/// happens to them. Each waits until the player has closed the one before. Only one offer comes in a day, and not right behind a gift.
/// </summary>
public sealed class EntryPopUps : SceneComponent, IFindable
{
    const string OfferedOn = "offered_on";
    /// <summary>Seconds for which the first greeting waits for a busy hand.</summary>
    const float Welcome = 1;

    readonly SortedSet<EntryPopUp> _waiting = [.. Daily], _atNextReturn = [];
    bool _isAtWork, _hasOpened;

    static IReadOnlyDictionary<EntryPopUp, PopUp> All => MainMenuEntries.PopUps;
    static IEnumerable<EntryPopUp> Daily => All.Keys.Where(place => place <= EntryPopUp.bundles);

    /// <summary>Something is to open as soon as the player can look at it. Whoever has asked for one view wants to see that.</summary>
    public bool IsWaiting => _waiting.Count > 0 && Boot.Application.Options.OpenView == null;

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
    /// <param name="delay">Seconds in which he looks at that.</param>
    public async Task Return(float delay)
    {
        _waiting.UnionWith(_atNextReturn);
        _atNextReturn.Clear();
        await Wait.Seconds(delay, Lifetime);
        Ask([]);
    }

    void Ask(IEnumerable<EntryPopUp> popUps)
    {
        _waiting.UnionWith(popUps);
        if (IsWaiting && !_isAtWork) ShowInTurn().Forget();
    }

    async Task ShowInTurn()
    {
        (_isAtWork, _hasOpened) = (true, false);
        for (bool hasTurn = false; ;)
        {
            bool isWelcome = _waiting.Contains(EntryPopUp.idle_reward);
            if (!hasTurn || !UIService.IsFree) await UIService.NextTurn(isWelcome ? Welcome : UIService.Patience);
            // What was asked for while the last one was open comes right behind it.
            if (!IsWaiting) break;
            var next = _waiting.Min;
            _waiting.Remove(next);
            hasTurn = false;
            // What has nothing to show leaves its turn to the next, unless it had taken that early.
            try { hasTurn = !await Show(next) && !isWelcome; }
            catch (Exception error) { Loop.Report(error, $"what opens by itself: {next}"); }
        }
        _isAtWork = false;
    }

    /// <returns>Whether it has opened.</returns>
    async Task<bool> Show(EntryPopUp place)
    {
        bool isOffer = All[place].IsOffer();
        string today = $"{TimeService.TodayMidnight:yyyy-MM-dd}";
        if (isOffer && Boot.Host.Preferences.Get(OfferedOn) == today) return false;
        if (isOffer && _hasOpened)
        {
            _atNextReturn.Add(place);
            return false;
        }
        if (!await UIService.Surprise(All[place].Show)) return false;
        _hasOpened = true;
        if (isOffer) Boot.Host.Preferences.Set(OfferedOn, today);
        return true;
    }
}
