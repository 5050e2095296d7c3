using System.Text.Json;
using System.Text.Json.Serialization;
using Campaign;

namespace GiftCode;

/// <summary>Contents of a gift.</summary>
public sealed class GiftCodeMessage
{
    /// <summary>Stage to which the gift takes the player; 0 for none.</summary>
    [JsonPropertyName("campaign")] public int CampaignStageReward { get; init; }

    /// <summary>Id of the store's product in the gift.</summary>
    [JsonPropertyName("iap_pack")] public string? IAPPack { get; init; }

    [JsonPropertyName("items")] public List<GiftCodeItem>? Rewards { get; init; }

    /// <summary>Returns null if any part is invalid: a gift is given whole or not at all.</summary>
    public static GiftCodeMessage? Read(string? data, out string? fault)
    {
        try
        {
            var message = JsonSerializer.Deserialize<GiftCodeMessage>(data ?? "{}") ?? new();
            fault = message.FindFault();
            return fault == null ? message : null;
        }
        catch (JsonException error)
        {
            // Line and column are left out: they count within the gift, not in the operator's file.
            fault = error.Message.Split(" | LineNumber: ")[0];
            return null;
        }
    }

    /// <summary>Whether the gift's stage is farther than the player has come. A gift never leads back.</summary>
    public bool LeadsOn => CampaignStageReward > PlayerService.CampaignService.GetMaxStage();

    public bool IsWorthClaiming => LeadsOn || HasPack || Rewards is { Count: > 0 };

    public List<ResourceItem> GetRewards() => [.. (Rewards ?? []).Select(item => item.ToResource())];

    string? FindFault()
    {
        if (CampaignStageReward == 0 && !HasPack && Rewards is not { Count: > 0 }) return "there is nothing in it";
        if (CampaignStageReward != 0 && !CampaignHelper.IsStage(CampaignStageReward)) return $"there is no stage {CampaignStageReward}";
        if (HasPack && !PlayerService.IAPService.IsSold(IAPPack!)) return $"the store has no product '{IAPPack}'";
        int unsound = Rewards?.FindIndex(item => item is not { IsValid: true }) ?? -1;
        return unsound < 0 ? null : $"item {unsound + 1} has a type, id or number that the game cannot give";
    }

    bool HasPack => !string.IsNullOrEmpty(IAPPack);
}

public sealed class GiftCodeItem
{
    const double MostCopies = 1000, MostDays = 366;

    [JsonPropertyName("type")] public ResourceType ResourceType { get; init; }
    [JsonPropertyName("id")] public int ResourceId { get; init; }
    [JsonPropertyName("number")] public double ResourceValue { get; init; }

    public ResourceItem ToResource() => new(ResourceType, ResourceId, new BigNumber(UnitType.normal, ResourceValue));

    internal bool IsValid => ResourceService.Exists(ToResource())
        && (ResourceValue >= 1 && ResourceValue <= Most || ResourceValue == -1 && ResourceType == ResourceType.remove_ads);

    double Most => ResourceType switch
    {
        ResourceType.money => double.MaxValue,
        ResourceType.remove_ads => MostDays,
        _ => MostCopies,
    };
}
