/*
 * Shows a running level and passes the player's actions on, almost wholly through messages. A
 * spawn message brings the time and the target, a later one starts the clock, and the finish
 * message stops it and hides the poison. Supplies used and time run out are published for others
 * to act on. Gold and supply counts are read from the shared MineRunRecord. The question whether
 * to quit halts Loop.TimeScale, which ResumeGame sets going again.
 */
namespace MineRun;

/// <summary>A level of a run: what was brought up, what is still to come, the clock, and what can be used.</summary>
public sealed class MinerGameplayUIManager : Screen
{
    const float ClothTop = 1250, SupplyWidth = 238, ScoreDelay = 0.5f;

    readonly Sign _levelTxt = new("", 68, 372);
    readonly MineTimeUI _mineTimeUI = new();
    readonly Widget _poison;
    readonly TimeRemainUiGameTime _timePoisonUI;
    readonly Stack _score;
    readonly Label _scoreTxt, _targetScoreTxt;
    /// <summary>
    /// Kept from the spawn message until the count down starts, so the spawn has to come first;
    /// otherwise the clock would start from 0.
    /// </summary>
    float _timeRemain;
    int _targetScore;

    public MinerGameplayUIManager()
    {
        var scenery = Add(new Scenery("mine", ClothTop));
        Picture = scenery.Picture;
        Add(_levelTxt.Tied(0.5f, 1, 0, -60));
        Add(_mineTimeUI.Anchored(0.5f, 1, 250, 64, 0, -150));
        _poison = Add(new Image("ui/pill") { Visible = false }.Anchored(0.5f, 1, 210, 56, 0, -228));
        _poison.Add(new Image(LoadSpriteService.LoadObstacle((int)ObstacleType.poison)) { KeepShape = true }.Anchored(0, 0.5f, 64, 64, 26, 2));
        _timePoisonUI = _poison.Add(new TimeRemainUiGameTime(Styles.Body with { Weight = Weight.Bold, Color = Palette.Gain }).Fill(52, 0, 16, 2));

        scenery.Cloth.Add(Pieces.Row().At(24, 36, 1032, 118));
        _score = scenery.Cloth.Add(new Stack { Horizontal = true, Gap = 16, FitWidth = true, Pivot = new(0.5f, 1) }.Tied(0.5f, 1, 0, -48));
        _score.SizeDelta = new Vector2(0, 90);
        _score.Add(new Image(LoadSpriteService.LoadMineIconMoney()) { KeepShape = true }.Sized(84, 84));
        _scoreTxt = _score.Add(new Label(Styles.OnBattle with { Size = 62 }) { FitWidth = true }.Sized(0, 84));
        _targetScoreTxt = _score.Add(new Label(Styles.Value with { Size = 40, Color = Palette.Quiet }) { FitWidth = true }.Sized(0, 84));

        var supplies = scenery.Cloth.Add(new Stack { Horizontal = true, Gap = 26.6f }.At(24, 200, 1032, 270));
        foreach (var type in Enum.GetValues<ItemConsumableType>())
        {
            var place = supplies.Add(new Widget().Sized(SupplyWidth, 270));
            place.Add(new ItemConsumableUI(type, UseItem).Anchored(0.5f, 1, 204, 204, 0, -102));
            place.Add(new Label(Styles.Body, MerchantInstructionItem.NameOf(type)) { Align = Align.Center, Across = Across.Top, Wraps = true }.Across(218, 80));
        }

        Add(Pieces.CloseButton(() => AskToQuit().Forget()).Anchored(1, 1, 92, 92, -62, -60));
        var cheat = scenery.Cloth.Add(new BaseButtonUI(ButtonLook.Secondary, "Time is up") { Visible = PlayerService.IsDeveloper });
        cheat.Named("cheat").At(Canvas.Width / 2 - 150, 510, 300, 96).OnClick += RunOutOfTime;
        // No level has spawned yet, so the target reads 0 until OnSpawn.
        ShowScore();
    }

    /// <summary>The mine, for what happens in it.</summary>
    public Widget Picture { get; }

    static MineRunRecord Record => Singleton.Of<MineRunRecord>();

    protected override void OnCreated()
    {
        // The gold is read when the delay of 0.5 seconds is over, so the label shows the sum of
        // that moment, not that of the message.
        this.Sub(MessageId.on_mine_update_gold, () => this.After("score", ScoreDelay, ShowScore, realTime: false));
        this.Sub<MineSpawnMessage>(MessageId.on_mine_spawn, OnSpawn);
        this.Sub(MessageId.on_mine_start_count_down, () => _mineTimeUI.StartCountDown(TimeSpan.FromSeconds(_timeRemain), RunOutOfTime));
        this.Sub<float>(MessageId.on_mine_get_poison, OnGetPoison);
        this.Sub<float>(MessageId.on_mine_add_poison, seconds => _timePoisonUI.AddTime(TimeSpan.FromSeconds(seconds)));
        // The clock has to stop here, or it could still report the time as run out after the level
        // is over.
        this.Sub(MessageId.on_mine_finish_level, () =>
        {
            _poison.Visible = false;
            _mineTimeUI.RemoveUpdateTime();
        });
    }

    protected override void OnDestroyed()
    {
        // The time scale belongs to the whole loop and outlives this screen. Without this, a
        // screen destroyed while the question is open would leave the game at 0.
        ResumeGame();
        base.OnDestroyed();
    }

    void OnSpawn(MineSpawnMessage level)
    {
        (_timeRemain, _targetScore) = (level.timeRemain, level.targetScore);
        _mineTimeUI.DisplayTimeOnly(TimeSpan.FromSeconds(level.timeRemain));
        _levelTxt.Name = GetLocalizedString("level_x", level.level);
        ShowScore();
    }

