/*
 * Shows the progress of one mine area as a row with lamps, an idle reward and a play button, check
 * or lock. The constructor creates the parts and their texts once for a fixed area id. Reload then
 * reads the player's progress and changes only lamps, tint, alpha and visibility, so it can be
 * called again whenever progress has changed. Enabling the row calls it too.
 */
namespace Miner;

/// <summary>A row for an area of the mine. Only the workshop shows it.</summary>
public sealed class MinerAreaUI : Widget
{
    public const float Height = 176;

    readonly Image _holder;
    readonly Lamps _levels = new(gap: 9, zoom: 0.62f);
    readonly Image _completedObj, _lockObj;
    readonly Label _idleQuantityTxt;
    readonly BaseButtonUI _infoBtn;
    readonly MinePlayUI _play;
    readonly int _areaId;

    public MinerAreaUI(int areaId, Action<int> onClickPlay)
    {
        _areaId = areaId;
        this.Sized(1032, Height).Named($"area_{areaId}");
        _holder = Add(Pieces.Row().Fill());
        Add(Pieces.IconWell(LoadSpriteService.LoadObstacle((int)Mine.Run.GetObstacles(areaId).First())).At(20, 20, 132, 132));
        Add(Pieces.Text(Styles.Name, $"{GetLocalizedString("area_x", areaId)}: {GetLocalizedString($"mine_area_name_{areaId}")}").At(176, 18, 480, 46));
        Add(_levels.At(176, 62, 386, 46));
        _idleQuantityTxt = Add(Pieces.Text(Styles.Value with { Size = 30 }, $"+{Mine.GetIdleRewardQuantity(areaId)}").At(222, 114, 200, 44));
        Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.crystal)) { KeepShape = true }.At(174, 114, 42, 42));
        _infoBtn = Add(Pieces.HelpButton(() => ModalAreaInfo.Open(areaId)).Anchored(1, 0.5f, 76, 76, -320, 2));
        // The play button, the check and the lock share one spot near the right edge, so Reload
        // has to choose among them.
        _play = Add(new MinePlayUI(() => onClickPlay(areaId)).Anchored(1, 0.5f, 240, 96, -142, 2));
        _completedObj = Add(new Image("icons/check") { KeepShape = true }.Anchored(1, 0.5f, 104, 104, -142, 2));
        _lockObj = Add(new Image("icons/lock") { KeepShape = true }.Anchored(1, 0.5f, 92, 92, -142, 2));
    }

    static MinerService Mine => PlayerService.MinerService;

    protected override void OnEnabled() => Reload();

    public void Reload()
    {
        int passed = Mine.GetLevelsPassed(_areaId);
        // Areas open in the order of their ids: with CurrentArea 3, rows 1 to 3 are open and row 4
        // is locked. An open area loses its play button once its last level is passed.
        bool isUnlocked = _areaId <= Mine.CurrentArea, isPassed = passed == MinerDataConstant.MAX_LEVEL_IN_AREA;
        _levels.Show(MinerDataConstant.MAX_LEVEL_IN_AREA, passed, hasNext: isUnlocked);
        _holder.Tint = isUnlocked ? Color.White : Palette.Unlit;
        _idleQuantityTxt.Alpha = isUnlocked ? 1 : 0.5f;
        (_lockObj.Visible, _completedObj.Visible, _infoBtn.Visible) = (!isUnlocked, isPassed, isUnlocked);
        _play.Visible = isUnlocked && !isPassed;
    }
}
