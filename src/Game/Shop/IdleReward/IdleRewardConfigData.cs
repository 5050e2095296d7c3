using Campaign;

namespace IdleReward;

/// <summary>The member "idle" of curves.json. Amounts are for the longest time that counts. The curves' x is the number of the stage.</summary>
public sealed class IdleRewardConfigData
{
    /// <summary>Seconds before there is anything to collect. <see cref="Max"/> is the largest number of seconds that count.</summary>
    public float Min { get; init; }
    public float Max { get; init; } = 1;
    /// <summary>Seconds after which an advertisement pays a part of the rewards again. <see cref="ExtraShare"/> is the size of that part.</summary>
    public float Extra { get; init; }
    public float ExtraShare { get; init; }
    /// <summary>Share of the gold that the player would earn by playing.</summary>
    public float GoldShare { get; init; }
    public Curve TraitKeys { get; init; } = new(0);
    public Dictionary<RarityEnum, Curve> Items { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>Computes the rewards at a stage. The road has no end, and the gold grows with what playing earns there.</summary>
    public IdleRewardCsv GetRow(int stage)
    {
        int order = CampaignHelper.GetOrder(stage);
        return new IdleRewardCsv(Road.GetGoldPerMinute(stage) * (GoldShare * Max / 60), TraitKeys.Amount(order),
            Items.ToDictionary(rarity => rarity.Key, rarity => rarity.Value.Whole(order)));
    }
}

/// <summary>Rewards of the longest absence that counts, at one stage.</summary>
public sealed record IdleRewardCsv(BigNumber GoldReward, BigNumber TraitReward, Dictionary<RarityEnum, int> Items);
