/*
 * Drives quests and their reminders through the whole game screen. Each test gets a new Room,
 * reaches a game state by taps, published messages or cheats on PlayerService, lets simulated time
 * pass with Room.Run, and then reads widgets and services. The services and the Loop clock are
 * static, so the class joins the "Game" collection, within which xUnit runs no two tests at once,
 * and it disposes its Room after each test.
 */
using Campaign;
using Views;

namespace Quests;

/// <summary>The first tasks, as a new player taps through them.</summary>
[Collection("Game")]
public sealed class QuestScreenTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    static T Find<T>() where T : Widget => Boot.Application.Canvas.Object.GetInChildren<T>()!;

    [Fact]
    public void The_quest_bar_leads_to_the_task_and_then_pays()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Normal(1000));
        var bar = Find<MainQuestUIManager>();
        _room.Tap(bar);
        Assert.True(Find<TutorialHand>().Visible);
        Room.Run(3.5);
        Assert.False(Find<TutorialHand>().Visible);

        var upgrade = Room.Named(Room.Named(Scene.Find<ScreenMainMenu>()!, nameof(StatType.attack)), "upgrade");
        for (int i = 0; i < 4; i++) _room.Tap(upgrade);
        Room.Run(21);
        Assert.True(Find<TutorialHand>().Visible, "Nothing reminds a newcomer of a finished task.");
        // The bar is tapped twice, yet the total is 20 gems and the chain stands at quest 2, so
        // the extra tap neither pays again nor skips a quest.
        for (int i = 0; i < 2; i++) _room.Tap(bar);
        Assert.Equal((20, 2), (Gems, PlayerService.QuestService.GetCurrentMainQuestId()));
    }

    [Fact]
    public void No_reminder_of_a_quest_comes_during_a_boss_fight()
    {
        Loop.AttachThread();
        PlayerService.QuestService.GoTo(19);
        // With so much health, the hero fights each boss for a long time.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.health, 1000);
        PlayerService.CampaignService.CurrentWave = CampaignConstant.WAVE_MAX;
        int reminders = 0;
        for (bool wasReminded = false; Loop.RealTime < 200; Room.Run(0.1))
        {
            if (Room.Modals.Current != null) Touch.GoBack();
            // Once the campaign is back at WAVE_LOOP, the boss is called again, so that fights
            // keep coming for the whole run.
            if (PlayerService.CampaignService.CurrentWave == CampaignConstant.WAVE_LOOP) this.Pub(MessageId.campaign_click_fight_boss, true);
            bool isReminded = TutorialHand.Target is QuestLine;
            // A reminder counts when it appears, not in each step it lasts: the readings false,
            // true, true, false, true make two.
            if (isReminded && !wasReminded)
            {
                Assert.False(UIService.IsWatchingBoss);
                reminders++;
            }
            wasReminded = isReminded;
        }
        // Without a single reminder, the assertion in the loop would never have run and the test
        // would prove nothing.
        Assert.NotEqual(0, reminders);
    }

    [Fact]
    public void The_hand_points_at_a_dungeons_quest_only_once_the_dungeon_is_open()
    {
        const int Vault = 22;
        PlayerService.CampaignService.CheatState(10402);
        PlayerService.QuestService.GoTo(Vault);
        Assert.False(IsReminded());
        PlayerService.CampaignService.CheatState(10403);
        Assert.True(IsReminded());

        static bool IsReminded()
        {
            bool isReminded = false;
            // Watches for 45 seconds from now in steps of 0.1. One sighting is enough, since |=
            // keeps it.
            for (double end = Loop.RealTime + 45; Loop.RealTime < end; Room.Run(0.1))
            {
                if (Room.Modals.Current != null) Touch.GoBack();
                isReminded |= TutorialHand.Target is QuestLine;
            }
            return isReminded;
        }
    }

    [Theory]
    [InlineData(15)]
    [InlineData(25)]
    public void A_quest_counts_what_the_player_has_already_done_today(int task)
    {
        Gates.OpenAll();
        Room.Run(660);
        Assert.True(PlayerService.IdleRewardService.OnClickClaimReward().IsSuccess);
        var daily = PlayerService.QuestService.DailyQuestService;
        foreach (var quest in daily.GetDailyQuests().Take(5))
        {
            quest.BaseQuest!.UpdateProgress(int.MaxValue);
            daily.ClaimOneQuest(quest.QuestId);
        }
        // The task becomes current only after the claims above, so it has to find them already
        // recorded instead of waiting for new ones.
        PlayerService.QuestService.GoTo(task);
        Assert.True(PlayerService.QuestService.GetCurrentMainQuest().IsClaimable);
    }

    [Fact]
    public void The_diary_does_not_open_before_it_has_begun()
    {
        for (int opened = 0; opened < 2; opened++)
        {
            UIService.OpenModalAsync(ModalType.modal_diary).Forget();
            Room.Run(0.5);
            // The loop counter is also the expected number of diaries: 0 before GoTo(36) and 1
            // after it.
            Assert.Equal(opened, Room.Modals.Views.Count(view => view.ResourcePath == nameof(ModalType.modal_diary)));
            PlayerService.QuestService.GoTo(36);
        }
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_film_pays_yesterdays_task_once_if_the_day_ends_during_it()
    {
        for (int i = 0; i < 100; i++) this.Pub(MessageId.enemy_campaign_die);
        var daily = PlayerService.QuestService.DailyQuestService;
        int task = daily.GetDailyQuests().First(quest => quest.IsClaimable && daily.IsDailyQuestAd(quest.QuestId)).QuestId;
        var paid = new List<int>();
        daily.ClaimByAd(task, claim => paid.Add(claim.LogicCode));
        Room.Run(1);
        // The day changes one second into the film, between the request and its answer.
        TimeService.CheatTime += TimeSpan.FromDays(1).TotalSeconds;
        Room.Run(3);
        Assert.Equal([LogicCode.SUCCESS], paid);
        // The same id now stands for the new day's task, which the late payment must not mark as
        // claimed.
        Assert.Equal(QuestState.doing, daily.Quests.Find(task)!.QuestState);
        Assert.Equal(LogicCode.DAILY_QUEST_NOT_CLAIMABLE, daily.ClaimOneQuest(task).LogicCode);
    }

    [Fact]
    public void Repeated_taps_at_one_spot_claim_one_reward_and_open_no_film()
    {
        for (int i = 0; i < 300; i++) this.Pub(MessageId.enemy_campaign_die);
        int films = 0;
        this.Sub(MessageId.watch_ads_succeed, () => films++);
        Open();
        var first = Rows()[0];
        // Measured once, so that later taps land on the same spot whatever row lies there by then.
        var spot = Room.Named(first, "claim").CanvasRect.Center;
        for (int tap = 0; tap < 8; tap++)
        {
            Loop.AttachThread();
            _room.Finger.Tap(spot);
            Room.Run(0.5);
        }
        // The claimed row keeps its place while the modal is open. It is found at the end only
        // after the modal has been opened again, where it is recognised by its name.
        Assert.Equal((20, 0, first), (Gems, films, Rows()[0]));

        string name = first.Object.Name;
        Room.CloseAll();
        Open();
        Assert.Equal(name, Rows()[^1].Object.Name);

        static void Open()
        {
            UIService.OpenModalAsync(ModalType.modal_daily_quest).Forget();
            Room.Run(0.5);
        }

        static List<TaskRow> Rows() =>
            [.. Find<QuestListUI>().Object.GetAllInChildren<TaskRow>().OrderByDescending(row => row.CanvasRect.Top)];
    }
}
