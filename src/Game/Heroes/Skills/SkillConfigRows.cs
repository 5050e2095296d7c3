namespace Skills;

public enum SkillTarget
{
    none = 0,
    aoe = 1,
    single = 2,
}

/// <summary>What a skill does in battle.</summary>
/// <param name="skillDamage">Multiplier of the hero's attack.</param>
/// <param name="enhanceSkillDamage">Added with every level above the first.</param>
/// <param name="skillDuration">Below 0: until something ends it.</param>
public readonly record struct SkillEffectConfigCsv(
    int skillId, SkillTarget skillTarget, float skillDamage, float enhanceSkillDamage, float skillDuration, float skillInterval,
    float skillCooldown, SkillEffectDataCsv[] effects);

/// <param name="enhanceEffectValue">Added with every level above the first.</param>
public readonly record struct SkillEffectDataCsv(
    EffectType effectType, EffectTarget effectTarget, float effectValue, float enhanceEffectValue, CalculationType effectCalculation,
    float effectDuration, float effectInterval, int effectTargetId)
{
    /// <summary>From the economy's <c>{"attack": 0.25, "perLevel": 0.005, "duration": 8}</c>.</summary>
    internal static SkillEffectDataCsv Read(Dictionary<string, float> numbers)
    {
        var (kind, value) = numbers.First();
        var effect = Curves.Effect(kind);
        // What would help the hero for ever runs on the one who casts it.
        var target = (EffectTarget)effect.Target == EffectTarget.hero ? EffectTarget.self : (EffectTarget)effect.Target;
        return new SkillEffectDataCsv((EffectType)effect.EffectType, target, value, numbers.GetValueOrDefault("perLevel"),
            (CalculationType)effect.Calculation, numbers["duration"], 0, effect.TargetId);
    }

    public EffectData AtLevel(int level) => new(
        effectType, effectValue + enhanceEffectValue * (level - 1), effectCalculation, effectTarget, effectDuration, effectInterval,
        effectTargetId);
}
