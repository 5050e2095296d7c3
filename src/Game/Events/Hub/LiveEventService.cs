namespace Events;

/// <summary>The record of a live event. What is in it belongs to one season.</summary>
public interface IEventRecord : ISeasonRecord
{
    /// <summary>Start of that season.</summary>
    DateTime SeasonStartTime { get; set; }
}

/// <summary>
/// The service of a live event. Seasons come and go while the game runs, while it is closed and while the player is in the middle of
/// something: so whoever wants to show, count or pay anything asks <see cref="IsRunning"/> first, and finds the record of the season that
/// goes on now.
/// </summary>
public abstract class LiveEventService<T>(EventType type, FeatureType feature) : SeasonServiceBase<T> where T : BasePlayerComponent, IEventRecord, new()
{
    /// <summary>The event goes on, and is open to this player.</summary>
    public bool IsRunning => OnCalculateEvent().IsSuccess && IsUnlocked;

    protected bool IsUnlocked => PlayerService.UnlockFeatureService.IsUnlocked(feature);

    /// <summary>A season goes on. What the player does for it counts also while the network is gone.</summary>
    protected bool IsInSeason => FollowSeason(Events.CheckSeason(type)).IsSuccess;

    static EventService Events => PlayerService.EventService;

    /// <summary>Whether the event can be entered, or why not. A new season begins clean.</summary>
    public ResultCode OnCalculateEvent() => FollowSeason(Events.CheckEntry(type));

    /// <summary>Pays what it still owes.</summary>
    protected virtual void OnSeasonOver()
    {
    }

    /// <summary>Clears what the season before has left.</summary>
    protected abstract void OnNewSeason();

    /// <summary>Nothing, where a day is like the next.</summary>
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
        if (GoBack(season => season.SeasonStartTime == start)) return;
        OnSeasonOver();
        PutAside();
        Collection.SeasonStartTime = start;
        OnNewSeason();
        SavePlayerCollection();
    }
}
