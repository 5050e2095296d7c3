namespace WorldLand;

/// <summary>Lets <see cref="PatientPlayer"/> look after the lands every quarter of an hour, and send heroes wherever a badge asks for them.</summary>
sealed class WorldLandHabits
{
    static readonly TimeSpan s_pause = TimeSpan.FromMinutes(15);

    DateTime _next;

    static WorldLandService Lands => PlayerService.WorldLandService;

    public void WalkRound()
    {
        if (TimeService.CurrentTime < _next) return;
        _next = TimeService.CurrentTime + s_pause;
        Lands.OnClaimIdleRewardAll();
        if (Lands.GetWorldQuest().IsClaimable) Lands.ClaimWorldQuest();
        PlayerLand[] lands = [.. Lands.Config.landDataMap.Keys.Reverse().Select(Lands.GetPlayerLand).OfType<PlayerLand>()];
        foreach (var land in lands.Where(Lands.CanSendHero)) Lands.OnBindingHeroToLand(Lands.GetBestHero(land), land.LandId);
        while (Lands.OnEnhanceLand(FindBest()).LogicCode == LogicCode.SUCCESS) { }

        // The current task's land is raised first, then those where a hero works, and among equals the cheapest.
        int FindBest() => lands.Where(land => land.Level < WorldLandConstant.LAND_LEVEL_MAX)
            .OrderByDescending(land => land.LandId == Lands.GetWorldQuest().BaseQuest?.QuestData.targetId)
            .ThenByDescending(land => land.HasHero)
            .ThenBy(land => Lands.GetLandEnhanceCost(land.LandId).Amount.GetValueInDouble())
            .Select(land => land.LandId).FirstOrDefault();
    }
}
