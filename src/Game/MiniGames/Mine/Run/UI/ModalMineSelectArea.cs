/*
 * Lets the player pick a mine area, then go down, resume a paused run or sweep the area for
 * crystals. Show is the centre: opening the dialog, stepping, buying the special pack and sweeping
 * all pass through it, and it redraws everything from the player's current state. The buttons act
 * on _currentSelectArea, which Show sets first. GoDown hands over to ManagerModeMine, while Sweep
 * stays here and opens a result dialog on top.
 */
namespace Miner;

/// <summary>The choice of an area for a run.</summary>
public sealed class ModalMineSelectArea : ModalFrame
{
    const float WindowHeight = 420, Zoom = 0.62f, PictureTop = 190, ObstacleSide = 112, ObstacleFloor = 28;

    readonly PictureWindow _window;
    readonly MineWinch _winch;
    readonly Stack _obstacles;
    readonly Stepper _areas = new();
    readonly Lamps _levels = new(gap: 30);
    readonly SumRow _idleReward = new();
    readonly StatRow _hero = new(LoadSpriteService.LoadHeroIcon(Mine.HeroSelected), "");
    readonly OpenModalButtonUI _otherHero =
        new OpenModalButtonUI(ButtonLook.Secondary, GetLocalizedString("mine_other_hero"), ModalType.modal_mine_select_hero).Named("hero");
    readonly MinePlayUI _sweep, _play;
    int _currentSelectArea = Mine.NextArea;

    public ModalMineSelectArea() : base(GetLocalizedString("mine_sign"))
    {
        _window = Body.Add(new PictureWindow("mine_1", Zoom, PictureTop).Sized(Width, WindowHeight));
        // The winch is laid out in canvas units, so its parent has the canvas width and is scaled
        // by Zoom like the scenery. Raising it by 190 * 0.62 = 117.8 leaves the top 190 canvas
        // units outside the window, matching PictureTop.
        var picture = _window.Inside.Add(new Widget { Pivot = new(0.5f, 1) }.Anchored(0.5f, 1, Canvas.Width, 0, 0, PictureTop * Zoom));
        picture.Object.Scale = new Vector2(Zoom);
        _winch = picture.Add(new MineWinch());
        _obstacles = _window.Inside.Add(new Stack { Horizontal = true, Gap = 28, Along = 0.5f, Across = 1 }
            .Anchored(0.5f, 0, 840, ObstacleSide, 0, ObstacleFloor + ObstacleSide));
        _window.AddBefore(Pieces.HelpButton(ShowInfo).Anchored(0, 1, 76, 76, 56, -56));
        Body.AddAll(_areas, _levels.Sized(Width, 72), _idleReward, _hero);
        _areas.Stepped += step => Show(_currentSelectArea + step);
        _hero.Action(_otherHero);
        (_sweep, _play) = (new MinePlayUI(Sweep, isSweep: true), new MinePlayUI(GoDown) { Ask = AskToGiveUp });
        var buttons = Body.Add(new Stack { Horizontal = true, Gap = 24, Along = 0.5f }.Sized(Width, 110));
        buttons.AddAll(_sweep.Sized(452, 110), _play.Sized(452, 110));
    }

