using Ads;

namespace Roulette;

/// <summary>
/// The turning light: one turn a day is free, some more are paid by advertisements. Where the light stops is drawn when it starts, and kept
/// until it is paid: so a turn that was cut short pays when the player looks again.
/// </summary>
public sealed class RouletteService : DailyServiceBase<PlayerRouletteCollection>, IUpdateRealTime
{
    readonly RouletteDataConfig _config = Singleton.Of<LoadResourceService>().LoadCsv<RouletteDataConfig>();

    public RouletteService()
    {
        CreateOrLoadPlayerCollection();
        WaitForAd();
    }

    public IReadOnlyList<List<ResourceItem>> Slots => _config.Slots;

    /// <summary>The slot where the light will stop or has stopped, as long as it has not paid.</summary>
    public int? Target => Collection.Target;

    public int MaxSpin => 1 + _config.MaxAds;
    public int SpinLeft => MaxSpin - Collection.NumberSpin;
    public bool CanSpinFree => Collection.CanSpinFree;
    public int CurrentNumberWatchAd => Collection.NumberWatchAd;
    public int MaxNumberWatchAd => _config.MaxAds;
    public TimeSpan TimeRemainWatchAd => Collection.NextTimeWatch - TimeService.CurrentTime;
    public bool CanWatchAd => CurrentNumberWatchAd < MaxNumberWatchAd && TimeRemainWatchAd <= TimeSpan.Zero;

    public ShowNotificationType CanShowNotification() =>
        CanSpinFree || Target != null ? ShowNotificationType.dot : CanWatchAd ? ShowNotificationType.ad : ShowNotificationType.none;

    /// <summary>False if there is none left, or the last one is not paid yet.</summary>
    public bool SpinFree()
    {
        if (!CanSpinFree || Target != null) return false;
        Collection.CanSpinFree = false;
        Spin();
        return true;
    }

    /// <param name="callback">Told whether the light turns.</param>
    public void SpinByAd(Action<bool> callback)
    {
        if (!CanWatchAd || Target != null) callback(false);
        else PlayerService.AdsService.ShowAd(isPaid =>
        {
            if (isPaid)
            {
                Collection.NumberWatchAd++;
                Collection.NextTimeWatch = TimeService.CurrentTime.AddSeconds(_config.AdWait);
                Spin();
                WaitForAd();
            }
            callback(isPaid);
        }, AdPlacementType.roulette);
    }

    void Spin()
    {
        Collection.Target = GetTargetIndex();
        Collection.NumberSpin++;
        SavePlayerCollection();
        this.Pub(MessageId.roulette_on_spin);
        PushNotification();
    }

    public int GetTargetIndex() => Chance.Next(Slots.Count);

    /// <summary>Pays what the light has found, once.</summary>
    public ResourceItem? ClaimReward()
    {
        if (Target is not { } slot) return null;
        Collection.Target = null;
        SavePlayerCollection();
        var reward = Slots[slot][0].Clone();
        ResourceService.Add(reward, EarnSource.roulette, null, CurrentNumberWatchAd > 0 ? ResourceFromType.ads : ResourceFromType.normal);
        PushNotification();
        return reward;
    }

    protected override void OnNewDay() =>
        (Collection.NumberSpin, Collection.CanSpinFree, Collection.NumberWatchAd, Collection.NextTimeWatch) = (0, true, 0, default);

    /// <summary>The mark comes by itself when the next advertisement may be watched.</summary>
    void WaitForAd()
    {
        if (TimeRemainWatchAd > TimeSpan.Zero) Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public void UpdateRealTime(float deltaTime)
    {
        if (TimeRemainWatchAd > TimeSpan.Zero) return;
        Singleton.Of<TimeUpdateService>().RemoveUpdateRealTime(this);
        PushNotification();
    }

    static void PushNotification() => PlayerService.NotificationService.PushNotification(NotificationType.roulette);
}
