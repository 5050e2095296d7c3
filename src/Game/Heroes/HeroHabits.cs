namespace Player;

/// <summary>What the patient player does with shards: the cheapest hero first.</summary>
static class HeroHabits
{
    public static void TrainHeroes()
    {
        var heroes = PlayerService.HeroService;
        foreach (var waiting in heroes.GetAllHeroesOwned().Where(heroes.IsHeroInAscensionStatus)) heroes.OnAscensionHero(waiting);
        while (heroes.GetNoti())
        {
            var cheapest = heroes.GetAllHeroesOwned().Select(heroes.GetPlayerHero).Where(heroes.CanEnhanceHero).MinBy(hero => hero.Level)!;
            heroes.OnEnhanceHero(cheapest.HeroType);
        }
    }
}
