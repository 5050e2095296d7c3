/*
 * Plays the battle pass book through its views, from its first appearance to the end of a season.
 * The room starts at stage 10805, and a test either moves on to 10806 to see the book unlock or
 * calls Open to get there without the introduction. Tap and Close act on the modal in front and
 * then let the game run, since the next view needs time to appear. Dispose checks for errors, so a
 * fault in a view fails a test whose own checks passed.
 */
using BattlePass;
using Tutorial;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class RoadBookScreenTests : IDisposable
{
    readonly Room _room = new(ask: options => options with { Stage = 10805 });

    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    static BattlePassService Pass => PlayerService.BattlePassService;

    /// <summary>
    /// Read anew at each use, because taps and closings change which modal is in front. It is null
    /// when none is open, and Tap then fails.
    /// </summary>
    static Modal? Front => Room.Modals.Current;

    void Tap(string name, double wait = 1.5)
    {
        _room.Tap(Room.Named(Front!, name));
        Room.Run(wait);
    }

    /// <summary>
    /// Goes back as the player would, with the back key, so it needs no button in the view.
    /// </summary>
    void Close(double wait = 1)
    {
        Touch.GoBack();
        Room.Run(wait);
    }

    [Fact]
    public void The_book_opens_by_itself_once_and_introduces_its_hero()
    {
        // Clears what the start has put in front, so that the stage reached next decides what
        // opens.
        Close();
        PlayerService.CampaignService.CheatState(10806);
        Room.Run(5);
        // The stage may announce more than one feature, so the loop closes the announcements until
        // something else is in front.
        Assert.IsType<ModalOnUnlockFeature>(Front);
        while (Front is ModalOnUnlockFeature) Close(2);
        Assert.IsType<ModalPreviewHeroBattlePass>(Front);
        // The introduction of the hero sells nothing.
        Assert.Empty(Front.Object.GetAllInChildren<StoreButtonUI>());
        Close();
        Assert.IsType<ModalBattlePassMain>(Front);
        // Claims the free reward of the first level, which needs no purchase.
        Tap("claim");
        Assert.Equal(BattlePassRewardState.claimed, Pass.GetRewardState(1, isPremium: false));
        Close();
        Assert.Null(Front);

        // A new day must not open the book by itself again.
        _room.Reopen(TimeSpan.FromDays(1));
        Room.Run(3);
        Assert.IsNotType<ModalBattlePassMain>(Front);
    }

    [Fact]
    public void A_book_opened_from_its_news_does_not_open_again_by_itself()
    {
        Close();
        PlayerService.CampaignService.CheatState(10806);
        Room.Run(5);
        // The button in the announcement leads to the book and counts as its first opening. Five
        // seconds after closing it, nothing may have followed.
        Tap("open", wait: 3);
        Assert.IsType<ModalPreviewHeroBattlePass>(Front);
        Close();
        Assert.IsType<ModalBattlePassMain>(Front);
        Close(wait: 5);
        Assert.Null(Front);
    }

    [Fact]
    public void A_purchase_opens_the_golden_pages_and_the_first_brings_the_chosen_hero()
    {
        Open();
        // The first swap leads to the choice of heroes and the second confirms it, which ends in
        // the preview of hero 112.
        Tap("swap");
        Tap("hero_112");
        Tap("swap");
        Assert.Equal(112, Pass.GetCurrentHeroShow());
        Assert.IsType<ModalPreviewHeroBattlePass>(Front);
        Close();
        Tap("buy");
        Tap("lw_pass");
        _room.Buy();
        Room.Run(3);
        // Takes the gifts of the first purchase right away, so that their view does not get in
        // front of the book.
        PlayerService.ShopService.ClaimFirstPurchase();
        UIService.CloseModal(Scene.Find<ModalShowRewardUI>()!);
        Room.Run(2);
        Assert.False(Room.Named(Front!, "buy").Visible);

        // Only visible buttons count: the free reward and the golden one. The second is the golden
        // one, whose claim brings the hero.
        var claims = Front!.Object.GetAllInChildren<QuestButtonUI>(alsoInactive: false);
        Assert.Equal(2, claims.Count);
        // A hasty double tap claims only once.
        for (int taps = 0; taps < 2; taps++) _room.Tap(claims[1]);
        Room.Run(2);
        Assert.True(PlayerService.HeroService.IsHeroOwned(112));
    }

    [Fact]
    public void After_the_last_page_no_task_is_shown_any_more()
    {
        Open();
        // Stops one point short of the last level with all quests finished, so a single claim
        // crosses the end.
        Pass.CheatLevelBp(BattlePassConstant.MAX_LEVEL - 1);
        Pass.OnReceiveBattlePassExp(BattlePassConstant.EXP_PER_LEVEL - 1);
        foreach (var quest in Pass.Quests.All) quest.BaseQuest!.UpdateProgress(int.MaxValue);
        Assert.True(Pass.IsHaveClaimableQuest());
        Tap("tasks");
        _room.Tap(Front!.Object.GetAllInChildren<QuestButtonUI>(alsoInactive: false)[0]);
        Room.Run(2);
        // The remaining finished quests are no longer claimable once the last page is reached.
        // Their rows disappear while the rewards stay visible.
        Assert.Equal((true, false), (Pass.IsLastPageReached, Pass.IsHaveClaimableQuest()));
        Assert.Empty(Front!.Object.GetAllInChildren<TaskRow>(alsoInactive: false));
        Assert.NotEmpty(Front!.Object.GetAllInChildren<BattlePassReward>(alsoInactive: false));
    }

    [Fact]
    public void The_way_to_a_hero_opens_the_book_with_that_hero()
    {
        Open();
        Close();
        // Picks a hero that is not shown at the moment; otherwise the check at the end would hold
        // without any change.
        int wanted = Pass.GetHeroListToSwap().Last(hero => hero != Pass.GetCurrentHeroShow());
        _room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_hero"));
        Room.Run(1);
        _room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "to_sheet_character"));
        Room.Run(1);
        _room.Tap(Room.Named(Scene.Find<SheetHeroChangeUI>()!, $"hero_{wanted}"));
        Room.Run(0.5);
        _room.Tap(Room.Named(Scene.Find<SheetHeroChangeUI>()!, "obtain"));
        Room.Run(2);
        Assert.IsType<ModalBattlePassMain>(Front);
        Assert.Equal(wanted, Pass.GetCurrentHeroShow());
    }

    [Fact]
    public void At_the_end_of_a_season_the_book_closes_pays_what_was_left_and_a_new_season_begins()
    {
        Open();
        // Leaves the rewards of the levels up to nine unclaimed, so the season has something to
        // pay when it ends.
        Pass.CheatLevelBp(9);
        // Thirty days reach past the end of the season while the book is open. The rewards must
        // then be in front instead of the book, and the new season starts at level one.
        _room.Clock.Shift += TimeSpan.FromDays(30);
        Room.Run(4);
        Assert.IsType<ModalShowRewardUI>(Front);
        Assert.Equal((true, 1), (Pass.IsInSeason, Pass.GetLevel()));
    }

    /// <summary>
    /// Prepares a book that has been introduced already: the season is calculated, the preview of
    /// the hero is marked as shown and the feature is reported as opened before the modal is
    /// requested. The waits let the closing and the opening finish.
    /// </summary>
    void Open()
    {
        Close();
        Gates.OpenAll();
        Loop.AttachThread();
        Pass.OnEnterBattlePassCalculate();
        Pass.OnShowPreviewHero();
        this.Pub(TutorialMessageId.main_menu_function_opened, FeatureType.battle_pass);
        UIService.OpenModalAsync(ModalType.modal_battle_pass).Forget();
        Room.Run(2);
    }
}
