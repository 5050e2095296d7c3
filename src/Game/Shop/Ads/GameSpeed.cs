namespace Ads;

/// <summary>
/// Speed of the game. An advertisement doubles it for a while. Players who need no advertisements can switch double speed on and off.
/// </summary>
public sealed class GameSpeed : IUpdateRealTime
{
    readonly AdsService _ads;
    readonly Func<PlayerAdsCollection> _record;
    readonly AdsConfigData.DoubleSpeed _config;

    internal GameSpeed(AdsService ads, Func<PlayerAdsCollection> record, AdsConfigData.DoubleSpeed config)
    {
        (_ads, _record, _config) = (ads, record, config);
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public static bool IsUsedX2SpeedFree => PlayerService.TutorialService.Flags.IsUsedX2SpeedFree;

    /// <summary>Speed of a mini game that is played by hand, such as the mine. It replaces any other speed. Null outside such games.</summary>
    public float? ByHand
    {
        private get;
        set
        {
            if (field == value) return;
            field = value;
            SetTimeScale();
        }
    }

    public bool IsDouble => _ads.CanActiveRemoveAd() ? X2SpeedRemoveAd : GetX2SpeedTimeRemain() > 0;

    /// <summary>Whether a player who needs no advertisements has chosen double speed.</summary>
    public bool X2SpeedRemoveAd
    {
        get => _record().X2SpeedRemoveAd;
        set
        {
            _record().X2SpeedRemoveAd = value;
            Change();
        }
    }

    /// <summary>Seconds of double speed that are left.</summary>
    public float GetX2SpeedTimeRemain() => _record().X2SpeedDuration;

    /// <summary>Starts double speed: for free the first time, later for an advertisement.</summary>
    public void HurryUp()
    {
        if (IsUsedX2SpeedFree)
        {
            _ads.ShowAd(isPaid =>
            {
                if (isPaid) OnWatchAdsX2SpeedSuccess();
            }, AdPlacementType.x2_speed);
            return;
        }
        PlayerService.TutorialService.Flags.IsUsedX2SpeedFree = true;
        PlayerService.TutorialService.SavePlayerCollection();
        OnWatchAdsX2SpeedSuccess();
    }

    /// <summary>Starts double speed. Time left from before is not added.</summary>
    public void OnWatchAdsX2SpeedSuccess()
    {
        _record().X2SpeedDuration = _config.Duration;
        Change();
    }

    public void UpdateRealTime(float deltaTime)
    {
        var record = _record();
        if (record.X2SpeedDuration <= 0) return;
        record.X2SpeedDuration = Math.Max(0, record.X2SpeedDuration - deltaTime);
        if (record.X2SpeedDuration > 0) _ads.SavePlayerCollection();
        else Change();
    }

    void Change()
    {
        _ads.SavePlayerCollection();
        SetTimeScale();
        this.Pub(MessageId.ads_x2_speed_change);
    }

    internal void SetTimeScale() => Loop.TimeScale = _ads.IsAdOnScreen ? 0 : ByHand ?? (IsDouble ? _config.TimeScale : 1);
}
