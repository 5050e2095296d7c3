using Ads;

namespace Gacha;

/// <summary>The player's progress with one summon lantern.</summary>
public sealed class PlayerGacha : IFilmCount
{
    [CloudField("gacha_type"), CloudKey] public GachaType GachaType { get; set; }
    /// <summary>Level after the last summon. Used only for chests: elsewhere the level is computed from <see cref="NumberOfGacha"/>.</summary>
    [CloudField("level")] public int Level { get; set; } = 1;
    [CloudField("number_of_gacha")] public int NumberOfGacha { get; set; }
    /// <summary>Number of advertisements watched today.</summary>
    [CloudField("watch_ad_number")] public int NumberOfWatchAd { get; set; }
    [CloudField("time_watch_ad")] public DateTime NextTimeWatchAd { get; set; }
    /// <summary>Number of advertisements ever watched, up to <see cref="GachaService.MAX_GACHA_AD_LEVEL"/>.</summary>
    [CloudField("watch_ad_level")] public int WatchAdLevel { get; set; }

    int IFilmCount.Watched { get => NumberOfWatchAd; set => NumberOfWatchAd = value; }
    DateTime IFilmCount.Next { get => NextTimeWatchAd; set => NextTimeWatchAd = value; }
}

/// <summary>The player's progress with all summon lanterns.</summary>
public sealed class PlayerGachaCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("gacha_map")] public Dictionary<GachaType, PlayerGacha> GachaMap { get; set; } = [];
    [CloudField("time_refresh")] public DateTime TimeRefresh { get; set; }

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }

    protected override void Mend()
    {
        GachaMap.KeepKnown(Enum.GetValues<GachaType>());
        foreach (var gacha in GachaMap.Values)
        {
            (gacha.Level, gacha.NumberOfGacha) = (Math.Max(1, gacha.Level), Math.Max(0, gacha.NumberOfGacha));
            gacha.NumberOfWatchAd = Math.Max(0, gacha.NumberOfWatchAd);
            gacha.WatchAdLevel = Math.Clamp(gacha.WatchAdLevel, 0, GachaService.MAX_GACHA_AD_LEVEL);
        }
    }
}
