namespace Player;

/// <summary>
/// What the patient player does with the company: the best fights, shards go to the cheapest hero first and, once all are far, to whoever is
/// nearest to his ascension. When a lit land has nobody he saves his gems for a friend.
/// </summary>
static class HeroHabits
{
    const int Far = 50;

    /// <summary>Whom he would like to ask along next.</summary>
    public static HeroUnlockConditionCsv? Wanted => PlayerService.WorldLandService.GetNewestLand() <= PlayerService.HeroService.GetHeroOwnedCount() ? null
        : PlayerService.HeroService.HeroConfigData.heroUnlockConditionMap.Values
            .Where(hero => hero.canBuy > 0 && !PlayerService.HeroService.IsHeroOwned(hero.id))
            .OrderBy(hero => hero.spentQuantity).Cast<HeroUnlockConditionCsv?>().FirstOrDefault();

    public static void AskAlong()
    {
        if (Wanted is { } friend) PlayerService.HeroService.BuyHero(friend.id);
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
