/*
 * Lays out the screen of a mine level and keeps it in step with the run through messages. A spawn
 * message resets watch, sign, lamps and scales for a level; a later message starts the watch, and
 * a finish message stops it. The player's actions go out as messages too: supplies through
 * UseItem, the end of the time through RunOutOfTime. PoisonTimeUI counts down the poison and
 * announces its end, while ItemConsumableUI mirrors the quantity of a supply in the pocket and
 * draws it with MineItemImage.
 */
namespace Miner;

/// <summary>The screen of a level in the mine.</summary>
public sealed class MinerGameplayUIManager : Screen
{
    const float ClothTop = 1250, PostTop = 484, PostWidth = 30, PostHeight = 88, ScoreDelay = 0.5f;
    const float LampWidth = 54, LampPitch = 108, StringTop = 111, Sag = 22;
    const float SupplyPitch = 262, ToolPitch = 116, ToolsTop = 512;

    static readonly float[] s_posts = [150, 900];
    static readonly Color s_wood = Color.Parse("#5C3443");

    readonly Scenery _scenery = new("mine_1", ClothTop);
    readonly Image[] _lamps = [.. Enumerable.Range(0, MinerDataConstant.MAX_LEVEL_IN_AREA).Select(_ => new Image())];
    readonly Image[] _lights = new Image[MinerDataConstant.MAX_LEVEL_IN_AREA];
    readonly MineTimeUI _mineTimeUI = new();
    readonly PoisonTimeUI _timePoisonUI = new();
    readonly MineScales _scales = new();
    readonly Widget _tools;
    readonly BaseButtonUI _bell = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("mine_up")).Named("bell");
    readonly BaseButtonUI _quitBtn = Pieces.CloseButton(AskToQuit);
    Sign? _levelTxt;
    float _timeRemain;
    int _targetScore;

    public MinerGameplayUIManager()
    {
        Add(_scenery);
        foreach (float x in s_posts) _scenery.Picture.Add(new Image { Tint = s_wood }.At(x, PostTop, PostWidth, PostHeight));
        // In a wide window, posts and shade show where the field ends.
        foreach (var (beyond, post) in new[] { (-MineWinch.Beside, -PostWidth), (Canvas.Width, Canvas.Width) })
        {
            // The left shade starts MineWinch.Beside left of the canvas and ends at its edge; the
            // right one starts at Canvas.Width. Neither covers the field itself.
            _scenery.Picture.Add(new Image { Tint = Palette.Dark.Fade(0.4f) }.At(beyond, PostTop, MineWinch.Beside, ClothTop - PostTop));
            _scenery.Picture.Add(new Image { Tint = s_wood }.At(post, PostTop, PostWidth, ClothTop - PostTop));
        }
        Ground = Add(new MineFieldView().Across(0, ClothTop));
        var picture = Add(new Widget { TakesTouches = false }.Across(0, ClothTop));
        picture.Add(new Panorama(Art.Sprite("mine_run/string")).Across(StringTop, 44));
        // The column keeps the canvas width and hangs from the middle of the top edge, so
        // positions inside it stay canvas positions in a wide window. The string above is added to
        // the picture instead, as it has to span the whole width.
        var column = picture.Add(new Widget { Pivot = new(0.5f, 1) }.Anchored(0.5f, 1, Canvas.Width, ClothTop));
        AddLamps(column);
        Winch = column.Add(new MineWinch());
        column.Add(new Image("mine_run/chain").At(857, 116, 14, 112));
        column.Add(_mineTimeUI.Anchored(0, 1, _mineTimeUI.SizeDelta.X, _mineTimeUI.SizeDelta.Y, 864, -222));
        // The bar is 152 wide and starts at 864 - 76 = 788, which centres it below the watch at
        // 864.
        column.Add(_timePoisonUI.At(864 - 76, 404, 152, 30));
        // The moments receive this screen while its constructor still runs: Ground and Winch are
        // set by now, but Gains only on the next line.
        foreach (var moment in MineMoment.All(this)) Ground.Add(moment);
        Gains = column.Add(new PoolMineItemGetUI(_scales.Pan).At(Canvas.Width / 2 - 100, 640 - 42, 200, 84));

        var cloth = _scenery.Cloth;
        cloth.Add(_scales.At(24, 34, 1032, 194));
        var supplies = Enum.GetValues<ItemConsumableType>();
        // Slots follow the order of the enum's values. Their left edges are at 26, 288, 550 and so
        // on, and each is 240 wide, which leaves gaps of 22.
        for (int i = 0; i < supplies.Length; i++) cloth.Add(new ItemConsumableUI(supplies[i], UseItem).At(146 + i * SupplyPitch - 120, 254, 240, 236));
        _tools = cloth.Add(new Widget().At(24, ToolsTop, 1032, 116));
        var tools = Enum.GetValues<ItemNonConsumableType>();
        for (int i = 0; i < tools.Length; i++)
            _tools.Add(new ItemNonConsumableLevelUI(tools[i]).At(2 + i * ToolPitch, 0, ItemNonConsumableLevelUI.Width, ItemNonConsumableLevelUI.Height));
        _bell.AddIcon("mine_run/bell");
        // The bell takes exactly the place of the tools, so only one of the two may be visible;
        // ShowScore swaps them. Ringing it ends the level in the same way as the watch reaching
        // zero.
        cloth.Add(_bell.At(24, ToolsTop, 1032, 116)).OnClick += RunOutOfTime;

        Add(Pieces.HelpButton(Explain).Anchored(0, 1, 76, 76, 54, -52));
        Add(_quitBtn.Anchored(1, 1, 92, 92, -62, -58));
        var cheat = Add(new BaseButtonUI(ButtonLook.Secondary, "Time is up") { Visible = PlayerService.IsDeveloper });
        cheat.Named("cheat").Anchored(0, 1, 240, 76, 140, -220).OnClick += RunOutOfTime;
    }

    /// <summary>The ground, which is the parent of each <see cref="MineMoment"/>.</summary>
    public MineFieldView Ground { get; }
    public MineWinch Winch { get; }
    public PoolMineItemGetUI Gains { get; }
    public MineScales Scales => _scales;

    /// <summary>A lamp for each level, lit when the level's target is reached.</summary>
    public IReadOnlyList<Image> Lamps => _lamps;

    static MinerService Mine => PlayerService.MinerService;

    void AddLamps(Widget column)
    {
        // A glow is 420 wide but lamps are only 108 apart, so glows overlap the neighbouring
        // lamps. All glows are therefore added before the first lamp.
        for (int i = 0; i < _lights.Length; i++)
            column.Add(_lights[i] = Pieces.Glow(LampWidth + i * LampPitch, StringTop + 60, 420, Palette.Accent.Fade(0.28f)));
        for (int i = 0; i < _lamps.Length; i++)
        {
            // The lamps follow the curve of the string: the sine is 1 at half of Canvas.Width,
            // where a lamp hangs the full 22 lower, and falls to 0 at both edges.
            float x = LampWidth + i * LampPitch, sag = Sag * MathF.Sin(MathF.PI * x / Canvas.Width);
            column.Add(_lamps[i].At(x - LampWidth / 2, StringTop + 9 + sag, LampWidth, LampWidth * 4 / 3));
        }
    }

    protected override void OnCreated()
    {
        // ShowScore reads the pocket when the delay ends, so the scales show the gold of that
        // moment, not of the message.
        this.Sub(MessageId.on_mine_update_gold, () => this.After("score", ScoreDelay, () => ShowScore(isNew: true), realTime: false));
        this.Sub<MineSpawnMessage>(MessageId.on_mine_spawn, OnSpawn);
        // The time comes from the last spawn message, so that one has to arrive before the
        // countdown starts.
        this.Sub(MessageId.on_mine_start_count_down, () => _mineTimeUI.StartCountDown(_timeRemain, RunOutOfTime));
        this.Sub<float>(MessageId.on_mine_get_poison, _timePoisonUI.StartCountDown);
        this.Sub<float>(MessageId.on_mine_add_poison, _timePoisonUI.AddTime);
        this.Sub<MineRunMessage, MineEvent>(MineRunMessage.happened, OnHappened);
        // Hiding the quit button also tells TryLeave that the level is over. The tools come back
        // because the bell leaves their place empty.
        this.Sub(MessageId.on_mine_finish_level, () =>
        {
            (_timePoisonUI.Visible, _bell.Visible, _quitBtn.Visible, _tools.Visible) = (false, false, false, true);
            _mineTimeUI.RemoveUpdateTime();
        });
    }

    /// <summary>
    /// ByHand is set on each update, so the speed has to be released when the screen goes, or the
    /// last value would stay in force.
    /// </summary>
    protected override void OnDisabled() => PlayerService.AdsService.Speed.ByHand = null;

    /// <summary>The mine pauses while another view or another program is in front, and ignores the player's double speed.</summary>
    protected override void OnUpdate(float seconds) =>
        PlayerService.AdsService.Speed.ByHand = UIService.IsCovered || !Boot.Application.HasFocus ? 0 : 1;

    void OnSpawn(MineSpawnMessage level)
    {
        (_timeRemain, _targetScore, _quitBtn.Visible) = (level.timeRemain, level.targetScore, true);
        // This also drops a countdown or hold left from the level before. The watch stands still
        // until the message that starts it.
        _mineTimeUI.DisplayTimeOnly(level.timeRemain);
        _scenery.Land!.Picture = Art.Sprite($"lands/mine_{Mine.Area}");
        // A sign gets its texts in its constructor, so each level replaces it. There is none yet
        // at the first spawn.
        _levelTxt?.Object.Destroy();
        string area = GetLocalizedString($"mine_area_name_{Mine.Area}");
        _levelTxt = Add(new Sign(GetLocalizedString("level_x", level.level), 96, 446, above: area).Tied(0.5f, 1, 0, -70));
        // Levels count from 1 and lamps from 0. At level 3, lamp 2 is marked as the current one,
        // and the loop below lights lamps 0 and 1.
        for (int i = 0; i < _lamps.Length; i++)
            (_lamps[i].Sprite, _lights[i].Visible) = (Art.Sprite(i == level.level - 1 ? "ui/wave-now" : "ui/wave-off"), false);
        for (int i = 0; i < level.level - 1; i++) Light(i);
        ShowScore(isNew: false);
    }

    /// <summary>
    /// The index counts from 0 and must be below MAX_LEVEL_IN_AREA; the lamp of level n is n - 1.
    /// </summary>
    public void Light(int lamp) => (_lamps[lamp].Sprite, _lights[lamp].Visible) = (Art.Sprite("ui/wave-on"), true);

    void OnHappened(MineEvent what)
    {
        // Using the orb stops the watch for as long as the ground stays still, so the player loses
        // no time meanwhile.
        if (what is { Type: MineEventType.used, Item: ItemConsumableType.mystic_orb }) _mineTimeUI.Hold(Mine.Run.Ground.Still);
        // An event with an item shows that item, as -1 if it was used and +1 otherwise, and its
        // gold is then ignored. Without an item, only weighing shows a gain.
        if (what.Item != null) Gains.OnGetObject(new ObjectHookData(Convert.ToInt32(what.Item), what.Type == MineEventType.used ? -1 : 1, isMoney: false));
        else if (what.Type == MineEventType.weighed) Gains.OnGetObject(new ObjectHookData(0, what.Gold, isMoney: true));
    }

    void ShowScore(bool isNew)
    {
        _scales.Show(Mine.Pocket.Gold, _targetScore, isNew);
        // Gold that lands after the end of the level must not show the bell again.
        bool isReached = ManagerModeMine.Field is { IsReached: true };
        // The bell's old visibility must be read before the next line overwrites it. It pops in
        // only when new gold reaches the target, and not again for gold that follows.
        if (isReached && isNew && !_bell.Visible) _bell.PopIn(0);
        (_bell.Visible, _tools.Visible) = (isReached, !isReached);
    }

    void UseItem(ItemConsumableType type) => this.Pub(MessageId.on_mine_use_item_consumable, type);

    void RunOutOfTime()
    {
        // The watch has to stop first: if the bell is rung with time left, it would otherwise run
        // to zero and publish the message a second time.
        _mineTimeUI.RemoveUpdateTime();
        this.Pub(MessageId.on_mine_run_out_of_time);
    }

    static void Explain() => ModalAreaInfo.Open(Mine.Area);

    /// <summary>Asks whether to give up the run, unless the level has just ended.</summary>
    /// <returns>Whether the player is in the mine.</returns>
    public static bool TryLeave()
    {
        if (Scene.Find<MinerGameplayUIManager>() is not { } screen) return false;
        // Without a quit button the request is swallowed: the caller still gets true, but no
        // question opens.
        if (screen._quitBtn.Visible) AskToQuit();
        return true;
    }

    static void AskToQuit() =>
        UIService.OpenModalPopupWarning(Quit, GetLocalizedString("are_you_sure_to_quit_mine"), reverseButton: true, isForGood: true).Forget();

    static void Quit()
    {
        // The run may have ended while the question was open, or a developer has opened the screen without a run.
        if (ManagerModeBase.Instance is ManagerModeMine) ManagerModeMine.ClimbOut();
        else ManagerModeBase.CloseScreen(ScreenType.screen_mine);
    }
}

