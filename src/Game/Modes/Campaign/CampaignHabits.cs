namespace Campaign;

/// <summary>How the patient player gets along the road: training with all gold, and another try at a lost boss once it is stronger.</summary>
sealed class CampaignHabits
{
    const double Stronger = 1.1;

    BigNumber _lastPower;

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    /// <summary>The level that helps most for its gold comes first, even if the player has to save for it.</summary>
    public void Train()
    {
        bool isTrained;
        do
        {
            var possible = Stats.GetSortedStatTypes().FindAll(stat => Stats.IsUnlockStat(stat) && !Stats.IsMaxLevel(stat));
            if (possible.Count == 0) return;
            var best = possible.MaxBy(stat => Gain(stat) / Stats.GetCostEnhance(stat).Amount.GetValueInDouble());
            isTrained = Stats.GetCostEnhance(best).CanPay && Stats.OnStatEnhance(best, 1, out _);
        }
        while (isTrained);
    }

    /// <summary>By which share one more level makes the hero better, roughly.</summary>
    static double Gain(StatType stat)
    {
        var share = Stats.GetAddStatFromAllSourceWithLevelEnhance(stat, 1) / Stats.GetPlayerStat(stat);
        var stats = Stats.GetPlayerStats();
        return stat switch
        {
            StatType.attack => share,
            StatType.health or StatType.health_regen or StatType.attack_speed => share / 2,
            StatType.critical_damage => share * stats.GetCriticalChance(),
            _ => 0.0006,
        };
    }

    public void ChallengeBoss()
    {
        var power = Stats.GetPower();
        var wave = PlayerService.CampaignService.CurrentWave;
        if (wave == CampaignConstant.WAVE_BOSS) _lastPower = power;
        else if (wave == CampaignConstant.WAVE_LOOP && power > _lastPower * Stronger) this.Pub(MessageId.campaign_click_fight_boss, true);
    }
}
