using Collectibles;

namespace Skills;

public static class SkillConstant
{
    /// <summary>Skill id of an empty slot.</summary>
    public const int SKILL_NONE = CollectibleKind.None;
    public const int SKILL_SLOT_START = 1;
    public const int SKILL_SLOT_MAX = 6;
    /// <summary>Smallest share of a skill's cooldown that effects can leave.</summary>
    public const float SHORTEST_COOLDOWN = 0.2f;
}
