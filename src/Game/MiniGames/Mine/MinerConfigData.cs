namespace Miner;

/// <summary>A hero who comes up through the mine to the player, from one lamp to the next.</summary>
/// <param name="Cost">Crystals for each lamp.</param>
/// <param name="Cycles">Number of lamps on the way.</param>
/// <param name="Seconds">Seconds from one lamp to the next.</param>
public sealed record MinerHeroRecruitCsv(int Hero, int Cost, int Cycles, float Seconds);

/// <param name="Cost">Price in crystals.</param>
/// <param name="Rate">Weight in the random choice of goods.</param>
public sealed record MinerMarketItemCsv(int Cost, List<ResourceItem> Reward, float Rate = 0)
{
    public ResourceItem GetReward() => ResourceService.OfferFromTable(Reward);
}

/// <summary>The goods that are sold every day, and those from which some are picked at random.</summary>
public sealed record MinerMarketCsv(List<MinerMarketItemCsv> Stable, List<MinerMarketItemCsv> Random);

/// <summary>Effects of the charter, a permanent purchase, on the mine.</summary>
/// <param name="Refresh">Number of times a day that the market's goods can be replaced.</param>
/// <param name="Crystals">Factor on the crystals in a cart.</param>
/// <param name="RecruitFactor">Factor on the number of lamps on each hero's way.</param>
/// <param name="Plays">Additional free plays a day.</param>
public sealed record MineSpecialPackBonus(int Refresh, float Crystals, float RecruitFactor, int Plays);

public sealed class MinerConfigData : ICheckedTable
{
    /// <summary>Free plays a day, each for the crystals of a cart or of a whole area.</summary>
    public int Plays { get; init; }
    /// <summary>Further plays a day, each for an advertisement.</summary>
    public int AdPlays { get; init; }
    /// <summary>Crystals in a cart, by the level of the mine.</summary>
    public Curve Crystals { get; init; } = new(0);
    public int Levels { get; init; }
    /// <summary>Experience from each level of the mine to the next. Each play adds 1.</summary>
    public Curve ExpStep { get; init; } = new(0);
    public List<MinerHeroRecruitCsv> Recruit { get; init; } = [];
    public MineSpecialPackBonus Charter { get; init; } = new(0, 1, 1, 0);
    public MinerMarketCsv Market { get; init; } = new([], []);
    public MineRunConfigData Run { get; init; } = new();

    const int MARKET_ITEM_MAX_RANDOM_ITEM = 4;

    /// <returns>Experience from the level before to this one; null above the highest level.</returns>
    public int? GetExpRequire(int level) => level <= Levels ? ExpStep.Whole(level - 1) : null;

    public MinerHeroRecruitCsv? GetHeroRecruitData(int heroId) => Recruit.Find(row => row.Hero == heroId);

    /// <summary>Picks new goods for the market. The random ones may repeat.</summary>
    public IEnumerable<MinerMarketItemCsv> GetNewMarketItemData() =>
        [.. Market.Stable, .. Enumerable.Range(0, MARKET_ITEM_MAX_RANDOM_ITEM).Select(_ => Chance.Pick(Market.Random, row => row.Rate))];

    public void Check(TableCheck check)
    {
        check.Require(Recruit.Count > 0, "mine.recruit", "there must be at least one hero");
        check.Require(Recruit.TrueForAll(row => row.Cycles * Charter.RecruitFactor >= 1), "mine.charter.recruitFactor",
            "is too small: a hero would cost less than one lamp");
        check.Require(Market.Random.Exists(row => row.Rate > 0), "mine.market.random", "at least one offer needs a rate above 0");
        check.Require(Market.Stable.Concat(Market.Random).All(row => row.Reward.Count == 1), "mine.market", "each offer needs exactly one reward");
        Run.Check(check);
    }
}