    void ShowScore()
    {
        (_scoreTxt.Text, _targetScoreTxt.Text) = ($"{Record.Gold}", $"/ {_targetScore}");
        // Reaching the target exactly is enough: 500 of 500 already takes the gain colour.
        _scoreTxt.Color = Record.Gold < _targetScore ? Palette.Text : Palette.Gain;
        if (IsEnabled) _score.Punch(0.08f);
    }

    void OnGetPoison(float seconds)
    {
        _poison.Visible = true;
        // When the time is up, the others are told that the poison has worn off, and the pill
        // goes.
        _timePoisonUI.SetData(TimeSpan.FromSeconds(seconds), () =>
        {
            this.Pub(MessageId.on_mine_remove_poison);
            _poison.Visible = false;
        });
    }

    void UseItem(ItemConsumableType type) => this.Pub(MessageId.on_mine_use_item_consumable, type);

    void RunOutOfTime()
    {
        // Stopped first for the sake of the cheat button, which comes here while the clock still
        // runs; the clock would otherwise report a second time.
        _mineTimeUI.RemoveUpdateTime();
        this.Pub(MessageId.on_mine_run_out_of_time);
    }

    /// <returns>Whether there is a run to leave.</returns>
    public static bool TryLeave()
    {
        if (Scene.Find<MinerGameplayUIManager>() is not { } run) return false;
        run.AskToQuit().Forget();
        return true;
    }

    /// <summary>Meanwhile all stands still.</summary>
    async Task AskToQuit()
    {
        // Time halts only if the question did open, since its two answers, Quit and ResumeGame,
        // are what set it going again.
        if (await UIService.OpenModalPopupWarning(Quit, GetLocalizedString("are_you_sure_to_quit_mine"), ResumeGame, reverseButton: true))
            Loop.TimeScale = 0;
    }

    void Quit()
    {
        // Comes before leaving, so that what follows does not begin at a time scale of 0.
        ResumeGame();
        // It may have been opened without a run.
        if (ManagerModeBase.Instance is ManagerModeMine) ManagerModeBase.BackToRoad().Forget();
        else UIService.CloseScreenAsync(playAnimation: false).Forget();
    }

    /// <summary>At the speed that the player has bought.</summary>
    static void ResumeGame() => PlayerService.AdsService.Speed.SetTimeScale();
}

/// <summary>The clock of a level. Its watch ticks as long as it runs.</summary>
public sealed class MineTimeUI : Widget
{
    const float Swing = 9, Beat = 1;

    readonly TimeRemainUiGameTime _timeRemainUi;
    readonly Image _anim;
    /// <summary>
    /// Governs only the swinging of the watch. Each method that starts or stops _timeRemainUi has
    /// to set it too, or the two fall out of step.
    /// </summary>
    bool _isRunning;

    public MineTimeUI()
    {
        Add(new Image("ui/pill").Fill());
        _anim = Add(new Image(LoadSpriteService.LoadMinerIconItemNonConsumable(ItemNonConsumableType.clock)) { KeepShape = true }.Anchored(0, 0.5f, 92, 92, 26, 4));
        _timeRemainUi = Add(new TimeRemainUiGameTime(Styles.Value) { WarningTime = TimeSpan.FromSeconds(10) }.Fill(70, 0, 20, 2));
    }

    public void StartCountDown(TimeSpan time, Action onFinish)
    {
        _isRunning = true;
        _timeRemainUi.SetData(time, onFinish, warningRunOutTime: true);
    }

    public void DisplayTimeOnly(TimeSpan time)
    {
        _isRunning = false;
        _timeRemainUi.DisplayTimeOnly(time, showDay: false);
    }

    public void RemoveUpdateTime()
    {
        _isRunning = false;
        _timeRemainUi.RemoveUpdateTime();
    }

    protected override void OnUpdate(float seconds)
    {
        // One full swing takes Beat seconds of game time: at 0.25 seconds the sine is 1 and the
        // rotation 9, at 0.75 it is -9. Once stopped, the watch keeps its last angle.
        if (_isRunning) _anim.Object.Rotation = Swing * MathF.Sin((float)Loop.GameTime * MathF.Tau / Beat);
    }
}

/// <summary>A supply, and how many there are of it.</summary>
public sealed class ItemConsumableUI : ItemCell
{
    readonly ItemConsumableType _type;

    public ItemConsumableUI(ItemConsumableType type, Action<ItemConsumableType> callback)
    {
        _type = type;
        this.Named($"{type}");
        OnClick += () => callback(type);
        // Fills the cell at once, so that it shows a count before the first message.
        HandleItemUpdate(type);
    }

    protected override void OnCreated()
    {
        this.Sub<ItemConsumableType>(MessageId.on_miner_item_consumable_update, HandleItemUpdate);
        // A new level reads the count again, whether or not an update message came for this type.
        this.Sub(MessageId.on_mine_spawn, () => HandleItemUpdate(_type));
    }

    public void HandleItemUpdate(ItemConsumableType type)
    {
        // Each update reaches the cells of all types, and only the one it names may answer.
        if (type != _type) return;
        int quantity = Singleton.Of<MineRunRecord>().GetItem(type);
        Show(LoadSpriteService.LoadMinerIconItemConsumable(type), count: $"{quantity}");
        // At 0 the supply stays in view, at half strength, but cannot be tapped.
        SetInteractable(quantity > 0, changeSprite: false);
        Alpha = quantity > 0 ? 1 : 0.5f;
    }
}
