namespace SevenEvenings;

public sealed class PlayerSevenDayLoginCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("time_refresh")] public DateTime Day { get; set; }

    /// <summary>The evening that was lit last, the first being 0; -1 before that.</summary>
    [CloudField("current_day_index_check_in")] public int CurrentDayIndexCheckIn { get; set; } = -1;

    /// <summary>Today's lamp burns.</summary>
    [CloudField("is_check_in")] public bool IsCheckIn { get; set; }

    protected override void Mend() => CurrentDayIndexCheckIn = Math.Max(-1, CurrentDayIndexCheckIn);
}
