/*
 * Plays runs in the mine through its screens and modals, mostly by tapping widgets by name and
 * then reading the record, the game mode and the modal that is open. Views are opened by tasks
 * that nobody awaits, so the helpers let the Room run for a second before a test looks at the
 * outcome. The record is a singleton shared with the game, which lets tests set gold or progress
 * directly instead of earning it. Some tests skip the run and drive a single screen, modal or
 * report with messages and data of their own.
 */
using MineRun;
using Views;

namespace WorkshopTests;

/// <summary>A builder goes down into the mine.</summary>
[Collection("Game")]
public sealed class MineRunTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    static MineRunRecord Record => Singleton.Of<MineRunRecord>();
    static MinerGameplayUIManager Screen => Scene.Find<MinerGameplayUIManager>()!;
    static GameplayMode Mode => ManagerModeBase.Instance!.gameplayMode;
    static string? Open => Room.Modals.Current?.ResourcePath;

    /// <summary>
    /// xUnit calls this after each test, so an error collected by the Room fails a test whose own
    /// checks passed. The errors are read before the Room is disposed.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    static void GoDown(int area)
    {
        ManagerModeMine.OnPlayGame(area).Forget();
        Room.Run(1);
    }

    void Tap(Widget view, string name)
    {
        _room.Tap(Room.Named(view, name));
        Room.Run(1);
    }

    void TapOpen(string name) => Tap(Room.Modals.Current!, name);

    static void Show(ModalType modal, object data)
    {
        UIService.OpenModalAsync(modal, args: data).Forget();
        Room.Run(1);
    }

    /// <summary>
    /// The label's whole text has to match, and only the first match is looked at; a missing or
    /// inactive label gives false.
    /// </summary>
    static bool IsTold(Widget view, string text) => Find(view, text) is { Object.ActiveInHierarchy: true };
    static Label? Find(Widget view, string text) => view.Object.GetAllInChildren<Label>().Find(label => label.Text == text);

    [Fact]
    public void Whoever_brings_up_enough_meets_the_merchant_and_goes_deeper()
    {
        GoDown(3);
        Assert.Equal($"{ModalType.modal_mine_target}", Open);
        TapOpen("start");
        var nugget = Screen.Object.GetInChildren<HookStandIn>()!.Object.GetInChildren<BaseButtonUI>()!;
        for (int i = 0; i < 4; i++) _room.Tap(nugget);
        Tap(Screen, "dynamite");
        Assert.Equal((160, 2), (Record.Gold, Record.GetItem(ItemConsumableType.dynamite)));

        // The run's time is over within these 45 seconds. The gold collected leads to the
        // merchant; in the next test, where nothing is dug up, the same wait ends in the losing
        // modal.
        Room.Run(45);
        Assert.Equal($"{ModalType.modal_mine_merchant}", Open);
        var offer = Record.MerchantItems[0];
        // Item and cost are taken from the offer itself, so the check holds whatever the merchant
        // puts first.
        int had = Record.GetItem(offer.item);
        TapOpen("buy");
        Assert.Equal((160 - offer.cost, had + 1, true), (Record.Gold, Record.GetItem(offer.item), offer.IsBuy));
        TapOpen("next");
        // The label must show what is left after buying plus 125: an offer costing 50 would make
        // it 160 - 50 + 125 = 235.
        Assert.True(IsTold(Room.Modals.Current!, "Level 2") && IsTold(Room.Modals.Current!, $"{160 - offer.cost + 125}"));
    }

    [Fact]
    public void A_film_brings_another_try_and_without_one_the_way_leads_home()
    {
        // Stands in for the advertisement and reports success at once, so the film button grants
        // the second try without waiting.
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        GoDown(3);
        TapOpen("start");
        Room.Run(45);
        Assert.Equal($"{ModalType.modal_mine_lose_area}", Open);
        TapOpen("film");
        Assert.True(IsTold(Room.Modals.Current!, "Level 1"));
        TapOpen("start");
        Room.Run(45);
        // This time the film is left alone, and ok leads back to the road with no modal open.
        TapOpen("ok");
        Room.Run(2);
        Assert.Equal((GameplayMode.campaign, null), (Mode, Open));
    }

    [Fact]
    public void Neither_the_mine_nor_the_workshop_lies_under_what_belongs_to_the_road()
    {
        var hub = Scene.Find<ActivityHubMainMenu>()!;
        ViewOpener.Open($"{WorkshopScreen.Key}:7").Forget();
        Room.Run(1);
        GoDown(3);
        Assert.False(hub.Visible);
        // This ends the mine, but the workshop opened before it is still there, so the hub must
        // stay hidden until that screen closes too.
        ManagerModeBase.BackToRoad().Forget();
        Room.Run(1);
        Assert.False(hub.Visible);
        UIService.CloseScreenAsync(playAnimation: false).Forget();
        Room.Run(1);
        Assert.True(hub.Visible);
    }

    [Fact]
    public void The_merchant_keeps_his_goods_for_whoever_stops_for_tea()
    {
        GoDown(3);
        TapOpen("start");
        // Gold is set by hand so that the run ends at the merchant without any digging.
        Record.Gold = 1000;
        Room.Run(45);
        var goods = Record.MerchantItems;
        TapOpen("close");
        TapOpen("yes");
        Room.Run(2);
        Assert.Equal(GameplayMode.campaign, Mode);
        // Going down again resumes at the merchant with the same goods instead of starting with
        // the target modal.
        GoDown(3);
        Assert.Equal(($"{ModalType.modal_mine_merchant}", goods), (Open, Record.MerchantItems));
        TapOpen("next");
        Assert.True(IsTold(Room.Modals.Current!, "Level 2"));
    }

    [Fact]
    public void While_the_player_is_asked_whether_to_leave_the_clock_stands_still()
    {
        GoDown(3);
        TapOpen("start");
        Tap(Screen, "close");
        // Longer than the 45 seconds that end a run elsewhere; with the time scale at 0 the
        // question is still open afterwards.
        Room.Run(60);
        Assert.Equal(($"{ModalType.modal_pop_up_warning}", 0), (Open, Loop.TimeScale));
        TapOpen("no");
        Assert.Equal((GameplayMode.mine, 1), (Mode, Loop.TimeScale));
        // Going back asks the same question as the close button. After yes the time scale has to
        // be 1 again, or the road would stand still.
        Touch.GoBack();
        Room.Run(1);
        TapOpen("yes");
        Room.Run(2);
        Assert.Equal((GameplayMode.campaign, 1), (Mode, Loop.TimeScale));
    }

    [Fact]
    public void Whoever_comes_back_to_the_workshop_finds_the_next_area_open()
    {
        ViewOpener.Open($"{WorkshopScreen.Key}:7").Forget();
        Room.Run(1);
        GoDown(3);
        // The workshop was opened before this area was passed, so area_4 can be played there only
        // if the screen catches up with the record.
        Record.PassLevel(3, MineRunRecord.MAX_LEVEL_IN_AREA);
        ManagerModeBase.BackToRoad().Forget();
        Room.Run(1);
        Assert.True(Room.Named(Scene.Find<WorkshopScreen>()!, "area_4").Object.GetInChildren<MinePlayUI>()!.Visible);
    }

    [Fact]
    public void The_screen_shows_what_it_is_told()
    {
        // Opens the screen without starting a run, so that it changes only through the messages
        // and the record below.
        UIService.OpenScreenAsync(ScreenType.screen_mine).Forget();
        Room.Run(1);
        (int ends, int cured) = (0, 0);
        Screen.Sub(MessageId.on_mine_run_out_of_time, () => ends++);
        Screen.Sub(MessageId.on_mine_remove_poison, () => cured++);

        this.Pub(MessageId.on_mine_spawn, new MineSpawnMessage(3, 60, 500));
        // Five seconds pass and the clock still reads 01:00, because the countdown waits for its
        // own message.
        Room.Run(5);
        Assert.True(IsTold(Screen, "Level 3") && IsTold(Screen, "01:00") && IsTold(Screen, "/ 500"));
        // The goal is 500: one short of it keeps the plain colour, and reaching it exactly already
        // counts as a gain.
        foreach (var (gold, color) in new[] { (499, Palette.Text), (500, Palette.Gain) })
        {
            Record.Gold = gold;
            this.Pub(MessageId.on_mine_update_gold);
            Room.Run(1);
            Assert.Equal(color, Find(Screen, $"{gold}")!.Color);
        }
        this.Pub(MessageId.on_mine_start_count_down);
        // The added poison lengthens the first: 5 + 5 = 10 seconds, so it still works after 8 and
        // is gone after 12. The countdown of 60 started at the same moment and has run out once by
        // 72.
        this.Pub(MessageId.on_mine_get_poison, 5f);
        this.Pub(MessageId.on_mine_add_poison, 5f);
        Room.Run(8);
        Assert.Equal((0, 0), (ends, cured));
        Room.Run(4);
        Assert.Equal((0, 1), (ends, cured));
        Room.Run(60);
        Assert.Equal((1, 1), (ends, cured));
    }

    [Fact]
    public void Gains_rise_and_fade_in_their_colours()
    {
        var gains = Boot.Application.Canvas.Add(new PoolMineItemGetUI());
        // A gain of 0 leaves no label, so only two of the three show up.
        foreach (int quantity in new[] { 12, -5, 0 }) gains.OnGetObject(new ObjectHookData(0, quantity, isMoney: true));
        Assert.Equal([("+12", Palette.Gain), ("-5", Palette.Loss)], gains.Object.GetAllInChildren<Label>().Select(label => (label.Text, label.Color)));
        Room.Run(3);
        gains.OnGetObject(new ObjectHookData((int)ItemConsumableType.dynamite, -1, isMoney: false));
        Assert.Equal(2, gains.Object.Children.Count);
    }

    [Fact]
    public void An_area_leads_as_far_as_it_was_reached()
    {
        UIService.OpenModalAsync(ModalType.modal_mine_select_area).Forget();
        Room.Run(1);
        // The three buttons: one area back, one on, all of it at once.
        Assert.Equal((true, false, false), Offered());
        TapOpen("back");
        TapOpen("back");
        Assert.Equal((false, true, true), Offered());
        TapOpen("sweep");
        Assert.Equal($"{ModalType.modal_mine_clear_area}", Open);
        TapOpen("ok");
        TapOpen("play");
        Assert.True(Mode == GameplayMode.mine && IsTold(Room.Modals.Current!, "Level 1"));

        static (bool, bool, bool) Offered() => (IsOffered("back"), IsOffered("forward"), IsOffered("sweep"));
        static bool IsOffered(string name) => Room.Named(Room.Modals.Current!, name).Object.ActiveInHierarchy;
    }

    [Fact]
    public void The_merchant_explains_himself_once()
    {
        Record.IsTutorialMerchantActivated = false;
        Show(ModalType.modal_mine_merchant, new MerchantModalData(() => { }, false, 1));
        // The flag is checked ahead of each tap, so it may turn true only after the fourth. The
        // taps land near a corner, as any touch moves the explanation on.
        for (int i = 0; i < 4; i++)
        {
            Assert.False(Record.IsTutorialMerchantActivated);
            _room.Finger.Tap(new Vector2(20, 20));
            Room.Run(1.5);
        }
        Assert.Equal((true, $"{ModalType.modal_mine_area_instruction}"), (Record.IsTutorialMerchantActivated, Open));
    }

    [Fact]
    public void An_area_is_reported_with_all_that_is_counted()
    {
        var end = new MineTrackingAreaEnd();
        end.AddBattleInfo(MineParamTracking.BOMB_BARREL, 2);
        end.SetBattleInfo(MineParamTracking.MAX_CASH, 70);
        // Counters that were never touched are still written, as 0, and the hero list is written
        // as null until it is set.
        Assert.Equal("""{"cash":70,"ite10":0,"ite11":0,"ite12":0,"ite13":0,"obs1":0,"obs2":2,"obs3":0,"obs4":0,"obs5":0,"obs6":0,"obs7":0,"obs8":0,"obs9":0}""",
            end.GetBattleInfo());
        Assert.Equal("null", end.GetHeroUsed());
        end.heroUsed = [101, 205];
        Assert.Equal("[101,205]", end.GetHeroUsed());
    }
}
