namespace UI;

/// <summary>
/// The buttons beside the battle. The first six have fixed places, three on each side. All others are in the bag, in this order; a single one takes
/// the place of the bag.
/// </summary>
public enum SideButton
{
    daily_quest, battle_pass, events,
    mail, bag, idle_reward,
    bundles, first_ad_bonus, roulette, diary, first_purchase, item_linking, membership, leader_board, newbie_gift, endless_treasure,
    surprise_gift, cheat,
}

/// <summary>Shows the side buttons, and the bag if at least two of them are in it.</summary>
public sealed class SideButtons : Widget
{
    const int OnEachSide = 3;
    const float Cell = 96, Margin = 18, Top = 132, Pitch = 136;

    readonly List<SideEntry> _ofBag = [];
    readonly Bag _bag = new();

    public SideButtons()
    {
        foreach (var (place, make) in MainMenuEntries.SideButtons)
        {
            var button = Add(make());
            bool isOfBag = (int)place >= 2 * OnEachSide;
            Stand(button, isOfBag ? SideButton.bag : place);
            if (!isOfBag) continue;
            var entry = new SideEntry(make, button);
            _ofBag.Add(entry);
            entry.Mark?.StateChanged += _ => _bag.ShowMark();
        }
        Stand(Add(_bag), SideButton.bag);
    }

    static void Stand(Widget button, SideButton place)
    {
        const float Middle = Margin + Cell / 2;
        var (side, row) = Math.DivRem((int)place, OnEachSide);
        button.Anchored(side, 1, Cell, Cell, side == 0 ? Middle : -Middle, -Top - Cell / 2 - row * Pitch);
    }

    /// <summary>Called whenever a button appears or disappears.</summary>
    protected override void ArrangeChildren(bool changed)
    {
        _bag.Inside = [.. _ofBag.Where(entry => entry.Button.Visible)];
        _bag.IsShown = _bag.Inside.Length > 1;
        foreach (var entry in _ofBag) entry.Button.IsShown = !_bag.IsShown;
        _bag.ShowMark();
        base.ArrangeChildren(changed);
    }
}

/// <param name="Make">Creates a copy of the button, to be shown in the open bag.</param>
sealed record SideEntry(Func<Widget> Make, Widget Button)
{
    public NotificationObserver? Mark { get; } = Button.Object.GetInChildren<NotificationObserver>();

    public bool Holds(FeatureType feature) => Button is IFeaturePlace place && place.Holds(feature);
}
