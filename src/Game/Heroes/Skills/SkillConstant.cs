namespace Skills;

public static class SkillConstant
{
    public const int SKILL_LEVEL_DEFAULT = 1;
    public const int SKILL_MAX_LEVEL = 100;
    /// <summary>The skill of an empty slot.</summary>
    public const int SKILL_NONE = -1;
    public const int SKILL_SLOT_START = 1;
    public const int SKILL_SLOT_MAX = 6;
    /// <summary>Copies that fuse into one of the next skill.</summary>
    public const int SKILL_FUSE_NUMBER = 5;
    /// <summary>The share of a cooldown that nothing takes away.</summary>
    public const float SHORTEST_COOLDOWN = 0.2f;
}
