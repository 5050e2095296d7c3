namespace Skills;

public enum SkillTarget
{
    none = 0,
    aoe = 1,
    single = 2,
}

/// <summary>What a skill does in battle.</summary>
/// <param name="skillDamage">Multiplier of the hero's attack.</param>
/// <param name="enhanceSkillDamage">Growth of the multiplier per level.</param>
/// <param name="skillDuration">Seconds that the skill runs; if below 0, the skill ends itself.</param>
public readonly record struct SkillEffectConfigCsv(
    int skillId, SkillTarget skillTarget, float skillDamage, float enhanceSkillDamage, float skillDuration, float skillInterval,
    float skillCooldown, SkillEffectDataCsv[] effects);

/// <param name="enhanceEffectValue">Growth of the effect's value per level.</param>
public readonly record struct SkillEffectDataCsv(EffectData effect, float enhanceEffectValue)
{
    /// <summary>Reads an effect of curves.json, such as <c>{"attack": 0.25, "perLevel": 0.005, "duration": 8}</c>.</summary>
    internal static SkillEffectDataCsv Read(Dictionary<string, float> numbers)
    {
        var (kind, value) = numbers.First();
        var effect = Curves.Effect(kind, value) with { effectDuration = numbers["duration"] };
        // The target "hero" is for permanent effects; a skill's temporary effect is for the caster.
        if (effect.effectTarget == EffectTarget.hero) effect.effectTarget = EffectTarget.self;
        return new SkillEffectDataCsv(effect, numbers.GetValueOrDefault("perLevel"));
    }

    public EffectData AtLevel(int level) => effect with { effectValue = effect.effectValue + enhanceEffectValue * (level - 1) };
}
