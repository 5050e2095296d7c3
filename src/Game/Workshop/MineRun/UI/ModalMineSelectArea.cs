/*
 * Lets the player step through the areas reached so far, then play or sweep the one shown. Show is
 * the one place that changes _currentSelectArea, and it redraws all that depends on it: name,
 * levels passed, idle reward, sweep button and obstacles. Play starts a run in that area, while
 * Sweep goes straight to the modal for a cleared area, after a film if the play type asks for one.
 */
using Miner;

namespace MineRun;

/// <summary>Which of the areas that were reached to go down to.</summary>
public sealed class ModalMineSelectArea : ModalFrame
{
    const float WindowHeight = 430, Floor = 58, ObstacleSide = 150;

    readonly Stack _obstacles;
    readonly Stepper _areas = new();
    readonly Lamps _levels = new(gap: 30);
    readonly SumRow _idleReward = new();
    readonly BaseButtonUI _sweepBtn = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("sweep")).Named("sweep");
    readonly MinePlayUI _play;
    /// <summary>
    /// Opens on the furthest area reached.
    /// </summary>
    int _currentSelectArea = Record.CurrentArea.Id;

    public ModalMineSelectArea() : base(GetLocalizedString("mine_sign"))
    {
        var window = Body.Add(new PictureWindow("mine", top: 850).Sized(Width, WindowHeight));
        _obstacles = window.Inside.Add(new Stack { Horizontal = true, Gap = 20, Along = 0.5f, Across = 1 }.Anchored(0.5f, 0, 680, ObstacleSide, 96, Floor + ObstacleSide));
        window.AddBefore(Pieces.HelpButton(ShowInfo).Anchored(0, 1, 76, 76, 56, -56));
        Body.AddAll(_areas, _levels.Sized(Width, 72), _idleReward);
        // The step is added unchecked; the limits are those that Show hands to the stepper.
        _areas.Stepped += step => Show(_currentSelectArea + step);
        _sweepBtn.OnClick += Sweep;
        _play = new MinePlayUI(Play);
        var buttons = Body.Add(new Stack { Horizontal = true, Gap = 24, Along = 0.5f }.Sized(Width, 110));
        buttons.AddAll(_sweepBtn.Sized(400, 110), _play.Sized(504, 110));
    }

    static MineRunRecord Record => Singleton.Of<MineRunRecord>();

    public override Task Initialize(object?[] args)
    {
        Show(_currentSelectArea);
        return Task.CompletedTask;
    }

    void Show(int areaId)
    {
        _currentSelectArea = areaId;
        int passed = Record.GetLevelsPassed(areaId);
        // The last two arguments say whether there is an area before and after. If area 3 is the
        // furthest, area 1 leads only on, area 2 both ways and area 3 only back.
        _areas.Show($"{GetLocalizedString("area_x", areaId)}: {GetLocalizedString($"mine_area_name_{areaId}")}",
            $"{GetLocalizedString("level_passed")}: {passed}/{MineRunRecord.MAX_LEVEL_IN_AREA}", areaId > 1, areaId < Record.CurrentArea.Id);
        _levels.Show(MineRunRecord.MAX_LEVEL_IN_AREA, passed);
        _idleReward.Show((LoadSpriteService.LoadCurrencyIcon(MoneyType.crystal), $"+{MineRunRecord.GetIdleRewardQuantity(areaId)}", ""));
        _sweepBtn.Visible = Record.CanSweep(areaId);
        // The row is filled anew for each area, so the obstacles of the last one have to go first.
        _obstacles.Object.DestroyChildren();
        foreach (var obstacle in MineRunRecord.GetObstacles(areaId))
            _obstacles.Add(new Image(LoadSpriteService.LoadObstacle((int)obstacle)) { KeepShape = true }.Sized(ObstacleSide, ObstacleSide));
    }

    void ShowInfo() => ModalAreaInfo.Open(_currentSelectArea);

    void Play()
    {
        // Set before the run is started, since that start is not awaited.
        IsFrozen = true;
        ManagerModeMine.OnPlayGame(_currentSelectArea).Forget();
    }

    /// <summary>Who knows the way has done it all at once.</summary>
    void Sweep()
    {
        // A sweep is paid for like a descent, so it follows the same types as the play button.
        // With a film, ShowSwept runs only once the film is reported as paid.
        switch (PlayerService.MinerService.GetPlayMineType())
        {
            case PlayMineType.None: ModalMine.TellNoneLeft(); break;
            case PlayMineType.Ad: MinePlayUI.Watch(ShowSwept); break;
            default: ShowSwept(); break;
        }
    }

    void ShowSwept()
    {
        _play.Reload();
        const int All = MineRunRecord.MAX_LEVEL_IN_AREA;
        // No level is played: both counts are the full number of levels, and the two callbacks do
        // nothing.
        UIService.OpenModalWhenStill(ModalType.modal_mine_clear_area,
            new ModalMineFinishData(_currentSelectArea, All, All, showAd: false, () => { }, () => { })).Forget();
    }
}
