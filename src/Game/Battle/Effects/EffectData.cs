namespace Effects;

/// <summary>
/// One modifier: a passive bonus that a feature grants, or a buff that runs on a fighter for a while. Percentages are stored as fractions:
/// 0.1 is 10 %.
/// </summary>
public partial struct EffectData(
    EffectType effectType,
    float effectValue,
    CalculationType calculationType,
    EffectTarget effectTarget,
    float effectDuration = EffectConstant.DURATION_ENDLESS,
    float effectInterval = 0,
    int effectTargetId = 0)
{
    public EffectType effectType = effectType;
    public EffectTarget effectTarget = effectTarget;
    public float effectValue = effectValue;
    public CalculationType effectCalculation = calculationType;
    /// <summary>Seconds for which a timed effect runs. With <see cref="EffectConstant.DURATION_ENDLESS"/> it runs until it is removed.</summary>
    public float effectDuration = effectDuration;
    /// <summary>Seconds between the repeated triggers of a timed effect; 0 for none.</summary>
    public float effectInterval = effectInterval;
    /// <summary>Id of a stat, skill or kind of pet, depending on the <see cref="EffectType"/>.</summary>
    public int effectTargetId = effectTargetId;

    public void ChangeEffectValue(float newEffectValue) => effectValue = newEffectValue;
}
