namespace UI;

/// <summary>A tab of the main screen's lower bar.</summary>
/// <param name="Place">Heroes 1, skills 2, pets 3, dungeons 4, expedition 5, shop 6.</param>
/// <param name="Gate">What has to be open first.</param>
public sealed record MenuTab(SheetType Sheet, int Place, FeatureType Gate = FeatureType.none, NotificationType Mark = NotificationType.none)
{
    /// <summary>What else opens behind it, besides its pages.</summary>
    public FeatureType[] Features { get; init; } = [];

    /// <summary>Whether there is anything behind it, or will be once its gate opens.</summary>
    public Func<bool> IsOffered { get; init; } = () => true;

    /// <summary>The messages after which <see cref="IsOffered"/> may answer otherwise.</summary>
    public MessageId[] Changes { get; init; } = [];
}

/// <summary>Something that opens by itself.</summary>
/// <param name="Show">Answers whether there was anything to show, once that stands open.</param>
public sealed record PopUp(Func<Task<bool>> Show)
{
    /// <summary>It comes with this feature too, once the player has been told of that.</summary>
    public FeatureType Feature { get; init; }

    /// <summary>It does not wait for the player's return when a new day begins.</summary>
    public bool IsAtMidnight { get; init; }

    /// <summary>
    /// Whether what it would show now is there to be bought. One such view opens in a day, when the player comes back from somewhere and there
    /// is no gift; another has to wait for its next occasion.
    /// </summary>
    public Func<bool> IsOffer { get; init; } = () => false;

    /// <summary>Key of the view that it opens. Whoever has opened that himself while it waited has seen it.</summary>
    public string? View { get; init; }

    /// <summary>After this message it comes once more with the player's next return.</summary>
    public MessageId? Again { get; init; }

    /// <summary>After this message it comes as soon as nothing else is open.</summary>
    public MessageId? AtOnce { get; init; }
}

/// <summary>
/// What the wings put on the main screen. The screen knows none of them: each wing enters its own in its Wiring.cs, and what nobody has
/// entered is not there.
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

    /// <summary>The template of the sheet has to be there too. The sheet gets the room below the battle, on the usual cloth.</summary>
    public static void AddTab(MenuTab tab) => All.Tabs.Enter(tab.Sheet, tab, "tab");

    /// <summary>A page of a tab that has several. As long as it is the only one there is nothing to choose.</summary>
    /// <param name="name">Key of the text on the switch.</param>
    /// <param name="gate">What has to be open first. When that opens, the player is shown the way to the page.</param>
    public static void AddPage(SheetType tab, int place, SheetType page, string name, NotificationType mark = NotificationType.none,
        FeatureType gate = FeatureType.none) => All.Pages.Enter(page, (tab, place, name, mark, gate), "page");

    /// <summary>For the sheet of the tab, which is a <see cref="RoomTabs"/>.</summary>
    public static SheetTab[] PagesOf(SheetType tab) =>
    [
        .. All.Pages.Where(page => page.Value.Tab == tab).OrderBy(page => page.Value.Place)
            .Select(page => new SheetTab(page.Key, GetLocalizedString(page.Value.Name), page.Value.Mark, page.Value.Gate)),
    ];

    /// <summary>A place along the journey's road. A house that nobody has entered does not stand there.</summary>
    public static void AddHouse(ExpeditionType place, ExpeditionHouse house) => All.Houses.Enter(place, house, "house");

    /// <summary>A button of 96 x 96 beside the battle, or in the bag.</summary>
    public static void AddSideButton(SideButton place, Func<Widget> make) => All.SideButtons.Enter(place, make, "side button");

    /// <summary>Something that stays over every battle, such as the skills. It places itself in the window.</summary>
    public static void AddToHub(Func<Widget> make, bool isOnlyInCampaign = false) => All.HubParts.Add((make, isOnlyInCampaign));

    /// <summary>
    /// Something that may open by itself once the player has come to the main screen: after the start, and with the first return on a new
    /// day. A usual day has no more than three: what is not due asks for nothing.
    /// </summary>
    public static void AddPopUp(EntryPopUp place, PopUp popUp) => All.PopUps.Enter(place, popUp, "pop-up");
    public static void AddPopUp(EntryPopUp place, Func<Task<bool>> show) => AddPopUp(place, new PopUp(show));

    /// <summary>How far the player has come in a feature, for the page about the player.</summary>
    /// <param name="name">Key of the text before it.</param>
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
