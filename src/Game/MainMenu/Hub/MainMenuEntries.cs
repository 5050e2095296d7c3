namespace UI;

/// <summary>A tab of the main screen's lower bar.</summary>
/// <param name="Place">Place of the tab from the left: heroes 1, skills 2, pets 3, dungeons 4, expedition 5, shop 6.</param>
/// <param name="Gate">The feature that has to be unlocked first.</param>
public sealed record MenuTab(SheetType Sheet, int Place, FeatureType Gate = FeatureType.none, NotificationType Mark = NotificationType.none)
{
    /// <summary>Features that the player reaches through the tab, besides those of its pages.</summary>
    public FeatureType[] Features { get; init; } = [];

    /// <summary>Whether the tab has anything to open, now or once it is unlocked. Otherwise it is hidden.</summary>
    public Func<bool> IsOffered { get; init; } = () => true;

    /// <summary>The messages after which <see cref="IsOffered"/> may have changed.</summary>
    public MessageId[] Changes { get; init; } = [];
}

/// <summary>A view that opens by itself.</summary>
/// <param name="Show">Opens the view if there is anything to show, and returns whether it has opened.</param>
public sealed record PopUp(Func<Task<bool>> Show)
{
    /// <summary>A feature whose unlocking also opens the view, once it has been announced.</summary>
    public FeatureType Feature { get; init; }

    /// <summary>Whether the view opens on a new day even if the player stays at the main screen.</summary>
    public bool IsAtMidnight { get; init; }

    /// <summary>Whether the view would offer something for sale now. Only one offer opens in a day, and not right after another view.</summary>
    public Func<bool> IsOffer { get; init; } = () => false;

    /// <summary>Key of the view. If the player opens the view first, it does not open by itself.</summary>
    public string? View { get; init; }

    /// <summary>The message after which the view opens at the player's next return to the main screen.</summary>
    public MessageId? OpensAgainAfter { get; init; }

    /// <summary>The message after which the view opens as soon as nothing else is open.</summary>
    public MessageId? OpensAtOnceAfter { get; init; }
}

/// <summary>
/// Everything that wings put on the main screen. Each wing registers its own parts in its Wiring.cs.
/// <code>
/// MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_pet, 3, FeatureType.pet, NotificationType.pet));
/// MainMenuEntries.AddSideButton(SideButton.mail, () => new MenuFeatureButton(FeatureType.mail, "mail", ModalType.modal_mail));
/// </code>
/// </summary>
public static class MainMenuEntries
{
    static Entries All => Singleton.Of<Entries>();

    internal static IEnumerable<MenuTab> Tabs => All.Tabs.Values.OrderBy(tab => tab.Place);
    internal static IReadOnlyDictionary<ExpeditionType, ExpeditionHouse> Houses => All.Houses;
    internal static IReadOnlyDictionary<SideButton, Func<Widget>> SideButtons => All.SideButtons;
    internal static IReadOnlyList<(Func<Widget> Make, bool IsOnlyInCampaign)> HubParts => All.HubParts;
    internal static IReadOnlyList<(string Name, Func<string> Read)> ProfileLines => All.ProfileLines;
    internal static IReadOnlyDictionary<EntryPopUp, PopUp> PopUps => All.PopUps;

    /// <summary>Adds a tab. Its sheet needs a template, and covers the battle if its IsRoom is true.</summary>
    public static void AddTab(MenuTab tab) => All.Tabs.Register(tab.Sheet, tab, "tab");

    /// <summary>Adds a page to a tab. A tab with several pages has a switch.</summary>
    /// <param name="name">Key of the text on the switch.</param>
    /// <param name="gate">The feature that has to be unlocked first. Its announcement shows the way to the page.</param>
    public static void AddPage(SheetType tab, int place, SheetType page, string name, NotificationType mark = NotificationType.none,
        FeatureType gate = FeatureType.none) => All.Pages.Register(page, (tab, place, name, mark, gate), "page");

    /// <summary>The pages of a tab, for its <see cref="RoomTabs"/>.</summary>
    public static SheetTab[] PagesOf(SheetType tab) =>
    [
        .. All.Pages.Where(page => page.Value.Tab == tab).OrderBy(page => page.Value.Place)
            .Select(page => new SheetTab(page.Key, GetLocalizedString(page.Value.Name), page.Value.Mark, page.Value.Gate)),
    ];

    /// <summary>Adds a house to the expedition page. Places without a house stay empty.</summary>
    public static void AddHouse(ExpeditionType place, ExpeditionHouse house) => All.Houses.Register(place, house, "house");

    /// <summary>Adds a button of 96 x 96 beside the battle, or in the bag.</summary>
    public static void AddSideButton(SideButton place, Func<Widget> make) => All.SideButtons.Register(place, make, "side button");

    /// <summary>Adds a widget over the battle, such as the skill bar. The widget sets its own place.</summary>
    public static void AddToHub(Func<Widget> make, bool isOnlyInCampaign = false) => All.HubParts.Add((make, isOnlyInCampaign));

    /// <summary>
    /// Adds a view that may open by itself over the main screen, after the start and on a new day. No more than three should open on a usual day.
    /// </summary>
    public static void AddPopUp(EntryPopUp place, PopUp popUp) => All.PopUps.Register(place, popUp, "pop-up");
    public static void AddPopUp(EntryPopUp place, Func<Task<bool>> show) => AddPopUp(place, new PopUp(show));

    /// <summary>Adds a line to the page about the player, with the progress in a feature.</summary>
    /// <param name="name">Key of the text at the beginning of the line.</param>
    public static void AddProfileLine(string name, Func<string> read) => All.ProfileLines.Add((name, read));

    sealed class Entries
    {
        public readonly Dictionary<SheetType, MenuTab> Tabs = [];
        public readonly Dictionary<SheetType, (SheetType Tab, int Place, string Name, NotificationType Mark, FeatureType Gate)> Pages = [];
        public readonly Dictionary<ExpeditionType, ExpeditionHouse> Houses = [];
        public readonly SortedDictionary<SideButton, Func<Widget>> SideButtons = [];
        public readonly List<(Func<Widget> Make, bool IsOnlyInCampaign)> HubParts = [];
        public readonly SortedDictionary<EntryPopUp, PopUp> PopUps = [];
        public readonly List<(string Name, Func<string> Read)> ProfileLines = [];
    }
}
