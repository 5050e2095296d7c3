namespace Effects;

/// <summary>
/// Applies effects to a value: amounts of the same <see cref="CalculationType"/> are combined, then the types are applied in the order of
/// the enum. The order of the effects does not matter. Callers pass only effects on that value.
/// </summary>
public static class EffectHelper
{
    public static BigNumber CalculateEffectValue(in BigNumber valueBase, IReadOnlyList<EffectData> effects) =>
        CalculateEffectValue(valueBase, new EffectSum(effects));

    public static BigNumber CalculateEffectValue(in BigNumber valueBase, in EffectSum effects)
    {
        var value = valueBase;
        if (effects.Has(CalculationType.add)) value += BigNumber.Normal(effects[CalculationType.add]);
        if (effects.Has(CalculationType.sub)) value -= BigNumber.Normal(effects[CalculationType.sub]);
        if (effects.Has(CalculationType.multiply_percent)) value *= effects[CalculationType.multiply_percent];
        if (effects.Has(CalculationType.multiply_add)) value += value * effects[CalculationType.multiply_add];
        if (effects.Has(CalculationType.multiply_sub)) value -= value * effects[CalculationType.multiply_sub];
        if (effects.Has(CalculationType.multiply_each)) value += value * effects[CalculationType.multiply_each];
        return value;
    }

    public static float CalculateEffectValue(float valueBase, IReadOnlyList<EffectData> effects) =>
        CalculateEffectValue(valueBase, new EffectSum(effects));

    /// <summary>
    /// Applies effects to a number. <see cref="CalculationType.multiply_sub"/> stops at 0, but <see cref="CalculationType.sub"/> can make
    /// the number negative.
    /// </summary>
    public static float CalculateEffectValue(float valueBase, in EffectSum effects)
    {
        float value = valueBase;
        for (var kind = CalculationType.add; kind <= CalculationType.multiply_each; kind++)
            if (effects.Has(kind)) value = CalculateEffectValue(value, kind, effects[kind]);
        return value;
    }

    public static float CalculateEffectValue(float valueBase, CalculationType calculationType, float amount) => calculationType switch
    {
        CalculationType.add => valueBase + amount,
        CalculationType.sub => valueBase - amount,
        CalculationType.multiply_percent => valueBase * amount,
        CalculationType.multiply_add or CalculationType.multiply_each => valueBase + valueBase * amount,
        CalculationType.multiply_sub => Math.Max(0, valueBase - valueBase * amount),
        _ => valueBase,
    };

    /// <summary>New stats with every effect applied to the stat which its target id names.</summary>
    public static Stats GetStatChangeFromEffects(IReadOnlyList<EffectData> effects, Stats baseStats)
    {
        var changed = new Stats(baseStats);
        var sums = new Dictionary<StatType, EffectSum>();
        foreach (var effect in effects)
        {
            var sum = sums.GetValueOrDefault((StatType)effect.effectTargetId);
            sum.Add(effect.effectCalculation, effect.effectValue);
            sums[(StatType)effect.effectTargetId] = sum;
        }
        foreach (var (stat, sum) in sums) changed.ReplaceStat(stat, CalculateEffectValue(changed.GetStat(stat), sum));
        return changed;
    }

    /// <summary>Combines all effects on the same value into one, which has the calculation of the first.</summary>
    public static List<EffectDataSave> CombineEffects(IEnumerable<EffectDataSave> effectDataSaves)
    {
        var combined = new OrderedDictionary<(EffectType, EffectTarget, int), EffectDataSave>();
        foreach (var effect in effectDataSaves)
        {
            if (!combined.TryGetValue(effect.GetKey(), out var first)) combined.Add(effect.GetKey(), effect.Clone());
            else first.EffectValue = EffectSum.Join(first.EffectCalculation, first.EffectValue, effect.EffectValue);
        }
        return [.. combined.Values];
    }

    /// <summary>Whether effects of this type work only as passive bonuses, such as those of a worn ring. As timed effects they do nothing.</summary>
    public static bool IsOnlyLasting(EffectType effectType) => CreateAndGetEffect(effectType) is PassiveEffect;

    /// <summary>A new timed effect of that type; null for a type that cannot run on a fighter.</summary>
    public static EffectBase? CreateAndGetEffect(EffectType effectType) => effectType switch
    {
        EffectType.stat_change => new EffectStatChange(),
        EffectType.base_stat_change => new EffectBaseStatChange(),
        EffectType.pet_stat_change => new EffectPetStatChange(),
        EffectType.cooldown_all_skills => new EffectCooldownAllSkills(),
        EffectType.regen_health => new EffectRegenHealth(),
        EffectType.attack_range => new EffectAttackRange(),
        EffectType.campaign_gold_earn => new EffectCampaignGoldEarn(),
        EffectType.hero_dodge => new EffectHeroDodge(),
        EffectType.cooldown_longest_skill => new EffectCooldownLongestSkill(),
        EffectType.pet_type_attack_speed_change => new EffectPetTypeAttackSpeedChange(),
        EffectType.pet_type_attack_change => new EffectPetTypeAttackChange(),
        EffectType.ring_rarity_up or EffectType.use_skill or EffectType.use_skill_type => null,
        _ => new PassiveEffect(effectType),
    };
}
