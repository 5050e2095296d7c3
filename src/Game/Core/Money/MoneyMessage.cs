namespace Money;

/// <summary>An amount that was added or spent; not the new balance.</summary>
public readonly record struct MoneyMessage(MoneyType type, BigNumber value);
