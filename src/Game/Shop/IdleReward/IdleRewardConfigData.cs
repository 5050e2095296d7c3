using Campaign;

namespace IdleReward;

/// <summary>
/// The member "idle" of curves.json. Amounts are for <see cref="Max"/> seconds. The x of each curve is the stage's place on the road.
/// </summary>
public sealed class IdleRewardConfigData
{
    /// <summary>Seconds after which there is something to claim.</summary>
    public float Min { get; init; }
    /// <summary>Largest number of seconds that count.</summary>
    public float Max { get; init; } = 1;
    /// <summary>Seconds from which a claim also offers additional rewards, for an advertisement.</summary>
    public float Extra { get; init; }
    /// <summary>Share of the idle time for which the additional rewards are computed.</summary>
    public float ExtraShare { get; init; }
    /// <summary>Gold as a share of what the player would earn by playing.</summary>
    public float GoldShare { get; init; }
    public Curve TraitKeys { get; init; } = new(0);
    public Dictionary<RarityEnum, Curve> Items { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>The rewards at a stage are computed, since no table could list an endless campaign.</summary>
    public IdleRewardCsv GetRow(int stage)
    {
        int order = CampaignHelper.GetOrder(stage);
        return new IdleRewardCsv(Road.GetGoldPerMinute(stage) * (GoldShare * Max / 60), TraitKeys.Amount(order),
            Items.ToDictionary(rarity => rarity.Key, rarity => rarity.Value.Whole(order)));
    }
}

/// <summary>Idle rewards at one stage, for the longest time that counts.</summary>
public sealed record IdleRewardCsv(BigNumber GoldReward, BigNumber TraitReward, Dictionary<RarityEnum, int> Items);
