namespace Shop;

/// <summary>Who comes along with the hero pack: somebody who is not with the player yet, of his choice.</summary>
public sealed class HeroPack(int[] heroes, Func<PlayerShopCollection> record, Action save)
{
    /// <summary>Its place among the bundles.</summary>
    public const int Id = 1;

    /// <summary>All who may come, those first who are offered first.</summary>
    public IEnumerable<int> Pool => heroes.Where(CanCome);
    public bool CanShow => Array.Exists(heroes, CanCome);

    /// <summary>-1 when all are with the player.</summary>
    public int Selected => record().HeroSelectedInHeroPack is var chosen && CanCome(chosen) ? chosen : Pool.FirstOrDefault(-1);

    public void Select(int hero)
    {
        record().HeroSelectedInHeroPack = hero;
        save();
    }

    public bool CanCome(int hero) => heroes.Contains(hero) && !PlayerService.HeroService.IsHeroOwned(hero);
}
