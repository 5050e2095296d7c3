/*
 * Checks the tab bar of the main screen: which sheet a tap, a message or the back key opens or
 * closes, and what stays visible meanwhile. The constructor registers simple sheets under the
 * names of real ones before the game starts; these report through static fields what they were
 * given. Tap presses a tab and waits, Open tells which tab is lit and whether the main menu is
 * free, and _told lists the announced changes in order. The tests of the expedition page use the
 * real sheet.
 */
using Skills;
using Views;

namespace MainMenu;

/// <summary>The main screen's tabs, with sheets of the test.</summary>
[Collection("Game")]
public sealed class TabBarTests : IDisposable
{
    /// <summary>
    /// Static, because the game creates the sheets from their templates and they hold no reference
    /// to the test. The constructor resets both fields, or values of an earlier test would remain.
    /// </summary>
    static object?[] s_entered = [];
    static bool s_isBroken;

    readonly Room _room;
    readonly List<string> _told = [];

    public TabBarTests()
    {
        (s_entered, s_isBroken) = ([], true);
        // The preparation runs as part of the start, so the main screen is built with these tabs.
        _room = new Room(prepare: () =>
        {
            SheetType[] sheets =
                [SheetType.sheet_hero, SheetType.sheet_pet, SheetType.sheet_dungeon, SheetType.sheet_expedition, SheetType.sheet_shop];
            foreach (var sheet in sheets)
            {
                // The dungeon gets the sheet that fails, and the expedition no template at all, so
                // that its real page opens.
                if (sheet == SheetType.sheet_dungeon) Templates.Add<BrokenPage>($"{sheet}");
                else if (sheet != SheetType.sheet_expedition) Templates.Add<Page>($"{sheet}");
                MainMenuEntries.AddTab(new MenuTab(sheet, (int)sheet));
            }
        });
        // Subscribed after the room has opened, so the list begins with the first change made by
        // the test.
        this.Sub<bool>(MessageId.on_in_main_menu, isIn => _told.Add(isIn ? "menu" : "sheet"));
    }

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The second click of a pair comes 0.2 seconds after the first and must not undo it, so both
    /// rows expect the same. Going from one sheet to another announces "sheet" again.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_tab_opens_its_sheet_and_closes_it_again_even_by_a_double_click(int clicks)
    {
        Tap("tab_hero", clicks);
        Assert.Equal(("tab_hero", false), Open());
        Tap("tab_pet", clicks);
        Assert.Equal(("tab_pet", false), Open());
        Tap("tab_pet", clicks);
        Assert.Equal(("tab_home", true), Open());
        Assert.Equal(["sheet", "sheet", "menu"], _told);
    }

    /// <summary>
    /// The last column is the tab that is lit afterwards. Each case begins with the hero sheet
    /// open, so "tab_hero" after taps on another tab means that they were swallowed.
    /// </summary>
    public static TheoryData<ModalType, object[], string, string> Covers => new()
    {
        { ModalType.modal_setting, [], "tab_pet", "tab_pet" },
        { ModalType.modal_setting, [], "tab_hero", "tab_hero" },
        { ModalType.modal_setting, [], "tab_home", "tab_home" },
        { ModalType.modal_show_rewards, [new List<ResourceItem> { new(ResourceType.money, (int)MoneyType.gem, 5) }], "tab_pet", "tab_hero" },
        { ModalType.modal_hero_joins, [103], "tab_pet", "tab_hero" },
    };

