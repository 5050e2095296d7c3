namespace Config;

/// <summary>
/// Names of rewards in tables and on the command line: a currency ("gem"), a gift that grows with the player's income ("relic_gift"), a type with an
/// id ("pet_101", "chest_large", "item_epic") or a type alone ("remove_ads").
/// </summary>
public static class RewardKey
{
    /// <summary>Returns null if the key is unknown.</summary>
    public static ResourceItem? Read(string key, double amount) =>
        Parse(key) is var (kind, id) ? new ResourceItem(kind, id, new BigNumber(UnitType.normal, amount)) : null;

    static (ResourceType, int)? Parse(string key)
    {
        if (IsName<MoneyType>(key, out var money)) return (ResourceType.money, (int)money);
        if (IsName<ResourceType>(key, out var alone)) return (alone, 0);
        int cut = key.LastIndexOf('_');
        if (cut < 0) return null;
        var (kind, id) = (key[..cut], key[(cut + 1)..]);
        return kind switch
        {
            "chest" when IsName<GachaChestType>(id, out var chest) => (ResourceType.gacha_chest, (int)chest),
            "item" when IsName<RarityEnum>(id, out var rarity) => (ResourceType.item_random, (int)rarity),
            "weapon" => WithId(ResourceType.gear_weapon),
            "armor" => WithId(ResourceType.gear_armor),
            "choice" => WithId(ResourceType.customize_reward),
            _ when id == "gift" && IsName<MoneyType>(kind, out var gift) => (ResourceType.money_gift, (int)gift),
            _ => IsName<ResourceType>(kind, out var named) ? WithId(named) : null,
        };

        (ResourceType, int)? WithId(ResourceType type) => int.TryParse(id, out int number) ? (type, number) : null;
    }

    // Enum.TryParse also accepts numbers.
    static bool IsName<T>(string text, out T value) where T : struct, Enum =>
        Enum.TryParse(text, out value) && !char.IsDigit(text[0]);
}
