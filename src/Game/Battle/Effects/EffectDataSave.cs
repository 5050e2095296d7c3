namespace Effects;

/// <summary>Names of an effect's members in the cloud.</summary>
public static class EffectTag
{
    public const string EFFECT_TYPE = "effect_type";
    public const string EFFECT_TARGET = "effect_target";
    public const string EFFECT_CALCULATION = "effect_calculation";
    public const string EFFECT_TARGET_ID = "effect_target_id";
    public const string EFFECT_VALUE = "effect_value";
    public const string EFFECT_DURATION = "effect_duration";
    public const string EFFECT_INTERVAL = "effect_interval";
}

/// <summary>An effect as it is stored in the player's records.</summary>
public sealed class EffectDataSave
{
    [CloudField(EffectTag.EFFECT_TYPE)]
    public EffectType EffectType { get; set; }

    [CloudField(EffectTag.EFFECT_TARGET)]
    public EffectTarget EffectTarget { get; set; }

    [CloudField(EffectTag.EFFECT_CALCULATION)]
    public CalculationType EffectCalculation { get; set; }

    [CloudField(EffectTag.EFFECT_TARGET_ID)]
    public int EffectTargetId { get; set; }

    [CloudField(EffectTag.EFFECT_VALUE)]
    public float EffectValue { get; set; }

    [CloudField(EffectTag.EFFECT_DURATION)]
    public float EffectDuration { get; set; }

    [CloudField(EffectTag.EFFECT_INTERVAL)]
    public float EffectInterval { get; set; }

    public void InitData(in EffectData data) =>
        (EffectType, EffectTarget, EffectCalculation, EffectTargetId, EffectValue, EffectDuration, EffectInterval) =
        (data.effectType, data.effectTarget, data.effectCalculation, data.effectTargetId,
            data.effectValue, data.effectDuration, data.effectInterval);

    /// <summary>An effect with an unknown calculation, as from a damaged save, changes nothing.</summary>
    public EffectData ToEffectData() => new(
        EffectType, EffectValue, Enum.IsDefined(EffectCalculation) ? EffectCalculation : CalculationType.none,
        EffectTarget, EffectDuration, EffectInterval, EffectTargetId);

    /// <summary>The same effect without its duration and interval.</summary>
    public EffectDataSave Clone() => new()
    {
        EffectType = EffectType,
        EffectTarget = EffectTarget,
        EffectCalculation = EffectCalculation,
        EffectTargetId = EffectTargetId,
        EffectValue = EffectValue,
    };

    /// <summary>Returns a key that is equal for all effects on the same value.</summary>
    public (EffectType, EffectTarget, int) GetKey() => (EffectType, EffectTarget, EffectTargetId);
}
