namespace Effects;

/// <summary>Holds the passive effects of all features, except those of items, and reads them again when a feature reports a change.</summary>
public sealed class EffectService
{
    static readonly EffectSource[] s_sources = [.. Enum.GetValues<EffectSource>().Except(EffectSources.Items)];

    readonly Dictionary<EffectType, List<EffectData>> _effectByTypeMap = [];

    public EffectService()
    {
        InitEffectMap();
        foreach (var change in EffectSources.ChangesOf(s_sources)) this.Sub(change, ReloadEffects);
    }

    public void ReloadEffects()
    {
        InitEffectMap();
        this.Pub(MessageId.effect_passive_changed);
    }

    /// <summary>The effects of a type, in a new list that the caller may change.</summary>
    public List<EffectData> GetEffectData(EffectType effectType) => [.. Of(effectType)];

    public List<EffectData> GetEffectData(EffectTarget effectTarget, EffectType effectType) =>
        Of(effectType).FindAll(effect => effect.effectTarget == effectTarget);

    /// <summary>Applies the passive effects one by one, in the order in which they were read.</summary>
    public float GetCharacterAttackDistance(EffectTarget effectTarget, float baseAttackDistance) =>
        ApplyOneByOne(effectTarget, EffectType.attack_range, baseAttackDistance);

    /// <inheritdoc cref="GetCharacterAttackDistance"/>
    public float GetCharacterMoveSpeed(EffectTarget effectTarget, float baseSpeed) =>
        ApplyOneByOne(effectTarget, EffectType.move_speed, baseSpeed);

    public float GetBossBattleTime(float baseValue) => EffectHelper.CalculateEffectValue(baseValue, Of(EffectType.boss_battle_time));

    /// <summary>Returns the damage factor of a skill, after the effects on all skills and those on this one.</summary>
    public float GetAllSkillChangeAttack(float baseValue, int skillId)
    {
        var effects = GetEffectData(EffectType.all_skill_change_attack);
        effects.AddRange(Of(EffectType.skill_damage_change).Where(effect => effect.effectTargetId == skillId));
        return EffectHelper.CalculateEffectValue(baseValue, effects);
    }

    public float GetAllSkillsCooldownChange(float baseValue) =>
        EffectHelper.CalculateEffectValue(baseValue, Of(EffectType.all_skills_cooldown_change));

    List<EffectData> Of(EffectType effectType) => _effectByTypeMap.TryGetValue(effectType, out var effects) ? effects : [];

    float ApplyOneByOne(EffectTarget target, EffectType type, float value)
    {
        foreach (var effect in Of(type).Where(effect => effect.effectTarget == target))
            value = EffectHelper.CalculateEffectValue(value, effect.effectCalculation, effect.effectValue);
        return value;
    }

    void InitEffectMap()
    {
        _effectByTypeMap.Clear();
        foreach (var source in s_sources)
        {
            foreach (var effect in EffectSources.Read(source))
            {
                if (!_effectByTypeMap.TryGetValue(effect.effectType, out var effects)) _effectByTypeMap[effect.effectType] = effects = [];
                effects.Add(effect);
            }
        }
    }
}
