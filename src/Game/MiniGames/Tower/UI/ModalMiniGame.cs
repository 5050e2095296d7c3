/*
 * Connects the floor's squares with the service that keeps the tower's state. A tap or a dropped
 * tool arrives through Chosen, the service applies the tool, and the result says which squares to
 * light. When a floor is done the service is already one floor ahead, so the old squares stay
 * frozen until the window with the rewards closes and publishes mini_game_on_next_stage, which
 * leads to ReloadMatrix. Automatic play takes the same results step by step through a callback,
 * and freezes the floor so that the player's own choices are ignored meanwhile.
 */
namespace MiniGame;

/// <summary>A dark floor of the tower, which the player lights square by square. Above it hangs a lamp for each hidden reward.</summary>
public sealed partial class ModalMiniGame : PlaceFrame
{
    /// <summary>Seconds for which a floor's last reward is shown.</summary>
    const float Looking = 1.2f;
    /// <summary>Seconds until a reward has flown to its lamp.</summary>
    const float Counting = 0.9f;

    /// <summary>
    /// Set by ShowAuto, cleared by the stop button and returned at the end of each automatic step.
    /// </summary>
    bool _isPlayingByItself;

    static MiniGameService Tower => PlayerService.MiniGameService;

    protected override void OnCreated()
    {
        foreach (var tool in _tools) tool.OnClick += () => Take(tool.Tool);
        _gameplayMinigame.Chosen += HandleOnClickWeb;
        _autoBtn.OnClick += OnClickedAutoBtn;
        // Only clears the flag. The step being shown still finishes its pause before ShowStep
        // returns false.
        _stopBtn.OnClick += () => _isPlayingByItself = false;
        this.Sub<MoneyType>(MessageId.money_change, money =>
        {
            if (TowerLight.Tools.Contains(money)) LoadTools();
        });
        this.Sub(MessageId.effect_passive_changed, LoadTools);
        this.Sub(MessageId.membership_purchase_success, LoadAuto);
        // Published when either window with rewards closes, after a finished floor or after
        // automatic play.
        this.Sub(MessageId.mini_game_on_next_stage, ReloadMatrix);
    }

    public override Task Initialize(object?[] args)
    {
        Tower.Torches.CheckRegenKey();
        // Has to come before LoadRoom, which counts the lamps from the squares.
        _gameplayMinigame.ShowData(Tower.GetMiniGameWebs(), Tower.GetCurrentRoomType());
        LoadRoom();
        Take(MoneyType.mini_game_torch);
        LoadTools();
        ShowAuto(false);
        return Task.CompletedTask;
    }

    /// <summary>
    /// A normal room gives "lands/tower-quiet"; any other room puts its enum name after "tower-",
    /// so renaming a member of the enum also changes the picture that is looked up.
    /// </summary>
    public static Sprite PictureOf(MiniGameRoomType room) =>
        Art.Sprite($"lands/tower-{(room == MiniGameRoomType.normal ? "quiet" : room)}");

    void LoadRoom()
    {
        var room = Tower.GetCurrentRoomType();
        Scenery.Land!.Picture = PictureOf(room);
        _sign?.Object.Destroy();
        string floor = GetLocalizedString("floor_x", Tower.GetFloor());
        _sign = Add(new Sign(floor, 96, 518, above: GetLocalizedString($"{room}_room")).Tied(0.5f, 1, 0, -70));
        LoadClaimedRewards();
        LoadAuto();
    }

    void LoadAuto() => _autoBtn.SetLocked(!CanPlayByItself || !Tower.IsHighEnoughForAuto);

    /// <summary>
    /// Counts from the squares and not from the service, so the lamps match the floor that the
    /// player sees, even when the service has moved on. The squares must have their data first.
    /// </summary>
    void LoadClaimedRewards() => _lamps.Show(_gameplayMinigame.Hidden, _gameplayMinigame.Found);

    void LoadTools()
    {
        var torches = Tower.Torches;
        // Only torches have a maximum to show; null leaves the other tools with a bare amount.
        foreach (var tool in _tools) tool.ShowAmount(tool.Tool == MoneyType.mini_game_torch ? torches.GetMaxKey() : null);
        LoadAuto();
        _timeRegenTorchUI.Visible = torches.IsRegenKey();
        _timeRegenTorchUI.SetData(torches.GetRemainTimeToRegenKey(), torches.CheckRegenKey, title: GetLocalizedString("one_more_in"));
    }

    void Take(MoneyType tool)
    {
        _gameplayMinigame.Tool = tool;
        foreach (var each in _tools) each.IsSelected = each.Tool == tool;
    }

    // --- Light ---

    void HandleOnClickWeb(Array2DIndex at)
    {
        var result = Tower.OnUseTool(_gameplayMinigame.Tool, at);
        // A tap on a square that is already lit is passed over in silence; other results that open
        // nothing go to the player as a refusal.
        if (result.Opened.Count > 0) OnOpenSuccess(result, at);
        else if (result.LogicCode != LogicCode.MINI_GAME_WEB_ALREADY_OPENED) UIService.Refuses(result);
        if (!result.IsFloorDone) return;
        // The service already has the next floor, but the player still sees this one.
        _gameplayMinigame.IsFrozen = true;
        // Passes no lamps, so no reward flies from here. Squares that are already lit are skipped.
        _gameplayMinigame.OpenRest(at);
        // Leaves time to see the last reward. The floor stays frozen through this and the next
        // window, until ReloadMatrix has finished.
        this.After("look", Looking, () =>
        {
            // The finger may still be lighting squares.
            Attention.Surprise();
            UIService.OpenModalAsync(ModalType.modal_mini_game_clear_floor).Forget();
        });
    }

