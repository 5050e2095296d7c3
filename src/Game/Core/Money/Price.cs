namespace Money;

/// <summary>What something costs. It is paid whole or not at all.</summary>
public readonly record struct Price(MoneyType Money, BigNumber Amount)
{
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

    public override string ToString() => TextOf(Money, Amount);

    /// <summary>Gems, crystals and candy are bought with money, so every one of them is told.</summary>
    public static string TextOf(MoneyType money, in BigNumber amount) =>
        money is MoneyType.gem or MoneyType.crystal or MoneyType.candy ? $"{amount.GetValueInDouble():0}" : amount.GetValueTextInNormal(includeNormalType: false);
}
