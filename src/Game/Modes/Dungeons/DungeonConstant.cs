namespace Dungeons;

public static class DungeonConstant
{
    public const int DEFAULT_LEVEL = 1;
    /// <summary>In the dungeons that have several.</summary>
    public const int WAVES = 5;
    /// <summary>How many keys of a dungeon a new day brings at least, and how many more advertisements can pay.</summary>
    public const int REGEN_MAX_KEY = 2, REGEN_WATCH_AD_MAX = 2;
    /// <summary>The same of the forge, where one stays longer.</summary>
    public const int REGEN_MAX_KEY_RING = 1, REGEN_WATCH_AD_MAX_RING = 1;

    /// <summary>On the bench beside the fire.</summary>
    public const int RING_DUNGEON_SEATS = 5;
    public const int RING_DUNGEON_DEFAULT_FLOOR = 1, RING_DUNGEON_MAX_FLOOR = 15;
    /// <summary>So many are offered on each floor, and so often others in their place.</summary>
    public const int RING_DUNGEON_CARD_NUMBER = 3, RING_DUNGEON_WATCH_AD_REFRESH_CARD_MAX_NUMBER = 1;
}
