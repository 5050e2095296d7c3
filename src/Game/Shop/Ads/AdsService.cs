using Outside;
using Utils;

namespace Ads;

/// <summary>Shows the advertisements that pay for something. Also knows how long the player needs none.</summary>
public sealed partial class AdsService : DailyServiceBase<PlayerAdsCollection>, IUpdateRealTime
{
    readonly AdsConfigData _config = Singleton.Of<LoadResourceService>().LoadCsv<AdsConfigData>();
    readonly AdNetwork _network;
    (bool NeedsNone, bool HasFilms) _published;

    public AdsService()
    {
        CreateOrLoadPlayerCollection();
        _movableFilms = new DailyFilms(AdPlacementType.moving_ad, _config.Movable.PerDay, () => Collection, SavePlayerCollection);
        Speed = new GameSpeed(this, () => Collection, _config.X2);
        _network = new AdNetwork(Speed.SetTimeScale);
        Speed.SetTimeScale();
        _network.Load().Forget();
        _published = (CanActiveRemoveAd(), HasFilms);
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public GameSpeed Speed { get; }

    public bool IsAdOnScreen => _network.IsOnScreen;

    /// <summary>Whether the player can now get what an advertisement pays for, and so may be led there.</summary>
    public bool HasFilms => CanActiveRemoveAd() || UtilityGame.CheckInternetConnection() && _network.IsReliable;

    /// <summary>Shows an advertisement, or none to a player who need not watch any.</summary>
    /// <param name="callback">Gets true if the advertisement has paid, false if there is none. Not called if the player leaves it early.</param>
    public void ShowAd(Action<bool> callback, AdPlacementType placement)
    {
        Analytics.Log("ad_click", () => []);
        if (CanActiveRemoveAd()) Pay(callback, placement);
        else if (_network.IsReady) Show(callback, placement).Forget();
        // While an advertisement is still opening, a second tap is ignored.
        else if (!_network.IsOnScreen) Refuse(callback);
    }

    async Task Show(Action<bool> callback, AdPlacementType placement)
    {
        // Views that open by themselves wait until the advertisement has paid.
        UIService.Busy.Add(_network);
        try
        {
            switch (await _network.Show(placement))
            {
                case AdAnswer.Watched: Pay(callback, placement); break;
                case AdAnswer.Failed: Refuse(callback); break;
            }
        }
        finally { UIService.Busy.Remove(_network); }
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

    /// <summary>Whole seconds for which the player needs no advertisements; -1 for ever.</summary>
    public long GetRemoveAdRemainTime()
    {
        if (!Collection.RemoveAdActiveStatus) return 0;
        if (Collection.RemoveAdDuration == PlayerAdsCollection.INFINITY_DURATION) return PlayerAdsCollection.INFINITY_DURATION;
        // The status is not reset at the end of the time, since the clock may only be ahead.
        return Math.Max(0, (long)Collection.WithoutAds.TimeLeft.TotalSeconds);
    }

    /// <param name="dayAdd">Number of days, or -1 for ever. Days are added to a time that still runs.</param>
    public void OnAddNewRemoveAd(int dayAdd)
    {
        Collection.RemoveAdActiveStatus = true;
        if (dayAdd == PlayerAdsCollection.INFINITY_DURATION) Collection.RemoveAdDuration = dayAdd;
        else if (Collection.RemoveAdDuration != PlayerAdsCollection.INFINITY_DURATION)
            Collection.WithoutAds = Collection.WithoutAds.Longer(dayAdd * TimeConstant.SECONDS_OF_ONE_DAY);
        SavePlayerCollection();
        PublishChange();
    }

    /// <summary>Publishes a change of the time without advertisements, or of whether there are any to watch.</summary>
    void PublishChange()
    {
        _published = (CanActiveRemoveAd(), HasFilms);
        Speed.SetTimeScale();
        this.Pub(MessageId.remove_ads_add_more);
    }

    public void UpdateRealTime(float deltaTime)
    {
        UpdateMovableAds(deltaTime);
        if ((CanActiveRemoveAd(), HasFilms) != _published) PublishChange();
    }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        PublishChange();
    }
}
