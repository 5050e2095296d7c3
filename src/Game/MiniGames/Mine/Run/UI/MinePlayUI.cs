namespace Miner;

/// <summary>
/// The button that begins a run, or gets the crystals of a finished area without a run. Either uses up a play: see <see cref="PlayMineType"/>.
/// </summary>
public sealed class MinePlayUI : Widget
{
    readonly BaseButtonUI _playBtn;
    readonly AdsButtonUI _playByAdBtn;
    readonly Action _play;

    public MinePlayUI(Action play, bool isSweep = false)
    {
        _play = play;
        string name = GetLocalizedString(isSweep ? "sweep" : "mine_go_down");
        _playBtn = new BaseButtonUI(isSweep ? ButtonLook.Secondary : ButtonLook.Primary, name).Named(isSweep ? "sweep" : "play");
        _playByAdBtn = new AdsButtonUI(name).Named(isSweep ? "sweep_film" : "film");
        Add(_playBtn.Fill()).OnClick += Play;
        Add(_playByAdBtn.Fill()).OnClick += Play;
    }

    /// <summary>Whether the button continues a paused run, which needs no new play.</summary>
    public bool IsGoingOn
    {
        get;
        set
        {
            field = value;
            _playBtn.SetButtonName(GetLocalizedString(value ? "mine_go_on" : "mine_go_down"));
            Reload();
        }
    }

    /// <summary>Called before a play is used up. It calls its argument if the player agrees to begin.</summary>
    public Action<Action> Ask { private get; init; } = go => go();

    static MinerService Mine => PlayerService.MinerService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_mine_purchase_special_pack, Reload);
        this.Sub(MessageId.new_day, Reload);
        this.Sub(MessageId.on_mine_sweep, Reload);
        Reload();
    }

    void Reload()
    {
        var type = IsGoingOn ? PlayMineType.Free : Mine.GetPlayMineType();
        _playByAdBtn.Visible = type == PlayMineType.Ad;
        _playBtn.Visible = type != PlayMineType.Ad;
        _playBtn.SetSprite(type == PlayMineType.Free);
    }

    void Play()
    {
        if (IsGoingOn) _play();
        else if (Mine.GetPlayMineType() == PlayMineType.None) ModalMine.ShowNoneLeft();
        else Ask(() => Mine.TakePlay(_play));
    }
}