    void OnOpenSuccess(MiniGameResultCode result, Array2DIndex at)
    {
        _gameplayMinigame.OpenIndexes(result.Opened, at, _lamps);
        AudioUtil.PlaySfx("tower_light", isRandomPitch: true);
        // The use just made may have spent the last of this tool. The torch is then selected, even
        // if there are no torches either.
        if (!MiniGameService.PriceOf(_gameplayMinigame.Tool).CanPay) Take(MoneyType.mini_game_torch);
        if (result.Rewards.Count == 0) return;
        AudioUtil.PlaySfx("tower_find");
        // Waits until the reward has flown to its lamp; counting at once would light the lamp too
        // early.
        _lamps.After("light", Counting, LoadClaimedRewards);
        // The square shows only the chest, so a toast shows its contents.
        if (result.Opened.Exists(each => _gameplayMinigame[each].Reward?.ResourceType == ResourceType.mini_game_chest))
            UIService.ShowToastRewards(result.Rewards);
    }

    void ReloadMatrix()
    {
        _gameplayMinigame.IsFrozen = true;
        // The tween belongs to the last square, in the far corner, which has the longest delay.
        // The sign, the lamps and the notice change only after it, when the squares show the new
        // floor.
        _gameplayMinigame.ReloadData(Tower.GetMiniGameWebs(), Tower.GetCurrentRoomType()).Then(() =>
        {
            _gameplayMinigame.IsFrozen = false;
            LoadRoom();
            UIService.ShowToastNotification(GetLocalizedString($"{Tower.GetCurrentRoomType()}_room_line"));
        });
    }

    // --- Automatic play ---

    static bool CanPlayByItself => PlayerService.IsDeveloper || FeatureLinks.IsMember();

    void OnClickedAutoBtn()
    {
        // Between two floors there is nothing to light.
        if (_gameplayMinigame.IsFrozen) return;
        if (!CanPlayByItself) UIService.LeadToClub();
        else if (!UIService.Refuses(Tower.CheckAuto())) AskHowLong();
    }

    /// <summary>
    /// Offers all of the player's torches; the window calls back with the number to use, and only
    /// then does play begin.
    /// </summary>
    void AskHowLong()
    {
        const MoneyType Torch = MoneyType.mini_game_torch;
        var torches = new ResourceItem(ResourceType.money, (int)Torch, PlayerService.MoneyService.GetMoney(Torch));
        var (name, rule) = (GetLocalizedString("auto_tower"), GetLocalizedString("auto_tower_description"));
        UIService.OpenModalSweepConfirm(count => PlayAutoTower(count).Forget(), torches, sweepAdQuantity: 0, name, rule, name).Forget();
    }

    /// <summary>
    /// Switches everything that differs between the two kinds of play, so that the flag, the shade,
    /// the buttons and the tools agree. Without the right to automatic play, its button still shows
    /// if the membership window exists, since a tap then leads there.
    /// </summary>
    void ShowAuto(bool isPlaying)
    {
        _isPlayingByItself = _loading.Visible = _stopBtn.Visible = isPlaying;
        _autoBtn.Visible = !isPlaying && (CanPlayByItself || Templates.Has(nameof(ModalType.modal_membership)));
        foreach (var tool in _tools) tool.IsBusy = isPlaying;
    }

    async Task PlayAutoTower(int torchUse)
    {
        const float Longest = 0.3f, AllTogether = 6;
        // Keeps a long run short: 10 torches pause 0.3 s each, 60 torches 6 / 60 = 0.1 s each.
        // Above 20 torches the pauses add up to about 6 s.
        float pause = Math.Min(Longest, AllTogether / torchUse);
        // Read before AutoOpen, which can move the service to later floors.
        int oldFloor = Tower.GetFloor();
        // ReloadMatrix unfreezes the floor when the player closes the window with the rewards.
        _gameplayMinigame.IsFrozen = true;
        ShowAuto(true);
        var found = await Tower.AutoOpen(torchUse, ShowStep);
        // The screen may have been closed during the wait, so its widgets are left alone then. The
        // rewards are shown in either case.
        if (!IsDestroyed) ShowAuto(false);
        await UIService.OpenModalAsync(ModalType.modal_mini_game_auto_rewards, args: new AutoRewardData(oldFloor, Tower.GetFloor(), found));

        async Task<bool> ShowStep(MiniGameResultCode result)
        {
            if (IsDestroyed) return false;
            // The light spreads from the last opened square, so each step must have opened at
            // least one.
            _gameplayMinigame.OpenIndexes(result.Opened, result.Opened[^1], _lamps);
            LoadClaimedRewards();
            AudioUtil.PlaySfx("tower_light", isRandomPitch: true);
            await Wait.RealSeconds(pause);
            // Checked again because the screen can be closed during the pause.
            if (IsDestroyed) return false;
            if (result.IsFloorDone)
            {
                // Automatic play shows the next floor at once, without turning the squares or
                // opening a window between floors. LoadRoom follows because it counts the new
                // squares.
                _gameplayMinigame.ShowData(Tower.GetMiniGameWebs(), Tower.GetCurrentRoomType());
                LoadRoom();
            }
            return _isPlayingByItself;
        }
    }
}
