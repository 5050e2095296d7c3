namespace Dungeons;

public static class DungeonConstant
{
    public const int DEFAULT_LEVEL = 1;
    /// <summary>Number of waves in the dungeons that have several.</summary>
    public const int WAVES = 5;
    /// <summary>Number to which the keys are refilled each day, and number of further keys a day from advertisements.</summary>
    public const int REGEN_MAX_KEY = 2, REGEN_WATCH_AD_MAX = 2;
    /// <summary>The same two numbers for the forge, where a run takes longer.</summary>
    public const int REGEN_MAX_KEY_RING = 1, REGEN_WATCH_AD_MAX_RING = 1;

    /// <summary>Number of heroes on the forge's bench, who improve the ring.</summary>
    public const int RING_DUNGEON_SEATS = 5;
    public const int RING_DUNGEON_DEFAULT_FLOOR = 1, RING_DUNGEON_MAX_FLOOR = 15;
    /// <summary>Number of cards on each floor, and of times that an advertisement can replace them.</summary>
    public const int RING_DUNGEON_CARD_NUMBER = 3, RING_DUNGEON_WATCH_AD_REFRESH_CARD_MAX_NUMBER = 1;
}
