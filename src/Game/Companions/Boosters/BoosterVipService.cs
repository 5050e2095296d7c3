namespace Booster;

/// <summary>The Friends of the Lamp: all advertisements ever watched count towards levels that make the hero permanently stronger.</summary>
public sealed class BoosterVipService
{
    public BoosterVipService() => this.Sub(MessageId.watch_ads_succeed, OnWatched);

    public BoosterVipConfigData Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<BoosterVipConfigData>();

    public int Level
    {
        get
        {
            int level = 0;
            while (GetNumberWatchAds() >= GetNumberAdsRequired(level + 1)) level++;
            return level;
        }
    }

    public int GetNumberWatchAds() => PlayerService.AdsService.GetAdCount();

    public int GetNumberAdsRequired(int level) => Config.GetNumberAdsRequired(level);

    public IEnumerable<EffectData> GetEffects() => GetEffects(Level);

    public IEnumerable<EffectData> GetEffects(int level) =>
        level == 0 ? [] : Config.Bonus.Select(bonus => Curves.Effect(bonus.Key, (float)bonus.Value.At(level)));

    /// <summary>The effects of a level in one line. Level 0 has an invitation instead.</summary>
    public string Describe(int level) => level == 0
        ? GetLocalizedString("booster_vip_none")
        : string.Join(", ", GetEffects(level).Select(effect => effect.GetShortDescription()));

    void OnWatched()
    {
        int level = Level;
        if (level > 0 && GetNumberWatchAds() == GetNumberAdsRequired(level)) this.Pub(MessageId.booster_vip_level_up);
        this.Pub(MessageId.booster_vip_update);
    }
}
