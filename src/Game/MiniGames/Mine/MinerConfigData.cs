namespace Miner;

/// <summary>Somebody who comes up to the player, from one lamp to the next.</summary>
/// <param name="Cost">Crystals for each lamp.</param>
/// <param name="Cycles">How many lamps there are on the way.</param>
/// <param name="Seconds">To the next of them.</param>
public sealed record MinerHeroRecruitCsv(int Hero, int Cost, int Cycles, float Seconds);

/// <param name="Cost">In crystals.</param>
/// <param name="Rate">Its weight among the goods that are not there every day.</param>
public sealed record MinerMarketItemCsv(int Cost, List<ResourceItem> Reward, float Rate = 0)
{
    public ResourceItem GetReward() => ResourceService.OfferFromTable(Reward);
}

/// <summary>The goods that are there every day, and those that chance picks.</summary>
public sealed record MinerMarketCsv(List<MinerMarketItemCsv> Stable, List<MinerMarketItemCsv> Random);

/// <summary>What a charter for the mine changes.</summary>
/// <param name="Refresh">How often a day the moles lay out other goods.</param>
/// <param name="Crystals">Factor on what a cart holds.</param>
/// <param name="RecruitFactor">On the number of lamps.</param>
/// <param name="Plays">More carts a day.</param>
public sealed record MineSpecialPackBonus(int Refresh, float Crystals, float RecruitFactor, int Plays);

/// <summary>The mine: what its carts hold and how it grows, who can be met there, and what the moles sell.</summary>
public sealed class MinerConfigData : ICheckedTable
{
    /// <summary>Carts a day that cost nothing.</summary>
    public int Plays { get; init; }
    /// <summary>Those after them, each for a film.</summary>
    public int AdPlays { get; init; }
    /// <summary>In a cart, by the level of the mine.</summary>
    public Curve Crystals { get; init; } = new(0);
    public int Levels { get; init; }
    /// <summary>Carts from each level to the next.</summary>
    public Curve ExpStep { get; init; } = new(0);
    public List<MinerHeroRecruitCsv> Recruit { get; init; } = [];
    public MineSpecialPackBonus Charter { get; init; } = new(0, 1, 1, 0);
    public MinerMarketCsv Market { get; init; } = new([], []);
    /// <summary>For those who climb down themselves.</summary>
    public MineRunConfigData Run { get; init; } = new();

    /// <summary>Goods of a day that chance picks.</summary>
    const int MARKET_ITEM_MAX_RANDOM_ITEM = 4;

    /// <returns>Nothing where the mine grows no more.</returns>
    public int? GetExpRequire(int level) => level <= Levels ? ExpStep.Whole(level - 1) : null;

    public MinerHeroRecruitCsv? GetHeroRecruitData(int heroId) => Recruit.Find(row => row.Hero == heroId);

    /// <summary>The goods of a new day. One that chance picks may be there more than once.</summary>
    public IEnumerable<MinerMarketItemCsv> GetNewMarketItemData() =>
        [.. Market.Stable, .. Enumerable.Range(0, MARKET_ITEM_MAX_RANDOM_ITEM).Select(_ => Chance.Pick(Market.Random, row => row.Rate))];

    public void Check(TableCheck check)
    {
        check.Require(Recruit.Count > 0, "mine.recruit", "nobody can be met");
        check.Require(Recruit.TrueForAll(row => row.Cycles * Charter.RecruitFactor >= 1), "mine.charter.recruitFactor",
            "somebody would come for nothing");
        check.Require(Market.Random.Exists(row => row.Rate > 0), "mine.market.random", "there is nothing to pick");
        check.Require(Market.Stable.Concat(Market.Random).All(row => row.Reward.Count == 1), "mine.market", "each offer is one thing");
        Run.Check(check);
    }
}
