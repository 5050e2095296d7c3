namespace Skills;

/// <summary>The battle data of one skill, ready for its cast.</summary>
public struct SkillEffectDataMessage
{
    public int id;
    public SkillTarget skillTarget;
    /// <summary>Multiplier of the hero's attack for one hit.</summary>
    public float skillDamage;
    /// <summary>Seconds that the skill runs; if below 0, the skill ends itself.</summary>
    public float skillDuration;
    /// <summary>Seconds from one trigger to the next; for <see cref="Skill101"/>, the number of shots a second.</summary>
    public float skillInterval;
    public float skillCooldown;
    public IReadOnlyList<EffectData> effects;

    public SkillEffectDataMessage(in SkillEffectConfigCsv row, int level)
    {
        (id, skillTarget, skillDuration, skillInterval, skillCooldown) =
            (row.skillId, row.skillTarget, row.skillDuration, row.skillInterval, row.skillCooldown);
        skillDamage = row.skillDamage + row.enhanceSkillDamage * (level - 1);
        effects = [.. row.effects.Select(effect => effect.AtLevel(level))];
    }

    /// <summary>A signature skill does not grow with the hero's level.</summary>
    public SkillEffectDataMessage(in HeroSkillConfigCsv row) =>
        (id, skillTarget, skillDamage, skillDuration, skillInterval, skillCooldown, effects) =
        (row.id, row.skillTarget, row.skillDamage, row.skillDuration, row.skillInterval, row.skillCooldown, row.effects);

    public void SetSkillDamage(float value) => skillDamage = value;
    public void SetSkillCooldown(float value) => skillCooldown = value;

    /// <summary>Values for the skill's description, in the order of its placeholders.</summary>
    public readonly object[] GetParam() =>
    [
        skillDamage * 100, skillInterval, skillDuration,
        effects.Count == 0 ? 0 : effects[0].effectValue,
        effects.Count == 0 ? 0 : effects[0].effectDuration,
    ];
}

/// <summary>Published when a skill has been put into a slot or removed from one.</summary>
public readonly record struct EquipSkillMessage(int slotId, int skillId);
