/*
 * Runs the levels of an area as a chain of messages and modals. OnPlayGame publishes the chosen
 * area, Begin starts or resumes the run, and StartLevel opens the target view, whose callback
 * starts the digging. When time runs out, EndLevel leads to the merchant and the next level, or to
 * EndArea. Gold, supplies and the paused run live in the shared MineRunRecord, while the level,
 * its target and the digging state live here.
 */
namespace MineRun;

/// <summary>
/// A run through an area, level by level, with the merchant in between. There is no field to play on: <see cref="HookStandIn"/> takes its
/// place, so that all views of a run can be seen at work. <c>./play --open mine_run:3</c> goes down to the third area.
/// </summary>
public sealed class ManagerModeMine() : ManagerModeBase(GameplayMode.mine)
{
    const float SecondsPerLevel = 40, SecondsByClock = 5;
    /// <summary>
    /// The target is what is held at the start, plus 100, plus 25 for each level after the first.
    /// With 30 gold at level 3 it is 30 + 100 + 50 = 180.
    /// </summary>
    const int FirstTarget = 100, TargetPerLevel = 25, Poisoned = 5;

    readonly MineTrackingAreaEnd _tracking = new();
    DateTime _start;
    int _level, _targetScore;
    bool _isDigging, _isPoisoned;

    static MineRunRecord Record => Singleton.Of<MineRunRecord>();

