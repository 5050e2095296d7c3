/*
 * Plays the world lands through the interface, with taps on named widgets, the back key and steps
 * of game time. Tap looks for a widget among the shown ones and then lets a second pass, so that
 * the next line meets a settled screen. OpenLands goes straight to the lands, while two tests
 * start from the expedition page. Hours of gathering come from a shift of the room's clock,
 * followed by seven seconds of play, which is longer than one round of five seconds.
 */
using Views;
using WorldLand;

namespace Modes;

/// <summary>From the expedition page to the lit lands and back.</summary>
[Collection("Game")]
public sealed class WorldLandScreenTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static GameplayMode Mode => ManagerModeBase.Instance!.gameplayMode;

    [Fact]
    public void A_hero_sent_to_a_land_gathers_soul_and_the_back_key_leads_home()
    {
        Gates.OpenAll();
        Room.Run(0.5);
        Tap("tab_expedition");
        // A tap on a house's sign counts as a tap on the house.
        _room.Tap(Room.Named(Scene.Find<SheetExpedition>()!, "world_land").Object.GetInChildren<Sign>()!);
        Room.Run(1);
        Assert.Equal((GameplayMode.world_land, true), (Mode, Scene.Find<ScreenWorldLand>()!.IsWithinTouch));

        Tap("land");
        Tap("worker");
        Tap("send");
        Assert.Equal(101, PlayerService.WorldLandService.GetPlayerLand(1)!.HeroBinding);
        Touch.GoBack();
        Room.Run(1);
        _room.Clock.Shift += TimeSpan.FromHours(3);
        Room.Run(7);
        Tap("collect_all");
        // Three hours are 2160 rounds of five seconds, but the land is full after 1440, so 1440 *
        // 2.2 = 3168 soul are paid.
        Assert.Equal(1440 * 2.2, PlayerService.MoneyService.GetMoney(MoneyType.soul).GetValueInDouble(), 1.0);
        // Windows may be open in either container. They have to close first, or the next back key
        // would close a window and not leave the lands.
        while (Room.Modals.Current != null || ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Current != null)
        {
            Touch.GoBack();
            Room.Run(1);
        }

        Touch.GoBack();
        Room.Run(1);
        Assert.Equal((GameplayMode.campaign, null), (Mode, Scene.Find<ScreenWorldLand>()));
        Assert.True(Scene.Find<SheetExpedition>()!.IsWithinTouch);
        Touch.GoBack();
        Room.Run(1);
        Assert.True(UIService.IsInMainMenu);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_new_land_lights_up_when_the_player_looks_at_the_map()
    {
        OpenLands();
        PlayerService.WorldLandService.OnBindingHeroToLand(101, 1);
        _room.Clock.Shift += TimeSpan.FromHours(3);
        Room.Run(7);
        Tap("collect_all");
        Room.Run(1);
        // The second land is already owned here, but its lamps stay dark until its reward is
        // taken.
        Assert.Equal((true, 0), (PlayerService.WorldLandService.IsHaveLand(2), CountLitLamps()));
        Tap("take");
        Room.Run(1);
        Assert.Equal(5, CountLitLamps());

        static int CountLitLamps() =>
            Scene.Find<LandMap>()!.Object.GetAllInChildren<Image>().Count(image => image.Sprite == LandMap.LampSprite(isLit: true));
    }

    [Fact]
    public void The_task_of_the_lands_shows_its_progress_at_once()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.soul, BigNumber.Normal(1e9f));
        OpenLands();
        var task = Room.Named(Scene.Find<ScreenWorldLand>()!, "quest");
        Assert.True(Says("0/5"));
        Assert.True(PlayerService.WorldLandService.OnEnhanceLand(1).IsSuccess);
        Assert.True(Says("1/5"));

        bool Says(string progress) => task.Object.GetAllInChildren<Label>().Any(label => label.Text.Contains(progress));
    }

    [Theory, InlineData(1), InlineData(5), InlineData(10)]
    public void Each_opened_land_fills_the_window_above_its_sheet(int land)
    {
        // Land 1 needs no unlocking, so the loop begins with 2. Lands 2 to 10 are opened in all
        // three cases, whichever land is looked at.
        for (int lit = 2; lit <= 10; lit++) PlayerService.WorldLandService.OnUnlockLand(lit);
        OpenLands();
        ModalLandDetail.Open(land);
        Room.Run(1);
        var (isle, window) = (Room.Named(Scene.Find<LandMap>()!, $"land_{land}").CanvasRect, Boot.Application.Canvas.CanvasRect);
        Assert.Equal(900, isle.Width, 1f);
        Assert.Equal(window.Center.X, isle.Center.X, 1f);
        Assert.InRange(isle.Top, window.Top - 200, window.Top - 100);
    }

    void OpenLands()
    {
        Gates.OpenAll();
        // The opening is not awaited. The second of play that follows gives it time to finish.
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.world_land).Forget();
        Room.Run(1);
    }

    [Fact]
    public void A_locked_house_says_what_unlocks_it()
    {
        PlayerService.QuestService.GoTo(41);
        // The windows about newly unlocked features open first.
        for (Room.Run(1); Room.Modals.Current != null; Room.Run(1)) UIService.CloseModal();
        Tap("tab_expedition");
        Tap("world_land");
        Assert.Equal(GameplayMode.campaign, Mode);
        // The toast has to name quest 47, and reaching that quest is what makes the sign of the
        // house visible below.
        Assert.Contains(Scene.Find<ActivityToastNotification>()!.Object.GetAllInChildren<Label>(), label => label.Text.Contains("47"));
        PlayerService.QuestService.GoTo(47);
        Assert.True(Room.Named(Scene.Find<SheetExpedition>()!, "world_land").Object.GetInChildren<Sign>()!.Object.ActiveInHierarchy);
    }

    void Tap(string name)
    {
        var shown = Boot.Application.Canvas.Object.GetAllInChildren<Widget>(alsoInactive: false);
        // Of several matching widgets the last one found is tapped. Last throws if none is shown
        // and within touch, so a tap also checks that the player could reach the widget.
        _room.Tap(shown.Last(widget => widget.Object.Name == name && widget.IsWithinTouch));
        Room.Run(1);
    }
}