    /// <summary>Below an ordinary window the tabs are visible, so taps are meant for them.</summary>
    [Theory, MemberData(nameof(Covers))]
    public void Four_taps_on_a_tab_open_its_sheet_below_a_window_but_not_below_a_celebration(ModalType cover, object[] args, string tab, string open)
    {
        // Depending on the rhythm, the window closes between other taps of the four. The result
        // must not depend on it.
        foreach (double rhythm in new[] { 0.25, 0.3, 0.45 })
        {
            // A tap on the lit tab would close its sheet, so the hero is opened only if another
            // tab is lit after the previous round.
            if (Open().Tab != "tab_hero") Tap("tab_hero");
            Loop.AttachThread();
            UIService.OpenModalAsync(cover, args: args).Forget();
            Room.Run(3);
            for (int tap = 0; tap < 4; tap++)
            {
                _room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, tab));
                Room.Run(rhythm);
            }
            // In both cases the taps must have closed the window itself.
            Room.Run(1);
            Assert.Equal((open, null), (Open().Tab, Room.Modals.Current));
        }
    }

    [Theory]
    [InlineData("back key")]
    [InlineData("home")]
    [InlineData("message")]
    public void The_back_key_the_home_tab_and_a_message_close_a_sheet(string way)
    {
        Tap("tab_shop");
        if (way == "back key") Touch.GoBack();
        else if (way == "home") Tap("tab_home");
        else this.Pub(MessageId.close_all_main_menu_sheet);
        Room.Run(0.1);
        Assert.Equal(("tab_home", true), Open());
        Assert.Equal(["sheet", "menu"], _told);
        // The back key belongs to the sheet alone and must not bring up a modal as well.
        Assert.Null(Room.Modals.Current);
    }

    [Fact]
    public void The_expedition_page_covers_the_battle_but_not_the_currencies()
    {
        // The skill bar is shown only with a skill and open gates. Without these lines it would be
        // hidden from the start.
        PlayerService.SkillService.OnEarnSkill(104, 1);
        Gates.OpenAll();
        var (battle, skills, purse) = (Seen<BattleWindow>(), Seen<SkillManager>(), Seen<MainCurrencyUI>());
        Assert.Equal((true, true, true), (battle(), skills(), purse()));
        Tap("tab_expedition");
        Assert.Equal((false, false, true), (battle(), skills(), purse()));
        var room = Scene.Find<SheetExpedition>()!;
        // The page ends where the tab bar begins, so the tabs stay within reach.
        Assert.Equal(Boot.Application.Canvas.Size.Y - MenuButtonUI.Height, room.Size.Y);

        // The battle must come back by either way out: another tab or the back key.
        Tap("tab_pet");
        Assert.Equal((true, true, true), (battle(), skills(), purse()));
        Tap("tab_expedition");
        Touch.GoBack();
        Room.Run(0.1);
        Assert.Equal((true, true, true), (battle(), skills(), purse()));

        // Finds the widget once and returns a check for repeated use. It climbs through all
        // parents, because a widget can be shown itself and yet be hidden by one of them.
        static Func<bool> Seen<T>() where T : Widget
        {
            var part = Boot.Application.Canvas.Object.GetInChildren<T>()!;
            return () =>
            {
                for (Widget? widget = part; widget != null; widget = widget.Parent)
                    if (widget is not { IsShown: true, Visible: true }) return false;
                return true;
            };
        }
    }

    [Fact]
    public void All_signs_on_the_expedition_page_fit_into_a_small_window()
    {
        // The length of the words differs from language to language, so each one gets a new page.
        foreach (var locale in Locale.All)
        {
            LocalizeService.SelectLocalize(locale);
            Boot.Application.Canvas.Fit(405, 720);
            var room = Boot.Application.Canvas.Add(new SheetExpedition()).Fill();
            Room.Run(0.5);
            var signs = room.Object.GetAllInChildren<Sign>();
            Assert.Equal(5, signs.Count);
            // A right edge not smaller than the sign's own width means that the left edge isn't
            // cut off; at the other side, 20 units must remain free.
            Assert.All(signs, sign => Assert.InRange(sign.CanvasRect.Right, sign.Size.X, Boot.Application.Canvas.Size.X - 20));
            room.Object.Destroy();
        }
        // Otherwise the letters would stay enlarged in later tests.
        Boot.Application.Canvas.Fit(1080, 1920);
    }

    [Fact]
    public void A_house_unlocked_on_a_hidden_page_lights_up_when_the_player_sees_it()
    {
        var page = Boot.Application.Canvas.Add(new SheetExpedition()).Fill();
        var sign = page.Object.GetInChildren<Sign>()!;
        // The unlocking and its message reach the page while it is inactive. The second that
        // follows must not use up the effect unseen.
        page.Object.Active = false;
        Gates.OpenAll();
        this.Pub(Tutorial.TutorialMessageId.tutorial_modal_closed);
        Room.Run(1);
        page.Object.Active = true;
        Room.Run(0.1);
        // The sign appears after the light.
        Assert.Equal(0, sign.CanvasRect.Width);
        Room.Run(2);
        Assert.NotEqual(0, sign.CanvasRect.Width);
        page.Object.Destroy();
    }

    [Fact]
    public void A_message_can_open_a_sheet_and_say_what_it_shows()
    {
        // The second message finds the sheet already open. Unlike a second tap, it must not close
        // the sheet but enter it again with the new target.
        foreach (int target in new[] { 3, 5 })
        {
            this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_pet, target));
            Assert.Equal([target], s_entered);
            Assert.Equal(("tab_pet", false), Open());
        }
        // This message reaches the sheet as a whole, whereas the other kind hands over only its
        // target, and nothing at all for -1.
        var offer = new GotoShopMessage(SheetType.sheet_shop_special, 7);
        this.Pub(MessageId.go_to_shop_sheet, offer);
        Assert.Equal([offer], s_entered);
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero, -1));
        Assert.Empty(s_entered);
        Assert.Equal(("tab_hero", false), Open());
    }

    [Fact]
    public void A_sheet_that_fails_does_not_affect_others_and_can_open_later()
    {
        // The failed sheet leaves the hero open, and the failure isn't remembered: once the cause
        // is gone, the same tap works.
        Tap("tab_hero");
        Tap("tab_dungeon");
        Assert.Equal(("tab_hero", false), Open());
        s_isBroken = false;
        Tap("tab_dungeon");
        Assert.Equal(("tab_dungeon", false), Open());
    }

    [Fact]
    public void A_locked_sheet_does_not_open()
    {
        // Quest progress stays at 8, which leaves the skill sheet locked. A message that names the
        // feature as unlocked must not open the way either.
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.quest, () => 8, quest => $"quest {quest}");
        this.Pub(MessageId.unlock_feature_has_new_unlocked, new List<FeatureType> { FeatureType.skill });
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_skill));
        Assert.Equal(("tab_home", true), Open());
    }

    [Fact]
    public void The_skill_bar_is_hidden_until_skills_are_unlocked()
    {
        // The tab is visible all along. The bar needs both conditions, so a skill alone changes
        // nothing.
        Assert.Equal((true, false), Seen());
        PlayerService.SkillService.OnEarnSkill(104, 1);
        Assert.Equal((true, false), Seen());
        Gates.OpenAll();
        Assert.Equal((true, true), Seen());

        static (bool Tab, bool Bar) Seen() => (Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_skill").Visible,
            Boot.Application.Canvas.Object.GetInChildren<SkillManager>()!.IsShown);
    }

    /// <summary>
    /// Clicks of one call follow each other after 0.2 seconds, fast enough to count as a double
    /// click.
    /// </summary>
    void Tap(string tab, int clicks = 1)
    {
        for (int click = 0; click < clicks; click++)
        {
            _room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, tab));
            Room.Run(0.2);
        }
        // Without this pause, the next tap would not close the sheet.
        Room.Run(1);
    }

    /// <summary>The lit tab, and whether no sheet covers the main screen.</summary>
    static (string Tab, bool IsInMainMenu) Open() =>
        (Assert.Single(Scene.Find<ScreenMainMenu>()!.Object.GetAllInChildren<MenuButtonUI>(), tab => tab.IsButtonActive()).Object.Name, UIService.IsInMainMenu);

    /// <summary>
    /// Keeps the arguments of its latest entrance, for any of the tabs that use it.
    /// </summary>
    sealed class Page : Sheet
    {
        public override Task WillEnter(object?[] args)
        {
            s_entered = args;
            return Task.CompletedTask;
        }
    }

    sealed class BrokenPage : Sheet
    {
        /// <summary>
        /// Throws directly from the call instead of returning a failed task, so the caller must be
        /// ready for that too.
        /// </summary>
        public override Task Initialize(object?[] args) => s_isBroken ? throw new InvalidOperationException("broken") : Task.CompletedTask;
    }
}
