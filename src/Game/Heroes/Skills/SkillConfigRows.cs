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
/// <param name="skillDuration">Seconds that the skill executes; if below 0, the skill itself decides when it ends.</param>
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
        // The target "hero" is for permanent effects. A skill's effect lasts only for a time, so its target is the caster.
        if (effect.effectTarget == EffectTarget.hero) effect.effectTarget = EffectTarget.self;
        return new SkillEffectDataCsv(effect, numbers.GetValueOrDefault("perLevel"));
    }

    public EffectData AtLevel(int level) => effect with { effectValue = effect.effectValue + enhanceEffectValue * (level - 1) };
}
