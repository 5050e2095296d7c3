namespace Money;

/// <summary>What something costs. It is paid whole or not at all.</summary>
public readonly record struct Price(MoneyType Money, BigNumber Amount)
{
    /// <summary>By so much a whole amount may miss the number that it is.</summary>
    const float Inexact = 0.001f;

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

    public override string ToString() => Write(Money, Amount, few => MathF.Ceiling(few - Inexact));

    /// <summary>What the player has of a money. Below a thousand that is cut off and a price rounded up: else 57.6 and 58.3 would read the same.</summary>
    public static string TextOf(MoneyType money, in BigNumber owned) => Write(money, owned, few => MathF.Floor(few + Inexact));

    /// <summary>Gems, crystals and candy are bought with money, so every one of them is told.</summary>
    static string Write(MoneyType money, in BigNumber amount, Func<float, float> toWhole) =>
        money is MoneyType.gem or MoneyType.crystal or MoneyType.candy ? $"{amount.GetValueInDouble():0}"
        : (amount.GetBiggestUnit() is (UnitType.normal, var few) ? BigNumber.Normal(toWhole(few)) : amount).GetValueTextInNormal(includeNormalType: false);
}
