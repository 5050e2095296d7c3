/*
 * Lists the heroes configured for the lands and sends the chosen one to a land. Initialize takes
 * the land's id, fills the grid and preselects a hero; every later choice goes through SelectItem,
 * which updates the marks, the hourly yield and the send button together. Select passes the choice
 * to the world land service, which may refuse it. The cells read their lock and use state once,
 * when they are built.
 */
namespace WorldLand;

/// <summary>Lets the player choose a hero for a land, and shows how much soul the hero would gather.</summary>
public sealed class ModalHeroSelect : ModalFrame
{
    const int Columns = 5;
    const float Cell = 172, Gap = 17;

    readonly StatRow _idleSoul = new(Soul.Icon, GetLocalizedString("soul_an_hour"));
    readonly BaseButtonUI _selectBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("send")).Named("send");
    readonly Grid _heroParent;
    readonly List<HeroBindingElement> _allElements = [];
    int _landId = WorldLandConstant.LAND_ID_UNLOCK_DEFAULT, _heroSelecting = WorldLandConstant.HERO_BINDING_NONE;

    public ModalHeroSelect() : base(GetLocalizedString("who_goes_there"))
    {
        Body.Add(_idleSoul);
        _heroParent = Body.Add(new Grid { Columns = Columns, Cell = new(Cell), Gap = new(Gap), FitHeight = true }.Sized(Width, 0));
        _selectBtn.OnClick += Select;
        AddButtons((_selectBtn, 1));
    }

    static WorldLandService Lands => PlayerService.WorldLandService;

    /// <summary>
    /// Selecting the same hero again recalculates the yield shown, while the player's choice stays.
    /// </summary>
    protected override void OnCreated() => this.Sub(MessageId.world_land_update_idle_soul, () => SelectItem(_heroSelecting));

    public override Task Initialize(object?[] args)
    {
        // Without a land id as first argument, the default land stays in place.
        if (args is [int landId, ..]) _landId = landId;
        var config = PlayerService.WorldLandService.Config;
        var wanted = config.landDataMap[_landId].landClass;
        foreach (var hero in config.heroConfigMap.Values)
        {
            // A hero for whom the hero service finds no details gets no cell.
            if (!PlayerService.HeroService.GetHeroDetailCsv(hero.heroId, out _)) continue;
            var element = _heroParent.Add(new HeroBindingElement(hero, isAtHome: hero.heroClass == wanted));
            element.OnClick += () => SelectItem(hero.heroId);
            _allElements.Add(element);
        }
        // Starts with the service's best hero for this land, or with nobody if the land is locked.
        SelectItem(Lands.GetPlayerLand(_landId) is { } land ? Lands.GetBestHero(land) : WorldLandConstant.HERO_BINDING_NONE);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Soul for one round at the land's current level; a locked land counts as level 0.
    /// </summary>
    BigNumber PerRound(int heroId) => Lands.GetCurrentIdleSoulAddOfLand(_landId, Lands.GetPlayerLand(_landId)?.Level ?? 0, heroId);

    void SelectItem(int heroId)
    {
        _heroSelecting = heroId;
        foreach (var element in _allElements) element.IsSelected = element.HeroId == heroId;
        _idleSoul.Note = heroId == WorldLandConstant.HERO_BINDING_NONE ? "" : Describe(heroId);
        // Uses the same rounds per hour as the land's detail window, so that both show comparable
        // figures.
        _idleSoul.Value = (PerRound(heroId) * (float)ModalLandDetail.RoundsAnHour).GetValueTextInNormal(includeNormalType: false);
        // Heroes the player doesn't own can still be selected to see their yield, but not sent.
        _selectBtn.SetInteractable(PlayerService.HeroService.IsHeroOwned(heroId));
        this.Pub(MessageId.hero_binding_change_select);
    }

    /// <summary>Returns the hero's name, and the other land that the hero would leave.</summary>
    string Describe(int heroId)
    {
        string name = GetLocalizedString($"hero_name_{heroId}");
        // The land is added only if the hero works elsewhere; for a free hero, or one already in
        // this land, the name stands alone.
        return Lands.GetLandOf(heroId) is { } land && land.LandId != _landId ? $"{name}: {WorldLandConfigData.NameOf(land.LandId)}" : name;
    }

    void Select()
    {
        // On refusal the window stays open with the selection kept, so the player can choose
        // somebody else.
        if (UIService.Refuses(Lands.OnBindingHeroToLand(_heroSelecting, _landId))) return;
        AudioUtil.PlaySfx(AudioClipName.equip);
        Close();
    }
}

/// <summary>A hero in the list, with the hero's trade, which glows if it is the land's.</summary>
public sealed class HeroBindingElement : ItemCell
{
    public HeroBindingElement(WorldLandHeroConfigCsv hero, bool isAtHome)
    {
        HeroId = hero.heroId;
        this.Named($"hero_{HeroId}");
        Show(LoadSpriteService.LoadHeroIcon(HeroId));
        Grade = LoadSpriteService.LoadHeroRarityIcon(PlayerService.HeroService.GetHeroRarity(HeroId));
        IsLocked = !PlayerService.HeroService.IsHeroOwned(HeroId);
        IsInUse = PlayerService.WorldLandService.IsHeroEquippedInAnyLand(HeroId);
        // Added before the trade icon at the same anchor, so the larger glow lies behind it and
        // shows around its edges.
        if (isAtHome) Add(new Image("fx/glow") { Tint = Palette.Gain }.Anchored(0, 0, 110, 110, 32, 30));
        Add(new Image(LoadSpriteService.LoadWorldLandClass(hero.heroClass)) { KeepShape = true }.Anchored(0, 0, 54, 54, 32, 30));
    }

    public int HeroId { get; }
}
