namespace Campaign;

/// <summary>How the patient player gets along the road: training with all gold, and another try at a lost boss once it is stronger.</summary>
sealed class CampaignHabits
{
    double _nextTry;

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    /// <summary>
    /// What the road asks for comes first, then the level that helps most for its gold, even if the player has to save for it.
    /// </summary>
    public void Train()
    {
        // A gift from the command line may pay for levels without end.
        const int MostAtOnce = 10_000;
        bool isTrained = true;
        for (int i = 0; i < MostAtOnce && isTrained; i++)
        {
            var asked = PlayerService.QuestService.GetCurrentMainQuest() is
            { IsClaimable: false, BaseQuest.QuestData: { questTarget: QuestTarget.stat } task } ? (StatType)task.targetId : default;
            var possible = Stats.GetSortedStatTypes().FindAll(stat => Stats.IsUnlockStat(stat) && !Stats.IsMaxLevel(stat));
            if (possible.Count == 0) return;
            var best = possible.MaxBy(stat => stat == asked ? double.MaxValue : Gain(stat) / Stats.GetCostEnhance(stat).Amount.GetValueInDouble());
            isTrained = Stats.GetCostEnhance(best).CanPay && Stats.OnStatEnhance(best, 1, out _);
        }
    }

    /// <summary>By which share one more level makes the hero better, roughly.</summary>
    static double Gain(StatType stat)
    {
        double more = Stats.GetAddStatFromAllSourceWithLevelEnhance(stat, 1).GetValueInDouble();
        double share = more / Stats.GetPlayerStat(stat).GetValueInDouble();
        float chance = Stats.GetPlayerStats().GetCriticalChance();
        double extra = Stats.GetPlayerStat(StatType.critical_damage).GetValueInDouble() - 1;
        return stat switch
        {
            StatType.attack => share,
            StatType.health or StatType.attack_speed => share / 2,
            StatType.health_regen => share / 16,
            StatType.critical_chance => more * extra / (1 + chance * extra),
            StatType.critical_damage => more * chance / (1 + chance * extra),
            _ => 0.0006,
        };
    }

    /// <summary>As soon as the game says that it may go well, and now and then also without.</summary>
    public void ChallengeBoss()
    {
        const double FewMinutes = 300;
        var road = PlayerService.CampaignService;
        if (road.CurrentWave != CampaignConstant.WAVE_LOOP || road.LostBoss is { Remedy: not Remedy.another_try } && Loop.RealTime < _nextTry) return;
        _nextTry = Loop.RealTime + FewMinutes;
        this.Pub(MessageId.campaign_click_fight_boss, true);
    }
}
