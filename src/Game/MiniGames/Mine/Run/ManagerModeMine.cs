namespace Miner;

public enum MineRunMessage
{
    /// <summary>A level is laid out, and waits for the first throw, which starts its watch.</summary>
    ready,
    /// <summary>Something in the ground, with its <see cref="MineEvent"/>.</summary>
    happened,
    /// <summary>The area is dug out, and so many crystals are paid.</summary>
    area_won,
    /// <summary>There was not enough in this <see cref="MineField"/>.</summary>
    area_lost,
}

/// <summary>
/// A run through an area, level by level, with the merchant in between. It lets the ground go on and tells the views of it.
/// <c>./play --open mine_run:3</c> goes down to the third area.
/// </summary>
public sealed class ManagerModeMine() : ManagerModeBase(GameplayMode.mine)
{
    /// <summary>Seconds of a level that is done, until the merchant comes.</summary>
    const float Breath = 0.5f;

    MineTrackingAreaEnd _tracking = new();
    DateTime _start;
    MineField? _field;

    static MinerService Mine => PlayerService.MinerService;

    /// <summary>The level that is being dug; nothing between two of them, and anywhere else.</summary>
    public static MineField? Field => (Instance as ManagerModeMine)?._field;

    /// <summary>The one way down, from wherever the area was chosen.</summary>
    public static async Task OnPlayGame(int areaId)
    {
        int digger = Mine.GetDigger(areaId);
        if (digger != Mine.HeroSelected) Mine.SetHeroSelected(digger);
        await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.mine);
        await UIService.CloseAllModalsAsync();
        typeof(ManagerModeMine).Pub(MessageId.on_play_miner, areaId);
    }

    /// <summary>Leaves a run at the merchant's, who keeps it.</summary>
    public static void Pause()
    {
        if (Instance is ManagerModeMine { IsRunning: true } run) run.Leave(BattleEndResultEnum.other);
    }

    /// <summary>Climbs out, and gives the run up.</summary>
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
        // The workshop, which is covered now, has just let it come back.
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

    /// <returns>False for a second tap.</returns>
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

    /// <summary>Goes on in this ground, which somebody has laid out.</summary>
    public void Dig(MineField field)
    {
        _field = field;
        field.Happened += Follow;
        this.Pub(MessageId.on_mine_spawn, new MineSpawnMessage(Mine.Level, field.TimeLeft, field.Target));
    }

    void Ready() => this.Pub(MineRunMessage.ready);

    /// <summary>Hands on what happens in the ground to those who show and count it.</summary>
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
        if (what.Item != null) MinerService.TellOf(what.Item);
        this.Pub(MineRunMessage.happened, what);
    }

    /// <summary>The watch has run out, or the player has rung the bell.</summary>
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

    /// <summary>Everything is counted and kept by now; this is only to be seen. It comes by itself, while the finger may still dig.</summary>
    void Later(float seconds, Action show) => this.After("later", seconds, WhileRunning(() =>
    {
        Attention.Surprise();
        show();
    }), realTime: false);

    /// <param name="resumeGame">The merchant knows him from this run.</param>
    void VisitMerchant(bool resumeGame) =>
        Open(ModalType.modal_mine_merchant, new MerchantModalData(WhileRunning(() => StartLevel()), resumeGame, _tracking.stageId));

    void End(bool isWon, int passed, int crystals = 0, bool isWaiting = false, int missing = 0)
    {
        var leave = WhileRunning(() => Leave(isWon ? BattleEndResultEnum.win : BattleEndResultEnum.lose));
        Open(isWon ? ModalType.modal_mine_clear_area : ModalType.modal_mine_lose_area, new ModalMineFinishData(
            _tracking.stageId, passed, MinerDataConstant.MAX_LEVEL_IN_AREA, showAd: !isWon && Mine.CanTryAgain,
            leave, WhileRunning(TryAgain), crystals, isWaiting, missing));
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

    /// <summary>Back to the page from which one has climbed down.</summary>
    static async Task GoHome()
    {
        await BackToRoad();
        PlayerService.DirectionService.GotoFeature(DirectionType.mine);
    }

    static void Open(ModalType modal, object data) => UIService.OpenModalAsync(modal, args: data).Forget();

    /// <summary>Views may close when the run has been left.</summary>
    Action WhileRunning(Action action) => () =>
    {
        if (IsRunning) action();
    };
}
