namespace PlayerData;

/// <summary>A record with values that count for one day only.</summary>
public interface IDailyRecord
{
    /// <summary>Midnight at which the record's day began. A new record has no day yet, so <c>OnNewDay</c> is called for it, too.</summary>
    DateTime Day { get; set; }
}

/// <summary>A service with values that start again each day, such as keys and tasks. Callers need not check for a new day.</summary>
public abstract class DailyServiceBase<T> : PlayerServiceBase<T> where T : BasePlayerComponent, IDailyRecord, new()
{
    protected DailyServiceBase()
    {
        // Runs before the views show the values of the new day.
        this.Sub(MessageId.new_day, CheckNewDay, MessagePriority.HIGHEST);
        // Runs after all services have taken over their records.
        this.Sub(MessageId.select_snapshot_finish, CheckNewDay, MessagePriority.MEDIUM);
        this.Sub(MessageId.player_save_load_finish_loading_data, CheckNewDay, MessagePriority.MEDIUM);
    }

    public sealed override void CreateOrLoadPlayerCollection()
    {
        base.CreateOrLoadPlayerCollection();
        CheckNewDay();
    }

    /// <summary>Resets the values of the day. The rest of the service's constructor may not have run yet.</summary>
    protected abstract void OnNewDay();

    private protected void CheckNewDay()
    {
        if (!TimeService.IsOnNewDay(Collection.Day)) return;
        Collection.Day = TimeService.TodayMidnight;
        OnNewDay();
        SavePlayerCollection();
    }
}
