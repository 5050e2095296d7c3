/*
 * Offers the button that fits how the next descent is paid for. Reload asks MinerService for the
 * type and shows either the plain button or the film button; it runs on creation and after
 * on_mine_purchase_special_pack, and an owner calls it when the type may have changed otherwise.
 */
using Ads;
using Miner;

namespace MineRun;

/// <summary>The way down: for nothing, for a film, or not today, as for the next cart of the mine.</summary>
public sealed class MinePlayUI : Widget
{
    readonly BaseButtonUI _playBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("mine_go_down")).Named("play");
    readonly AdsButtonUI _playByAdBtn = new AdsButtonUI(GetLocalizedString("mine_go_down")).Named("film");
    readonly Action _play;

    public MinePlayUI(Action play)
    {
        _play = play;
        Add(_playBtn.Fill()).OnClick += Play;
        Add(_playByAdBtn.Fill()).OnClick += () => Watch(play);
    }

    static MinerService Mine => PlayerService.MinerService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_mine_purchase_special_pack, Reload);
        Reload();
    }

    public void Reload()
    {
        var type = Mine.GetPlayMineType();
        _playByAdBtn.Visible = type == PlayMineType.Ad;
        _playBtn.Visible = type != PlayMineType.Ad;
        _playBtn.SetSprite(type == PlayMineType.Free);
    }

    void Play()
    {
        // The plain button is shown for None as well, so the type is asked again at the tap.
        if (Mine.GetPlayMineType() == PlayMineType.None) ModalMine.TellNoneLeft();
        else _play();
    }

    public static void Watch(Action then) => PlayerService.AdsService.ShowAd(isPaid =>
    {
        if (isPaid) then();
    }, AdPlacementType.mine);
}
