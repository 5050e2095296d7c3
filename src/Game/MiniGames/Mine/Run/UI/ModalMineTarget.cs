/*
 * Announces the level's number and its gold target, then hands control back to the opener.
 * Initialize keeps the data it is given, the start button merely closes the modal, and DidPopExit
 * runs the callback from that data.
 */
namespace Miner;

/// <summary>Shows how much gold has to be brought up. The level begins when this modal has closed.</summary>
public sealed class ModalMineTarget : ModalFrame
{
    const float WindowHeight = 420;

    readonly Label _targetTxt = new Label(Styles.OnBattle with { Size = 92 }) { FitWidth = true }.Sized(0, 130);
    ModalMineTargetData? _data;

    public ModalMineTarget()
    {
        var window = Body.Add(new PictureWindow($"mine_{PlayerService.MinerService.Area}", top: 500).Sized(Width, WindowHeight));
        window.AddBefore(new Image("mine/mole").Anchored(0, 0, 232, 263, 150, 138));
        window.Inside.Add(new Bubble(GetLocalizedString("mine_hook_2")).Anchored(0.5f, 0.5f, 560, 150, 130, 70));
        var target = Body.Add(new Stack { Horizontal = true, Gap = 20, Along = 0.5f }.Sized(Width, 130));
        target.AddAll(new Image(LoadSpriteService.LoadMineIconMoney()) { KeepShape = true }.Sized(130, 130), _targetTxt);
        var start = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("mine_go_down")).Named("start");
        start.OnClick += Close;
        AddButtons((start, 1));
    }

    public override Task Initialize(object?[] args)
    {
        // Without matching data the title and target stay unset, and _data stays null, so closing
        // calls nothing.
        if (args is not [ModalMineTargetData data, ..]) return Task.CompletedTask;
        _data = data;
        (Title, _targetTxt.Text) = (GetLocalizedString("level_x", data.level), $"{data.target}");
        return Task.CompletedTask;
    }

    /// <summary>
    /// The callback waits for the exit and not for the button's click, so the level can't begin
    /// under an open modal.
    /// </summary>
    public override void DidPopExit(object?[] args) => _data?.callback();
}
