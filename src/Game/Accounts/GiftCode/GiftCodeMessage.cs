using System.Text.Json;
using System.Text.Json.Serialization;
using Campaign;
using ServerAdminDatabase;

namespace GiftCode;

/// <summary>Contents of a gift.</summary>
public sealed class GiftCodeMessage
{
    /// <summary>Stage to which the gift takes the player; 0 for none.</summary>
    [JsonPropertyName("campaign")] public int CampaignStageReward { get; init; }

    /// <summary>Id of a product of the store.</summary>
    [JsonPropertyName("iap_pack")] public string? IAPPack { get; init; }

    [JsonPropertyName("items")] public List<GiftCodeItem>? Rewards { get; init; }

    /// <summary>Reads the contents of a gift. Returns null if any part is invalid, so that a gift is given whole or not at all.</summary>
    public static GiftCodeMessage? Read(string? data)
    {
        try
        {
            return JsonSerializer.Deserialize<GiftCodeMessage>(data ?? "null") is { IsSound: true } message ? message : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Whether the gift's stage is farther than the player has ever come. A gift takes no player back.</summary>
    public bool LeadsOn => CampaignStageReward > PlayerService.CampaignService.GetMaxStage();

    /// <summary>Whether the gift contains anything for this player.</summary>
    public bool IsWorthClaiming => LeadsOn || HasPack || Rewards is { Count: > 0 };

    public List<ResourceItem> GetRewards() => [.. (Rewards ?? []).Select(item => item.ToResource())];

    bool IsSound => (CampaignStageReward != 0 || HasPack || Rewards is { Count: > 0 })
        && (CampaignStageReward == 0 || CampaignHelper.IsStage(CampaignStageReward))
        && (!HasPack || PlayerService.IAPService.IsSold(IAPPack!))
        && Rewards?.TrueForAll(item => item is { IsSound: true }) != false;

    bool HasPack => !string.IsNullOrEmpty(IAPPack);
}

public sealed class GiftCodeItem
{
    const double MostCopies = 1000, MostDays = 366;

    [JsonPropertyName("type")] public ResourceType ResourceType { get; init; }
    [JsonPropertyName("id")] public int ResourceId { get; init; }
    [JsonPropertyName("number")] public double ResourceValue { get; init; }

    public ResourceItem ToResource() => new(ResourceType, ResourceId, new BigNumber(UnitType.normal, ResourceValue));

    internal bool IsSound => ResourceService.IsThere(ToResource()) && (ResourceValue >= 1 && ResourceValue <= Most || ResourceValue == -1 && ResourceType == ResourceType.remove_ads);

    double Most => ResourceType switch
    {
        ResourceType.money => double.MaxValue,
        ResourceType.remove_ads => MostDays,
        _ => MostCopies,
    };
}