/// <summary>Shows how long the hook stays green and slow after a puddle.</summary>
public sealed class PoisonTimeUI : Widget
{
    readonly Bar _bar = new(Palette.Gain);
    float _left, _whole;

    public PoisonTimeUI()
    {
        Visible = false;
        Add(_bar.Fill());
    }

    public void StartCountDown(float seconds) => (_left, _whole, Visible) = (seconds, seconds, true);

    /// <summary>
    /// Extra time keeps the bar's scale unless it exceeds it. With 1 of 4 seconds left, adding 2
    /// gives 3 of 4, a bar of 0.75; adding 5 gives 6 of 6, a full bar.
    /// </summary>
    public void AddTime(float seconds)
    {
        _left += seconds;
        _whole = Math.Max(_whole, _left);
    }

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        _bar.Amount = _left / _whole;
        if (_left > 0) return;
        Visible = false;
        this.Pub(MessageId.on_mine_remove_poison);
    }
}

/// <summary>A supply and its quantity, or its shadow if the player has none.</summary>
public sealed class ItemConsumableUI : Widget
{
    const float Side = 172;
    static readonly Sprite s_plate = ItemCell.PlateOf(RarityEnum.none), s_empty = Art.Sprite("ui/cell-empty");

    readonly ItemConsumableType _type;
    readonly BaseButtonUI _cell = new("ui/cell-empty");
    readonly MineItemImage _icon;
    readonly Label _name, _quantityTxt;
    readonly Image _quantity;

