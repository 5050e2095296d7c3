namespace SevenEvenings;

public sealed class PlayerSevenDayLoginCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("time_refresh")] public DateTime Day { get; set; }

    /// <summary>Index of the last evening whose gift was taken; -1 before the first.</summary>
    [CloudField("current_day_index_check_in")] public int CurrentDayIndexCheckIn { get; set; } = -1;

    /// <summary>Whether the player has taken today's gift.</summary>
    [CloudField("is_check_in")] public bool IsCheckIn { get; set; }

    protected override void Mend() => CurrentDayIndexCheckIn = Math.Max(-1, CurrentDayIndexCheckIn);
}
