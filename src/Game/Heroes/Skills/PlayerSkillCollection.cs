using System.Text.Json.Serialization;
using Collectibles;

namespace Skills;

/// <summary>Names under which the player's skills are stored in the cloud.</summary>
public static class SkillTag
{
    public const string SKILL_OWNED = "skill_owned";
    public const string AUTO_SKILL = "auto_skill";
    public const string SKILL_SLOT = "skill_slot";
    public const string SLOT = "slot";
    public const string SKILL_ID = "skill_id";
}

public sealed class PlayerSkill : CollectibleItem
{
    [CloudField(SkillTag.SKILL_ID), CloudKey]
    public int SkillId { get; set; }

    [JsonIgnore]
    public override int Id { get => SkillId; set => SkillId = value; }
}

/// <summary>A slot of the skill bar, with its skill.</summary>
public sealed class PlayerSkillSlot
{
    [CloudField(SkillTag.SLOT), CloudKey]
    public int SkillSlot { get; set; }

    [CloudField(SkillTag.SKILL_ID)]
    public int SkillId { get; set; }
}

/// <summary>The player's skills, and which of them are equipped.</summary>
public sealed class PlayerSkillCollection : BasePlayerComponent
{
    [CloudField(SkillTag.SKILL_OWNED)]
    public Dictionary<int, PlayerSkill> SkillOwned { get; set; } = [];

    /// <summary>Skills by slot. A slot that was never used has no entry.</summary>
    [CloudField(SkillTag.SKILL_SLOT)]
    public Dictionary<int, PlayerSkillSlot> SkillSlots { get; set; } = [];

    /// <summary>Whether skills are cast automatically.</summary>
    [CloudField(SkillTag.AUTO_SKILL)]
    public bool AutoSkill { get; set; } = true;

    protected override void Mend()
    {
        Singleton.Of<LoadResourceService>().LoadCsv<SkillConfigData>().Mend(SkillOwned);
        foreach (var slot in SkillSlots.Values.Where(slot => !SkillOwned.ContainsKey(slot.SkillId))) slot.SkillId = SkillConstant.SKILL_NONE;
    }
}
