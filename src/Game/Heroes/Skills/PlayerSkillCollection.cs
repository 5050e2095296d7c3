namespace Skills;

/// <summary>The stored names of the player's skills.</summary>
public static class SkillTag
{
    public const string SKILL_OWNED = "skill_owned";
    public const string AUTO_SKILL = "auto_skill";
    public const string SKILL_SLOT = "skill_slot";
    public const string SLOT = "slot";
    public const string SKILL_ID = "skill_id";
}

/// <summary>A skill that the player owns.</summary>
public sealed class PlayerSkill
{
    [CloudField(SkillTag.SKILL_ID), CloudKey]
    public int SkillId { get; set; }

    /// <summary>Copies that are not spent yet.</summary>
    [CloudField(PlayerTag.NUMBER)]
    public int Number { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; }
}

/// <summary>A place in which a skill is taken along.</summary>
public sealed class PlayerSkillSlot
{
    [CloudField(SkillTag.SLOT), CloudKey]
    public int SkillSlot { get; set; }

    [CloudField(SkillTag.SKILL_ID)]
    public int SkillId { get; set; }
}

/// <summary>The player's skills and which of them are taken along. A skill is in one slot at most.</summary>
public sealed class PlayerSkillCollection : BasePlayerComponent
{
    public PlayerSkillCollection() => CompleteSlots();

    [CloudField(SkillTag.SKILL_OWNED)]
    public Dictionary<int, PlayerSkill> SkillOwned { get; set; } = [];

    [CloudField(SkillTag.SKILL_SLOT)]
    public Dictionary<int, PlayerSkillSlot> SkillSlots { get; set; } = [];

    /// <summary>Skills are cast by themselves.</summary>
    [CloudField(SkillTag.AUTO_SKILL)]
    public bool AutoSkill { get; set; } = true;

    static IEnumerable<int> AllSlots =>
        Enumerable.Range(SkillConstant.SKILL_SLOT_START, SkillConstant.SKILL_SLOT_MAX - SkillConstant.SKILL_SLOT_START + 1);

    /// <summary>A stored record may lack slots; a skill could never be put there again.</summary>
    public void CompleteSlots() => SkillSlots = AllSlots.ToDictionary(slot => slot, slot => SkillSlots.GetValueOrDefault(slot)
        ?? new PlayerSkillSlot { SkillSlot = slot, SkillId = SkillConstant.SKILL_NONE });

    public bool GetAutoSkill() => AutoSkill;
    public void SetAutoSkill(bool isAuto) => AutoSkill = isAuto;

    public int GetSkillNumber(int skillId) => SkillOwned.GetValueOrDefault(skillId)?.Number ?? 0;
    public int GetSkillLevel(int skillId) => SkillOwned.GetValueOrDefault(skillId)?.Level ?? SkillConstant.SKILL_LEVEL_DEFAULT;
    public List<int> GetAllOwnedSkillId() => [.. SkillOwned.Keys];
    public bool IsSkillOwned(int skillId) => SkillOwned.ContainsKey(skillId);

    public Dictionary<int, int> GetSkillSlots() => SkillSlots.ToDictionary(slot => slot.Key, slot => slot.Value.SkillId);
    public int GetSkillInSlot(int slot) => SkillSlots.GetValueOrDefault(slot)?.SkillId ?? SkillConstant.SKILL_NONE;
    public bool IsSkillEquipped(int skillId) => SkillSlots.Values.Any(slot => slot.SkillId == skillId);
    public bool IsHaveSkillEquipped() => SkillSlots.Values.Any(slot => slot.SkillId != SkillConstant.SKILL_NONE);

    public void AddSkill(int skillId, int number)
    {
        if (SkillOwned.TryGetValue(skillId, out var skill)) skill.Number += number;
        else SkillOwned[skillId] = new PlayerSkill { SkillId = skillId, Number = number, Level = SkillConstant.SKILL_LEVEL_DEFAULT };
    }

    public void OnEnhanceSkill(int skillId, int levelAdd, int fragmentsSpent)
    {
        if (!SkillOwned.TryGetValue(skillId, out var skill)) return;
        skill.Level += levelAdd;
        skill.Number = Math.Max(0, skill.Number - fragmentsSpent);
    }

    public void EquipSkill(int skillId, int skillSlot)
    {
        if (IsSkillOwned(skillId) && SkillSlots.TryGetValue(skillSlot, out var slot)) slot.SkillId = skillId;
    }

    /// <param name="slotId">Where it was; -1 when it was in none.</param>
    public void UnEquipSkill(int skillId, out int slotId)
    {
        var slot = SkillSlots.Values.FirstOrDefault(slot => slot.SkillId == skillId);
        slotId = slot?.SkillSlot ?? -1;
        if (slot != null) slot.SkillId = SkillConstant.SKILL_NONE;
    }

    public void UnEquipAllSkill()
    {
        foreach (var slot in SkillSlots.Values) slot.SkillId = SkillConstant.SKILL_NONE;
    }

    /// <summary>Turns copies of one skill into copies of another.</summary>
    public void FuseSkill(int fusedId, int copiesLeft, int newId, int newCopies)
    {
        if (!SkillOwned.TryGetValue(fusedId, out var fused)) return;
        fused.Number = copiesLeft;
        AddSkill(newId, newCopies);
    }
}
