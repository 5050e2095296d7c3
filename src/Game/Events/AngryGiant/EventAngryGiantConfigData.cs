using Campaign;
using static AngryGiant.EventAngryGiantConstant;

namespace AngryGiant;

/// <summary>The rules of the league in numbers: the member "league" of the economy.</summary>
public sealed record EventAngryGiantConfigData : ICheckedTable
{
    /// <summary>Those who sing too are called traveller_1, traveller_2 and so on.</summary>
    const int Travellers = 46;

    /// <param name="Key">More keys a day, and as many at once.</param>
    /// <param name="Refresh">How much more often the shelf is filled for nothing.</param>
    /// <param name="Candy">What the candy of a fight is multiplied by.</param>
    public sealed record PackBonus(int Key, int Refresh, float Candy);

    /// <summary>Gems and candy for each place in the lowest league, and how many times as much it is in each league.</summary>
    public sealed record PositionPrizes(int[] Gem, int[] Candy, float[] LeagueFactor);

    public sealed record HeroOffer(int Id, int Candy);

    public sealed record ShopRow(float Rate, int Candy, List<ResourceItem> Reward)
    {
        public ResourceItem GetReward() => ResourceService.OfferFromTable(Reward);
    }

    /// <summary>Of a fight.</summary>
    public float BattleSeconds { get; init; }
    /// <summary>Brought back to so many every day, and so many more for advertisements.</summary>
    public int Keys { get; init; }
    public int AdKeys { get; init; }
    public int RefreshFree { get; init; }
    public int RefreshAd { get; init; }
    public PackBonus Special { get; init; } = new(0, 0, 1);

    /// <summary>The last level of the giant in each league, and the stage of the road that he is at least as strong as.</summary>
    public int Levels { get; init; }
    public Dictionary<EventAngryGiantRankType, Curve> Stage { get; init; } = [];
    /// <summary>Level by level, as a multiple of the boss's on that stage.</summary>
    public Curve Health { get; init; } = new(0);
    public double Attack { get; init; }

    public Curve Trophy { get; init; } = new(0);
    /// <summary>For a song that was lost before any was won.</summary>
    public int LostTrophy { get; init; }
    public Curve Candy { get; init; } = new(0);

    public PositionPrizes Position { get; init; } = new([], [], []);
    /// <summary>So many of the first rise, and so many of the last sink.</summary>
    public int Promote { get; init; }
    public int Demote { get; init; }
    /// <summary>Fights a day of a lazy, a usual and a busy one.</summary>
    public Dictionary<EventAngryGiantRankType, int[]> BotFights { get; init; } = [];

    public HeroOffer Hero { get; init; } = new(0, 0);
    public ShopRow[] Shop { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>How strong the giant is: as his league has it, and no weaker than the road that the player has come to.</summary>
    public (BigNumber Health, BigNumber Attack) GetBattleLevelData(EventAngryGiantRankType rank, int level)
    {
        level = Math.Clamp(level, DEFAULT_LEVEL, Levels);
        int stage = Math.Max(CampaignHelper.GetStageAt(Stage[rank].Whole(level)), PlayerService.CampaignService.GetMaxStage());
        var boss = Road.GetBossStat(stage);
        return (boss.Health * Health.At(level), boss.Attack * Attack);
    }

    /// <summary>What a fight on that level brings. The rewards are a new list.</summary>
    public (int Trophies, List<ResourceItem> Rewards) GetBattleRewardLevelData(int level) => level <= REWARD_LOWEST_LEVEL
        ? (LostTrophy, []) : (Trophy.Whole(Math.Min(level, Levels)), [Money(MoneyType.candy, Candy.Whole(Math.Min(level, Levels)))]);

    /// <summary>What a place means at the end of a season. The rewards are a new list.</summary>
    /// <param name="place">From 1 on.</param>
    public (EventAngryGiantPromotion Promotion, List<ResourceItem> Rewards) GetRankPositionData(EventAngryGiantRankType rank, int place)
    {
        int places = Position.Gem.Length, index = Math.Clamp(place, 1, places) - 1;
        var promotion = index < Promote && rank < HIGHEST_RANK ? EventAngryGiantPromotion.promote
            : index >= places - Demote && rank > DEFAULT_RANK ? EventAngryGiantPromotion.demote : EventAngryGiantPromotion.maintain;
        float factor = Position.LeagueFactor[(int)rank];
        return (promotion, [Money(MoneyType.gem, (int)(Position.Gem[index] * factor)), Money(MoneyType.candy, (int)(Position.Candy[index] * factor))]);
    }

    /// <summary>
    /// All trophies of somebody who has won and lost so often: one victory on each level from the first on, and all defeats on the last.
    /// </summary>
    public int GetBotTotalTrophy(int wins, int losses)
    {
        int trophies = losses * GetBattleRewardLevelData(Math.Max(1, wins) - 1).Trophies;
        for (int level = 1; level <= wins; level++) trophies += GetBattleRewardLevelData(level).Trophies;
        return trophies;
    }

    /// <summary>A new list, in the player's language.</summary>
    public static List<string> GetBotNames() => [.. Enumerable.Range(1, Travellers).Select(number => GetLocalizedString($"traveller_{number}"))];

    public void Check(TableCheck check)
    {
        const int Places = 3 * BOT_NUMBER_PER_TYPE + 1;
        var ranks = Enum.GetValues<EventAngryGiantRankType>();
        check.Require(Levels > 0, "league.levels", "the giant has at least one level");
        check.Require(ranks.All(Stage.ContainsKey), "league.stage", "a league has no stage");
        check.Require(ranks.All(rank => BotFights.GetValueOrDefault(rank) is { Length: 3 }), "league.botFights", "each league has three kinds of travellers");
        check.Require(Position.Gem.Length == Places && Position.Candy.Length == Places, "league.position", $"there are {Places} places");
        check.Require(Position.LeagueFactor.Length == ranks.Length, "league.position.leagueFactor", "each league has a factor");
        for (int i = 0; i < Shop.Length; i++) check.Require(Shop[i].Reward.Count == 1, $"league.shop[{i}]", "an offer is one thing");
        for (int number = 1; number <= Travellers; number++) check.Text("league", $"traveller_{number}");
    }

    static ResourceItem Money(MoneyType type, int amount) => new(ResourceType.money, (int)type, amount);
}
