namespace SevenEvenings;

public sealed class PlayerSevenDayLoginCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("time_refresh")] public DateTime Day { get; set; }

    /// <summary>Index of the evening that was lit last, from 0. Before the first one it is -1.</summary>
    [CloudField("current_day_index_check_in")] public int CurrentDayIndexCheckIn { get; set; } = -1;

    /// <summary>Today's lamp burns.</summary>
    [CloudField("is_check_in")] public bool IsCheckIn { get; set; }

    protected override void Mend() => CurrentDayIndexCheckIn = Math.Max(-1, CurrentDayIndexCheckIn);
}
