namespace Player;

/// <summary>What somebody asks who lets the player choose a hero.</summary>
/// <param name="heroSelected">Chosen so far; 0 for nobody.</param>
/// <param name="poolHeroes">Who can be chosen, in this order.</param>
/// <param name="callbackSwap">Told who was chosen, when the modal has gone.</param>
/// <param name="modalLayer">Where it was opened.</param>
public sealed record ModalSwapHeroData(
    int heroSelected, List<int> poolHeroes, Action<int>? callbackSwap, string modalLayer = UiConstant.MODALS);

/// <summary>Lets the player choose the hero that an offer or a reward brings.</summary>
public sealed class ModalSwapHero : ModalFrame
{
    const int MostColumns = 6;
    const float WindowHeight = 640;

    readonly HeroOnStage _hero = new(1.6f);
    readonly HeroSign _sign = new();
    readonly Grid _content;
    readonly BaseButtonUI _swapHeroBtn;
    readonly List<HeroChangeHeroItem> _allItems = [];
    int _selectingHero = -1;
    ModalSwapHeroData _data = new(0, [], null);

    public ModalSwapHero() : base(GetLocalizedString("resource_type_select_hero_in_shop"))
    {
        var window = Body.Add(new PictureWindow("bg11", zoom: 0.8f, top: 120).Sized(Width, WindowHeight)).Inside;
        window.Add(_hero.Anchored(0.5f, 0, 600, 400, 0, 270));
        window.Add(_sign.At(24, 24, 700, 88));
        _content = Body.Add(HeroChangeHeroItem.InColumns(MostColumns).Sized(Width, 0));
        _content.FitHeight = true;
        _swapHeroBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("choose")).Named("swap");
        _swapHeroBtn.OnClick += () => OnClickSwapHero().Forget();
        AddButtons((_swapHeroBtn, 1));
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [ModalSwapHeroData data, ..]) _data = data;
        var heroes = PlayerService.HeroService.HeroConfigData.heroDetailConfigMap;
        foreach (var heroId in _data.poolHeroes.Where(heroes.ContainsKey))
            _allItems.Add(_content.Add(new HeroChangeHeroItem(heroes[heroId], OnSelectAction) { Equipped = _data.heroSelected }));
        _content.Columns = Math.Clamp(_allItems.Count, 1, MostColumns);
        OnSelectAction(_data.heroSelected > 0 ? _data.heroSelected : _data.poolHeroes.FirstOrDefault());
        return Task.CompletedTask;
    }

    void OnSelectAction(int heroId)
    {
        _selectingHero = heroId;
        _hero.Visible = _sign.Visible = PlayerService.HeroService.HeroConfigData.heroDetailConfigMap.ContainsKey(heroId);
        if (_hero.Visible)
        {
            _hero.Show(heroId);
            _sign.Show(heroId, GetLocalizedString($"hero_title_{heroId}"));
        }
        _swapHeroBtn.SetInteractable(heroId != _data.heroSelected);
        foreach (var item in _allItems) item.SelectItem(heroId);
    }

    async Task OnClickSwapHero()
    {
        await UIService.CloseModalAsync(_data.modalLayer);
        _data.callbackSwap?.Invoke(_selectingHero);
    }
}
