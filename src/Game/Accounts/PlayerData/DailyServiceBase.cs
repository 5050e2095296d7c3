namespace PlayerData;

/// <summary>A record of which something counts for one day only.</summary>
public interface IDailyRecord
{
    /// <summary>Midnight of the day to which it belongs. A new record belongs to none, so that its first day begins too.</summary>
    DateTime Day { get; set; }
}

/// <summary>A service that begins something anew each day: films, keys, tasks. Nobody has to ask whether the day is over.</summary>
public abstract class DailyServiceBase<T> : PlayerServiceBase<T> where T : BasePlayerComponent, IDailyRecord, new()
{
    protected DailyServiceBase()
    {
        // Before the views show what there is.
        this.Sub(MessageId.new_day, CheckNewDay, MessagePriority.HIGHEST);
        // When the other services have taken up their records too.
        this.Sub(MessageId.select_snapshot_finish, CheckNewDay, MessagePriority.MEDIUM);
        this.Sub(MessageId.player_save_load_finish_loading_data, CheckNewDay, MessagePriority.MEDIUM);
    }

    public sealed override void CreateOrLoadPlayerCollection()
    {
        base.CreateOrLoadPlayerCollection();
        CheckNewDay();
    }

    /// <summary>
    /// Resets what counts for one day. Called at midnight, and when the player comes back on another day: then the rest of the constructor
    /// has yet to run.
    /// </summary>
    protected abstract void OnNewDay();

    private protected void CheckNewDay()
    {
        if (!TimeService.IsOnNewDay(Collection.Day)) return;
        Collection.Day = TimeService.TodayMidnight;
        OnNewDay();
        SavePlayerCollection();
    }
}
