namespace Ads;

/// <summary>The advertisements that the player has watched, and the time for which the player needs none.</summary>
public sealed class PlayerAdsCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    public const long INFINITY_DURATION = -1;

    /// <summary>Whether a time without advertisements was granted, even if it is over.</summary>
    [CloudField("remove_ad_active_status")] public bool RemoveAdActiveStatus { get; set; }
    [CloudField("remove_ad_active_time")] public DateTime RemoveAdActiveTime { get; set; }
    /// <summary>Seconds without advertisements, or <see cref="INFINITY_DURATION"/>.</summary>
    [CloudField("remove_ad_duration")] public long RemoveAdDuration { get; set; }
    [CloudField("remove_ad_end_by_visits")] public DateTime RemoveAdEndByVisits { get; set; }

    /// <summary>Number of advertisements watched, or skipped by a player who needs none.</summary>
    [CloudField("ad_count")] public int AdCount { get; set; }

    /// <summary>Seconds of double speed that are left.</summary>
    [CloudField("x2_speed_ads_duration")] public float X2SpeedDuration { get; set; }
    /// <summary>Whether a player who needs no advertisements has chosen double speed.</summary>
    public bool X2SpeedRemoveAd { get; set; } = true;

    [CloudField("refresh_new_day_time")] public DateTime RefreshNewDayTime { get; set; }
    /// <summary>Number of flying gifts that the player got today.</summary>
    [CloudField("number_watch_movable_ad")] public int MovableAdCount { get; set; }
    /// <summary>Number of advertisements watched to get a hero.</summary>
    [CloudField("first_ad_bonus_count")] public int FirstAdBonusCount { get; set; }

    internal LastingTime WithoutAds
    {
        get => new(RemoveAdActiveTime, RemoveAdDuration, RemoveAdEndByVisits);
        set => (RemoveAdActiveTime, RemoveAdDuration, RemoveAdEndByVisits) = value;
    }

    DateTime IDailyRecord.Day { get => RefreshNewDayTime; set => RefreshNewDayTime = value; }
    int IFilmCount.Watched { get => MovableAdCount; set => MovableAdCount = value; }

    protected override void Mend()
    {
        const int MostFilms = 1_000_000;
        (MovableAdCount, FirstAdBonusCount) = (Math.Max(0, MovableAdCount), Math.Max(0, FirstAdBonusCount));
        WithoutAds = WithoutAds.Mend(least: INFINITY_DURATION);
        if (AdCount is < 0 or > MostFilms) AdCount = 0;
        if (!(X2SpeedDuration is >= 0 and <= TimeConstant.SECONDS_OF_ONE_DAY)) X2SpeedDuration = 0;
    }
}
