namespace Shop;

/// <summary>The hero that the market's hero pack brings. The player chooses among the heroes who have not joined yet.</summary>
public sealed class HeroPack(int[] heroes, Func<PlayerShopCollection> record, Action save)
{
    /// <summary>Id of the hero pack among the bundles.</summary>
    public const int Id = 1;
    public const int Nobody = -1;

    /// <summary>The heroes that the pack can bring now.</summary>
    public IEnumerable<int> Pool => heroes.Where(CanCome);
    public bool CanShow => Array.Exists(heroes, CanCome);

    public int Selected => record().HeroSelectedInHeroPack is var chosen && CanCome(chosen) ? chosen : Pool.FirstOrDefault(Nobody);

    public bool HasChoice => Pool.Skip(1).Any();

    /// <summary>Lets the player choose another hero.</summary>
    public void Ask() => UIService.OpenModalPreview(ModalType.modal_swap_hero,
        new ModalSwapHeroData(Selected, [.. Pool], Select, UiConstant.MODAL_PREVIEW)).Forget();

    public void Select(int hero)
    {
        record().HeroSelectedInHeroPack = hero;
        save();
        // The game may restart before the store delivers the hero.
        Singleton.Of<PlayerSaveLoadService>().SaveNow();
        this.Pub(MessageId.customize_reward_selected);
    }

    public bool CanCome(int hero) => heroes.Contains(hero) && !PlayerService.HeroService.IsHeroOwned(hero);
}
