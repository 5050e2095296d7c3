namespace Campaign;

/// <summary>
/// How <see cref="PatientPlayer"/> advances on the road: it spends all gold on training, and repeats lost boss fights.
/// </summary>
sealed class CampaignHabits
{
    double _nextTry;

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    public void Train()
    {
        // Gold from the command line could pay for levels without end.
        const int MostAtOnce = 10_000;
        for (int i = 0; i < MostAtOnce; i++)
            if (Choose() is not { } stat || !Stats.GetCostEnhance(stat).CanPay || !Stats.OnStatEnhance(stat, 1, out _)) return;
    }

    /// <summary>Returns the stat that the main quest or a lost boss fight asks for, or else the one that helps most for its price.</summary>
    static StatType? Choose()
    {
        StatType? asked = PlayerService.QuestService.GetCurrentMainQuest() is
        { IsClaimable: false, BaseQuest.QuestData: { questTarget: QuestTarget.stat } task } ? (StatType)task.targetId
            : PlayerService.CampaignService.LostBoss is { Remedy: Remedy.training } boss ? boss.Missing : null;
        return (asked is { } stat ? TrainingAdvice.Choose(stat) : null) ?? TrainingAdvice.Choose(Stats.GetSortedStatTypes());
    }

    /// <summary>Challenges the boss as soon as the game suggests another try, and otherwise every few minutes.</summary>
    public void ChallengeBoss()
    {
        const double FewMinutes = 300;
        var road = PlayerService.CampaignService;
        if (road.CurrentWave != CampaignConstant.WAVE_LOOP || road.LostBoss is { Remedy: not Remedy.another_try } && Loop.RealTime < _nextTry) return;
        _nextTry = Loop.RealTime + FewMinutes;
        this.Pub(MessageId.campaign_click_fight_boss, true);
    }
}
