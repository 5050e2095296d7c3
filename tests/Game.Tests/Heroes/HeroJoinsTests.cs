/*
 * Gives the player heroes in different ways and checks when ModalHeroJoins opens: after other
 * windows, once for each new hero, and not while another game mode runs. Meet goes to a hero's
 * meeting place and taps there, while Give adds heroes directly. Open lists the views that wait
 * for the player, and the long test closes them one by one with Touch.GoBack to learn their order.
 * The checks depend on game time, so steps are separated by Room.Run.
 */
using Views;

namespace Heroes;

/// <summary>Every hero who joins the company is welcomed in a modal.</summary>
[Collection("Game")]
public sealed class HeroJoinsTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose()
    {
        // xUnit calls Dispose after each test, so an error collected by the room fails the test
        // even if its own assertions passed.
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    /// <summary>Open views that wait for the player.</summary>
    static List<View> Open() =>
    [
        .. Room.Modals.Views, .. ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Views,
        .. ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.Values.Where(activity => activity.TakesTouches),
    ];

    /// <summary>
    /// Adds each hero in a call of its own, so a number given twice arrives twice.
    /// </summary>
    static void Give(params int[] heroes)
    {
        foreach (int hero in heroes) ResourceService.Add(new ResourceItem(ResourceType.hero, hero, 1), EarnSource.mail, null, ResourceFromType.normal);
    }

    /// <summary>Goes to the hero's meeting place, and taps the named widgets.</summary>
    void Meet(HeroUnlockConditionType place, int hero, string taps)
    {
        MeetingPlaces.Find(place)!.Way!.Go(hero);
        Room.Run(2.5);
        Tap(taps);
    }

    /// <summary>
    /// Looks up each name only after the previous tap has had 0.7 seconds to work, so a later name
    /// may belong to a view that an earlier tap opened. In "claim claim" the second search starts
    /// afresh. First throws if no visible widget of that name is within touch.
    /// </summary>
    void Tap(string names)
    {
        foreach (string name in names.Split(' '))
        {
            var widgets = Scene.FindAll<View>().SelectMany(view => view.Object.GetAllInChildren<Widget>(alsoInactive: false));
            _room.Tap(widgets.First(widget => widget.Object.Name == name && widget.IsWithinTouch));
            Room.Run(0.7);
        }
    }

    /// <summary>
    /// The second value lists the resource paths in the order in which the windows are closed.
    /// After a purchase two welcomes follow, both behind the rewards and the first purchase
    /// activity.
    /// </summary>
    [Theory]
    [InlineData("a film", "modal_hero_joins")]
    [InlineData("gems", "modal_hero_joins")]
    [InlineData("the league's shop", "modal_event_angry_giant_shop modal_hero_joins")]
    [InlineData("the Road Book", "modal_show_rewards modal_battle_pass modal_hero_joins")]
    [InlineData("a letter", "modal_show_rewards modal_mail modal_hero_joins")]
    [InlineData("a gift on the road", "modal_show_rewards modal_hero_joins")]
    [InlineData("a purchase", "modal_show_rewards activity_first_purchase modal_show_rewards modal_hero_joins modal_hero_joins")]
    public void A_new_hero_is_welcomed_after_all_other_windows(string way, string windows)
    {
        switch (way)
        {
            case "a film":
                // Answers that the film was watched to its end at once, so three films can be
                // counted without waiting.
                FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
                for (int film = 0; film < 3; film++) PlayerService.AdsService.WatchFirstAdBonus(_ => { });
                Meet(HeroUnlockConditionType.first_ad_bonus, 103, "claim");
                break;
            case "gems":
                // Exactly the price of hero 102.
                PlayerService.MoneyService.AddMoney(MoneyType.gem, 1500);
                this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero, (int)SheetType.sheet_character));
                Room.Run(1);
                Tap("hero_102 buy");
                Room.Run(1);
                Tap("yes");
                break;
            case "the league's shop":
                PlayerService.MoneyService.AddMoney(MoneyType.candy, 1_000_000);
                Meet(HeroUnlockConditionType.guardian_shop, PlayerService.EventAngryGiantService.ShopHero, "hero");
                break;
            case "the Road Book":
                PlayerService.BattlePassService.OnEnterBattlePassCalculate();
                PlayerService.BattlePassService.OnShowPreviewHero();
                // The premium pack is bought before the visit, which then claims twice and asks
                // for the hero that the pass shows at present.
                PlayerService.BattlePassService.OnPurchaseBattlePassPremiumPack("lw_pass");
                Meet(HeroUnlockConditionType.battle_pass, PlayerService.BattlePassService.GetCurrentHeroShow(), "claim claim");
                break;
            case "a letter":
                UIService.OpenModalAsync(ModalType.modal_mail).Forget();
                Room.Run(1);
                // Differs from the gift only by the open mail, which has to be closed between the
                // rewards and the welcome.
                goto case "a gift on the road";
            case "a gift on the road":
                // The hero is given before the rewards open, and still the welcome has to wait for
                // them.
                Give(104);
                UIService.ShowRewards([new(ResourceType.hero, 104, 1), new(ResourceType.money, 2, 10)]);
                break;
            case "a purchase":
                MeetingPlaces.Find(HeroUnlockConditionType.shop_bundle)!.Way!.Go(110);
                Room.Run(2.5);
                PlayerService.IAPService.PurchasePack("lw_bundle_1");
                Room.Run(1.2);
                Tap("yes");
                break;
        }
        List<string> seen = [];
        // Thirty rounds limit the test, so a window that keeps coming back cannot make it run for
        // ever.
        for (int left = 30; left > 0; left--)
        {
            List<View> open = [];
            for (int frames = 0; frames < 60; frames++)
            {
                // Very short steps let the next check see the views again and again, so even a
                // brief overlap of the welcome with another view is found.
                Room.Run(0.001);
                open = Open();
                if (open.Exists(view => view is ModalHeroJoins)) Assert.Single(open);
            }
            // The view with the highest InstanceId counts as the front one. Without open views
            // MaxBy returns null, and the round passes without an entry.
            if (open.MaxBy(view => view.Object.InstanceId) is not { } front) continue;
            seen.Add(front.ResourcePath);
            Touch.GoBack();
        }
        Assert.Equal(windows, string.Join(' ', seen));
    }

    [Fact]
    public void Each_new_hero_is_welcomed_in_turn_and_only_once()
    {
        UIService.OpenModalAsync(ModalType.modal_rename).Forget();
        Room.Run(0.5);
        // Three gifts but two heroes: the second 103 must not bring another welcome.
        Give(103, 104, 103);
        Room.Run(0.5);
        // The open modal holds the welcomes back until the player closes it.
        Assert.Equal("modal_rename", Assert.Single(Room.Modals.Views).ResourcePath);
        Touch.GoBack();
        for (int left = 2; left > 0; left--)
        {
            Room.Run(3);
            _room.Tap(Assert.IsType<ModalHeroJoins>(Assert.Single(Room.Modals.Views)));
            Room.Run(0.3);
        }
        // Time for a third welcome to appear, if the duplicate had caused one.
        Room.Run(3);
        Assert.Empty(Room.Modals.Views);
    }

    [Theory]
    [InlineData(GameplayMode.event_angry_giant)]
    [InlineData(GameplayMode.gold_dungeon)]
    [InlineData(GameplayMode.ring_dungeon)]
    [InlineData(GameplayMode.mine)]
    [InlineData(GameplayMode.world_land)]
    public void The_welcome_of_a_hero_waits_until_the_player_is_back_on_the_road(GameplayMode mode)
    {
        UIService.OpenModalAsync(ModalType.modal_rename).Forget();
        Room.Run(0.5);
        Give(103);
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.health, 1_000_000);
        Loop.AttachThread();
        ManagerModeBase.Enter(mode, (ModalFrame)Room.Modals.Current!).Forget();
        for (int frames = 0; frames < 200; frames++)
        {
            Room.Run(0.001);
            // Checked after each step, because a welcome that opened and closed again would escape
            // a single check at the end.
            Assert.DoesNotContain(Room.Modals.Views, view => view is ModalHeroJoins);
        }
        // Proves that the mode was really entered; otherwise the loop above would have shown
        // nothing.
        Assert.Equal(mode, ManagerModeBase.Instance!.gameplayMode);
        ManagerModeBase.BackToRoad().Forget();
        Room.Run(2);
        Assert.IsType<ModalHeroJoins>(Assert.Single(Room.Modals.Views));
    }
}
