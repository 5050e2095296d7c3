using Collectibles;

namespace Skills;

public static class SkillConstant
{
    /// <summary>Skill id of an empty slot.</summary>
    public const int SKILL_NONE = CollectibleKind.None;
    public const int SKILL_SLOT_START = 1;
    public const int SKILL_SLOT_MAX = 6;
    /// <summary>Shortest cooldown that effects can give a skill, as a share of its cooldown in the table.</summary>
    public const float SHORTEST_COOLDOWN = 0.2f;
}
