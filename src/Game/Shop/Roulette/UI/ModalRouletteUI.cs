/*
 * Runs a turn from button to reward. The service draws and stores the slot before the light moves,
 * so the animation only shows a result that is already fixed. Whichever comes first, the end of
 * the animation or the closing of the view, claims the reward, and the claim clears the stored
 * slot so that the other finds nothing.
 */
namespace Roulette;

/// <summary>Shows the turning light, a wheel of fortune, and the buttons that start it.</summary>
public sealed class ModalRouletteUI : ModalFrame
{
    readonly SpinWheel _wheel;
    readonly Label _spinLeft;
    readonly TimePill _dayEnd;
    /// <summary>Covers all other buttons until the light stops. A tap speeds up the light.</summary>
    readonly Button _hurry = new() { Visible = false };
    readonly BaseButtonUI _spinFree = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("turn_the_light")).Named("spin");
    readonly AdsButtonRemainUI _spinByAd = new AdsButtonRemainUI().Named("spin_by_ad");

    public ModalRouletteUI() : base(GetLocalizedString("turning_light"))
    {
        _wheel = Body.Add(new SpinWheel());
        var line = Body.Add(new Widget().Sized(Width, 56));
        _spinLeft = line.Add(Pieces.Text(Styles.Name).At(4, 0, 600, 56));
        _dayEnd = line.Add(new TimePill(isPressing: false).Anchored(1, 0.5f, 264, 56, -132));
        AddButtons((_spinFree, 1));
        AddButtons((_spinByAd, 1));
        _spinFree.OnClick += () => Turn(Service.SpinFree());
        _spinByAd.OnClick += () => Service.SpinByAd(() => Turn(true));
        _hurry.OnClick += _wheel.Hurry;
        Add(_hurry.Fill());
    }

    protected override void OnCreated() => this.Sub(MessageId.new_day, LoadData);

    static RouletteService Service => PlayerService.RouletteService;

    public override Task Initialize(object?[] args)
    {
        _wheel.SetData(Service.Slots);
        // After an interrupted turn the light rests on the slot still to be paid; otherwise it
        // rests on slot 0, at the top.
        _wheel.Rest(Service.Target ?? 0);
        LoadData();
        return Task.CompletedTask;
    }

    void LoadData()
    {
        _spinLeft.Text = GetLocalizedString("spin_left", Service.SpinLeft, Service.MaxSpin);
        _dayEnd.Start(TimeService.GetTimeRemainEndOfDay());
        SetButtonUI();
    }

    /// <summary>
    /// Only one of the two buttons shows: the free turn until it is used, then the one paid by an
    /// advertisement.
    /// </summary>
    void SetButtonUI()
    {
        _spinFree.Parent!.Visible = Service.CanSpinFree;
        _spinByAd.Parent!.Visible = !Service.CanSpinFree;
        Service.Films.ShowOn(_spinByAd, GetLocalizedString("spin"), SetButtonUI);
    }

    void Turn(bool isTurning)
    {
        // Refreshes even if no turn began. After a free turn with MaxAds at 3, for example, the
        // count goes from 4 of 4 to 3 of 4.
        LoadData();
        if (!isTurning || Service.Target is not { } slot) return;
        ShowTurning(true);
        // Pay runs after the light has stopped and its glow has faded, not at the moment it
        // reaches the slot.
        _wheel.RotateIndex(slot, Pay);
    }

    void ShowTurning(bool isTurning) => _hurry.Visible = _spinByAd.IsBusy = isTurning;

    /// <summary>
    /// Also runs when the view opens, where ClaimReward returns null unless a turn was left unpaid,
    /// so no reward window appears.
    /// </summary>
    void Pay()
    {
        ShowTurning(false);
        if (Service.ClaimReward() is { } reward) UIService.OpenModalAsync(ModalType.modal_show_rewards_roulette, args: reward).Forget();
    }

    /// <summary>Grants the reward of an interrupted turn.</summary>
    public override void DidPushEnter(object?[] args) => Pay();

    /// <summary>Grants the reward if the player closes the view before the light has stopped.</summary>
    public override void DidPopExit(object?[] args)
    {
        if (Service.ClaimReward() is { } reward) UIService.ShowReward(reward);
    }
}
