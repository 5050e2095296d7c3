namespace UI;

/// <summary>The buttons beside the battle in their order. From the mail on they stand on the right.</summary>
public enum SideButton
{
    daily_quest, battle_pass, events, idle_reward, roulette, diary, leader_board, membership, item_linking, newbie_gift, bundles,
    first_ad_bonus, first_purchase,
    mail, endless_treasure, surprise_gift, cheat,
}

/// <summary>
/// What stands beside the battle: three buttons on the left, two on the right, and below those a bag with all the others. What has just
/// opened stands outside, last on the left, until it was used once.
/// </summary>
public sealed class SideButtons : Widget
{
    const int LeftPlaces = 3, RightPlaces = 2;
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
        _bag.Inside.Clear();
        // Of the offers, which have their places side by side, the one that ends first stands before the others.
        _entries.Sort((one, other) => one.Offer != null && other.Offer != null ? one.Offer.Left.CompareTo(other.Offer.Left) : one.Place.CompareTo(other.Place));
        var last = _entries.FindLast(entry => entry.Button is MenuFeatureButton { IsNew: true, Visible: true });
        int left = 0, right = 0, leftPlaces = last == null ? LeftPlaces : LeftPlaces - 1;
        foreach (var entry in _entries)
        {
            if (!entry.Button.Visible || entry == last) continue;
            bool isRight = entry.Place >= SideButton.mail;
            entry.Button.IsShown = isRight ? right < RightPlaces : left < leftPlaces;
            if (!entry.Button.IsShown) _bag.Inside.Add(entry);
            else Put(entry.Button, isRight, isRight ? right++ : left++);
        }
        if (last != null)
        {
            last.Button.IsShown = true;
            Put(last.Button, isRight: false, left);
        }
        _bag.IsShown = _bag.Inside.Count > 0;
        _bag.ShowMark();
        Put(_bag, isRight: true, right);
        base.ArrangeChildren(changed);
    }

    static void Put(Widget button, bool isRight, int place)
    {
        const float Middle = Margin + Cell / 2;
        button.Anchored(isRight ? 1 : 0, 1, Cell, Cell, isRight ? -Middle : Middle, -Top - Cell / 2 - place * Pitch);
    }
}

/// <param name="Make">Makes another one, for the bag.</param>
sealed record SideEntry(SideButton Place, Func<Widget> Make, Widget Button)
{
    public NotificationObserver? Mark { get; } = Button.Object.GetInChildren<NotificationObserver>();
    public RemainingButtonUI? Offer { get; } = Button.Object.GetInChildren<RemainingButtonUI>();

    public bool Holds(FeatureType feature) => Button is IFeaturePlace place && place.Holds(feature);
}
