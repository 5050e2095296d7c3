/*
 * Shows one unlocked land in a sheet over the lower part of the map, and lets the player collect
 * its soul, raise its level or change its hero. Open passes the land's id to Initialize; once the
 * window has entered, the map screen is told to look at that land, and on leaving to look at all
 * of them again. LoadData redraws everything from the service, and is run by Initialize, by
 * messages and after each level raised. The window keeps no copy of the land, only its id.
 */
namespace WorldLand;

/// <summary>Shows one land's hero, soul and next level. Above them, the map zooms in on the land.</summary>
public sealed class ModalLandDetail : Modal
{
    const float ClothTop = 1020, Margin = 24, Width = Canvas.Width - 2 * Margin;
    /// <summary>
    /// The cast drops any fraction: a round of 7 seconds would give 514, not 514.29.
    /// </summary>
    public const int RoundsAnHour = (int)(3600 / WorldLandConstant.IDLE_REWARD_TIME_LOOP);

    readonly Sign _title = new("", 90, 498);
    readonly Label _levelTxt, _landDesTxt, _heroTxt, _classTxt;
    readonly Image _classImg;
    readonly ItemCell _heroItemReward;
    readonly BaseButtonUI _heroBtn;
    readonly StatRow _idlePerSecond = new(Soul.Icon, GetLocalizedString("soul_an_hour"));
    readonly StatRow _maxStorage = new(Art.Sprite("icons/bag"), GetLocalizedString("soul_room"));
    readonly Bar _store = new(Palette.Accent);
    readonly Label _fullTxt;
    readonly CostButton _claimBtn = new(ButtonLook.Claim, GetLocalizedString("collect")) { Stake = Stake.None };
    readonly CostButton _enhanceBtn = new(ButtonLook.Primary, "");
    readonly BaseButtonUI _maxBtn = new(ButtonLook.Secondary, GetLocalizedString("max"));
    int _landId = WorldLandConstant.LAND_ID_UNLOCK_DEFAULT;

