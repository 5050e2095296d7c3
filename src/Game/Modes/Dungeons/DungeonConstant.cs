namespace Dungeons;

public static class DungeonConstant
{
    public const int DEFAULT_LEVEL = 1;
    /// <summary>In the dungeons that have several.</summary>
    public const int WAVES = 5;
    /// <summary>How many keys of a dungeon a new day brings at least, and how many more advertisements can pay.</summary>
    public const int REGEN_MAX_KEY = 2, REGEN_WATCH_AD_MAX = 2;
}
