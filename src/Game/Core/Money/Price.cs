namespace Money;

/// <summary>A price in one currency. It is paid in full or not at all.</summary>
public readonly record struct Price(MoneyType Money, BigNumber Amount)
{
    /// <summary>Amounts with a letter are rounded to hundredths, as in 1.23A.</summary>
    const double Hundredths = 100;
    /// <summary>Largest rounding error that is ignored, as a share of the last shown digit.</summary>
    const double Inexact = 0.001;

    public Price(MoneyType money, int amount) : this(money, BigNumber.Normal(amount)) { }

    public bool CanPay => PlayerService.MoneyService.IsHaveEnoughMoney(Money, Amount);

    /// <summary>Checks whether the player can pay, without taking anything. A refusal names the missing currency.</summary>
    public ResultCode Check() => CanPay ? LogicCode.SUCCESS : new ResultCode(LogicCode.NOT_ENOUGH_RESOURCES) { Missing = Money };

    public ResultCode Pay(SpendSource source, string? sourceId)
    {
        var result = Check();
        if (result.IsSuccess) PlayerService.MoneyService.SubMoney(Money, Amount, source, sourceId);
        return result;
    }

    public override string ToString() => Write(Money, Amount, digits => Math.Ceiling(digits - Inexact));

    /// <summary>Returns the text of an owned or earned amount. It is rounded down and prices up, or 57.6 and a price of 58.3 would both be 58.</summary>
    public static string TextOf(MoneyType money, in BigNumber owned) => Write(money, owned, digits => Math.Floor(digits + Inexact));

    /// <summary>Gems, crystals and candy are bought with real money, so they are shown in full.</summary>
    static string Write(MoneyType money, in BigNumber amount, Func<double, double> toWhole)
    {
        if (money is MoneyType.gem or MoneyType.crystal or MoneyType.candy) return amount.GetValueInDouble().ToString("N0", PlayerCulture);
        var unit = amount.GetBiggestUnit().UnitType;
        double parts = unit == UnitType.normal ? 1 : Hundredths;
        double digits = toWhole(amount.GetValueInDouble() / Math.Pow(ResourceConstant.UNIT_MAX_VALUE, (int)unit) * parts);
        return new BigNumber(unit, digits / parts).GetValueTextInNormal(includeNormalType: false);
    }
}