    static MinerService Mine => PlayerService.MinerService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_mine_hero_change, ShowHero);
        this.Sub(MessageId.on_mine_purchase_special_pack, () => Show(_currentSelectArea));
    }

    public override Task Initialize(object?[] args)
    {
        Show(_currentSelectArea);
        return Task.CompletedTask;
    }

    void Show(int areaId)
    {
        _currentSelectArea = areaId;
        // A paused run counts only in its own area. There its level replaces the best result in
        // the texts and lamps.
        var paused = Mine.PausedRun?.AreaId == areaId ? Mine.PausedRun : null;
        int passed = paused?.CurrentLevel ?? Mine.GetLevelsPassed(areaId);
        // The two conditions enable the steps back and forward, which keeps stepping within 1 and
        // CurrentArea. With CurrentArea 4, area 1 allows only forward and area 4 only back.
        _areas.Show($"{GetLocalizedString("area_x", areaId)}: {GetLocalizedString($"mine_area_name_{areaId}")}",
            $"{GetLocalizedString("level_passed")}: {passed}/{MinerDataConstant.MAX_LEVEL_IN_AREA}", areaId > 1, areaId < Mine.CurrentArea);
        // A new run begins at level 1, whatever the best one has reached.
        _levels.Show(MinerDataConstant.MAX_LEVEL_IN_AREA, passed, hasNext: paused != null || passed == 0);
        _idleReward.Show((LoadSpriteService.LoadCurrencyIcon(MoneyType.crystal), $"+{Mine.GetNextPay(areaId)}", ""));
        _sweep.Visible = Mine.CanSweep(areaId);
        _play.IsGoingOn = paused != null;
        // A paused run goes on with the hero it has, so the button to change heroes is hidden.
        _otherHero.Visible = !_play.IsGoingOn;
        ShowHero();
        _window.Picture = Art.Sprite($"lands/mine_{areaId}");
        // Show runs again for each step, so the obstacles of the previous area have to go first,
        // or they would pile up.
        _obstacles.Object.DestroyChildren();
        foreach (var obstacle in Mine.Run.GetObstacles(areaId))
            _obstacles.Add(new Image(LoadSpriteService.LoadObstacle((int)obstacle)) { KeepShape = true }.Sized(ObstacleSide, ObstacleSide));
    }

    void ShowHero()
    {
        // The hero is looked up for the selected area, so this must run after _currentSelectArea
        // has changed. It also runs alone when the player picks another hero.
        int hero = Mine.GetDigger(_currentSelectArea);
        var (tool, level) = Mine.GetToolOf(hero);
        (_hero.Icon, _hero.Name) = (LoadSpriteService.LoadHeroIcon(hero), GetLocalizedString($"hero_name_{hero}"));
        _winch.Hero.Look = GameplayConstant.Hero(hero);
        _hero.Note = $"{MerchantInstructionItem.NameOf(tool)}, {GetLocalizedString("lv_wide_x", level)}";
    }

    void ShowInfo() => ModalAreaInfo.Open(_currentSelectArea);

    /// <summary>Asks the player if a run that is paused in another area would be lost.</summary>
    void AskToGiveUp(Action go)
    {
        // With a run paused in area 2 and area 3 selected, the warning receives go and decides
        // whether it runs. Without a paused run, or with one in the selected area, go runs at
        // once.
        if (Mine.PausedRun is { } paused && paused.AreaId != _currentSelectArea)
            UIService.OpenModalPopupWarning(go, GetLocalizedString("mine_give_up", GetLocalizedString($"mine_area_name_{paused.AreaId}")),
                isForGood: true).Forget();
        else go();
    }

    void GoDown()
    {
        // Frozen before the asynchronous start, so that no second tap can start another run
        // meanwhile.
        IsFrozen = true;
        ManagerModeMine.OnPlayGame(_currentSelectArea).Forget();
    }

    /// <summary>Uses a play to get the crystals of the whole area without a run.</summary>
    void Sweep()
    {
        // The amount is kept for the result dialog, because Show below already displays the next
        // pay.
        int crystals = Mine.Sweep(_currentSelectArea);
        // The next play may pay a different number of crystals.
        Show(_currentSelectArea);
        // A second tap would use another play.
        IsFrozen = true;
        const int All = MinerDataConstant.MAX_LEVEL_IN_AREA;
        // The result counts as a full area, with all levels passed and no film offered. Closing it
        // unfreezes this dialog.
        UIService.OpenModalAsync(ModalType.modal_mine_clear_area,
            args: new ModalMineFinishData(_currentSelectArea, All, All, showAd: false, () => IsFrozen = false, () => { }, crystals)).Forget();
    }
}
