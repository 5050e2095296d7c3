/*
 * Shows how long the advertisement's bonus still runs and lets the player extend it. A paid view
 * goes to OnWatchAdGetBuff, which moves the end time in WorldLandService, and LoadChangeDetail
 * then reads it back into the bar, the countdown and the button. The window keeps no end time of
 * its own.
 */
using Ads;

namespace WorldLand;

/// <summary>Offers an advertisement, after which every land gathers more for a while.</summary>
public sealed class ModalWorldX2Boost : ModalFrame
{
    readonly WorldLandAdConfigCsv _dataConfig = PlayerService.WorldLandService.Config.adConfig;
    readonly Bar _progressFill;
    readonly TimeRemainUI _timeRemainUi;
    readonly AdsButtonUI _watchAdBtn;

    public ModalWorldX2Boost() : base(GetLocalizedString("more_lamps"))
    {
        var window = Body.Add(new PictureWindow("lit-lands", top: 900).Sized(Width, 420));
        for (int lamp = 0; lamp < 3; lamp++)
            window.Inside.Add(new Image("lit_lands/lamp-on").Anchored(0.5f, 0.5f, 250, 250, (lamp - 1) * 250, lamp == 1 ? 10 : -40));
        // The multiplier is the bonus alone, so 0.5 is shown as 50.
        string more = GetLocalizedString("world_ad_buff_x", 100 * _dataConfig.idleSoulMultiplier);
        Body.Add(Pieces.Paragraph(Styles.Body, more, Align.Center).Sized(Width - 40, 0));
        _progressFill = Body.Add(new Bar(Palette.Accent).Sized(Width, 50));
        _timeRemainUi = _progressFill.Add(new TimeRemainUI(Styles.Count, Align.Center).Fill(0, -4, 0, -2));
        _watchAdBtn = new AdsButtonUI(GetLocalizedString("world_ad_add_hour_x", TimeSpan.FromSeconds(_dataConfig.timePerAd).ToUnits(1))).Named("watch");
        _watchAdBtn.OnClick += () => PlayerService.AdsService.ShowAd(isPaid =>
        {
            // The window may be gone when the advertisement ends. The bonus is granted regardless,
            // but the widgets are touched only while they exist.
            if (!isPaid) return;
            Lands.OnWatchAdGetBuff();
            if (!IsDestroyed) LoadChangeDetail();
        }, AdPlacementType.land);
        AddButtons((_watchAdBtn, 1));
    }

    static WorldLandService Lands => PlayerService.WorldLandService;

    public override Task Initialize(object?[] args)
    {
        LoadChangeDetail();
        return Task.CompletedTask;
    }

    void LoadChangeDetail()
    {
        _watchAdBtn.SetInteractable(Lands.CanWatchAd());
        var left = Lands.GetEndTimeAdBuff() - TimeService.CurrentTime;
        bool isBurning = left > TimeSpan.Zero;
        _progressFill.Text.Text = isBurning ? "" : GetLocalizedString("nothing_burns");
        _timeRemainUi.Visible = isBurning;
        _timeRemainUi.SetData(left, LoadChangeDetail, onCountDown: OnCountTime);
        // Must follow SetData, because OnCountTime reads the remaining time from the countdown.
        OnCountTime();
    }

    void OnCountTime()
    {
        // A full bar is the time of maxPerDay advertisements: with 3, the time of one and a half
        // fills half.
        _progressFill.Amount = (float)_timeRemainUi.RemainTime.TotalSeconds / (_dataConfig.timePerAd * _dataConfig.maxPerDay);
        _watchAdBtn.SetInteractable(Lands.CanWatchAd());
    }
}
