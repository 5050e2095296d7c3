namespace Player;

/// <summary>The choice that <see cref="ModalSwapHero"/> offers.</summary>
/// <param name="heroSelected">The hero that was chosen before the modal opened; 0 for none.</param>
/// <param name="poolHeroes">The heroes to choose from, in this order.</param>
/// <param name="callbackSwap">Called with the chosen hero once the modal has closed.</param>
public sealed record ModalSwapHeroData(
    int heroSelected, List<int> poolHeroes, Action<int>? callbackSwap, string modalLayer = UiConstant.MODALS);

/// <summary>Lets the player choose the hero that an offer or a reward brings.</summary>
public sealed class ModalSwapHero : ModalHeroChoice
{
    readonly BaseButtonUI _swapHeroBtn;
    ModalSwapHeroData _data = new(0, [], null);

    public ModalSwapHero() : this(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("choose")).Named("swap")) { }

    ModalSwapHero(BaseButtonUI swap) : base(GetLocalizedString("resource_type_select_hero_in_shop"), "bg11", 120, swap)
    {
        _swapHeroBtn = swap;
        _swapHeroBtn.OnClick += () => OnClickSwapHero().Forget();
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [ModalSwapHeroData data, ..]) _data = data;
        var heroes = PlayerService.HeroService.HeroConfigData.heroDetailConfigMap;
        ShowHeroes(_data.poolHeroes.Where(heroes.ContainsKey).Select(id => heroes[id]), _data.heroSelected);
        Select(_data.heroSelected > 0 ? _data.heroSelected : _data.poolHeroes.FirstOrDefault());
        return Task.CompletedTask;
    }

    protected override string Describe(int heroId) => GetLocalizedString($"hero_title_{heroId}");

    protected override void Select(int heroId)
    {
        base.Select(heroId);
        _swapHeroBtn.SetInteractable(heroId != _data.heroSelected);
    }

    async Task OnClickSwapHero()
    {
        await UIService.CloseModalAsync(_data.modalLayer);
        _data.callbackSwap?.Invoke(Selecting);
    }
}
