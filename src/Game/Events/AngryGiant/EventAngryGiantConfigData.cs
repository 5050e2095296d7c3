using Campaign;
using static AngryGiant.EventAngryGiantConstant;

namespace AngryGiant;

/// <summary>The rules of the league in numbers: the member "league" of the economy.</summary>
public sealed record EventAngryGiantConfigData : ICheckedTable
{
    /// <summary>Number of names for the other singers. Their texts are traveller_1, traveller_2 and so on.</summary>
    const int Travellers = 46;

    /// <param name="Key">Number of additional keys a day. The player gets as many at once.</param>
    /// <param name="Refresh">Number of additional free refills of the shelf a day.</param>
    /// <param name="Candy">Factor for the candy of a fight.</param>
    public sealed record PackBonus(int Key, int Refresh, float Candy);

    /// <summary>Gems and candy for each place in the lowest league, and the factor of each league.</summary>
    public sealed record PositionPrizes(int[] Gem, int[] Candy, float[] LeagueFactor);

    public sealed record HeroOffer(int Id, int Candy);

    public sealed record ShopRow(float Rate, int Candy, List<ResourceItem> Reward)
    {
        public ResourceItem GetReward() => ResourceService.OfferFromTable(Reward);
    }

    /// <summary>Seconds that a fight may last.</summary>
    public float BattleSeconds { get; init; }
    /// <summary>Number of keys to which the player's are refilled each day, and number of further ones for advertisements.</summary>
    public int Keys { get; init; }
    public int AdKeys { get; init; }
    public int RefreshFree { get; init; }
    public int RefreshAd { get; init; }
    public PackBonus Special { get; init; } = new(0, 0, 1);

    /// <summary>
    /// Number of the giant's levels in each league, and for each level the stage whose boss he is measured by, unless the player is further.
    /// </summary>
    public int Levels { get; init; }
    public Dictionary<EventAngryGiantRankType, Curve> Stage { get; init; } = [];
    /// <summary>The giant's health at each level, and his attack, as multiples of that boss's.</summary>
    public Curve Health { get; init; } = new(0);
    public double Attack { get; init; }

    public Curve Trophy { get; init; } = new(0);
    /// <summary>Trophies for a fight that is lost before the first victory.</summary>
    public int LostTrophy { get; init; }
    public Curve Candy { get; init; } = new(0);

    public PositionPrizes Position { get; init; } = new([], [], []);
    /// <summary>Number of places at the top that rise to the next league, and at the bottom that sink.</summary>
    public int Promote { get; init; }
    public int Demote { get; init; }
    /// <summary>Fights a day of a lazy, a usual and a busy opponent, in each league.</summary>
    public Dictionary<EventAngryGiantRankType, int[]> BotFights { get; init; } = [];

    public HeroOffer Hero { get; init; } = new(0, 0);
    public ShopRow[] Shop { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>
    /// Returns how strong the giant is. His league and level decide, but he is no weaker than the road that the player has come to.
    /// </summary>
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
    /// Total trophies of an opponent with that many victories and defeats: one victory on each level from the first on, and all defeats on the last.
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
        check.Require(Levels > 0, "league.levels", "must be above 0");
        check.Require(ranks.All(Stage.ContainsKey), "league.stage", "each league needs a stage");
        check.Require(ranks.All(rank => BotFights.GetValueOrDefault(rank) is { Length: 3 }), "league.botFights", "each league needs three kinds of travellers");
        check.Require(Position.Gem.Length == Places && Position.Candy.Length == Places, "league.position", $"gem and candy need {Places} places each");
        check.Require(Position.LeagueFactor.Length == ranks.Length, "league.position.leagueFactor", "each league needs a factor");
        for (int i = 0; i < Shop.Length; i++) check.Require(Shop[i].Reward.Count == 1, $"league.shop[{i}]", "an offer needs exactly one reward");
        for (int number = 1; number <= Travellers; number++) check.Text("league", $"traveller_{number}");
    }

    static ResourceItem Money(MoneyType type, int amount) => new(ResourceType.money, (int)type, amount);
}
