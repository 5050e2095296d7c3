/*
 * Page for looking through the heroes and equipping, training, ascending or meeting them. Choosing
 * an item runs OnSelectHero, which marks it and has LoadHeroSelected fill the details, pick the
 * buttons and change the land. _heroChoosing is the hero that buttons and messages act on, so it
 * is set before anything is reloaded. LoadButtons splits into LoadOwned and LoadWayToMeet, and
 * both end in Offer, which shows the fitting widgets and hides the rest.
 */
namespace Player;

/// <summary>The company: the selected hero, and all heroes in a grid below.</summary>
public sealed class SheetHeroChangeUI : RoomFrame
{
    const int Columns = 7;
    const float ClothTop = 1016, Width = 1032, ButtonHeight = 130, Gap = 24, HalfWidth = (Width - Gap) / 2;
    const float LandZoom = 1.08f, Journey = 0.3f;

    static HeroService Heroes => PlayerService.HeroService;

    readonly HeroDetailUI _heroDetailUI;
    readonly List<HeroChangeHeroItem> _heroItems = [];
    readonly Stack _buttons;
    readonly CostButton _enhanceBtn, _buyBtn;
    readonly BaseButtonUI _equipBtn, _obtainHeroBtn, _ascensionBtn, _maxLevelObj;
    readonly Label _obtainTxt;
    int _heroChoosing;
    /// <summary>
    /// The land asked for last, which may not be on screen yet; TravelTo compares with it to notice
    /// that a newer choice has overtaken it.
    /// </summary>
    Sprite _home;
    /// <summary>
    /// Set by LoadWayToMeet for heroes that cannot be bought, and read when the button that shows
    /// the way is clicked.
    /// </summary>
    MeetingPlace? _meetingPlace;

