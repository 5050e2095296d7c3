namespace Player;

public static class HeroConstant
{
    public const int HERO_LEVEL_DEFAULT = 1;
    public const int HERO_LEVEL_MAX = 200;
    /// <summary>The hero of a new player, unless the remote configuration names another.</summary>
    public const int HERO_DEFAULT = 101;
    public const int HERO_EXP_PER_ENHANCE = 50;
    public const int EXP_SHARD_NEED_PER_ENHANCE = 1;
    /// <summary>The highest chance that a hero dodges a blow.</summary>
    public const float HERO_DODGE_MAX = 0.75f;
    /// <summary>Levels up to this one give mastery points, those above it ascension points.</summary>
    public const int MASTERY_LEVEL_MAX = 100;
}
