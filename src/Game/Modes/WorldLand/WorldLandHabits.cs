namespace WorldLand;

/// <summary>How the patient player looks after his lands: somebody in each, the newest first, and a walk round them every hour.</summary>
sealed class WorldLandHabits
{
    static readonly TimeSpan s_pause = TimeSpan.FromHours(1);

    DateTime _next;

    static WorldLandConfigData Config => Singleton.Of<LoadResourceService>().LoadCsv<WorldLandConfigData>();
    static WorldLandService Lands => PlayerService.WorldLandService;

    public void WalkRound()
    {
        if (TimeService.CurrentTime < _next || !PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.world_land)) return;
        _next = TimeService.CurrentTime + s_pause;
        Lands.OnClaimIdleRewardAll();
        if (Lands.GetWorldQuest().IsClaimable) Lands.ClaimWorldQuest();
        int[] owned = [.. Config.landDataMap.Keys.Where(Lands.IsHaveLand).Reverse()];
        foreach (int land in owned)
            if (Lands.GetPlayerLand(land) is { HasHero: false } && FindFree() is { } hero) Lands.OnBindingHeroToLand(hero, land);
        while (owned.MinBy(land => Lands.GetPlayerLand(land)!.Level) is var lowest && Lands.OnEnhanceLand(lowest).LogicCode == LogicCode.SUCCESS) { }
    }

    int? FindFree() => PlayerService.HeroService.GetAllHeroesOwned()
        .Where(hero => Config.heroConfigMap.ContainsKey(hero) && !Lands.IsHeroEquippedInAnyLand(hero)).Cast<int?>().FirstOrDefault();
}
