namespace Ads;

/// <summary>
/// How fast the game runs: twice as fast for a time after a film, or by choice of a player who needs none. Behind a film it stands still.
/// </summary>
public sealed class GameSpeed : IUpdateRealTime
{
    readonly AdsService _ads;
    readonly Func<PlayerAdsCollection> _record;
    readonly AdsConfigData.DoubleSpeed _config;

    /// <param name="record">Holds the time that is left, and the choice.</param>
    internal GameSpeed(AdsService ads, Func<PlayerAdsCollection> record, AdsConfigData.DoubleSpeed config)
    {
        (_ads, _record, _config) = (ads, record, config);
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public static bool IsUsedX2SpeedFree => PlayerService.TutorialService.Flags.IsUsedX2SpeedFree;

    /// <summary>What is played by hand has a speed of its own, whatever the player has bought; 0 while it waits for him.</summary>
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

    /// <summary>The choice of a player without advertisements.</summary>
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

    /// <summary>The first time is a present, later ones are paid by an advertisement.</summary>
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

    /// <summary>A new time of double speed takes the place of what was left of the last.</summary>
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
