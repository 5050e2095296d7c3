using Events;

namespace Calendars;

/// <summary>The player's evenings (days played) and gifts in one season of a calendar.</summary>
public abstract class PlayerCalendarCollection : BasePlayerComponent, IEventRecord
{
    [CloudField("season_start_time")] public DateTime SeasonStartTime { get; set; }
    [CloudField("other_season")] public string OtherSeason { get; set; } = "";
    [CloudField("last_time_login")] public DateTime Day { get; set; }

    /// <summary>Whether <see cref="Day"/> has been counted as an evening.</summary>
    [CloudField("is_logged")] public bool IsLogged { get; set; }

    /// <summary>Number of evenings so far.</summary>
    [CloudField("logged_day_number")] public int LoggedDayNumber { get; set; }

    [CloudField("daily_reward_claimed")] public List<int> DailyRewardClaimed { get; set; } = [];
    [CloudField("cumulative_reward_claimed")] public List<int> CumulativeRewardClaimed { get; set; } = [];

    protected override void Mend() => LoggedDayNumber = Math.Max(0, LoggedDayNumber);
}

public sealed class PlayerEventLoginCollection : PlayerCalendarCollection;

public sealed class PlayerEventHalloweenCollection : PlayerCalendarCollection;
