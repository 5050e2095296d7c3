using Ads;

namespace Research;

/// <summary>Names under which the player's research is stored in the cloud.</summary>
public static class ResearchTag
{
    public const string RESEARCH_ID = "research_id";
    public const string RESEARCH_LEVEL = "research_level";
    public const string RESEARCH_IS_UPDATE = "research_is_update";
    public const string RESEARCH_UPDATE_TIME = "research_update_time";
    public const string RESEARCH_OWNED = "research_owned";
    public const string RESEARCH_NUMBER_WATCH_AD = "research_number_watch_ad";
    public const string RESEARCH_TIME_REFRESH_AD = "research_time_refresh_ad";
    public const string RESEARCH_LAST_UPDATED_ID = "research_last_updated_id";
}

/// <summary>
/// A plan that was begun at least once. If a save lacks <see cref="IsUpdate"/> and <see cref="UpdateTime"/>, the next level is finished at once.
/// </summary>
public sealed class PlayerResearch
{
    [CloudField(ResearchTag.RESEARCH_ID), CloudKey]
    public int Id { get; set; }

    [CloudField(ResearchTag.RESEARCH_LEVEL)]
    public int Level { get; set; }

    /// <summary>Whether the next level is being drawn.</summary>
    [CloudField(ResearchTag.RESEARCH_IS_UPDATE)]
    public bool IsUpdate { get; set; } = true;

    /// <summary>Time at which the running level will be finished, or at which the last one was.</summary>
    [CloudField(ResearchTag.RESEARCH_UPDATE_TIME)]
    public DateTime UpdateTime { get; set; } = TimeService.CurrentTime;
}

/// <summary>The plans that the player has begun, and the advertisements watched for them today.</summary>
public sealed class PlayerResearchCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    public const int None = -1;

    [CloudField(ResearchTag.RESEARCH_OWNED)]
    public Dictionary<int, PlayerResearch> ResearchOwned { get; set; } = [];

    [CloudField(ResearchTag.RESEARCH_NUMBER_WATCH_AD)]
    public int NumberWatchAd { get; set; }

    [CloudField(ResearchTag.RESEARCH_TIME_REFRESH_AD)]
    public DateTime TimeRefreshAd { get; set; }

    /// <summary>Id of the finished plan that is still to be announced, or <see cref="None"/>.</summary>
    [CloudField(ResearchTag.RESEARCH_LAST_UPDATED_ID)]
    public int LastUpdatedId { get; set; } = None;

    protected override void Mend()
    {
        NumberWatchAd = Math.Max(0, NumberWatchAd);
        var plans = Singleton.Of<LoadResourceService>().LoadCsv<ResearchConfigData>().Plans.ToDictionary(plan => plan.id);
        foreach (var entry in ResearchOwned.Values)
        {
            int last = plans.GetValueOrDefault(entry.Id)?.levelMax ?? int.MaxValue;
            entry.Level = Math.Max(0, Math.Min(entry.Level, last));
            entry.IsUpdate &= entry.Level < last;
        }
    }

    DateTime IDailyRecord.Day { get => TimeRefreshAd; set => TimeRefreshAd = value; }
    int IFilmCount.Watched { get => NumberWatchAd; set => NumberWatchAd = value; }
}
