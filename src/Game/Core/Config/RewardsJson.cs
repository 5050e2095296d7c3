using System.Text.Json;
using System.Text.Json.Serialization;

namespace Config;

/// <summary>Reads the rewards of tables, which are written {key: amount} with the keys of <see cref="RewardKey"/>.</summary>
sealed class RewardsJson : JsonConverter<List<ResourceItem>>
{
    /// <summary>Whether to check that each reward exists and has a picture. Works only after all wings have registered theirs.</summary>
    public static bool ChecksRewards;

    public override List<ResourceItem> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException("Rewards are written {\"gem\": 20}.");
        var rewards = new List<ResourceItem>();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string key = reader.GetString()!;
            reader.Read();
            var reward = RewardKey.Read(key, reader.GetDouble()) ?? throw new JsonException($"There is no reward '{key}'.");
            if (ChecksRewards && !reward.IsChoice && !ResourceRegistry.IsStandIn(reward) && !ResourceService.Exists(reward))
            {
                bool isDrawn = reward.ResourceType == ResourceType.money_gift || ResourceService.HasPicture(reward);
                throw new JsonException(!isDrawn ? $"The picture of '{key}' is missing."
                    : ResourceRegistry.IsKnown(reward) ? $"No feature grants '{key}'."
                    : $"The name of '{key}' is missing in content/texts/{GetSelectedLocale().Code}.");
            }
            rewards.Add(reward);
        }
        return rewards;
    }

    public override void Write(Utf8JsonWriter writer, List<ResourceItem> value, JsonSerializerOptions options) =>
        throw new NotSupportedException("Tables are only read.");
}
