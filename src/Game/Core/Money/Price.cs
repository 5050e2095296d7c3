namespace Money;

/// <summary>What something costs. It is paid whole or not at all.</summary>
public readonly record struct Price(MoneyType Money, BigNumber Amount)
{
    /// <summary>What is shown has so many hundredths once it has a letter.</summary>
    const double Hundredths = 100;
    /// <summary>By so much of its last digit an amount may miss the number that it is.</summary>
    const double Inexact = 0.001;

    public Price(MoneyType money, int amount) : this(money, BigNumber.Normal(amount)) { }

    public bool CanPay => PlayerService.MoneyService.IsHaveEnoughMoney(Money, Amount);

    /// <summary>For rules that pay last: the refusal tells which money is missing.</summary>
    public ResultCode Check() => CanPay ? LogicCode.SUCCESS : new ResultCode(LogicCode.NOT_ENOUGH_RESOURCES) { Missing = Money };

    public ResultCode Pay(SpendSource source, string? sourceId)
    {
        var result = Check();
        if (result.IsSuccess) PlayerService.MoneyService.SubMoney(Money, Amount, source, sourceId);
        return result;
    }

    public override string ToString() => Write(Money, Amount, digits => Math.Ceiling(digits - Inexact));

    /// <summary>
    /// What the player has of a money. At the last digit that is shown it is cut off and a price rounded up: else 57.6 and 58.3 would read
    /// the same, and so would 1.028A and 1.034A.
    /// </summary>
    public static string TextOf(MoneyType money, in BigNumber owned) => Write(money, owned, digits => Math.Floor(digits + Inexact));

    /// <summary>Gems, crystals and candy are bought with money, so every one of them is told.</summary>
    static string Write(MoneyType money, in BigNumber amount, Func<double, double> toWhole)
    {
        if (money is MoneyType.gem or MoneyType.crystal or MoneyType.candy) return amount.GetValueInDouble().ToString("N0", PlayerCulture);
        var unit = amount.GetBiggestUnit().UnitType;
        double parts = unit == UnitType.normal ? 1 : Hundredths;
        double digits = toWhole(amount.GetValueInDouble() / Math.Pow(ResourceConstant.UNIT_MAX_VALUE, (int)unit) * parts);
        return new BigNumber(unit, digits / parts).GetValueTextInNormal(includeNormalType: false);
    }
}
