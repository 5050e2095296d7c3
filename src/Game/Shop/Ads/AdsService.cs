using Outside;

namespace Ads;

/// <summary>
/// The door to everything that an advertisement pays for. It also keeps the times without advertisements and those of double speed, and so
/// decides how fast the game runs.
/// </summary>
public sealed partial class AdsService : DailyServiceBase<PlayerAdsCollection>, IUpdateRealTime
{
    readonly AdsConfigData _config = Singleton.Of<LoadResourceService>().LoadCsv<AdsConfigData>();
    readonly AdNetwork _network;

    public AdsService()
    {
        _network = new AdNetwork(SetTimeScale);
        CreateOrLoadPlayerCollection();
        _movableFilms = new DailyFilms(AdPlacementType.moving_ad, _config.Movable.PerDay, () => Collection, SavePlayerCollection);
        SetTimeScale();
        _network.Load().Forget();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    /// <summary>Shows an advertisement, or none to a player who need not watch any.</summary>
    /// <param name="callback">Told whether it has paid. A player who leaves it early gets no answer.</param>
    public void ShowAd(Action<bool> callback, AdPlacementType placement)
    {
        Analytics.Log("ad_click", () => []);
        if (CanActiveRemoveAd()) Pay(callback, placement);
        else if (_network.IsReady) Show(callback, placement).Forget();
        // A second tap while the first still opens it.
        else if (!_network.IsOnScreen) Refuse(callback);
    }

    async Task Show(Action<bool> callback, AdPlacementType placement)
    {
        switch (await _network.Show(placement))
        {
            case AdAnswer.Watched: Pay(callback, placement); break;
            case AdAnswer.Failed: Refuse(callback); break;
        }
    }

    static void Refuse(Action<bool> callback)
    {
        UIService.ShowToastNotification(GetLocalizedString("ad_not_available"));
        callback(false);
    }

    void Pay(Action<bool> callback, AdPlacementType placement)
    {
        IncreaseNumberWatchAds();
        this.Pub(MessageId.watch_ads_succeed, placement.ToString());
        callback(true);
    }

    // --- What was watched ---

    public int GetAdCount() => Collection.AdCount;

    public void IncreaseNumberWatchAds()
    {
        Collection.AdCount++;
        SavePlayerCollection();
    }

    // --- Times without advertisements ---

    public bool CanActiveRemoveAd() => GetRemoveAdRemainTime() != 0;

    /// <summary>Whole seconds, -1 without end.</summary>
    public long GetRemoveAdRemainTime()
    {
        if (!Collection.RemoveAdActiveStatus) return 0;
        if (Collection.RemoveAdDuration == PlayerAdsCollection.INFINITY_DURATION) return PlayerAdsCollection.INFINITY_DURATION;
        if (RemoveAdLeft > 0) return (long)RemoveAdLeft;
        Collection.RemoveAdActiveStatus = false;
        SavePlayerCollection();
        return 0;
    }

    /// <param name="dayAdd">-1 for ever. Days are added to a time that still runs.</param>
    public void OnAddNewRemoveAd(int dayAdd)
    {
        Collection.RemoveAdActiveStatus = true;
        if (Collection.RemoveAdDuration != PlayerAdsCollection.INFINITY_DURATION)
        {
            bool isEndless = dayAdd == PlayerAdsCollection.INFINITY_DURATION;
            if (isEndless || RemoveAdLeft <= 0) (Collection.RemoveAdActiveTime, Collection.RemoveAdDuration) = (TimeService.CurrentTime, 0);
            Collection.RemoveAdDuration += isEndless ? PlayerAdsCollection.INFINITY_DURATION : dayAdd * TimeConstant.SECONDS_OF_ONE_DAY;
        }
        SavePlayerCollection();
        SetTimeScale();
        if (dayAdd > 0) this.Pub(MessageId.remove_ads_add_more);
    }

    double RemoveAdLeft => Collection.RemoveAdDuration - (TimeService.CurrentTime - Collection.RemoveAdActiveTime).TotalSeconds;

    // --- How fast the game runs ---

    /// <summary>A new time of double speed takes the place of what was left of the last.</summary>
    public void OnWatchAdsX2SpeedSuccess()
    {
        Collection.X2SpeedDuration = _config.X2.Duration;
        SavePlayerCollection();
        SetTimeScale();
        this.Pub(MessageId.ads_x2_speed_change);
    }

    /// <summary>Seconds of double speed that are left.</summary>
    public float GetX2SpeedTimeRemain() => Collection.X2SpeedDuration;

    public static bool IsUsedX2SpeedFree => PlayerService.TutorialService.Flags.IsUsedX2SpeedFree;

    /// <summary>The first time is a present, later ones are paid by an advertisement.</summary>
    public void HurryUp()
    {
        if (IsUsedX2SpeedFree)
        {
            ShowAd(isPaid =>
            {
                if (isPaid) OnWatchAdsX2SpeedSuccess();
            }, AdPlacementType.x2_speed);
            return;
        }
        PlayerService.TutorialService.Flags.IsUsedX2SpeedFree = true;
        PlayerService.TutorialService.SavePlayerCollection();
        OnWatchAdsX2SpeedSuccess();
    }

    /// <summary>The choice of a player without advertisements.</summary>
    public bool X2SpeedRemoveAd
    {
        get => Collection.X2SpeedRemoveAd;
        set
        {
            Collection.X2SpeedRemoveAd = value;
            SavePlayerCollection();
            SetTimeScale();
            this.Pub(MessageId.ads_x2_speed_change);
        }
    }

    public void UpdateRealTime(float deltaTime)
    {
        UpdateMovableAds(deltaTime);
        if (Collection.X2SpeedDuration <= 0) return;
        Collection.X2SpeedDuration = Math.Max(0, Collection.X2SpeedDuration - deltaTime);
        SavePlayerCollection();
        if (Collection.X2SpeedDuration > 0) return;
        SetTimeScale();
        this.Pub(MessageId.ads_x2_speed_change);
    }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        SetTimeScale();
    }

    void SetTimeScale() => Loop.TimeScale = _network.IsOnScreen ? 0 : IsAtDoubleSpeed ? _config.X2.TimeScale : 1;

    bool IsAtDoubleSpeed => CanActiveRemoveAd() ? Collection.X2SpeedRemoveAd : Collection.X2SpeedDuration > 0;
}
