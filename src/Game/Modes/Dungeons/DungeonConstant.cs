namespace Dungeons;

public static class DungeonConstant
{
    public const int DEFAULT_LEVEL = 1;
    /// <summary>Number of waves in the dungeons that have several.</summary>
    public const int WAVES = 5;
    /// <summary>
    /// Least number of a dungeon's keys with which the player begins a day, and number of further keys a day that advertisements can bring.
    /// </summary>
    public const int REGEN_MAX_KEY = 2, REGEN_WATCH_AD_MAX = 2;
    /// <summary>The same two numbers for the forge, where a run takes longer than other battles.</summary>
    public const int REGEN_MAX_KEY_RING = 1, REGEN_WATCH_AD_MAX_RING = 1;

    /// <summary>Number of heroes who can sit on the forge's bench. They improve the ring.</summary>
    public const int RING_DUNGEON_SEATS = 5;
    public const int RING_DUNGEON_DEFAULT_FLOOR = 1, RING_DUNGEON_MAX_FLOOR = 15;
    /// <summary>Number of cards that each floor offers, and of times that an advertisement can replace them, without the club's bonus.</summary>
    public const int RING_DUNGEON_CARD_NUMBER = 3, RING_DUNGEON_WATCH_AD_REFRESH_CARD_MAX_NUMBER = 1;
}