    /// <summary>The one way down, from wherever the area was chosen.</summary>
    public static async Task OnPlayGame(int areaId)
    {
        // The mode is opened before the message goes out, because Begin is reached through the
        // subscription made in OnCreated.
        await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.mine);
        await UIService.CloseAllModalsAsync();
        typeof(ManagerModeMine).Pub(MessageId.on_play_miner, areaId);
    }

    /// <summary>Leaves a run at the merchant's, who keeps it.</summary>
    public static void Pause()
    {
        if (Instance is not ManagerModeMine { IsRunning: true } run) return;
        // At the merchant's, _level is the level already passed. A run left after level 4 resumes
        // at the merchant's and goes on with level 5.
        Record.Paused = new MineGamePlayMessage(run._tracking.stageId, run._level);
        BackToRoad().Forget();
    }

    protected override void FixedCamBoundaries() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<int>(MessageId.on_play_miner, areaId => Begin(areaId, 1));
        this.Sub<MineGamePlayMessage>(MessageId.on_play_miner_by_cheat, run =>
        {
            // A kept run of the same area would otherwise win in Begin, and the requested level
            // would be ignored.
            Record.Paused = null;
            Begin(run.areaId, run.level);
        });
        this.Sub(MessageId.on_mine_run_out_of_time, EndLevel);
        this.Sub<ItemConsumableType>(MessageId.on_mine_use_item_consumable, UseItem);
        this.Sub(MessageId.on_mine_remove_poison, () => _isPoisoned = false);
    }

    public override async Task OnOpenModeAsync()
    {
        await base.OnOpenModeAsync();
        await UIService.OpenScreenAsync(ScreenType.screen_mine);
        // The workshop, which is covered now, has just let it come back.
        UIService.ActiveActivityHubMainMenu(false);
        // The screen has to be open before it can be searched for; if it is not found, nothing is
        // added.
        Scene.Find<MinerGameplayUIManager>()?.Picture.Add(new HookStandIn(BringUp));
    }

    public override void OnCloseMode()
    {
        base.OnCloseMode();
        UIService.ActiveActivityHubMainMenu(true);
        CloseScreen(ScreenType.screen_mine);
    }

    void Begin(int areaId, int level)
    {
        // A second start message during a run is ignored.
        if (IsRunning) return;
        IsRunning = true;
        (_tracking.stageId, _tracking.heroUsed, _start) = (areaId, [Record.HeroSelected], TimeService.CurrentTime);
        // Only a run kept for this same area is resumed. It returns before the gold is reset, so
        // the gold in the record remains.
        if (Record.Paused is { } paused && paused.areaId == areaId)
        {
            (Record.Paused, _level) = (null, paused.level);
            VisitMerchant(resumeGame: true);
            return;
        }
        Record.Gold = 0;
        StartLevel(level);
    }

    // What was kept counts for the next level as well.
    void StartLevel(int level)
    {
        (_level, _targetScore) = (level, Record.Gold + FirstTarget + TargetPerLevel * (level - 1));
        // A clock of level 2 gives 40 + 5 * 2 = 50 seconds.
        float seconds = SecondsPerLevel + SecondsByClock * Record.GetItem(ItemNonConsumableType.clock);
        this.Pub(MessageId.on_mine_spawn, new MineSpawnMessage(level, seconds, _targetScore));
        // Digging begins only in this callback, so taps on the finds bring nothing while the
        // target is still shown.
        Open(ModalType.modal_mine_target, new ModalMineTargetData(level, _targetScore, WhileRunning(() =>
        {
            _isDigging = true;
            this.Pub(MessageId.on_mine_start_count_down);
        })));
    }

    void EndLevel()
    {
        if (!_isDigging) return;
        // Cleared before the message is published, so a repeated time-out finds no digging and the
        // level ends once.
        _isDigging = _isPoisoned = false;
        this.Pub(MessageId.on_mine_finish_level);
        // Gold equal to the target is enough. It is checked only here, so reaching the target
        // early does not end the level.
        bool isPassed = Record.Gold >= _targetScore;
        if (isPassed) Record.PassLevel(_tracking.stageId, _level);
        if (isPassed && _level < MineRunRecord.MAX_LEVEL_IN_AREA) VisitMerchant(resumeGame: false);
        else EndArea(isPassed);
    }

    void VisitMerchant(bool resumeGame) =>
        Open(ModalType.modal_mine_merchant, new MerchantModalData(WhileRunning(() => StartLevel(_level + 1)), resumeGame, _tracking.stageId));

    void EndArea(bool isWon)
    {
        // A loss at level 4 counts 3 levels as passed; a win at level 10 counts 10.
        int passed = isWon ? _level : _level - 1;
        // The second callback repeats the same level. StartLevel then sets a new target on top of
        // the gold still held.
        Open(isWon ? ModalType.modal_mine_clear_area : ModalType.modal_mine_lose_area, new ModalMineFinishData(
            _tracking.stageId, passed, MineRunRecord.MAX_LEVEL_IN_AREA, showAd: !isWon, WhileRunning(Leave), WhileRunning(() => StartLevel(_level))));

        void Leave()
        {
            _tracking.SetBattleInfo(MineParamTracking.MAX_CASH, Record.Gold);
            // Begin sets _start on a resume too, so time before a pause is not included.
            _tracking.playTime = (TimeService.CurrentTime - _start).TotalSeconds;
            Singleton.Of<FirebaseBattleEndTracker>().LogEndMineLevelInArea(isWon ? BattleEndResultEnum.win : BattleEndResultEnum.lose, _tracking);
            BackToRoad().Forget();
        }
    }

    static void Open(ModalType modal, object data) => UIService.OpenModalWhenStill(modal, data).Forget();

    /// <summary>Views may close when the run has been left.</summary>
    Action WhileRunning(Action action) => () =>
    {
        // Checked when the view calls back, not when it is opened, because the run may have ended
        // in between.
        if (IsRunning) action();
    };

    bool BringUp(Find find)
    {
        if (!_isDigging) return false;
        // Plain gold has an empty key and is left out of the report.
        if (find.Counted.Length > 0) _tracking.AddBattleInfo(find.Counted, 1);
        if (find.Counted == MineParamTracking.POISON)
        {
            // The first poison and a further one send different messages. The flag falls when the
            // poison is removed or the level ends.
            this.Pub(_isPoisoned ? MessageId.on_mine_add_poison : MessageId.on_mine_get_poison, (float)Poisoned);
            _isPoisoned = true;
        }
        // A bomb costs 15, but gold stops at 0: with 10 held, 0 remain.
        Record.Gold = Math.Max(0, Record.Gold + find.Gold);
        this.Pub(MessageId.on_mine_update_gold);
        return true;
    }

    void UseItem(ItemConsumableType type)
    {
        // The digging check comes first because SubItemConsumable already spends the supply.
        if (!_isDigging || !Record.SubItemConsumable(type)) return;
        _tracking.AddBattleInfo($"ite{(int)type}", 1);
        Scene.Find<MinerGameplayUIManager>()?.Object.GetInChildren<PoolMineItemGetUI>()?.OnGetObject(new ObjectHookData((int)type, -1, isMoney: false));
    }
}
