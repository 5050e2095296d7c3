/*
 * Simulates the first forty minutes of new players, second by second, with PatientPlayer doing the
 * ordinary play. One test measures the gaps between new things, the other how a player fares who
 * trains attack alone. Both listen to game messages, close the front view, make their own
 * purchases, let PatientPlayer act and then run the room for one second. Several seeds are tried,
 * so changes in balance can break a test without any error in the code.
 */
using Campaign;
using Gacha;
using Views;

namespace MainMenu;

/// <summary>The first forty minutes of a player who watches no advertisements.</summary>
[Collection("Game")]
public sealed class FirstEveningTests
{
    /// <summary>Seconds that the evening lasts.</summary>
    const int Evening = 40 * 60;
    /// <summary>Seconds that may pass without anything new, usually and after a lost boss fight.</summary>
    const int Longest = 5 * 60, LongestWithBoss = Longest + 60;

    [Theory]
    [InlineData(1, true), InlineData(2, true), InlineData(3, true), InlineData(1, false), InlineData(2, false), InlineData(3, false)]
    public void Something_new_comes_every_few_minutes_whether_the_player_follows_the_hints_or_only_buys_gear(int seed, bool isFollowing)
    {
        using var room = new Room(seed);
        double start = Loop.RealTime, last = start;
        var gaps = new List<string>();
        // Set when a boss fight has been lost since the last new thing, which extends the allowed
        // gap from 5 to 6 minutes.
        bool isHeldUp = false;
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, opened =>
        {
            // An offer does not count as something new.
            if (opened.Exists(feature => feature != FeatureType.first_purchase && PlayerService.UnlockFeatureService.Has(feature)))
                Meet(string.Join(' ', opened));
        });
        this.Sub(MessageId.campaign_reach_new_max_stage, () =>
        {
            int stage = PlayerService.CampaignService.GetMaxStage();
            // Of all new stages, only the lowest level of a land counts as news.
            if (CampaignHelper.GetMini(stage) == CampaignConstant.LEVEL_MIN) Meet(CampaignHelper.GetLocalizeLand(stage));
        });
        foreach (var found in new[] { MessageId.skill_new_owned, MessageId.pet_new_owned, MessageId.relic_unlock_new })
            this.Sub<int>(found, id => Meet($"{found} {id}"));

        for (int second = 0; second < Evening; second++)
        {
            PatientPlayer.CloseFrontView();
            if (isFollowing) Hurry();
            else SpendAllOnGear();
            PatientPlayer.Act();
            Room.Run(1);
            isHeldUp |= PlayerService.CampaignService.LostBoss != null;
        }
        // Treats the end as news, so that a long empty stretch after the last real news is
        // reported too.
        Meet("the end");
        Assert.Empty(gaps);
        Assert.Empty(room.Errors);

        void Meet(string news)
        {
            double now = Loop.RealTime;
            // After 330 seconds without news this adds a gap, unless a boss fight was lost in
            // between, since 360 are allowed then. Each piece of news restarts the clock and
            // clears the flag.
            if (now - last > (isHeldUp ? LongestWithBoss : Longest)) gaps.Add($"{(now - last) / 60:0.0} minutes before {news} at {(now - start) / 60:0.0}");
            (last, isHeldUp) = (now, false);
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(7)]
    public void A_player_who_trains_only_attack_has_tasks_to_do_and_bosses_to_beat(int seed)
    {
        const int First = 17, Last = 40, SoonBeaten = 5 * 60;
        using var room = new Room(seed);
        int open = 0, lost = 0;
        double lostAt = double.NaN, longest = 0;
        this.Sub<int>(MessageId.on_main_quest_new_created, task =>
        {
            // Counts tasks from 17 to 40 that still need work when they appear. At least 14 of the
            // 24 must, or the player would only be collecting finished tasks.
            if (task is >= First and <= Last && !PlayerService.QuestService.GetCurrentMainQuest().IsClaimable) open++;
        });
        this.Sub<bool>(MessageId.campaign_stage_change, isForward =>
        {
            if (PlayerService.CampaignService.CurrentWave != CampaignConstant.WAVE_BOSS) return;
            if (isForward)
            {
                // Comparing NaN with 0 gives false, so a boss beaten without an earlier loss adds
                // no time.
                if (lostAt > 0) longest = Math.Max(longest, Loop.RealTime - lostAt);
                lostAt = double.NaN;
                return;
            }
            lost++;
            // Keeps the time of the first loss. Further losses to the boss raise the count but do
            // not restart the measurement.
            if (double.IsNaN(lostAt)) lostAt = Loop.RealTime;
        });

        for (int second = 0; second < Evening; second++)
        {
            PatientPlayer.CloseFrontView();
            Hurry();
            TrainAttack();
            // Without gold, `PatientPlayer` can't train other stats.
            var (purse, rest) = (PlayerService.MoneyService, PlayerService.MoneyService.GetMoney(MoneyType.gold));
            purse.SetMoney(MoneyType.gold, BigNumber.Zero);
            PatientPlayer.Act();
            // Adds the gold put aside to what is in the purse now, so gold earned while
            // PatientPlayer acts is kept.
            purse.SetMoney(MoneyType.gold, purse.GetMoney(MoneyType.gold) + rest);
            Room.Run(1);
        }
        Assert.InRange(open, 14, Last - First + 1);
        Assert.InRange(lost, 1, 8);
        Assert.InRange(longest, 0, SoonBeaten);
        Assert.Empty(room.Errors);
    }

    /// <summary>Trains attack, or the stat that a task or a lost boss fight asks for.</summary>
    static void TrainAttack()
    {
        var (stats, road) = (PlayerService.PlayerStatsService, PlayerService.CampaignService);
        StatType stat;
        do
        {
            var task = PlayerService.QuestService.GetCurrentMainQuest();
            // An unfinished task that asks for a stat comes first, then the stat missing against a
            // lost boss, unless another try is the remedy, and otherwise attack. The choice is
            // made again after each purchase, since that may finish the task. The loop ends when
            // the stat is too expensive or can't be raised.
            stat = task is { IsClaimable: false, BaseQuest.QuestData: { questTarget: QuestTarget.stat } asked } ? (StatType)asked.targetId
                : road.LostBoss is { Remedy: not Remedy.another_try } boss ? boss.Missing : StatType.attack;
        }
        while (stats.GetCostEnhance(stat).CanPay && stats.OnStatEnhance(stat, 1, out _));
    }

    /// <summary>Doubles the game's speed once for free.</summary>
    static void Hurry()
    {
        if (PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.x2_speed) && !Ads.GameSpeed.IsUsedX2SpeedFree)
            PlayerService.AdsService.Speed.HurryUp();
    }

    static void SpendAllOnGear()
    {
        var gear = GachaKind.All.First(kind => kind.Type == GachaType.gear);
        // The call in the condition does the buying. The loop stops when this kind is not open or
        // a purchase fails, for example for lack of money.
        while (gear.IsOpen && PlayerService.GachaService.GachaNormal(gear).IsSuccess) { }
    }
}
