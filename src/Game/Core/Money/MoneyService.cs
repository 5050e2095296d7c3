namespace Money;

/// <summary>
/// The player's wallet. Every change is saved, and published as <see cref="MessageId.money_change"/> with the <see cref="MoneyType"/>.
/// <c>AddMoney</c> and <c>SubMoney</c> also publish <see cref="MessageId.money_earn"/> or <see cref="MessageId.money_use"/> with a
/// <see cref="MoneyMessage"/>.
/// </summary>
public sealed class MoneyService : PlayerServiceBase<PlayerMoneyCollection>
{
    public static IReadOnlyList<MoneyType> DungeonKeys { get; } =
    [
        MoneyType.dungeon_gold_key, MoneyType.dungeon_gem_key, MoneyType.dungeon_relic_key, MoneyType.dungeon_trait_key,
        MoneyType.dungeon_ring_key,
    ];

    public MoneyService() => CreateOrLoadPlayerCollection();

    public BigNumber GetMoney(MoneyType moneyType) => Collection.GetMoney(moneyType);

    public bool IsHaveEnoughMoney(MoneyType moneyType, in BigNumber value) => GetMoney(moneyType) >= value;

    public bool IsHaveEnoughMoney(MoneyType moneyType, int value) => IsHaveEnoughMoney(moneyType, BigNumber.Normal(value));

    public void AddMoney(MoneyType moneyType, in BigNumber value)
    {
        Collection.AddMoney(moneyType, value);
        SavePlayerCollection();
        this.Pub(MessageId.money_change, moneyType);
        this.Pub(MessageId.money_earn, new MoneyMessage(moneyType, value));
    }

    public void AddMoney(MoneyType moneyType, int number) => AddMoney(moneyType, BigNumber.Normal(number));

    public void AddGold(in BigNumber value) => AddMoney(MoneyType.gold, value);

    /// <summary>Adds several currencies with one save. Tasks to earn currency do not count them.</summary>
    public void AddMoneys(IReadOnlyDictionary<MoneyType, BigNumber> moneys)
    {
        foreach (var (type, value) in moneys)
        {
            Collection.AddMoney(type, value);
            this.Pub(MessageId.money_change, type);
        }
        SavePlayerCollection();
    }

    public void AddAllDungeonKey(BigNumber value) => AddMoneys(DungeonKeys.ToDictionary(key => key, _ => value));

    /// <summary>Takes at most what the player has. To pay a price, call <see cref="Price.Pay"/>.</summary>
    public void SubMoney(MoneyType moneyType, in BigNumber value, SpendSource spendSource, string? sourceId)
    {
        Collection.SubMoney(moneyType, value);
        SavePlayerCollection();
        this.Pub(MessageId.money_change, moneyType);
        this.Pub(MessageId.money_use, new MoneyMessage(moneyType, value));
        if (spendSource == SpendSource.none) return;
        Singleton.Of<FirebaseResourceTracker>().LogSpendResource(
            new ResourceItem(ResourceType.money, (int)moneyType, value), spendSource, sourceId);
    }

    public void SetMoney(MoneyType moneyType, in BigNumber value)
    {
        Collection.SetMoney(moneyType, value);
        SavePlayerCollection();
        this.Pub(MessageId.money_change, moneyType);
    }
}
