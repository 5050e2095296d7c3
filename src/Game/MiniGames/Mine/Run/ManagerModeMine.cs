namespace Miner;

public enum MineRunMessage
{
    /// <summary>Published when the player can begin to dig.</summary>
    ready,
    /// <summary>Published with the <see cref="MineEvent"/> when something happens in the ground.</summary>
    happened,
    /// <summary>Published with the number of crystals when the last level of an area is done.</summary>
    area_won,
    /// <summary>Published with the <see cref="MineField"/> when a level is lost.</summary>
    area_lost,
}

/// <summary>
/// A run through an area, level by level, with the merchant in between. <c>./play --open mine_run:3</c> begins a run in the third area.
/// </summary>
public sealed class ManagerModeMine() : ManagerModeBase(GameplayMode.mine)
{
    /// <summary>Seconds between the end of a level and the merchant's page.</summary>
    const float Breath = 0.5f;

    MineTrackingAreaEnd _tracking = new();
    DateTime _start;
    MineField? _field;

    static MinerService Mine => PlayerService.MinerService;

    /// <summary>The level that is being played; null between two levels and outside the mine.</summary>
    public static MineField? Field => (Instance as ManagerModeMine)?._field;

    /// <summary>Begins a run, or continues the one that is paused in this area.</summary>
    public static async Task OnPlayGame(int areaId)
    {
        int digger = Mine.GetDigger(areaId);
        if (digger != Mine.HeroSelected) Mine.SetHeroSelected(digger);
        await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.mine);
        await UIService.CloseAllModalsAsync();
        typeof(ManagerModeMine).Pub(MessageId.on_play_miner, areaId);
    }

    /// <summary>Leaves a run at the merchant's, where it can be continued later.</summary>
    public static void Pause()
    {
        if (Instance is ManagerModeMine { IsRunning: true } run) run.Leave(BattleEndResultEnum.other);
    }

    /// <summary>Leaves the mine and gives up the run.</summary>
    public static void ClimbOut()
    {
        if (Instance is not ManagerModeMine { IsRunning: true } run)
        {
            BackToRoad().Forget();
            return;
        }
        Mine.GiveUp();
        run.Leave(BattleEndResultEnum.other);
    }

    protected override void FixedCamBoundaries() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<int>(MessageId.on_play_miner, Begin);
        this.Sub<MineGamePlayMessage>(MessageId.on_play_miner_by_cheat, run => Enter(run.areaId, run.level));
        this.Sub(MessageId.on_mine_run_out_of_time, EndLevel);
        this.Sub<ItemConsumableType>(MessageId.on_mine_use_item_consumable, supply => _field?.Use(supply));
    }

    public override async Task OnOpenModeAsync()
    {
        await base.OnOpenModeAsync();
        await UIService.OpenScreenAsync(ScreenType.screen_mine);
        // This comes last: if the workshop was open, it shows the main menu again when the mine's screen covers it.
        UIService.ActiveActivityHubMainMenu(false);
    }

    public override void OnCloseMode()
    {
        base.OnCloseMode();
        _field = null;
        UIService.ActiveActivityHubMainMenu(true);
        CloseScreen(ScreenType.screen_mine);
    }

    protected override void OnUpdate(float seconds) => _field?.Advance(seconds);

    void Begin(int areaId)
    {
        if (Mine.PausedRun?.AreaId != areaId) Enter(areaId, 1);
        else if (Start(areaId)) VisitMerchant(resumeGame: true);
    }

    void Enter(int areaId, int level)
    {
        if (!Start(areaId)) return;
        Mine.OnEnterArea(areaId, level);
        StartLevel(isFirst: true);
    }

    /// <returns>False if a run has already begun, as after a second tap.</returns>
    bool Start(int areaId)
    {
        if (IsRunning) return false;
        (IsRunning, _start) = (true, TimeService.CurrentTime);
        _tracking = new MineTrackingAreaEnd { stageId = areaId, heroUsed = [Mine.HeroSelected] };
        return true;
    }

    void StartLevel(bool isFirst = false)
    {
        var field = Mine.EnterLevel();
        Dig(field);
        if (isFirst) Open(ModalType.modal_mine_target, new ModalMineTargetData(Mine.Level, field.Target, WhileRunning(Ready)));
        else Ready();
    }

    /// <summary>Plays a level that is already laid out.</summary>
    public void Dig(MineField field)
    {
        _field = field;
        field.Happened += Follow;
        this.Pub(MessageId.on_mine_spawn, new MineSpawnMessage(Mine.Level, field.TimeLeft, field.Target));
    }

    void Ready() => this.Pub(MineRunMessage.ready);

    void Follow(MineEvent what)
    {
        _tracking.Count(what);
        switch (what.Type)
        {
            case MineEventType.began: this.Pub(MessageId.on_mine_start_count_down); break;
            case MineEventType.weighed when what.Gold > 0: this.Pub(MessageId.on_mine_update_gold); break;
            case MineEventType.splashed:
                this.Pub(what.Seconds < _field!.Slow ? MessageId.on_mine_add_poison : MessageId.on_mine_get_poison, what.Seconds);
                break;
        }
        if (what.Item != null) MinerService.PublishItemChange(what.Item);
        this.Pub(MineRunMessage.happened, what);
    }

    /// <summary>Ends the level, because its time is over or the player has rung the bell.</summary>
    void EndLevel()
    {
        if (_field is not { } field) return;
        _field = null;
        this.Pub(MessageId.on_mine_finish_level);
        _tracking.SetBattleInfo(MineParamTracking.MAX_CASH, Mine.Pocket.Gold);
        if (!field.IsReached)
        {
            Mine.LoseLevel();
            this.Pub(MineRunMessage.area_lost, field);
            Later(WatchRunsOut.Seconds, () => End(isWon: false, Mine.Level - 1, missing: field.Target - Mine.Pocket.Gold));
        }
        else if (Mine.WinLevel() is var (crystals, isPaid))
        {
            this.Pub(MineRunMessage.area_won, crystals);
            Later(AreaWon.Seconds, () => End(isWon: true, MinerDataConstant.MAX_LEVEL_IN_AREA, crystals, isWaiting: !isPaid));
        }
        else Later(Breath, () => VisitMerchant(resumeGame: Mine.Level > 2));
    }

    /// <summary>Opens a view later. The player may still be tapping, so the view ignores taps at first.</summary>
    void Later(float seconds, Action show) => this.After("later", seconds, WhileRunning(() =>
    {
        Attention.Surprise();
        show();
    }), realTime: false);

    /// <param name="resumeGame">Whether the player has met the merchant before on this run.</param>
    void VisitMerchant(bool resumeGame) =>
        Open(ModalType.modal_mine_merchant, new MerchantModalData(WhileRunning(() => StartLevel()), resumeGame, _tracking.stageId));

    void End(bool isWon, int passed, int crystals = 0, bool isWaiting = false, int missing = 0)
    {
        var leave = WhileRunning(() => Leave(isWon ? BattleEndResultEnum.win : BattleEndResultEnum.lose));
        // After a lost level the player may still be tapping. A tap beside the window would end the run.
        Open(isWon ? ModalType.modal_mine_clear_area : ModalType.modal_mine_lose_area, new ModalMineFinishData(
            _tracking.stageId, passed, MinerDataConstant.MAX_LEVEL_IN_AREA, showAd: !isWon && Mine.CanTryAgain,
            leave, WhileRunning(TryAgain), crystals, isWaiting, missing), closesBeside: isWon);
    }

    void TryAgain()
    {
        Mine.TryAgain();
        StartLevel();
    }

    void Leave(BattleEndResultEnum result)
    {
        IsRunning = false;
        _tracking.playTime = (TimeService.CurrentTime - _start).TotalSeconds;
        Singleton.Of<FirebaseBattleEndTracker>().LogEndMineLevelInArea(result, _tracking);
        GoHome().Forget();
    }

    static async Task GoHome()
    {
        await BackToRoad();
        PlayerService.DirectionService.GotoFeature(DirectionType.mine);
    }

    /// <param name="closesBeside">Whether a tap beside the modal closes it.</param>
    static void Open(ModalType modal, object data, bool closesBeside = true) =>
        UIService.OpenModalAsync(modal, closeWhenClickOnBackDrop: closesBeside, args: data).Forget();

    /// <summary>Lets a callback do nothing after the run, since a view may close later.</summary>
    Action WhileRunning(Action action) => () =>
    {
        if (IsRunning) action();
    };
}
