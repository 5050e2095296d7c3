using Campaign;
using static AngryGiant.EventAngryGiantConstant;

namespace AngryGiant;

/// <summary>Static data of the giant's league: the member "league" of curves.json.</summary>
public sealed record EventAngryGiantConfigData : ICheckedTable
{
    /// <summary>Number of names for the simulated opponents: the texts traveller_1, traveller_2 and so on.</summary>
    const int Travellers = 46;

    /// <param name="Key">Number of additional keys a day for a player who has bought the league's pack in the market. The purchase itself
    /// brings the same number of keys at once.</param>
    /// <param name="Refresh">Number of additional free refills of the giant's shop a day.</param>
    /// <param name="Candy">Factor for the candy that a fight brings.</param>
    public sealed record PackBonus(int Key, int Refresh, float Candy);

    /// <summary>Rewards at the end of a season: gems and candy for each place in the lowest league, and a factor for each league.</summary>
    public sealed record PositionPrizes(int[] Gem, int[] Candy, float[] LeagueFactor);

    public sealed record HeroOffer(int Id, int Candy);

    public sealed record ShopRow(float Rate, int Candy, List<ResourceItem> Reward)
    {
        public ResourceItem GetReward() => ResourceService.OfferFromTable(Reward);
    }

    /// <summary>Seconds that a fight may last.</summary>
    public float BattleSeconds { get; init; }
    /// <summary>Number to which the player's keys are refilled each day, and number of further keys a day for advertisements.</summary>
    public int Keys { get; init; }
    public int AdKeys { get; init; }
    public int RefreshFree { get; init; }
    public int RefreshAd { get; init; }
    public PackBonus Special { get; init; } = new(0, 0, 1);

    /// <summary>
    /// Number of the giant's levels in each league. His strength is based on the boss of a campaign stage. <see cref="Stage"/> gives the number of
    /// that stage for each league and level. If the player has come further, the player's farthest stage is used instead.
    /// </summary>
    public int Levels { get; init; }
    public Dictionary<EventAngryGiantRankType, Curve> Stage { get; init; } = [];
    /// <summary>The giant's health at each level, and his attack, as multiples of the health and attack of that boss.</summary>
    public Curve Health { get; init; } = new(0);
    public double Attack { get; init; }

    public Curve Trophy { get; init; } = new(0);
    /// <summary>Number of trophies for a fight that the player loses before the season's first victory.</summary>
    public int LostTrophy { get; init; }
    public Curve Candy { get; init; } = new(0);

    public PositionPrizes Position { get; init; } = new([], [], []);
    /// <summary>Number of places at the top that rise to the next league, and number of places at the bottom that sink to the one below.</summary>
    public int Promote { get; init; }
    public int Demote { get; init; }
    /// <summary>Number of fights a day of a lazy, a usual and a busy opponent, in each league.</summary>
    public Dictionary<EventAngryGiantRankType, int[]> BotFights { get; init; } = [];

    public HeroOffer Hero { get; init; } = new(0, 0);
    public ShopRow[] Shop { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>Returns the giant's health and attack. They depend on the league and his level, and rise with the player's farthest stage.</summary>
    public (BigNumber Health, BigNumber Attack) GetBattleLevelData(EventAngryGiantRankType rank, int level)
    {
        level = Math.Clamp(level, DEFAULT_LEVEL, Levels);
        int stage = Math.Max(CampaignHelper.GetStageAt(Stage[rank].Whole(level)), PlayerService.CampaignService.GetMaxStage());
        var boss = Road.GetBossStat(stage);
        return (boss.Health * Health.At(level), boss.Attack * Attack);
    }

    /// <summary>Returns the trophies and rewards of a fight at a level. The caller may change the list of rewards.</summary>
    public (int Trophies, List<ResourceItem> Rewards) GetBattleRewardLevelData(int level) => level <= REWARD_LOWEST_LEVEL
        ? (LostTrophy, []) : (Trophy.Whole(Math.Min(level, Levels)), [Money(MoneyType.candy, Candy.Whole(Math.Min(level, Levels)))]);

    /// <summary>Returns what a place brings at the end of a season: promotion or demotion, and rewards. The caller may change the list.</summary>
    /// <param name="place">Place in the ranking, from 1 on.</param>
    public (EventAngryGiantPromotion Promotion, List<ResourceItem> Rewards) GetRankPositionData(EventAngryGiantRankType rank, int place)
    {
        int places = Position.Gem.Length, index = Math.Clamp(place, 1, places) - 1;
        var promotion = index < Promote && rank < HIGHEST_RANK ? EventAngryGiantPromotion.promote
            : index >= places - Demote && rank > DEFAULT_RANK ? EventAngryGiantPromotion.demote : EventAngryGiantPromotion.maintain;
        float factor = Position.LeagueFactor[(int)rank];
        return (promotion, [Money(MoneyType.gem, (int)(Position.Gem[index] * factor)), Money(MoneyType.candy, (int)(Position.Candy[index] * factor))]);
    }

    /// <summary>
    /// Returns the total trophies of an opponent with these numbers of victories and defeats. The opponent is assumed to win once at each level,
    /// beginning with the first, and to suffer all defeats just before the last victory.
    /// </summary>
    public int GetBotTotalTrophy(int wins, int losses)
    {
        int trophies = losses * GetBattleRewardLevelData(Math.Max(1, wins) - 1).Trophies;
        for (int level = 1; level <= wins; level++) trophies += GetBattleRewardLevelData(level).Trophies;
        return trophies;
    }

    /// <summary>Returns the names that opponents can have, in the player's language. The caller may change the list.</summary>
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
