using System.Runtime.CompilerServices;

namespace Effects;

/// <summary>The amounts of several effects on one value, combined for each <see cref="CalculationType"/>.</summary>
public struct EffectSum
{
    /// <summary>Largest amount that counts as a rounding error when effects have been removed.</summary>
    const float Rest = 1e-6f;

    [InlineArray((int)CalculationType.multiply_each + 1)]
    struct Amounts
    {
        float _first;
    }

    Amounts _amounts;
    int _kinds;

    public EffectSum(IReadOnlyList<EffectData> effects)
    {
        for (int i = 0; i < effects.Count; i++) Add(effects[i].effectCalculation, effects[i].effectValue);
    }

    public readonly bool IsEmpty => _kinds == 0;

    public readonly bool Has(CalculationType calculation) => (_kinds & 1 << (int)calculation) != 0;

    /// <summary>Combined amount of a calculation type; 0 if there is none.</summary>
    public readonly float this[CalculationType calculation] => _amounts[(int)calculation];

    /// <summary>Combines two amounts of the same calculation type.</summary>
    public static float Join(CalculationType calculation, float one, float other) =>
        calculation == CalculationType.multiply_each ? one + other + one * other : one + other;

    public void Add(CalculationType calculation, float amount)
    {
        _amounts[(int)calculation] = Join(calculation, this[calculation], amount);
        _kinds |= 1 << (int)calculation;
    }

    /// <summary>Removes an amount that was added before.</summary>
    public void Remove(CalculationType calculation, float amount)
    {
        if (!Has(calculation)) return;
        _amounts[(int)calculation] -= calculation == CalculationType.multiply_each ? amount * (1 + this[calculation]) / (1 + amount) : amount;
        if (_amounts[(int)calculation] > Rest) return;
        _amounts[(int)calculation] = 0;
        _kinds &= ~(1 << (int)calculation);
    }
}
