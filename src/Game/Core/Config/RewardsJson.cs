using System.Text.Json;
using System.Text.Json.Serialization;
using Money;

namespace Config;

/// <summary>
/// Rewards as tables write them: {key: amount}. The key is a currency ("gem"), a kind with an id ("pet_101", "chest_large",
/// "item_epic") or a kind alone ("remove_ads").
/// </summary>
sealed class RewardsJson : JsonConverter<List<ResourceItem>>
{
    public override List<ResourceItem> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException("Rewards are written {\"gem\": 20}.");
        var rewards = new List<ResourceItem>();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var key = reader.GetString()!;
            if (Parse(key) is not var (kind, id)) throw new JsonException($"There is no reward '{key}'.");
            reader.Read();
            rewards.Add(new ResourceItem(kind, id, new BigNumber(UnitType.normal, reader.GetDouble())));
        }
        return rewards;
    }

    public override void Write(Utf8JsonWriter writer, List<ResourceItem> value, JsonSerializerOptions options) =>
        throw new NotSupportedException("Tables are only read.");

    static (ResourceType, int)? Parse(string key)
    {
        if (IsName<MoneyType>(key, out var money)) return (ResourceType.money, (int)money);
        if (IsName<ResourceType>(key, out var alone)) return (alone, 0);
        var cut = key.LastIndexOf('_');
        if (cut < 0) return null;
        var (kind, id) = (key[..cut], key[(cut + 1)..]);
        return kind switch
        {
            "chest" when IsName<GachaChestType>(id, out var chest) => (ResourceType.gacha_chest, (int)chest),
            "item" when IsName<RarityEnum>(id, out var rarity) => (ResourceType.item_random, (int)rarity),
            "weapon" => WithId(ResourceType.gear_weapon),
            "armor" => WithId(ResourceType.gear_armor),
            "choice" => WithId(ResourceType.customize_reward),
            _ => IsName<ResourceType>(kind, out var named) ? WithId(named) : null,
        };

        (ResourceType, int)? WithId(ResourceType type) => int.TryParse(id, out var number) ? (type, number) : null;
    }

    // Enum.TryParse takes digits too.
    static bool IsName<T>(string text, out T value) where T : struct, Enum =>
        Enum.TryParse(text, out value) && !char.IsDigit(text[0]);
}
