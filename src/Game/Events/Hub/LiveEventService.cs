namespace Events;

/// <summary>The record of a live event. Its data belongs to one season.</summary>
public interface IEventRecord : ISeasonRecord
{
    DateTime SeasonStartTime { get; set; }
}

/// <summary>
/// The service of a live event. A season may begin or end at any time. So check <see cref="IsRunning"/> or <see cref="IsInSeason"/> before you
/// show, count or pay anything: both also switch to the current season's record.
/// </summary>
public abstract class LiveEventService<T>(EventType type, FeatureType feature) : SeasonServiceBase<T> where T : BasePlayerComponent, IEventRecord, new()
{
    /// <summary>Whether the event is running, and unlocked for this player.</summary>
    public bool IsRunning => OnCalculateEvent().IsSuccess && PlayerService.UnlockFeatureService.IsUnlocked(feature);

    /// <summary>Whether a season is running. Works without a network, for progress that also counts offline.</summary>
    protected bool IsInSeason => FollowSeason(Events.CheckSeason(type)).IsSuccess;

    static EventService Events => PlayerService.EventService;

    /// <summary>Whether the player can enter the event, or why not. If a new season has begun, clears the record.</summary>
    public ResultCode OnCalculateEvent() => FollowSeason(Events.CheckEntry(type));

    /// <summary>Clears the data of the last season.</summary>
    protected abstract void OnNewSeason();

    protected override void OnNewDay()
    {
    }

    ResultCode FollowSeason(ResultCode found)
    {
        if (found.IsSuccess && Events.GetEventTime(type)!.StartTime is var start && start != Collection.SeasonStartTime) BeginSeason(start);
        return found;
    }

    void BeginSeason(DateTime start)
    {
        // The season may begin before the new day is announced. A later reset would let that day count twice.
        CheckNewDay();
        if (ResumeSeason(season => season.SeasonStartTime == start)) return;
        Events.PayForgotten(type);
        KeepSeason();
        Collection.SeasonStartTime = start;
        OnNewSeason();
        SavePlayerCollection();
    }
}
