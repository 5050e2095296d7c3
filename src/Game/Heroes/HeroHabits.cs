namespace Player;

/// <summary>
/// How <see cref="PatientPlayer"/> uses the company. The rarest hero fights. Experience shards go to the hero with the lowest level and, once
/// all have reached level <see cref="Far"/>, to the one with the highest.
/// </summary>
static class HeroHabits
{
    const int Far = 50;

    /// <summary>The hero for whom gems are saved: the cheapest one on sale. Null if the player has as many heroes as lit lands.</summary>
    public static HeroUnlockConditionCsv? HeroToBuy =>
        PlayerService.WorldLandService.GetNewestLand() <= PlayerService.HeroService.GetHeroOwnedCount() ? null
        : PlayerService.HeroService.HeroConfigData.heroUnlockConditionMap.Values
            .Where(hero => hero.canBuy > 0 && !PlayerService.HeroService.IsHeroOwned(hero.id))
            .OrderBy(hero => hero.spentQuantity).Cast<HeroUnlockConditionCsv?>().FirstOrDefault();

    public static void BuyNextHero()
    {
        if (HeroToBuy is { } friend) PlayerService.HeroService.BuyHero(friend.id);
    }

    public static void TrainHeroes()
    {
        var heroes = PlayerService.HeroService;
        heroes.OnEquipHero(heroes.GetAllHeroesOwned().MaxBy(heroes.GetHeroRarity));
        foreach (int waiting in heroes.GetAllHeroesOwned().Where(heroes.IsHeroInAscensionStatus)) heroes.OnAscensionHero(waiting);
        while (heroes.GetNoti())
        {
            var next = heroes.GetAllHeroesOwned().Select(heroes.GetPlayerHero).Where(heroes.CanEnhanceHero)
                .MinBy(hero => hero.Level < Far ? hero.Level : HeroConstant.HERO_LEVEL_MAX + Far - hero.Level)!;
            heroes.OnEnhanceHero(next.HeroType);
        }
    }
}
