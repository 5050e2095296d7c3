namespace Events;

/// <summary>The record of a live event. Its data belongs to one season.</summary>
public interface IEventRecord : ISeasonRecord
{
    /// <summary>Time at which the season of this record began.</summary>
    DateTime SeasonStartTime { get; set; }
}

/// <summary>
/// The service of a live event. A season may begin or end at any time, even while the player is in the event. So check <see cref="IsRunning"/> before
/// you show, count or pay anything: it also switches to the record of the season that is running now.
/// </summary>
public abstract class LiveEventService<T>(EventType type, FeatureType feature) : SeasonServiceBase<T> where T : BasePlayerComponent, IEventRecord, new()
{
    /// <summary>Whether the event is running, and unlocked for this player.</summary>
    public bool IsRunning => OnCalculateEvent().IsSuccess && IsUnlocked;

    protected bool IsUnlocked => PlayerService.UnlockFeatureService.IsUnlocked(feature);

    /// <summary>Whether a season is running. Works without a network, since the player makes progress in the event offline, too.</summary>
    protected bool IsInSeason => FollowSeason(Events.CheckSeason(type)).IsSuccess;

    static EventService Events => PlayerService.EventService;

    /// <summary>
    /// Whether the player can enter the event, or why not. If a new season has begun, first calls <see cref="OnSeasonOver"/> and clears the record.
    /// </summary>
    public ResultCode OnCalculateEvent() => FollowSeason(Events.CheckEntry(type));

    /// <summary>Does nothing. Events override this to grant gifts that the player earned in the last season but didn't take.</summary>
    protected virtual void OnSeasonOver()
    {
    }

    /// <summary>Clears the data of the last season.</summary>
    protected abstract void OnNewSeason();

    /// <summary>Does nothing. Events with data that counts for one day override this.</summary>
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
