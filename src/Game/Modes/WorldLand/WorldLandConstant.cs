namespace WorldLand;

public static class WorldLandConstant
{
    /// <summary>The land that every player has from the beginning.</summary>
    public const int LAND_ID_UNLOCK_DEFAULT = 1;
    public const int WORLD_LEVEL_DEFAULT = 0;
    public const int LAND_LEVEL_DEFAULT = 0;
    public const int LAND_LEVEL_MAX = 100;
    public const int HERO_BINDING_NONE = -1;

    /// <summary>Seconds of one round of gathering soul.</summary>
    public const float IDLE_REWARD_TIME_LOOP = 5;
    /// <summary>Rounds that fill a land's store, unless a pack has enlarged it.</summary>
    public const int MAX_STORAGE_ROUND = 1440;
    public const float TOTAL_MAX_IDLE_TIME = MAX_STORAGE_ROUND * IDLE_REWARD_TIME_LOOP;

    /// <summary>Collected soul that gives the world one point of experience.</summary>
    public const float SOUL_CONVERT_MULTIPLIER = 10;
}

/// <summary>The heroes' trades. In each land, heroes of one trade gather more soul.</summary>
public enum WorldLandClass { guardian, scout, adventurer }