    public ItemConsumableUI(ItemConsumableType type, Action<ItemConsumableType> callback)
    {
        _type = type;
        Add(_cell.Named($"{type}").Anchored(0.5f, 1, Side, Side, 0, -Side / 2)).OnClick += () => callback(type);
        _icon = _cell.Add(Pieces.Inside(new MineItemImage(type), 0.8f));
        _quantity = _cell.Add(Pieces.Tag(out _quantityTxt).Anchored(0, 0, 56, 40, 12, 12));
        var style = new TextStyle(25, Weight.SemiBold, Palette.Text);
        _name = Add(new Label(style, GetLocalizedString($"item_consumable_{type}_short")) { Align = Align.Center, Across = Across.Top, Wraps = true }
            .At(-10, Side + 10, 260, 64));
        // This has to come last, since it writes to the icon, tag and label created above.
        HandleItemUpdate(type);
    }

    protected override void OnCreated()
    {
        // The message carries the type that changed and reaches every supply, so HandleItemUpdate
        // ignores other types. A new level refreshes each supply regardless.
        this.Sub<ItemConsumableType>(MessageId.on_miner_item_consumable_update, HandleItemUpdate);
        this.Sub(MessageId.on_mine_spawn, () => HandleItemUpdate(_type));
    }

    public void HandleItemUpdate(ItemConsumableType type)
    {
        if (type != _type) return;
        int quantity = PlayerService.MinerService.Pocket[type];
        // With 0 the supply is a shadow with a faded name and can't be tapped; with 1 it shows its
        // picture without a number; from 2 on the tag appears.
        _icon.IsOwned = quantity > 0;
        _cell.SetSprite(quantity > 0 ? s_plate : s_empty);
        // The line above has already chosen the sprite, so the button must not replace it with one
        // of its own.
        _cell.SetInteractable(quantity > 0, changeSprite: false);
        (_quantity.Visible, _quantityTxt.Text, _name.Alpha) = (quantity > 1, $"{quantity}", quantity > 0 ? 1 : 0.5f);
    }
}

/// <summary>The picture of a tool or supply, or its shadow if the player doesn't have it.</summary>
public sealed class MineItemImage : Widget
{
    readonly Sprite _picture;
    readonly Image _image;

    public MineItemImage(Enum item)
    {
        // The loader is used for supplies as well as tools, despite its name, which is why the
        // parameter is a plain Enum.
        _picture = LoadSpriteService.LoadMinerIconItemNonConsumable(item);
        _image = Add(new Image(_picture) { KeepShape = true }.Fill());
    }

    /// <summary>
    /// The shadow is the White form of the same sprite in the colour of Palette.Well. Sprite and
    /// tint are set together, so the picture can change back. Until the first assignment it looks
    /// owned.
    /// </summary>
    public bool IsOwned { set => (_image.Sprite, _image.Tint) = value ? (_picture, Color.White) : (_picture.White, Palette.Well); }
}
