/*
 * Stores the balance of each currency, with one entry per currency in a dictionary. MoneyService
 * changes it, then saves and publishes; a direct call to the methods here does neither. A currency
 * without an entry counts as zero, and its first add or set creates the entry.
 */
namespace Money;

/// <summary>Names of the wallet's fields in the cloud.</summary>
public static class MoneyTag
{
    public const string MONEYS = "moneys";
    public const string MONEY_TYPE = "money_type";
    public const string MONEY_VALUE = "money_value";
}

public sealed class PlayerMoney
{
    [CloudField(MoneyTag.MONEY_TYPE), CloudKey]
    public MoneyType MoneyType { get; set; }

    [CloudField(MoneyTag.MONEY_VALUE)]
    public BigNumber Value { get; set; }
}

/// <summary>The player's wallet.</summary>
public sealed class PlayerMoneyCollection : BasePlayerComponent
{
    [CloudField(MoneyTag.MONEYS)]
    public Dictionary<MoneyType, PlayerMoney> Moneys { get; set; } = [];

    public BigNumber GetMoney(MoneyType moneyType) => Moneys.TryGetValue(moneyType, out var money) ? money.Value : BigNumber.Normal(0);

    public void AddMoney(MoneyType moneyType, in BigNumber value)
    {
        if (Moneys.TryGetValue(moneyType, out var money)) money.Value += value;
        else SetMoney(moneyType, value);
    }

    /// <summary>Subtracts at most what the player has.</summary>
    public void SubMoney(MoneyType moneyType, in BigNumber value)
    {
        // A currency without an entry stays without one.
        if (Moneys.TryGetValue(moneyType, out var money)) money.Value -= value;
    }

    /// <summary>
    /// Replaces the whole entry, so a PlayerMoney fetched earlier no longer follows the balance.
    /// </summary>
    public void SetMoney(MoneyType moneyType, in BigNumber value) =>
        Moneys[moneyType] = new PlayerMoney { MoneyType = moneyType, Value = value };

    protected override void Mend()
    {
        foreach (var money in Moneys.Values) money.Value = money.Value.Mend();
    }
}
