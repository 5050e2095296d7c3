using Campaign;

namespace IdleReward;

/// <summary>The member "idle" of the economy. Amounts are those of the longest time that counts; x of the curves is the place on the road.</summary>
public sealed class IdleRewardConfigData
{
    /// <summary>Seconds before there is anything to collect, and the most that count.</summary>
    public float Min { get; init; }
    public float Max { get; init; } = 1;
    /// <summary>Seconds from which on a part of it can be had once more for an advertisement, and which part.</summary>
    public float Extra { get; init; }
    public float ExtraShare { get; init; }
    /// <summary>Of the gold that playing earns.</summary>
    public float GoldShare { get; init; }
    public Curve TraitKeys { get; init; } = new(0);
    public Dictionary<RarityEnum, Curve> Items { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>The road has no end, and a night away is worth as much of it everywhere.</summary>
    public IdleRewardCsv GetRow(int stage)
    {
        int order = CampaignHelper.GetOrder(stage);
        return new IdleRewardCsv(Road.GetGoldPerMinute(stage) * (GoldShare * Max / 60), TraitKeys.Amount(order),
            Items.ToDictionary(rarity => rarity.Key, rarity => rarity.Value.Whole(order)));
    }
}

/// <summary>What the longest absence brings at one stage.</summary>
public sealed record IdleRewardCsv(BigNumber GoldReward, BigNumber TraitReward, Dictionary<RarityEnum, int> Items);
