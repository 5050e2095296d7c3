/*
 * Checks how quest services count and pay, without tapping through a screen. The constructor
 * creates an Installation on a temporary folder, and Start boots it, puts in a short table of main
 * quests and loads the game. A test can quit and call Start again to continue from the same
 * folder, as a restart would. Actions reach the quests as published messages or as changes to
 * money and stats, and the static helpers read the current services anew at each use, so they stay
 * valid after a restart or a change of save.
 */
using Accounts;
using Boot;

namespace Quests;

/// <summary>Tasks count each action once, and pay once.</summary>
public sealed class QuestTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("quests").FullName;
    readonly Installation _game;

    public QuestTests()
    {
        _game = new Installation(_folder, _folder);
        Start();
    }

    public void Dispose()
    {
        // The order matters: the saves are disposed while the static state still holds them, and
        // the folder is deleted last.
        Host.Saves.Dispose();
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Starts the game with a short chain of main quests. The second is skipped, since its kind isn't registered.</summary>
    void Start()
    {
        _game.Boot();
        // The table is put in after Boot and before Load, so the game already loads with this
        // chain.
        Tables.Add(() => MainQuestDataConfig.Compute(new MainQuestDataConfig.Numbers(
        [
            Row(1, QuestType.defeat_enemy, QuestTarget.enemy_campaign, 5, gems: 10),
            Row(2, QuestType.daily_login, QuestTarget.none, 1, gems: 1000),
            Row(3, QuestType.enhance, QuestTarget.stat, 7, gems: 20, (int)StatType.attack),
            Row(4, QuestType.earn_currency, QuestTarget.money, 2_000_000_000, gems: 30, (int)MoneyType.gold),
        ], [])));
        Installation.Run(_game.Load());
    }

    /// <summary>
    /// The reward is in gems whatever the quest asks for. The targetId narrows a target down, for
    /// example to one stat or one currency, and stays 0 where none is needed.
    /// </summary>
    static QuestDataConfig.Numbers Row(int id, QuestType type, QuestTarget target, int number, int gems, int targetId = 0) =>
        new(id, type, target, number, [new ResourceItem(ResourceType.money, (int)MoneyType.gem, gems)], targetId);

    static QuestService Quests => PlayerService.QuestService;
    static MoneyService Money => PlayerService.MoneyService;
    static int Gems => Money.GetMoney(MoneyType.gem).GetValueInInteger();
    /// <summary>
    /// The var pattern only gives the quest a name, so that it is fetched once for all three
    /// values. It matches whatever comes back, so default is never returned.
    /// </summary>
    static (int Id, int Progress, QuestState State) Main =>
        Quests.GetCurrentMainQuest() is var quest ? (quest.QuestId, quest.QuestProgress, quest.QuestState) : default;
    /// <summary>
    /// A lazy query: each enumeration asks for the daily quests again, so a value read after a
    /// reset belongs to the new tasks.
    /// </summary>
    static IEnumerable<PlayerQuestBase> AllKills =>
        Quests.DailyQuestService.GetDailyQuests().Where(quest => quest.BaseQuest!.QuestData.questType == QuestType.defeat_enemy);
    static PlayerQuestBase Kills => AllKills.First();

    /// <summary>
    /// One message stands for one defeated enemy and reaches the main quest and the daily tasks
    /// alike.
    /// </summary>
    void Kill(int count)
    {
        for (int i = 0; i < count; i++) this.Pub(MessageId.enemy_campaign_die);
    }

    [Fact]
    public void Main_quests_pay_once_skip_unknown_kinds_and_count_what_the_player_has()
    {
        // Raised before quest 3 begins, whose progress must then start from the level the player
        // already has.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 9);
        var begun = new List<int>();
        this.Sub<int>(MessageId.on_main_quest_new_created, begun.Add);

        Kill(4);
        Assert.Empty(Quests.ClaimMainQuest());
        Kill(3);
        // Four and three kills make seven, but progress stops at the five that the quest asks for.
        Assert.Equal((1, 5, QuestState.done_not_claim), Main);
        Assert.Single(Quests.ClaimMainQuest());
        // Only the 10 gems of quest 1 have been paid. Quest 2 is passed over without its 1000, and
        // quest 3 starts at level 9, which is not cut down to its goal of 7.
        Assert.Equal((10, 3, 9), (Gems, Main.Id, Main.Progress));

        Quests.ClaimMainQuest();
        // An amount with ten digits causes no overflow.
        Money.AddMoney(MoneyType.gem, 5);
        Money.AddMoney(MoneyType.gold, new BigNumber(UnitType.normal, 1_999_999_999.0));
        Assert.Equal((4, 1_999_999_999, QuestState.doing), Main);
        Money.AddMoney(MoneyType.gold, new BigNumber(UnitType.C, 3));
        // Progress ends at the goal of 2,000,000,000, which still fits an int, however much larger
        // the amount of gold is.
        Assert.Equal((4, 2_000_000_000, QuestState.done_not_claim), Main);

        Quests.ClaimMainQuest();
        Assert.True(Quests.IsCompletedAllMainQuest());
        Assert.Empty(Quests.ClaimMainQuest());
        // The gems are 10 + 20 + 30 from the quests and 5 added by hand. The id 5 lies one past
        // the last row and marks the end of the chain.
        Assert.Equal((65, 5), (Gems, Main.Id));
        Assert.Equal([3, 4, 5], begun);
        Assert.Equal(UserQuestType.NEW_USER, Singleton.Of<PlayerSaveLoadService>().QuestCollection.GetSnapshot()!.UserQuestType);
    }

    [Fact]
    public void Nothing_is_counted_twice_or_lost_over_midnight_a_restart_or_another_save()
    {
        Kill(2);
        Installation.Quit();
        Start();
        // The count comes back from the save, as Start has loaded the game anew.
        Assert.Equal(2, Kills.QuestProgress);
        Kill(1);
        Assert.Equal((3, 3), (Main.Progress, Kills.QuestProgress));

        // The main quest goes on, and the tasks of the day begin again.
        TimeService.CheatTime += TimeSpan.FromHours(12).TotalSeconds;
        Installation.Pass(2);
        Assert.Equal((3, 0), (Main.Progress, Kills.QuestProgress));
        // One kill must cause one update for each daily task that counts kills. A handler left
        // over from the old day or the old save would push the number higher.
        int told = 0, tasks = AllKills.Count();
        this.Sub(MessageId.on_daily_quest_update, () => told++);
        Kill(1);
        Assert.Equal((4, 1, tasks), (Main.Progress, Kills.QuestProgress, told));

        // The cloud's save is empty, so the tasks count from 0.
        Installation.Choose(selectLocal: false);
        Assert.Equal((0, 0), (Main.Progress, Kills.QuestProgress));
        // Set back so that only the next kill is measured, not what the change of save may have
        // published.
        told = 0;
        Kill(1);
        Assert.Equal((1, 1, tasks), (Main.Progress, Kills.QuestProgress, told));
    }

    [Fact]
    public void Daily_tasks_restart_when_they_are_unlocked_except_those_that_cost_a_key()
    {
        void Win() => this.Pub(MessageId.dungeon_clear, GameplayMode.gem_dungeon);
        int Won() => Quests.DailyQuestService.GetDailyQuests()
            .First(quest => quest.BaseQuest!.QuestData.questTarget == QuestTarget.dungeon_gem).QuestProgress;

        Kill(100);
        Win();
        PlayerService.CampaignService.CheatState(10406);
        // The unlock sets the 100 kills back to 0 but keeps the dungeon win, since the player
        // could not simply repeat it without paying a key.
        Assert.Equal((0, 1), (AllKills.Sum(quest => quest.QuestProgress), Won()));
        Assert.DoesNotContain(AllKills, quest => quest.IsClaimable);
        Kill(7);
        PlayerService.CampaignService.CheatState(10407);
        // The next step of the campaign leaves the 7 kills alone, so the restart belongs to the
        // unlock and not to each step.
        Assert.Equal(7, Kills.QuestProgress);
    }

    [Fact]
    public void A_daily_task_pays_once_a_day_and_the_badge_shows_whether_it_costs_a_film()
    {
        var daily = Quests.DailyQuestService;
        Gates.OpenAll();
        Kill(100);
        var forAd = daily.GetDailyQuests().First(quest => quest.IsClaimable && daily.IsDailyQuestAd(quest.QuestId));
        var free = daily.GetDailyQuests().First(quest => quest.IsClaimable && !daily.IsDailyQuestAd(quest.QuestId));
        Assert.Equal(LogicCode.DAILY_QUEST_NOT_HAVE_DATA, daily.ClaimOneQuest(999).LogicCode);

        // Both kinds can be claimed here, and the free one decides the badge. After its claim
        // below, the badge changes to ad.
        Assert.Equal(ShowNotificationType.dot, daily.IsHaveClaimableQuest());
        Assert.Equal(LogicCode.SUCCESS, daily.ClaimOneQuest(free.QuestId).LogicCode);
        int gems = Gems;
        Assert.Equal(LogicCode.DAILY_QUEST_NOT_CLAIMABLE, daily.ClaimOneQuest(free.QuestId).LogicCode);
        Assert.Equal(gems, Gems);
        Assert.Equal(ShowNotificationType.ad, daily.IsHaveClaimableQuest());
        // The task that can still be claimed comes first in the list, and the claimed one last.
        Assert.Equal([forAd.QuestId, free.QuestId], [daily.GetDailyQuests()[0].QuestId, daily.GetDailyQuests()[^1].QuestId]);
    }

    [Fact]
    public void All_finished_daily_tasks_can_be_claimed_together_except_those_that_cost_a_film()
    {
        var daily = Quests.DailyQuestService;
        Kill(100);
        // FindAll copies the matches into a list of its own, so the same quest objects can be
        // counted again after the claims.
        var finished = daily.GetDailyQuests().FindAll(quest => quest.IsClaimable);
        var free = finished.FindAll(quest => !daily.IsDailyQuestAd(quest.QuestId));
        int owed = free.Sum(quest => daily.Quests.GetConfig(quest.QuestId)!.GetResourceItemRewards().Sum(gems => gems.Count));
        var claims = new List<int>();
        this.Sub<int>(MessageId.on_claim_daily_quest, claims.Add);
        for (int i = 0; i < 2; i++) daily.ClaimAllQuest();
        Assert.Equal((owed, finished.Count - free.Count), (Gems, finished.Count(quest => quest.IsClaimable)));
        // The message carries the number of tasks claimed together. The second call finds nothing
        // left and sends none.
        Assert.Equal([free.Count], claims);
    }
}
