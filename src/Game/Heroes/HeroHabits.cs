namespace Player;

/// <summary>What the patient player does with the company: the best fights, and shards go to the cheapest hero first.</summary>
static class HeroHabits
{
    public static void TrainHeroes()
    {
        var heroes = PlayerService.HeroService;
        heroes.OnEquipHero(heroes.GetAllHeroesOwned().MaxBy(heroes.GetHeroRarity));
        foreach (var waiting in heroes.GetAllHeroesOwned().Where(heroes.IsHeroInAscensionStatus)) heroes.OnAscensionHero(waiting);
        while (heroes.GetNoti())
        {
            var cheapest = heroes.GetAllHeroesOwned().Select(heroes.GetPlayerHero).Where(heroes.CanEnhanceHero).MinBy(hero => hero.Level)!;
            heroes.OnEnhanceHero(cheapest.HeroType);
        }
    }
}
