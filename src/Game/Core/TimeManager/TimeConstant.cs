namespace TimeManager;

public static class TimeConstant
{
    public const float TIME_STEP_IN_GAME = 0.25f;
    public const float TIME_STEP_REAL_TIME = 1;
    public const long SECONDS_OF_ONE_DAY = 86400;
    public const long SECONDS_OF_ONE_CENTURY = 36525 * SECONDS_OF_ONE_DAY;
    public const float TIME_TO_SYNC = 3600;
    public static readonly DateTime TimeBase = DateTime.UnixEpoch;

    /// <summary>First day of the game's existence. A clock that shows an earlier date is behind.</summary>
    public static readonly DateTime FirstDay = new(2026, 12, 25, 0, 0, 0, DateTimeKind.Utc);
}
