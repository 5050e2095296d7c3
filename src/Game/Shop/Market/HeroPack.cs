namespace Shop;

/// <summary>Who comes along with the hero pack: somebody who is not with the player yet, of his choice.</summary>
public sealed class HeroPack(int[] heroes, Func<PlayerShopCollection> record, Action save)
{
    /// <summary>Its place among the bundles.</summary>
    public const int Id = 1;
    public const int Nobody = -1;

    /// <summary>All who may come, those first who are offered first.</summary>
    public IEnumerable<int> Pool => heroes.Where(CanCome);
    public bool CanShow => Array.Exists(heroes, CanCome);

    /// <summary>Nobody when all are with the player.</summary>
    public int Selected => record().HeroSelectedInHeroPack is var chosen && CanCome(chosen) ? chosen : Pool.FirstOrDefault(Nobody);

    public bool HasChoice => Pool.Skip(1).Any();

    /// <summary>Lets the player choose somebody else.</summary>
    public void Ask(Action chosen) => UIService.OpenModalPreview(ModalType.modal_swap_hero, new ModalSwapHeroData(Selected, [.. Pool], hero =>
    {
        Select(hero);
        chosen();
    }, UiConstant.MODAL_PREVIEW)).Forget();

    public void Select(int hero)
    {
        record().HeroSelectedInHeroPack = hero;
        save();
        // So that he is who arrives, whenever the store delivers.
        Singleton.Of<PlayerSaveLoadService>().SaveNow();
    }

    public bool CanCome(int hero) => heroes.Contains(hero) && !PlayerService.HeroService.IsHeroOwned(hero);
}
