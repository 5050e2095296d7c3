namespace Campaign;

/// <summary>How the patient player gets along the road: training with all gold, and another try at a lost boss once it is stronger.</summary>
sealed class CampaignHabits
{
    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    /// <summary>
    /// What the road asks for comes first, then the level that helps most for its gold, even if the player has to save for it.
    /// </summary>
    public void Train()
    {
        bool isTrained;
        do
        {
            var asked = PlayerService.QuestService.GetCurrentMainQuest() is
            { IsClaimable: false, BaseQuest.QuestData: { questTarget: QuestTarget.stat } task } ? (StatType)task.targetId : default;
            var possible = Stats.GetSortedStatTypes().FindAll(stat => Stats.IsUnlockStat(stat) && !Stats.IsMaxLevel(stat));
            if (possible.Count == 0) return;
            var best = possible.MaxBy(stat => stat == asked ? double.MaxValue : Gain(stat) / Stats.GetCostEnhance(stat).Amount.GetValueInDouble());
            isTrained = Stats.GetCostEnhance(best).CanPay && Stats.OnStatEnhance(best, 1, out _);
        }
        while (isTrained);
    }

    /// <summary>By which share one more level makes the hero better, roughly.</summary>
    static double Gain(StatType stat)
    {
        var more = Stats.GetAddStatFromAllSourceWithLevelEnhance(stat, 1).GetValueInDouble();
        var share = more / Stats.GetPlayerStat(stat).GetValueInDouble();
        var chance = Stats.GetPlayerStats().GetCriticalChance();
        var extra = Stats.GetPlayerStat(StatType.critical_damage).GetValueInDouble() - 1;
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

    public void ChallengeBoss()
    {
        var road = PlayerService.CampaignService;
        if (road is { CurrentWave: CampaignConstant.WAVE_LOOP, LostBoss: null or { IsWithinReach: true } })
            this.Pub(MessageId.campaign_click_fight_boss, true);
    }
}