    public SheetHeroChangeUI() : base(HomeOf(HeroConstant.HERO_DEFAULT), ClothTop)
    {
        // The land's drawing is not high enough for this page.
        Scenery.Land!.Pivot = new(0.5f, 1);
        Scenery.Land.Object.Scale = new Vector2(LandZoom);
        _home = Scenery.Land.Picture;
        InPurse(new CurrencyMoneyIconUI(MoneyType.exp_shard));
        _heroDetailUI = Picture.Add(new HeroDetailUI());
        Cloth.Add(_heroDetailUI.SkillDetail.At(24, 32, Width, 128));

        var cells = Cloth.Add(HeroChangeHeroItem.InColumns(Columns).Across(188, 0));
        foreach (var detail in Heroes.GetAllHeroesDetails()) _heroItems.Add(cells.Add(new HeroChangeHeroItem(detail, OnSelectHero)));

        _buttons = Cloth.Add(new Stack { Horizontal = true, Gap = Gap, Along = 0.5f }
            .Anchored(0.5f, 0, Width, ButtonHeight, 0, 38 + ButtonHeight));
        _equipBtn = AddButton(new BaseButtonUI(ButtonLook.Secondary), "equip", OnClickEquip);
        _enhanceBtn = AddButton(new CostButton(ButtonLook.Primary, ""), "enhance");
        // Training goes through holding instead of a click, which is why no click handler is
        // passed above.
        _enhanceBtn.WhileHeld(Enhance);
        _enhanceBtn.Add(new NotificationObserver(NotificationType.enhance_hero_notification));
        _ascensionBtn = AddButton(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("ascend")), "ascend", OnClickAscension);
        _maxLevelObj = AddButton(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("max")), "max_level");
        _maxLevelObj.SetInteractable(false);
        _buyBtn = AddButton(new CostButton(ButtonLook.Primary, GetLocalizedString("ask_along")), "buy", OnClickBuy);
        // Hero and place are read at the click, so the one button serves whichever hero is chosen
        // then.
        _obtainHeroBtn = AddButton(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("show_way")), "obtain",
            () => _meetingPlace?.Way?.Go(_heroChoosing));
        _obtainTxt = _buttons.Add(new Label(Styles.Name with { Color = Palette.Quiet }) { Align = Align.Center, Wraps = true }
            .Sized(Width - 160, ButtonHeight));
    }

    /// <summary>
    /// The id must be in the hero table, as there is no fallback.
    /// </summary>
    static string HomeOf(int heroId) => Heroes.HeroConfigData.heroDetailConfigMap[heroId].home;

    T AddButton<T>(T button, string name, Action? click = null) where T : BaseButtonUI
    {
        // Adding null to the event changes nothing, so buttons without a click handler can pass
        // none.
        button.OnClick += click;
        return _buttons.Add(button.Sized(HalfWidth, ButtonHeight).Named(name));
    }

    protected override void OnCreated()
    {
        // Each message reloads as little as it affects: the buttons, the whole selection, or the
        // hero's data with the buttons.
        WhileOpen(MessageId.on_reload_sheet_charater, LoadButtons);
        WhileOpen(MessageId.on_earn_hero, () => LoadHeroSelected(_heroChoosing));
        WhileOpen(MessageId.hero_enhance_level_success, ReloadHeroData);

        // A closed page is filled again when the player enters.
        void WhileOpen(MessageId message, Action reload) => this.Sub(message, () =>
        {
            if (IsEnabled) reload();
        });
    }

    public override Task WillEnter(object?[] args)
    {
        OnSelectHero(Heroes.GetHeroToShow());
        return Task.CompletedTask;
    }

    void OnSelectHero(int heroId)
    {
        foreach (var item in _heroItems) item.SelectItem(heroId);
        LoadHeroSelected(heroId);
    }

    void LoadHeroSelected(int heroId)
    {
        // Must come first, since LoadButtons reads the field instead of taking the id.
        _heroChoosing = heroId;
        _heroDetailUI.InitData(Heroes.GetPlayerHero(heroId));
        LoadButtons();
        TravelTo(Art.Sprite($"lands/{HomeOf(heroId)}")).Forget();
    }

    /// <summary>Fades from the shown land to another hero's home, as soon as that is drawn in the window's full width.</summary>
    async Task TravelTo(Sprite home)
    {
        if (_home == home) return;
        // Set before waiting, so a later call can replace it. If land A is still being drawn when
        // B is chosen, the call for A finds B here and gives up, and only B is faded in.
        _home = home;
        var land = Scenery.Land!;
        await Painter.Ready(new Panorama(home).Sized(land.Size.X, land.Size.Y));
        // Meanwhile, the player may have chosen another hero, or closed the page.
        if (_home != home || IsDestroyed) return;
        Tween.Run(land, "travel", Journey, t =>
        {
            // The picture changes at half time, when the tint is darkest: |2t - 1| is 1 at the
            // start, 0 at t = 0.5 and 1 again at the end, so the swap itself is not seen.
            if (t >= 0.5f) land.Picture = home;
            land.Tint = Color.Lerp(Palette.Ink, Color.White, MathF.Abs(2 * t - 1));
        }, Ease.Linear, realTime: true);
    }

    void ReloadHeroData()
    {
        _heroDetailUI.ReloadData(Heroes.GetPlayerHero(_heroChoosing));
        LoadButtons();
    }

    void LoadButtons()
    {
        if (Heroes.IsHeroOwned(_heroChoosing)) LoadOwned();
        else if (Heroes.GetHeroUnlockCondition(_heroChoosing, out var condition)) LoadWayToMeet(condition);
    }

    void LoadOwned()
    {
        bool isEquipped = Heroes.IsHeroEquipped(_heroChoosing);
        // The hero in use keeps the button as a label, but it cannot be pressed.
        _equipBtn.SetData(GetLocalizedString(isEquipped ? "equipped" : "swap_in"), !isEquipped);
        _enhanceBtn.Name = GetLocalizedString("learn_x", Heroes.CalculateHeroExpPerEnhanceWithEffect());
        _enhanceBtn.Show(HeroService.EnhancePrice, besideOwned: true);
        // The highest level is tested first, then a due ascension; enhancing is offered when
        // neither applies.
        Offer(_equipBtn, Heroes.GetHeroLevel(_heroChoosing) >= HeroConstant.HERO_LEVEL_MAX ? _maxLevelObj
            : Heroes.IsHeroInAscensionStatus(_heroChoosing) ? _ascensionBtn : _enhanceBtn);
    }

    /// <summary>Offers a price, the way to the meeting place, or only a text.</summary>
    void LoadWayToMeet(HeroUnlockConditionCsv condition)
    {
        // A price takes precedence, so a hero who can be bought is not also offered a way to meet
        // him.
        if (condition.canBuy > 0)
        {
            _buyBtn.Show(condition.Price);
            Offer(_buyBtn);
            return;
        }
        _meetingPlace = MeetingPlaces.Find(condition.unlockCondition);
        if (_meetingPlace?.CanMeet(condition.id) == true)
        {
            Offer(_obtainHeroBtn);
            return;
        }
        string place = $"obtain_hero_in_{condition.unlockCondition}";
        // The text about the place needs both a known meeting place and a translation in the
        // selected language; otherwise the hero's own description is shown.
        bool isKnown = _meetingPlace != null && LocalizeService.Has(place, GetSelectedLocale());
        _obtainTxt.Text = GetLocalizedString(isKnown ? place : $"hero_info_{condition.id}");
        Offer(_obtainTxt);
    }

    /// <summary>Shows only these widgets. A button that stays visible is left alone, since the player may be holding it.</summary>
    void Offer(params ReadOnlySpan<Widget> offered)
    {
        // Goes through all children of the row, so a widget added to it later stays hidden unless
        // it is passed here.
        foreach (var child in _buttons.Object.Children) child.Active = offered.Contains(child.Widget!);
    }

    /// <summary>
    /// Returns false when the training is refused, and true after a level of training was accepted.
    /// </summary>
    bool Enhance()
    {
        if (UIService.Refuses(Heroes.OnEnhanceHero(_heroChoosing))) return false;
        AudioUtil.PlaySfx(AudioClipName.enhance_stat);
        return true;
    }

    /// <summary>
    /// Passes the hero alone, so the modal looks up his level itself.
    /// </summary>
    void OnClickAscension() => UIService.OpenModalAsync(ModalType.modal_ascension, args: _heroChoosing).Forget();

    void OnClickEquip()
    {
        if (UIService.Refuses(Heroes.OnEquipHero(_heroChoosing))) return;
        AudioUtil.PlaySfx(AudioClipName.equip);
        // Loads the hero again, so that the button now says he is equipped.
        LoadHeroSelected(_heroChoosing);
    }

    void OnClickBuy()
    {
        if (UIService.Refuses(Heroes.CanBuyHero(_heroChoosing))) return;
        // Kept in a local, because the confirmation runs later and must buy the hero whose name
        // and price the question showed, even if the field has changed.
        int hero = _heroChoosing;
        var price = Heroes.HeroConfigData.heroUnlockConditionMap[hero].Price;
        // The purchase can still be refused on confirming, though CanBuyHero was asked before the
        // question opened.
        UIService.OpenModalPopupConfirm(() => UIService.Refuses(Heroes.BuyHero(hero)), GetLocalizedString("require_unlock_hero",
            GetLocalizeResourceName(ResourceType.hero, hero), price, GetLocalizeResourceName(ResourceType.money, (int)price.Money))).Forget();
    }
}
