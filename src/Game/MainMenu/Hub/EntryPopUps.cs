using Tutorial;

namespace UI;

/// <summary>
/// The views that may open by themselves, in this order: gifts and news, then offers, beginning with those made only once. Views after
/// <see cref="bundles"/> open only after certain messages.
/// </summary>
public enum EntryPopUp
{
    idle_reward, losses, purchases, gift_codes, ring_dungeon, event_login, event_halloween_login, forgotten_gifts, forgotten_pages, membership,
    seven_day_login, rate_us, newbie_gift, endless_treasure, first_purchase, surprise_gift, bundles,
    battle_pass, segment,
}

/// <summary>
/// Opens views over the main screen, one after the other: after the start, on a new day, and after certain messages. Only one offer opens
/// in a day, and not right after another view.
/// </summary>
public sealed class EntryPopUps : SceneComponent, IFindable
{
    const string OfferedOn = "offered_on";
    /// <summary>Seconds after which the idle rewards no longer wait for the pointer to rest.</summary>
    const float Welcome = 1;

    readonly SortedSet<EntryPopUp> _waiting = [.. Daily], _atNextReturn = [];
    bool _isAtWork, _hasOpened;

    static IReadOnlyDictionary<EntryPopUp, PopUp> All => MainMenuEntries.PopUps;
    static IEnumerable<EntryPopUp> Daily => All.Keys.Where(place => place <= EntryPopUp.bundles);

    /// <summary>Whether a view is due to open by itself; never with --open.</summary>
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
            if (popUp.OpensAgainAfter is { } again) this.Sub(again, () => _atNextReturn.Add(place));
            if (popUp.OpensAtOnceAfter is { } atOnce) this.Sub(atOnce, () => Ask([place]));
        }
    }

    /// <summary>Called when the player has come to the main screen.</summary>
    /// <param name="delay">Seconds before the first view may open.</param>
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
            // A view may have become due while the previous one was open.
            if (!IsWaiting) break;
            var next = _waiting.Min;
            _waiting.Remove(next);
            hasTurn = false;
            // A view with nothing to show passes its turn on. The idle rewards don't, since they wait less for theirs.
            try { hasTurn = !await Show(next) && !isWelcome; }
            catch (Exception error) { Loop.Report(error, $"opening {next} by itself"); }
        }
        _isAtWork = false;
    }

    /// <returns>Whether the view has opened.</returns>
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
