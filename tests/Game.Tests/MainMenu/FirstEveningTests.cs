using Campaign;
using Gacha;
using Views;

namespace MainMenu;

/// <summary>The first forty minutes of somebody who sees no film.</summary>
[Collection("Game")]
public sealed class FirstEveningTests
{
    /// <summary>Seconds. A boss who wins may hold somebody up for a minute more.</summary>
    const int Evening = 40 * 60, Longest = 4 * 60, LongestWithBoss = Longest + 60;

    [Theory]
    [InlineData(1, true), InlineData(2, true), InlineData(3, true), InlineData(1, false), InlineData(2, false), InlineData(3, false)]
    public void Something_new_comes_every_few_minutes_to_those_who_follow_and_to_those_who_ignore_all_and_buy_gear(int seed, bool isFollowing)
    {
        using var room = new Room(seed);
        double start = Loop.RealTime, last = start;
        var gaps = new List<string>();
        bool isHeldUp = false;
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, opened =>
        {
            // An offer is no news.
            if (opened.Exists(feature => feature != FeatureType.first_purchase && PlayerService.UnlockFeatureService.Has(feature)))
                Meet(string.Join(' ', opened));
        });
        this.Sub(MessageId.campaign_reach_new_max_stage, () =>
        {
            int stage = PlayerService.CampaignService.GetMaxStage();
            if (CampaignHelper.GetMini(stage) == CampaignConstant.LEVEL_MIN) Meet(CampaignHelper.GetLocalizeLand(stage));
        });
        foreach (var found in new[] { MessageId.skill_new_owned, MessageId.pet_new_owned, MessageId.relic_unlock_new })
            this.Sub<int>(found, id => Meet($"{found} {id}"));

        for (int second = 0; second < Evening; second++)
        {
            PatientPlayer.LookPast();
            if (isFollowing) Hurry();
            else SpendAllOnGear();
            PatientPlayer.Act();
            Room.Run(1);
            isHeldUp |= PlayerService.CampaignService.LostBoss != null;
        }
        Meet("the end");
        Assert.Empty(gaps);
        Assert.Empty(room.Errors);

        void Meet(string news)
        {
            double now = Loop.RealTime;
            if (now - last > (isHeldUp ? LongestWithBoss : Longest)) gaps.Add($"{(now - last) / 60:0.0} minutes before {news} at {(now - start) / 60:0.0}");
            (last, isHeldUp) = (now, false);
        }
    }

    /// <summary>As the hand shows. The first time costs nothing.</summary>
    static void Hurry()
    {
        if (PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.x2_speed) && !Ads.GameSpeed.IsUsedX2SpeedFree)
            PlayerService.AdsService.Speed.HurryUp();
    }

    static void SpendAllOnGear()
    {
        var gear = GachaKind.All.First(kind => kind.Type == GachaType.gear);
        while (gear.IsOpen && PlayerService.GachaService.GachaNormal(gear).IsSuccess) { }
    }
}
