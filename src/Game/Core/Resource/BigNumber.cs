using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;

namespace Resource;

/// <summary>
/// An amount of up to 10^183, held as base-1000 digits, one for each <see cref="UnitType"/>. Products and ratios have only single precision.
/// Calculating allocates nothing.
/// </summary>
[JsonConverter(typeof(BigNumberJson))]
public record struct BigNumber : IFormattable
{
    const int Top = ResourceConstant.MAX_UNIT;
    const float Base = ResourceConstant.UNIT_MAX_VALUE;

    /// <summary>Limit of the top digit, so that the mantissa remains a finite float.</summary>
    const float TopDigitLimit = 1e27f;

    /// <summary>Slightly above 1e-9, or rounding errors would turn 9A times 2 into 17A and 999.998.</summary>
    const float MantissaScale = 0.001f * 0.001f * 0.001f;

    [InlineArray(Top + 1)]
    struct Digits
    {
        float _first;
    }

    Digits _digits;

    /// <summary>One bit per stored digit. Digits that are not stored are 0, but a 0 may be stored too.</summary>
    ulong _stored;

    /// <summary>Spreads a number, counted in the given unit, over the digits.</summary>
    public BigNumber(UnitType unit, float number) => Spread((int)unit, number, single: true);

    /// <inheritdoc cref="BigNumber(UnitType, float)"/>
    public BigNumber(UnitType unit, double number) => Spread((int)unit, number, single: false);

    /// <summary>Spreads a single digit like a number, but stores several digits unchanged.</summary>
    public BigNumber(ReadOnlySpan<Unit> data)
    {
        if (data.Length == 1 && float.IsFinite(data[0].UnitValue))
        {
            Spread((int)data[0].UnitType, data[0].UnitValue, single: true);
            return;
        }
        foreach (var (unit, value) in data)
            if (unit is >= 0 and <= (UnitType)Top && !IsStored((int)unit)) Store((int)unit, value);
    }

    public static BigNumber Zero => default;

    public static BigNumber One => Normal(1);

    public static BigNumber Normal(float value) => new(UnitType.normal, value);

    public readonly bool IsGreaterThanZero()
    {
        foreach (float digit in _digits)
            if (digit > 0) return true;
        return false;
    }

    public readonly float GetUnit(UnitType unit) => unit is >= 0 and <= (UnitType)Top ? _digits[(int)unit] : 0;

    public readonly Unit GetBiggestUnit() => new((UnitType)TopUnit, _digits[TopUnit]);

    /// <summary>The stored digits, from the lowest unit up.</summary>
    public readonly Unit[] ToUnits()
    {
        var units = new Unit[BitOperations.PopCount(_stored)];
        int count = 0;
        for (int unit = 0; unit <= TopUnit; unit++)
            if (IsStored(unit)) units[count++] = new Unit((UnitType)unit, _digits[unit]);
        return units;
    }

    /// <summary>Repairs a stored amount: digits of 1000 or more are carried, impossible ones left out.</summary>
    public readonly BigNumber Mend()
    {
        var sound = Zero;
        foreach (var (unit, value) in ToUnits())
            if (value is >= 0 and <= TopDigitLimit) sound.Add((int)unit, value, single: true);
        return sound;
    }

    /// <summary>Returns an amount below one billion as a whole number, exact up to 16,777,216.</summary>
    public readonly int GetValueInInteger() => (int)(_digits[0] + _digits[1] * Base + _digits[2] * (Base * Base));

    public readonly double GetValueInDouble()
    {
        double sum = 0;
        for (int unit = 0; unit <= TopUnit; unit++) sum += _digits[unit] * Math.Pow(10, 3 * unit);
        return sum;
    }

    /// <summary>
    /// Returns the text for the player, as in 1.23A. With <paramref name="includeNormalType"/>, amounts below 1000 have up to two decimals.
    /// </summary>
    public readonly string GetValueTextInNormal(bool includeNormalType) => GetValueTextInNormal(includeNormalType, PlayerCulture);

