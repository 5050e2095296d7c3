/*
 * Lets the player look through the heroes and choose who digs. Initialize lists them and selects
 * the current digger; each selection refreshes the button, and Equip stores the choice in
 * MinerService, from which the button's state is read back.
 */
namespace Miner;

/// <summary>The choice of the hero who digs.</summary>
public sealed class ModalMineSelectHero : ModalHeroChoice
{
    readonly BaseButtonUI _equipBtn;

    /// <summary>
    /// The button is made here because it has to go to the base constructor and also be kept in
    /// _equipBtn.
    /// </summary>
    public ModalMineSelectHero() : this(new BaseButtonUI(ButtonLook.Primary).Named("equip")) { }

    ModalMineSelectHero(BaseButtonUI equip) : base(GetLocalizedString("mine_who_goes_down"), "mine", 500, equip)
    {
        _equipBtn = equip;
        _equipBtn.OnClick += Equip;
    }

    static MinerService Mine => PlayerService.MinerService;

    public override Task Initialize(object?[] args)
    {
        ShowHeroes(PlayerService.HeroService.GetAllHeroesDetails(), Mine.HeroSelected, shadowsUnowned: true);
        Select(Mine.HeroSelected);
        return Task.CompletedTask;
    }

    protected override string Describe(int heroId) =>
        Mine.GetToolOf(heroId) is var (tool, level) ? $"{MerchantInstructionItem.NameOf(tool)}, {GetLocalizedString("lv_wide_x", level)}" : "";

    protected override void Select(int heroId)
    {
        base.Select(heroId);
        bool isOwned = PlayerService.HeroService.IsHeroOwned(heroId), isEquipped = heroId == Mine.HeroSelected;
        // The second argument is true just for an owned hero who isn't digging yet.
        _equipBtn.SetData(GetLocalizedString(!isOwned ? "unowned" : isEquipped ? "equipped" : "equip"), isOwned && !isEquipped);
    }

    void Equip()
    {
        // The service must know the new digger before Select compares against it, or the button
        // would still offer to equip.
        Mine.SetHeroSelected(Selecting);
        foreach (var item in Items) item.Equipped = Selecting;
        Select(Selecting);
    }
}
