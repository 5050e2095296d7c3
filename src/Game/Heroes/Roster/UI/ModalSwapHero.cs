namespace Player;

/// <summary>What somebody asks who lets the player choose a hero.</summary>
/// <param name="heroSelected">Chosen so far; 0 for nobody.</param>
/// <param name="poolHeroes">Who can be chosen, in this order.</param>
/// <param name="callbackSwap">Told who was chosen, when the modal has gone.</param>
/// <param name="modalLayer">Where it was opened.</param>
public sealed record ModalSwapHeroData(
    int heroSelected, List<int> poolHeroes, Action<int>? callbackSwap, string modalLayer = UiConstant.MODALS);

/// <summary>Heroes to choose from, and above them the one in question.</summary>
public abstract class ModalHeroChoice : ModalFrame
{
    const int MostColumns = 6;
    const float WindowHeight = 640;

    readonly HeroOnStage _hero = new(1.6f);
    readonly HeroSign _sign = new();
    readonly Grid _content;

    protected ModalHeroChoice(string title, string land, float top, BaseButtonUI choose) : base(title)
    {
        var window = Body.Add(new PictureWindow(land, zoom: 0.8f, top: top).Sized(Width, WindowHeight)).Inside;
        window.Add(_hero.Anchored(0.5f, 0, 600, 400, 0, 270));
        window.Add(_sign.At(24, 24, 700, 88));
        _content = Body.Add(HeroChangeHeroItem.InColumns(MostColumns).Sized(Width, 0));
        _content.FitHeight = true;
        AddButtons((choose, 1));
    }

    protected List<HeroChangeHeroItem> Items { get; } = [];
    protected int Selecting { get; private set; } = -1;

    /// <param name="equipped">Has the check.</param>
    protected void ShowHeroes(IEnumerable<HeroDetailConfigCsv> heroes, int equipped)
    {
        foreach (var hero in heroes) Items.Add(_content.Add(new HeroChangeHeroItem(hero, Select) { Equipped = equipped }));
        _content.Columns = Math.Clamp(Items.Count, 1, MostColumns);
    }

    /// <summary>The quieter line below the name.</summary>
    protected abstract string Describe(int heroId);

    protected virtual void Select(int heroId)
    {
        Selecting = heroId;
        _hero.Visible = _sign.Visible = PlayerService.HeroService.GetHeroDetailCsv(heroId, out _);
        if (_hero.Visible)
        {
            _hero.Show(heroId);
            _sign.Show(heroId, Describe(heroId));
        }
        foreach (var item in Items) item.SelectItem(heroId);
    }
}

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
