using Ads;

namespace Roulette;

/// <summary>
/// The turning light, a wheel of fortune. One turn a day is free, and advertisements pay for some more. The slot is drawn when the turn begins, and
/// stored until its reward is granted, so an interrupted turn is not lost.
/// </summary>
public sealed class RouletteService : DailyServiceBase<PlayerRouletteCollection>
{
    readonly RouletteDataConfig _config = Singleton.Of<LoadResourceService>().LoadCsv<RouletteDataConfig>();

    public RouletteService()
    {
        CreateOrLoadPlayerCollection();
        Films = new DailyFilms(AdPlacementType.roulette, _config.MaxAds, () => Collection, SavePlayerCollection)
        {
            Wait = TimeSpan.FromSeconds(_config.AdWait),
        };
    }

    public DailyFilms Films { get; }

    public List<ResourceItem> Slots => ResourceService.FromTable(_config.Slots.Select(slot => slot[0]));

    /// <summary>Slot where the light stops. Null once its reward is granted.</summary>
    public int? Target => Collection.Target;

    public int MaxSpin => 1 + _config.MaxAds;
    public int SpinLeft => MaxSpin - Collection.NumberSpin;
    public bool CanSpinFree => Collection.CanSpinFree;

    public ShowNotificationType CanShowNotification() =>
        CanSpinFree || Target != null ? ShowNotificationType.dot : Films.Mark;

    /// <summary>Returns whether the free turn has begun.</summary>
    public bool SpinFree()
    {
        if (!CanSpinFree || Target != null) return false;
        Collection.CanSpinFree = false;
        Spin();
        return true;
    }

    /// <param name="turn">Called when the turn begins.</param>
    public void SpinByAd(Action turn)
    {
        if (Target == null) Films.Watch(() =>
        {
            Spin();
            turn();
        });
    }

    void Spin()
    {
        Collection.Target = GetTargetIndex();
        Collection.NumberSpin++;
        SavePlayerCollection();
        this.Pub(MessageId.roulette_on_spin);
    }

    public int GetTargetIndex() => Chance.Next(SpinWheel.SlotCount);

    /// <summary>Grants the reward of the last turn, once.</summary>
    public ResourceItem? ClaimReward()
    {
        if (Target is not { } slot) return null;
        Collection.Target = null;
        SavePlayerCollection();
        var reward = Slots[slot];
        var from = Collection.NumberWatchAd > 0 ? ResourceFromType.ads : ResourceFromType.normal;
        ResourceService.Add(reward, EarnSource.roulette, null, from);
        return reward;
    }

    protected override void KeepDates(StoredDates dates) =>
        Collection.NextTimeWatch = dates.EndOfWait(Collection.NextTimeWatch, TimeSpan.FromSeconds(_config.AdWait));

    protected override void OnNewDay() =>
        (Collection.NumberSpin, Collection.CanSpinFree, Collection.NumberWatchAd, Collection.NextTimeWatch) = (0, true, 0, default);
}
