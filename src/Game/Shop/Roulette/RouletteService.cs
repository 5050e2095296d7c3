using Ads;

namespace Roulette;

/// <summary>
/// The turning light: one turn a day is free, some more are paid by advertisements. Where the light stops is drawn when it starts, and kept
/// until it is paid: so a turn that was cut short pays when the player looks again.
/// </summary>
public sealed class RouletteService : PlayerServiceBase<PlayerRouletteCollection>
{
    readonly RouletteDataConfig _config = Singleton.Of<LoadResourceService>().LoadCsv<RouletteDataConfig>();

    public RouletteService()
    {
        CreateOrLoadPlayerCollection();
        CheckNewDay();
        this.Sub(MessageId.new_day, CheckNewDay);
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
        CheckNewDay();
        if (!CanSpinFree || Target != null) return false;
        Collection.CanSpinFree = false;
        Spin();
        return true;
    }

    /// <param name="callback">Told whether the light turns.</param>
    public void SpinByAd(Action<bool> callback)
    {
        CheckNewDay();
        if (!CanWatchAd || Target != null) callback(false);
        else PlayerService.AdsService.ShowAd(isPaid =>
        {
            if (isPaid)
            {
                // The day may have ended meanwhile.
                CheckNewDay();
                Collection.NumberWatchAd++;
                Collection.NextTimeWatch = TimeService.CurrentTime.AddSeconds(_config.AdWait);
                Spin();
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
        return reward;
    }

    public void CheckNewDay()
    {
        if (!TimeService.IsOnNewDay(Collection.TimeRefresh)) return;
        Collection.OnRefreshNewDay();
        SavePlayerCollection();
    }
}
