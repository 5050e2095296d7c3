namespace Campaign;

/// <summary>The difficulties of the road, which the player knows as hours of the night. The names are keys of texts.</summary>
public enum CampaignDifficultLevel
{
    endless = -1,
    easy = 0,
    normal = 1,
    hard = 2,
    expert = 3,
    nightmare = 4,
    insane = 5,
    hellish = 6,
    impossible = 7,
    godlike = 8,
    legendary = 9,
}

public enum CampaignRewardState
{
    LOCK = 0,
    CLAIMED_ALL = 1,
    CAN_CLAIM = 2,
}

public static class CampaignConstant
{
    public const int LEVEL_MIN = 1;
    public const int LEVEL_MEDIUM_MAX = 10;
    public const int LEVEL_MINI_MAX = 10;

    public const int WAVE_MIN = 1;
    public const int WAVE_MAX = 4;
    public const int WAVE_BOSS = -1;
    /// <summary>The endless waves between a lost boss fight and the next challenge.</summary>
    public const int WAVE_LOOP = -2;

    /// <summary>Seconds, without bonuses.</summary>
    public const float BOSS_FIGHT_TIME = 45;
    /// <summary>Seconds between two reports of the gold earned during <see cref="WAVE_LOOP"/>.</summary>
    public const float IDLE_EARN_TRACKING_UPDATE = 120;
}
