namespace PlayerData;

/// <summary>A feature's service, which owns one of the player's records.</summary>
public abstract class PlayerServiceBase
{
    protected PlayerServiceBase()
    {
        this.Sub(MessageId.select_snapshot_finish, UpdatePlayerCollection, MessagePriority.HIGHEST);
        this.Sub(MessageId.player_save_load_finish_loading_data, UpdatePlayerCollection, MessagePriority.HIGHEST);
    }

    public abstract void CreateOrLoadPlayerCollection();

    /// <summary>Saves the record within seconds. Call this after every change.</summary>
    public abstract void SavePlayerCollection();

    /// <summary>Takes over the record that has just been loaded, or that the player has chosen.</summary>
    public abstract void UpdatePlayerCollection();
}

/// <summary>
/// Base of most services. Such a service loads its tables, calls <see cref="CreateOrLoadPlayerCollection"/> and then does its own set-up, all in its
/// constructor.
/// </summary>
public abstract class PlayerServiceBase<T> : PlayerServiceBase where T : BasePlayerComponent, new()
{
    protected PlayerServiceBase() => this.Sub<TimeSpan>(MessageId.clock_set_back, CheckDates, MessagePriority.HIGHEST);

    protected T Collection { get; private set; } = null!;

    static SaveLoadService<T> Saves => Singleton.Of<PlayerSaveLoadService>().Of<T>();

    public override void CreateOrLoadPlayerCollection()
    {
        if (Collection == null) UseRecord(Saves.GetOrCreate(CreateCollection));
    }

    public override void SavePlayerCollection() => Saves.SaveData(Collection);

    public override void UpdatePlayerCollection() => UseRecord(Saves.GetOrCreate(CreateCollection));

    /// <summary>Creates the record of a player who has none yet.</summary>
    protected virtual T CreateCollection() => new() { PlayerId = PlayerService.PlayerAuthService.GetPlayerId() };

    /// <summary>
    /// Corrects the dates of the record by the rules of <see cref="StoredDates"/>. The day of an <see cref="IDailyRecord"/> is correct already.
    /// The rest of the service's constructor may not have run yet.
    /// </summary>
    protected virtual void KeepDates(StoredDates dates)
    {
    }

    private protected void UseRecord(T record)
    {
        Collection = record;
        CheckDates(TimeSpan.Zero);
    }

    void CheckDates(TimeSpan back)
    {
        var dates = new StoredDates(back);
        if (Collection is IDailyRecord daily) daily.Day = dates.AtMost(daily.Day, TimeService.TodayMidnight);
        KeepDates(dates);
        if (dates.HaveChanged) SavePlayerCollection();
    }
}
