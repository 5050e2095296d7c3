using Outside;
using Utils;

namespace Ads;

/// <summary>The door to everything that an advertisement pays for. It also keeps the times without advertisements.</summary>
public sealed partial class AdsService : DailyServiceBase<PlayerAdsCollection>, IUpdateRealTime
{
    readonly AdsConfigData _config = Singleton.Of<LoadResourceService>().LoadCsv<AdsConfigData>();
    readonly AdNetwork _network;
    (bool NeedsNone, bool HasFilms) _told;

    public AdsService()
    {
        CreateOrLoadPlayerCollection();
        _movableFilms = new DailyFilms(AdPlacementType.moving_ad, _config.Movable.PerDay, () => Collection, SavePlayerCollection);
        Speed = new GameSpeed(this, () => Collection, _config.X2);
        _network = new AdNetwork(Speed.SetTimeScale);
        Speed.SetTimeScale();
        _network.Load().Forget();
        _told = (CanActiveRemoveAd(), HasFilms);
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public GameSpeed Speed { get; }

    public bool IsAdOnScreen => _network.IsOnScreen;

    /// <summary>What a film pays for can be had now, so that the player may be led there.</summary>
    public bool HasFilms => CanActiveRemoveAd() || UtilityGame.CheckInternetConnection() && _network.IsReliable;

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
        // What waits for its turn lets it pay first.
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

    /// <summary>Whole seconds, -1 without end.</summary>
    public long GetRemoveAdRemainTime()
    {
        if (!Collection.RemoveAdActiveStatus) return 0;
        if (Collection.RemoveAdDuration == PlayerAdsCollection.INFINITY_DURATION) return PlayerAdsCollection.INFINITY_DURATION;
        // Nothing is closed for good: the clock may only be ahead.
        return Math.Max(0, (long)Collection.WithoutAds.Left.TotalSeconds);
    }

    /// <param name="dayAdd">-1 for ever. Days are added to a time that still runs.</param>
    public void OnAddNewRemoveAd(int dayAdd)
    {
        Collection.RemoveAdActiveStatus = true;
        if (dayAdd == PlayerAdsCollection.INFINITY_DURATION) Collection.RemoveAdDuration = dayAdd;
        else if (Collection.RemoveAdDuration != PlayerAdsCollection.INFINITY_DURATION)
            Collection.WithoutAds = Collection.WithoutAds.Longer(dayAdd * TimeConstant.SECONDS_OF_ONE_DAY);
        SavePlayerCollection();
        TellRemoveAd();
    }

    /// <summary>The player needs no advertisements any more, or for longer, or needs them again; or there are none, or some again.</summary>
    void TellRemoveAd()
    {
        _told = (CanActiveRemoveAd(), HasFilms);
        Speed.SetTimeScale();
        this.Pub(MessageId.remove_ads_add_more);
    }

    public void UpdateRealTime(float deltaTime)
    {
        UpdateMovableAds(deltaTime);
        if ((CanActiveRemoveAd(), HasFilms) != _told) TellRemoveAd();
    }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        TellRemoveAd();
    }
}