    public ModalLandDetail()
    {
        // Fills the window behind everything added later, so a tap beside the sheet closes it.
        Add(new Button().Fill()).OnClick += Close;
        Add(Pieces.CloseButton(Close).Anchored(0.5f, 1, 92, 92, Canvas.Width / 2 - 62, -60));   // covers the map's close button
        // Starting at ClothTop leaves the upper part of the window free for the zoomed island.
        var sheet = Add(Pieces.Sheet().Fill(-10, ClothTop, -10, -40));
        var cloth = sheet.Add(new Widget().Anchored(0.5f, 1, Width, 0));
        cloth.Pivot = new(0.5f, 1);
        sheet.Add(_title.Tied(0.5f, 1, 0, -4));
        cloth.Add(Pieces.Tag(out _levelTxt).At(0, 24, 140, 42));
        _landDesTxt = cloth.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Center).At(0, 74, Width, 42));

        var worker = cloth.Add(Pieces.Row().At(0, 132, Width, 152));
        _heroItemReward = worker.Add(new ItemCell().At(14, 10, 128, 128).Named("hero"));
        _heroTxt = worker.Add(Pieces.Text(Styles.Name with { Size = 34 }).At(168, 26, 600, 46));
        _classImg = worker.Add(new Image { KeepShape = true }.At(166, 80, 44, 44));
        _classTxt = worker.Add(Pieces.Text(Styles.Body).At(218, 80, 540, 42));
        _heroBtn = worker.Add(new BaseButtonUI(ButtonLook.Secondary, "").At(Width - 326, 31, 300, 90).Named("worker"));
        _heroItemReward.OnClick += ChooseHero;
        _heroBtn.OnClick += ChooseHero;

        cloth.Add(_idlePerSecond.At(0, 298, Width, StatRow.Height));
        cloth.Add(_maxStorage.At(0, 406, Width, StatRow.Height));
        cloth.Add(_store.At(0, 530, Width, 46));
        _fullTxt = cloth.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, align: Align.Center).At(0, 584, Width, 44));
        cloth.Add(_claimBtn.At(0, 662, 408, 138).Named("collect"));
        cloth.Add(_enhanceBtn.At(434, 662, Width - 434, 138).Named("raise"));
        // Lies exactly where the enhance button does; LoadButton makes one of the two visible. It
        // is never clickable, as it merely states that the top level is reached.
        cloth.Add(_maxBtn.At(434, 662, Width - 434, 138)).SetInteractable(false);
        // The claim happens first, and its result goes to the reward window. This window is
        // redrawn through the claim message, not from here.
        _claimBtn.OnClick += () => ModalWorldLandReceiveReward.Show(Lands.OnClaimIdleRewardOneLand(_landId));
        // The bool from Enhance tells the button whether the level was really raised.
        _enhanceBtn.WhileHeld(Enhance);
    }

    protected internal override ViewAnimation Animation => ViewAnimation.None;

    static WorldLandService Lands => PlayerService.WorldLandService;

    /// <summary>
    /// No animation and a clear backdrop, so that the map's own zoom remains visible behind the
    /// sheet.
    /// </summary>
    public static void Open(int landId) =>
        UIService.OpenModalAsync(ModalType.modal_land_detail, playAnimation: false, backDropAlpha: 0, args: landId).Forget();

    protected override void OnCreated()
    {
        // The handlers take no land id, so news of any land redraws this one; that costs a little
        // work but cannot show wrong data.
        this.Sub(MessageId.world_land_binding_hero_success, LoadData);
        this.Sub(MessageId.world_land_update_idle_soul, LoadData);
        this.Sub(MessageId.land_idle_reward_claimed, LoadData);
        this.Sub(MessageId.shop_special_purchase_success, LoadData);
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [int landId, ..]) _landId = landId;
        LoadData();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Does nothing if the map screen isn't found, so the window can also stand without it.
    /// </summary>
    public override void DidPushEnter(object?[] args) => Scene.Find<ScreenWorldLand>()?.LookAt(_landId);

    public override Task WillPopExit(object?[] args)
    {
        Scene.Find<ScreenWorldLand>()?.LookAtAll();
        return Task.CompletedTask;
    }

    void LoadData()
    {
        // A locked land has nothing to show, so the widgets keep their previous content.
        if (Lands.GetPlayerLand(_landId) is not { } land) return;
        string name = WorldLandConfigData.NameKey(_landId);
        _title.Name = GetLocalizedString(name);
        _landDesTxt.Text = GetLocalizedString($"{name}_des");
        _levelTxt.Text = GetLocalizedString("level_x", land.Level);
        LoadHero(land);

        // Next is worked out even at the top level, where canGrow keeps it from being displayed as
        // a gain.
        var (now, next) = (PerRound(land.Level), PerRound(land.Level + 1));
        // Without a hero no gain is promised, even if the level could still be raised.
        bool canGrow = land.Level < WorldLandConstant.LAND_LEVEL_MAX && land.HasHero;
        // Room follows from the yield of one round, so both the level and the hero bound to the
        // land affect it.
        var room = Lands.GetMaxStorage(now);
        Show(_idlePerSecond, now * (float)RoundsAnHour, next * (float)RoundsAnHour);
        Show(_maxStorage, room, Lands.GetMaxStorage(next));
        // The filled share of the room: 30 gathered with room for 120 gives 0.25.
        _store.Amount = land.IdleSoul / room;
        // Without a hero the room is left out, but soul gathered earlier still shows and can be
        // collected.
        _store.Text.Text = land.HasHero ? $"{Soul.Text(land.IdleSoul)} / {Soul.Text(room)}" : Soul.Text(land.IdleSoul);
        bool isFull = Lands.IsFull(land);
        _store.Color = isFull ? Palette.Maximum : Palette.Accent;
        // Three cases: blank without a hero, the full notice when storage is full, otherwise the
        // time left.
        _fullTxt.Text = !land.HasHero ? "" : isFull ? GetLocalizedString("soul_full")
            : GetLocalizedString("soul_full_in_x", Lands.GetTimeUntilFull(land).ToUnits(2));
        _claimBtn.SetPrice(Soul.Icon, Soul.Text(land.IdleSoul), land.IdleSoul.IsGreaterThanZero());
        _claimBtn.SetNoti(isFull);
        LoadButton();

        // Varies the level alone and keeps the present hero, so the gain shown is purely that of
        // the next level.
        BigNumber PerRound(int level) => Lands.GetCurrentIdleSoulAddOfLand(_landId, level, land.HeroBinding);

        // The gain is the difference, not the new total: 12 now and 15 after shows 12 with +3.
        void Show(StatRow row, in BigNumber value, in BigNumber after)
        {
            row.Value = Soul.Text(value);
            row.Gain = canGrow ? $"+{Soul.Text(after - value)}" : "";
        }
    }

    void LoadHero(PlayerLand land)
    {
        _heroBtn.SetNoti(Lands.CanSendHero(land));
        var wanted = Lands.Config.landDataMap[_landId].landClass;
        // Looks up the bound id in the config; an id without an entry, as when nobody is bound,
        // shows the empty place with the trade wanted here.
        if (!Lands.Config.heroConfigMap.TryGetValue(land.HeroBinding, out var hero))
        {
            _heroItemReward.Show(Art.Sprite("icons/plus"));
            _heroTxt.Text = GetLocalizedString("nobody_there");
            ShowClass(wanted, GetLocalizedString("wanted_here", GetLocalizedString($"{wanted}")), Palette.Quiet);
            _heroBtn.SetButtonName(GetLocalizedString("send_somebody"));
            return;
        }
        // The hero's trade matches the land's, which is shown in the gain colour with its own
        // wording.
        bool isAtHome = hero.heroClass == wanted;
        _heroItemReward.Show(LoadSpriteService.LoadHeroIcon(hero.heroId)).Grade =
            LoadSpriteService.LoadHeroRarityIcon(PlayerService.HeroService.GetHeroRarity(hero.heroId));
        _heroTxt.Text = GetLocalizedString($"hero_name_{hero.heroId}");
        string trade = GetLocalizedString($"{hero.heroClass}");
        ShowClass(hero.heroClass, isAtHome ? GetLocalizedString("at_home_here", trade) : trade, isAtHome ? Palette.Gain : Palette.Quiet);
        _heroBtn.SetButtonName(GetLocalizedString("change_worker"));
    }

    void ShowClass(WorldLandClass landClass, string text, Color color) =>
        (_classImg.Sprite, _classTxt.Text, _classTxt.Color) = (LoadSpriteService.LoadWorldLandClass(landClass), text, color);

    void LoadButton()
    {
        if (Lands.GetPlayerLand(_landId) is not { } land) return;
        // Uses at least rather than equals, so a level above the maximum also counts as finished.
        bool isMax = land.Level >= WorldLandConstant.LAND_LEVEL_MAX;
        (_enhanceBtn.Visible, _maxBtn.Visible) = (!isMax, isMax);
        // Also set at the top level, where it has no visible effect because the button is hidden.
        _enhanceBtn.Name = GetLocalizedString("raise_to_level_x", land.Level + 1);
        _enhanceBtn.Show(Lands.GetLandEnhanceCost(_landId));
    }

    bool Enhance()
    {
        // A refusal, whatever its reason, ends here before anything is redrawn, pulsed or played.
        if (UIService.Refuses(Lands.OnEnhanceLand(_landId))) return false;
        // Needed here because OnCreated doesn't subscribe to the message for an enhanced land;
        // without it the old level and cost would remain.
        LoadData();
        _idlePerSecond.Pulse();
        _maxStorage.Pulse();
        AudioUtil.PlaySfx(AudioClipName.enhance_stat);
        return true;
    }

    /// <summary>
    /// Nothing is returned from the selection window; a new hero shows up here through the binding
    /// message.
    /// </summary>
    void ChooseHero() => UIService.OpenModalAsync(ModalType.modal_land_hero_binding, args: _landId).Forget();

    void Close() => UIService.CloseModal(this);
}
