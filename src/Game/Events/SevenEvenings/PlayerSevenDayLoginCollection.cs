namespace SevenEvenings;

public sealed class PlayerSevenDayLoginCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("time_refresh")] public DateTime Day { get; set; }

    /// <summary>Index of the evening whose lamp was lit last, from 0 on. -1 before the first one.</summary>
    [CloudField("current_day_index_check_in")] public int CurrentDayIndexCheckIn { get; set; } = -1;

    /// <summary>Whether today's lamp is lit.</summary>
    [CloudField("is_check_in")] public bool IsCheckIn { get; set; }

    protected override void Mend() => CurrentDayIndexCheckIn = Math.Max(-1, CurrentDayIndexCheckIn);
}
