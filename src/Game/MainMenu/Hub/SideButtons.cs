namespace UI;

/// <summary>
/// The buttons beside the battle in their order. From the mail on they stand on the right. What comes and goes stands last on its side, so
/// that nobody moves for it.
/// </summary>
public enum SideButton
{
    daily_quest, battle_pass, events, roulette, diary, leader_board, membership, item_linking, newbie_gift, bundles,
    first_ad_bonus, first_purchase, idle_reward,
    mail, endless_treasure, surprise_gift, cheat,
}

/// <summary>
/// What stands beside the battle: three buttons on the left, two on the right, and below those a bag with all the others, or the last one if
/// it is alone. What has just opened stands outside, last on the left, until it was used once.
/// </summary>
public sealed class SideButtons : Widget
{
    const int LeftPlaces = 3, RightPlaces = 2;
    /// <summary>With more than these on the left, the bag is full enough for the pockets too.</summary>
    const int Few = 7;
    const float Cell = 96, Margin = 18, Top = 132, Pitch = 136;

    readonly List<SideEntry> _entries = [];
    readonly Bag _bag = new();

    public SideButtons()
    {
        foreach (var (place, make) in MainMenuEntries.SideButtons)
        {
            var entry = new SideEntry(place, make, Add(make()));
            _entries.Add(entry);
            entry.Mark?.StateChanged += _ => _bag.ShowMark();
        }
        Add(_bag);
    }

    /// <summary>Comes whenever one of them appears or goes.</summary>
    protected override void ArrangeChildren(bool changed)
    {
        // Of the offers, which have their places side by side, the one that ends first stands before the others.
        _entries.Sort((one, other) => one.Offer != null && other.Offer != null ? one.Offer.Left.CompareTo(other.Offer.Left) : one.Place.CompareTo(other.Place));
        var left = _entries.FindAll(entry => entry.Button.Visible && entry.Place < SideButton.mail);
        var right = _entries.FindAll(entry => entry.Button.Visible && entry.Place >= SideButton.mail);
        // The pockets come and go. While there is little in the bag, they stand below it, so that nobody gets in or out of it for them.
        var pockets = left.Count is > LeftPlaces and <= Few && right.Count < RightPlaces ? left.Find(entry => entry.Place == SideButton.idle_reward) : null;
        if (pockets != null) left.Remove(pockets);
        int newest = left.FindLastIndex(entry => entry.Button is MenuFeatureButton { IsNew: true });
        if (newest >= LeftPlaces)
        {
            left.Insert(LeftPlaces - 1, left[newest]);
            left.RemoveAt(newest + 1);
        }
        SideEntry[] others = [.. left.Skip(LeftPlaces), .. right.Skip(RightPlaces)];
        _bag.Inside = others.Length > 1 ? others : [];
        _bag.IsShown = _bag.Inside.Length > 0;
        foreach (var entry in _entries) entry.Button.IsShown = !_bag.Inside.Contains(entry);

        var below = _bag.IsShown ? [_bag] : others.Select(entry => entry.Button);
        if (pockets != null) below = below.Append(pockets.Button);
        Stand(isRight: false, [.. left.Take(LeftPlaces).Select(entry => entry.Button)]);
        Stand(isRight: true, [.. right.Take(RightPlaces).Select(entry => entry.Button), .. below]);
        _bag.ShowMark();
        base.ArrangeChildren(changed);
    }

    static void Stand(bool isRight, Widget[] buttons)
    {
        const float Middle = Margin + Cell / 2;
        for (int place = 0; place < buttons.Length; place++)
            buttons[place].Anchored(isRight ? 1 : 0, 1, Cell, Cell, isRight ? -Middle : Middle, -Top - Cell / 2 - place * Pitch);
    }
}

/// <param name="Make">Makes another one, for the bag.</param>
sealed record SideEntry(SideButton Place, Func<Widget> Make, Widget Button)
{
    public NotificationObserver? Mark { get; } = Button.Object.GetInChildren<NotificationObserver>();
    public RemainingButtonUI? Offer { get; } = Button.Object.GetInChildren<RemainingButtonUI>();

    public bool Holds(FeatureType feature) => Button is IFeaturePlace place && place.Holds(feature);
}