    public readonly string GetValueTextInNormal(bool includeNormalType, IFormatProvider? culture)
    {
        var (unit, digit) = GetBiggestUnit();
        if (unit == UnitType.normal) return digit.ToString(includeNormalType ? "0.##" : "N0", culture);
        float below = GetUnit(unit - 1);
        string text = below != 0 ? ((below + digit * Base) / Base).ToString("0.##", culture) : digit.ToString(culture);
        return text + unit;
    }

    /// <summary>Text for numbers that are read in passing: whole below 1000, then three digits, as in 1.09B, 10.9B and 109B.</summary>
    public readonly string GetValueTextInThreeDigits()
    {
        var (unit, digit) = GetBiggestUnit();
        if (unit == UnitType.normal) return GetValueTextInNormal(includeNormalType: false);
        // Without this limit, 999.9 would become 1000, with four digits.
        float value = Math.Min((GetUnit(unit - 1) + digit * Base) / Base, 999);
        return value.ToString(value >= 99.95f ? "0" : value >= 9.995f ? "0.0" : "0.00", PlayerCulture) + unit;
    }

    public readonly string GetValueTextInPercent() => (this * 100.0).GetValueTextInNormal(includeNormalType: true) + "%";

    public override readonly string ToString() => ToString(null, CultureInfo.InvariantCulture);

    public readonly string ToString(string? format, IFormatProvider? culture) => GetValueTextInNormal(includeNormalType: true, culture);

    public static BigNumber Pow(in BigNumber x, int n)
    {
        if (n <= 0) return One;
        if (n == 1) return x;
        var half = Pow(x, n / 2);
        return half * half * (n % 2 == 1 ? x : One);
    }

    public static BigNumber operator +(in BigNumber a, in BigNumber b)
    {
        var sum = a;
        for (int unit = 0; unit <= b.TopUnit; unit++)
            if (b.IsStored(unit)) sum.Add(unit, b._digits[unit], single: true);
        sum.Trim();
        return sum;
    }

    public static BigNumber operator +(in BigNumber a, Unit b)
    {
        var sum = a;
        if (b.UnitType is >= 0 and <= (UnitType)Top) sum.Add((int)b.UnitType, b.UnitValue, single: true);
        sum.Trim();
        return sum;
    }

    /// <summary>The difference, or zero when the right side is larger.</summary>
    public static BigNumber operator -(in BigNumber a, in BigNumber b)
    {
        if (b > a) return Zero;
        var difference = a;
        float borrowed = 0;
        for (int unit = 0; unit <= Top; unit++)
        {
            float taken = b._digits[unit] + borrowed;
            if (taken == 0) continue;
            float digit = a._digits[unit] - taken;
            borrowed = digit < 0 ? MathF.Ceiling(-digit / Base) : 0;
            digit += borrowed * Base;
            if (borrowed > 0 && digit >= Base)
            {
                // The digit was below zero by a fraction that is too small for a float beside 1000.
                digit -= Base;
                borrowed--;
            }
            difference.Store(unit, digit);
        }
        if (borrowed > 0) return Zero;
        difference.Trim();
        if (difference._stored == 0 && a._stored != 0) difference.Store(0, 0);
        return difference;
    }

    public static BigNumber operator *(in BigNumber a, in BigNumber b) =>
        a.IsGreaterThanZero() && b.IsGreaterThanZero()
            ? new BigNumber((UnitType)(a.TopUnit + b.TopUnit), (double)a.Mantissa() * b.Mantissa())
            : Zero;

    public static BigNumber operator *(in BigNumber a, float factor) => a * new BigNumber(UnitType.normal, factor);

    public static BigNumber operator *(in BigNumber a, double factor) => a * new BigNumber(UnitType.normal, factor);

    /// <summary>The ratio, or 0 when either side is not above zero.</summary>
    public static float operator /(in BigNumber a, in BigNumber b) =>
        a.IsGreaterThanZero() && b.IsGreaterThanZero()
            ? (float)(Math.Pow(Base, a.TopUnit - b.TopUnit) * (a.Mantissa() / b.Mantissa()))
            : 0;

