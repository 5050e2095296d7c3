using Outside;
using Utils;

namespace Ads;

/// <summary>Shows advertisements for rewards, and knows for how long the player gets these rewards without advertisements.</summary>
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

    /// <summary>Whether the game can offer rewards for advertisements now.</summary>
    public bool HasFilms => CanActiveRemoveAd() || UtilityGame.CheckInternetConnection() && _network.IsReliable;

    /// <summary>Shows an advertisement, or none to a player who need not watch any.</summary>
    /// <param name="callback">
    /// Called with true once the reward is earned, or with false if there is no advertisement. Not called if the player closes it early.
    /// </param>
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
        // Views that open by themselves wait until the reward is granted.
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

    // --- Count of advertisements ---

    public int GetAdCount() => Collection.AdCount;

    public void IncreaseNumberWatchAds()
    {
        Collection.AdCount++;
        SavePlayerCollection();
    }

    // --- Times without advertisements ---

    public bool CanActiveRemoveAd() => GetRemoveAdRemainTime() != 0;

    /// <summary>Seconds for which the player still needs no advertisements, or -1 for ever.</summary>
    public long GetRemoveAdRemainTime()
    {
        if (!Collection.RemoveAdActiveStatus) return 0;
        if (Collection.RemoveAdDuration == PlayerAdsCollection.INFINITY_DURATION) return PlayerAdsCollection.INFINITY_DURATION;
        // RemoveAdActiveStatus stays true, since a wrong clock may have ended the time too early.
        return Math.Max(0, (long)Collection.WithoutAds.TimeLeft.TotalSeconds);
    }

    /// <param name="dayAdd">Days without advertisements, added to those that are left, or -1 for ever.</param>
    public void OnAddNewRemoveAd(int dayAdd)
    {
        Collection.RemoveAdActiveStatus = true;
        if (dayAdd == PlayerAdsCollection.INFINITY_DURATION) Collection.RemoveAdDuration = dayAdd;
        else if (Collection.RemoveAdDuration != PlayerAdsCollection.INFINITY_DURATION)
            Collection.WithoutAds = Collection.WithoutAds.Longer(dayAdd * TimeConstant.SECONDS_OF_ONE_DAY);
        SavePlayerCollection();
        PublishChange();
    }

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
