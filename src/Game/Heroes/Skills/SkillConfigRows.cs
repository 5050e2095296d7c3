namespace Skills;

public enum SkillTarget
{
    none = 0,
    aoe = 1,
    single = 2,
}

/// <summary>What a skill does in battle.</summary>
/// <param name="skillDamage">Multiplier of the hero's attack.</param>
/// <param name="enhanceSkillDamage">Amount by which the multiplier grows with every level above the first.</param>
/// <param name="skillDuration">Seconds that the skill executes; if below 0, until something ends it.</param>
public readonly record struct SkillEffectConfigCsv(
    int skillId, SkillTarget skillTarget, float skillDamage, float enhanceSkillDamage, float skillDuration, float skillInterval,
    float skillCooldown, SkillEffectDataCsv[] effects);

/// <param name="enhanceEffectValue">Amount by which the effect's value grows with every level above the first.</param>
public readonly record struct SkillEffectDataCsv(EffectData effect, float enhanceEffectValue)
{
    /// <summary>Reads an effect of curves.json, such as <c>{"attack": 0.25, "perLevel": 0.005, "duration": 8}</c>.</summary>
    internal static SkillEffectDataCsv Read(Dictionary<string, float> numbers)
    {
        var (kind, value) = numbers.First();
        var effect = Curves.Effect(kind, value) with { effectDuration = numbers["duration"] };
        // An effect with the target "hero" would last for ever. In a skill, its target is the caster, for the duration of the effect.
        if (effect.effectTarget == EffectTarget.hero) effect.effectTarget = EffectTarget.self;
        return new SkillEffectDataCsv(effect, numbers.GetValueOrDefault("perLevel"));
    }

    public EffectData AtLevel(int level) => effect with { effectValue = effect.effectValue + enhanceEffectValue * (level - 1) };
}
