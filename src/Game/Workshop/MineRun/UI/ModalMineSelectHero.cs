/*
 * Lets the player look through the heroes and choose the one who digs. Looking only moves
 * Selecting; the choice is stored in MineRunRecord when Equip runs, and Select is then called
 * again to bring the button up to date.
 */
namespace MineRun;

/// <summary>Who digs.</summary>
public sealed class ModalMineSelectHero : ModalHeroChoice
{
    readonly BaseButtonUI _equipBtn;

    /// <summary>
    /// The base constructor needs the button before a field can be set, so it is made here and
    /// handed through the private constructor.
    /// </summary>
    public ModalMineSelectHero() : this(new BaseButtonUI(ButtonLook.Primary).Named("equip")) { }

    ModalMineSelectHero(BaseButtonUI equip) : base(GetLocalizedString("mine_who_goes_down"), "mine", 500, equip)
    {
        _equipBtn = equip;
        _equipBtn.OnClick += Equip;
    }

    static MineRunRecord Record => Singleton.Of<MineRunRecord>();

    public override Task Initialize(object?[] args)
    {
        ShowHeroes(PlayerService.HeroService.GetAllHeroesDetails(), Record.HeroSelected);
        Select(Record.HeroSelected);
        return Task.CompletedTask;
    }

    protected override string Describe(int heroId) => GetLocalizedString("lv_x", PlayerService.HeroService.GetHeroLevel(heroId));

    protected override void Select(int heroId)
    {
        base.Select(heroId);
        bool isOwned = PlayerService.HeroService.IsHeroOwned(heroId), isEquipped = heroId == Record.HeroSelected;
        // Not being owned goes before being equipped, and only an owned hero who is not yet
        // equipped can be chosen.
        _equipBtn.SetData(GetLocalizedString(!isOwned ? "unowned" : isEquipped ? "equipped" : "equip"), isOwned && !isEquipped);
    }

    void Equip()
    {
        Record.SetHeroSelected(Selecting);
        // Each item is told the chosen id, so the mark also leaves the former hero.
        foreach (var item in Items) item.Equipped = Selecting;
        Select(Selecting);
    }
}
