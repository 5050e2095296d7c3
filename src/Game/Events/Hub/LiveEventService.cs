namespace Events;

/// <summary>The record of a live event. What is in it belongs to one season.</summary>
public interface IEventRecord : ISeasonRecord
{
    /// <summary>Start of that season.</summary>
    DateTime SeasonStartTime { get; set; }
}

/// <summary>
/// The service of a live event. A season may begin or end at any time, even while the player is in the event. So check <see cref="IsRunning"/> before
/// you show, count or pay anything: it also switches to the record of the season that is running now.
/// </summary>
public abstract class LiveEventService<T>(EventType type, FeatureType feature) : SeasonServiceBase<T> where T : BasePlayerComponent, IEventRecord, new()
{
    /// <summary>Whether the event is running, and open to this player.</summary>
    public bool IsRunning => OnCalculateEvent().IsSuccess && IsUnlocked;

    protected bool IsUnlocked => PlayerService.UnlockFeatureService.IsUnlocked(feature);

    /// <summary>Whether a season is running. What the player does for it counts even without a network.</summary>
    protected bool IsInSeason => FollowSeason(Events.CheckSeason(type)).IsSuccess;

    static EventService Events => PlayerService.EventService;

    /// <summary>Whether the event can be entered, or why not. A new season begins with a clean record.</summary>
    public ResultCode OnCalculateEvent() => FollowSeason(Events.CheckEntry(type));

    /// <summary>Pays what the season before still owes.</summary>
    protected virtual void OnSeasonOver()
    {
    }

    /// <summary>Clears what the season before has left.</summary>
    protected abstract void OnNewSeason();

    /// <summary>Does nothing, unless the event has something that counts for one day.</summary>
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
        if (ResumeSeason(season => season.SeasonStartTime == start)) return;
        OnSeasonOver();
        KeepSeason();
        Collection.SeasonStartTime = start;
        OnNewSeason();
        SavePlayerCollection();
    }
}
