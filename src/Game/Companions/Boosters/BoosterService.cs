using Ads;

namespace Booster;

/// <summary>
/// Boosters give more gold, more attack or faster skills while they burn. Each is free once, and then costs an advertisement. Taking a booster
/// twice raises its level.
/// </summary>
public sealed class BoosterService : PlayerServiceBase<PlayerBoosterCollection>, IUpdateRealTime
{
    public BoosterService()
    {
        CreateOrLoadPlayerCollection();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public BoosterConfigData Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<BoosterConfigData>();

    public PlayerBooster GetPlayerBooster(BoosterType id) => Collection.BoosterMap.GetValueOrDefault(id) ?? new PlayerBooster { Id = id };

    public bool IsBoosterInMaxLevel(BoosterType id) => GetPlayerBooster(id).Level >= Config.MaxLevel;

    /// <summary>What a booster gives at its level, whether it burns or not.</summary>
    public EffectData GetEffect(BoosterType id) => Config.BuffConfig[id].ToEffectData(GetPlayerBooster(id).Level);

    public IEnumerable<EffectData> GetBoosterEffectSummary() =>
        Config.BuffConfig.Keys.Where(id => GetPlayerBooster(id).IsRunning).Select(GetEffect);

    // --- Taking a booster ---

    public bool CanGetFree(BoosterType id) => !Collection.BoosterGetFree.Contains(id);

    public int KindsTaken => Collection.BoosterMap.Count;

    /// <summary>Whether any kind was taken for free.</summary>
    public bool IsGetBoosterFree => Collection.BoosterGetFree.Count > 0;

    public ResultCode GetBoosterFree(BoosterType id)
    {
        var received = OnReceiveBooster(id);
        if (received.IsSuccess && CanGetFree(id))
        {
            Collection.BoosterGetFree.Add(id);
            SavePlayerCollection();
        }
        return received;
    }

    /// <summary>Shows an advertisement that pays for a booster, unless the booster is still burning.</summary>
    public void HandleOnWatchAds(BoosterType id)
    {
        if (GetPlayerBooster(id).IsRunning) UIService.ShowLogicCodePopup(LogicCode.BOOSTER_IS_IN_USE_TIME);
        else PlayerService.AdsService.ShowAd(isPaid =>
        {
            if (isPaid) OnReceiveBooster(id);
        }, AdPlacementType.booster);
    }

    public ResultCode OnReceiveBooster(BoosterType id)
    {
        if (GetPlayerBooster(id).IsRunning) return LogicCode.BOOSTER_IS_IN_USE_TIME;
        Light(id);
        SavePlayerCollection();
        this.Pub(MessageId.booster_trigger_change);
        this.Pub(MessageId.booster_receive);
        return LogicCode.SUCCESS;
    }

    void Light(BoosterType id)
    {
        var booster = Collection.BoosterMap[id] = GetPlayerBooster(id);
        booster.RemainTimeUse = (float)Config.Duration.TotalSeconds;
        if (booster.NumberUseBuff < BoosterConstant.NUMBER_REQUIRE_PER_LEVEL - 1) booster.NumberUseBuff++;
        else if (booster.Level < BoosterConstant.MAX_LEVEL)
        {
            (booster.Level, booster.NumberUseBuff) = (booster.Level + 1, 0);
            Analytics.Log("upgrade_power", () => [("power_type", "BOOSTER"), ("power_id", $"{(int)id}"), ("level", (long)booster.Level)], alsoCheating: true);
        }
    }

    // --- Burning down ---

    public void UpdateRealTime(float deltaTime)
    {
        bool wasRunning = false, hasChanged = false;
        foreach (var booster in Collection.BoosterMap.Values)
        {
            if (!booster.IsRunning) continue;
            booster.RemainTimeUse -= deltaTime;
            wasRunning = true;
            hasChanged |= !booster.IsRunning;
        }
        hasChanged |= Collection.UnlockAutoBooster && LightAgain();
        if (wasRunning || hasChanged) SavePlayerCollection();
        if (hasChanged) this.Pub(MessageId.booster_trigger_change);
    }

    /// <summary>Lights all boosters that are not burning, as if an advertisement had paid for each.</summary>
    /// <returns>Whether there were any such boosters.</returns>
    bool LightAgain()
    {
        bool hasAny = false;
        foreach (var id in Config.BuffConfig.Keys)
        {
            if (GetPlayerBooster(id).IsRunning) continue;
            Light(id);
            PlayerService.AdsService.IncreaseNumberWatchAds();
            this.Pub(MessageId.booster_receive);
            this.Pub(MessageId.watch_ads_succeed, nameof(AdPlacementType.booster));
            hasAny = true;
        }
        return hasAny;
    }

    public void OnUnlockAutoBooster()
    {
        Collection.UnlockAutoBooster = true;
        SavePlayerCollection();
    }

    /// <summary>-1 if boosters start again by themselves for ever, otherwise 0.</summary>
    public long GetAutoBoosterRemainTime() => Collection.UnlockAutoBooster ? -1 : 0;

    // --- On the main screen ---

    public void OnClickBoosterMainMenu()
    {
        Collection.BoosterMainMenuClickTime++;
        SavePlayerCollection();
    }

    /// <summary>The badge for the first booster that the player can take now.</summary>
    public ShowNotificationType GetShowNotificationType() =>
        Config.BuffConfig.Keys.Select(MarkOf).FirstOrDefault(mark => mark != ShowNotificationType.none);

    ShowNotificationType MarkOf(BoosterType id) => GetPlayerBooster(id).IsRunning ? ShowNotificationType.none
        : CanGetFree(id) ? ShowNotificationType.dot
        : FeatureLinks.HasFilms() ? ShowNotificationType.ad
        : ShowNotificationType.none;

    /// <summary>The boosters that can be taken now and help against a boss.</summary>
    public IEnumerable<BoosterType> UsefulAgainstBoss => PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.booster)
        ? Config.BuffConfig.Keys.Where(id => id != BoosterType.gold && MarkOf(id) != ShowNotificationType.none) : [];

    /// <summary>Approximate factor by which <see cref="UsefulAgainstBoss"/> together strengthen the hero.</summary>
    public double Strength => 1 + UsefulAgainstBoss.Sum(id => Math.Abs(GetEffect(id).effectValue));
}