    public static BigNumber operator /(in BigNumber a, int divisor) =>
        divisor > 0 && a.IsGreaterThanZero() ? a * (1f / divisor) : Normal(0);

    public static bool operator >(in BigNumber a, in BigNumber b) => Compare(a, b) > 0;

    public static bool operator <(in BigNumber a, in BigNumber b) => Compare(a, b) < 0;

    public static bool operator >=(in BigNumber a, in BigNumber b) => Compare(a, b) >= 0;

    public static bool operator <=(in BigNumber a, in BigNumber b) => Compare(a, b) <= 0;

    /// <summary>Compares the rounded digits. An empty value differs from a stored zero.</summary>
    public readonly bool Equals(BigNumber other)
    {
        int top = TrimmedTop();
        if (top != other.TrimmedTop()) return false;
        for (int unit = 0; unit <= top; unit++)
            if (MathF.Round(_digits[unit]) != MathF.Round(other._digits[unit])) return false;
        return true;
    }

    public override readonly int GetHashCode() => HashCode.Combine(TrimmedTop(), MathF.Round(GetUnit((UnitType)TrimmedTop())));

    /// <summary>The highest stored unit, even if its digit is 0; the lowest unit for an empty value.</summary>
    readonly int TopUnit => BitOperations.Log2(_stored);

    readonly bool IsStored(int unit) => (_stored >> unit & 1) != 0;

    /// <summary>The highest unit, not counting zero digits at the top; -1 for an empty value.</summary>
    readonly int TrimmedTop()
    {
        for (int unit = TopUnit; unit > 0; unit--)
            if (_digits[unit] > 0) return unit;
        return IsStored(0) ? 0 : -1;
    }

    void Trim()
    {
        for (int unit = TopUnit; unit > 0 && _digits[unit] <= 0; unit = TopUnit)
        {
            _digits[unit] = 0;
            _stored ^= 1UL << unit;
        }
    }

    void Store(int unit, float digit)
    {
        _digits[unit] = unit == Top ? MathF.Min(digit, TopDigitLimit) : digit;
        _stored |= 1UL << unit;
    }

    void Spread(int unit, double number, bool single)
    {
        if (unit < 0) return;
        if (unit > Top)
        {
            Store(Top, (float)(number * Math.Pow(Base, unit - Top)));
            return;
        }
        for (; unit > 0; unit--)
        {
            double digit = Math.Truncate(number);
            if (digit > 0) Add(unit, digit, single);
            number = Round((number - digit) * Base, single);
        }
        Add(0, number, single);
    }

    void Add(int unit, double value, bool single)
    {
        value = Round(value + _digits[unit], single);
        if (value < Base && (float)value >= Base) value = Base;
        while (value >= Base && unit < Top)
        {
            Store(unit, (float)(value % Base));
            unit++;
            value = Round(Math.Floor(Round(value / Base, single)) + _digits[unit], single);
        }
        Store(unit, (float)value);
    }

    /// <summary>Rounding after each step lets the same code serve both precisions.</summary>
    static double Round(double value, bool single) => single ? (float)value : value;

    /// <summary>The value measured in its top unit.</summary>
    readonly float Mantissa()
    {
        if (TopUnit == 0) return _digits[0];
        float sum = 0;
        double power = 1e9;
        for (int unit = TopUnit; unit >= 0; unit--, power /= Base) sum += _digits[unit] * (float)power;
        return sum * MantissaScale;
    }

    static int Compare(in BigNumber a, in BigNumber b)
    {
        for (int unit = Math.Max(a.TopUnit, b.TopUnit); unit >= 0; unit--)
        {
            float left = a._digits[unit], right = b._digits[unit];
            if ((left > 0 || right > 0) && left != right) return left > right ? 1 : -1;
        }
        return 0;
    }
}
