using Campaign;
using static AngryGiant.EventAngryGiantConstant;

namespace AngryGiant;

/// <summary>Static data of the giant's league: the member "league" of curves.json.</summary>
public sealed record EventAngryGiantConfigData : ICheckedTable
{
    /// <summary>Number of opponents' names: the texts traveller_1, traveller_2 and so on.</summary>
    const int Travellers = 46;

    /// <param name="Key">Additional keys a day with the league's pack. Buying the pack brings as many at once.</param>
    /// <param name="Refresh">Additional free refills of the giant's shop a day.</param>
    /// <param name="Candy">Factor for the candy that a fight brings.</param>
    public sealed record PackBonus(int Key, int Refresh, float Candy);

    /// <summary>Season rewards: gems and candy for each place in the lowest league, and a factor for each league.</summary>
    public sealed record PositionPrizes(int[] Gem, int[] Candy, float[] LeagueFactor);

    public sealed record HeroOffer(int Id, int Candy);

    public sealed record ShopRow(float Rate, int Candy, List<ResourceItem> Reward)
    {
        public ResourceItem GetReward() => ResourceService.OfferFromTable(Reward);
    }

    public float BattleSeconds { get; init; }
    /// <summary>Number to which the player's keys are refilled each day.</summary>
    public int Keys { get; init; }
    public int AdKeys { get; init; }
    public int RefreshFree { get; init; }
    public int RefreshAd { get; init; }
    public PackBonus Special { get; init; } = new(0, 0, 1);

    /// <summary>Number of levels that the giant has in each league.</summary>
    public int Levels { get; init; }
    /// <summary>Number of the campaign stage whose boss sets the giant's strength at each level, unless the player has reached a later one.</summary>
    public Dictionary<EventAngryGiantRankType, Curve> Stage { get; init; } = [];
    /// <summary>The giant's health at each level and his attack, as multiples of the boss's.</summary>
    public Curve Health { get; init; } = new(0);
    public double Attack { get; init; }

    public Curve Trophy { get; init; } = new(0);
    /// <summary>Trophies for a fight lost before the season's first victory.</summary>
    public int LostTrophy { get; init; }
    public Curve Candy { get; init; } = new(0);

    public PositionPrizes Position { get; init; } = new([], [], []);
    /// <summary>Number of players who rise by a league, and number who sink by one.</summary>
    public int Promote { get; init; }
    public int Demote { get; init; }
    /// <summary>Fights a day of a lazy, a usual and a busy opponent in each league.</summary>
    public Dictionary<EventAngryGiantRankType, int[]> BotFights { get; init; } = [];

    public HeroOffer Hero { get; init; } = new(0, 0);
    public ShopRow[] Shop { get; init; } = [];

    static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    /// <summary>Returns the giant's health and attack, which rise with the player's farthest stage.</summary>
    public (BigNumber Health, BigNumber Attack) GetBattleLevelData(EventAngryGiantRankType rank, int level)
    {
        level = Math.Clamp(level, DEFAULT_LEVEL, Levels);
        int stage = Math.Max(CampaignHelper.GetStageAt(Stage[rank].Whole(level)), PlayerService.CampaignService.GetMaxStage());
        var boss = Road.GetBossStat(stage);
        return (boss.Health * Health.At(level), boss.Attack * Attack);
    }

    /// <summary>Returns a fight's trophies and rewards. The caller may change the rewards.</summary>
    public (int Trophies, List<ResourceItem> Rewards) GetBattleRewardLevelData(int level) => level <= REWARD_LOWEST_LEVEL
        ? (LostTrophy, []) : (Trophy.Whole(Math.Min(level, Levels)), [Money(MoneyType.candy, Candy.Whole(Math.Min(level, Levels)))]);

    /// <summary>Returns what a place brings at the end of a season.</summary>
    /// <param name="place">Place in the ranking, from 1 on.</param>
    public (EventAngryGiantPromotion Promotion, List<ResourceItem> Rewards) GetRankPositionData(EventAngryGiantRankType rank, int place)
    {
        int places = Position.Gem.Length, index = Math.Clamp(place, 1, places) - 1;
        var promotion = index < Promote && rank < HIGHEST_RANK ? EventAngryGiantPromotion.promote
            : index >= places - Demote && rank > DEFAULT_RANK ? EventAngryGiantPromotion.demote : EventAngryGiantPromotion.maintain;
        float factor = Position.LeagueFactor[(int)rank];
        return (promotion, [Money(MoneyType.gem, (int)(Position.Gem[index] * factor)), Money(MoneyType.candy, (int)(Position.Candy[index] * factor))]);
    }

    /// <summary>Returns an opponent's trophies. Each victory is a level higher; each defeat brings as much as the last victory but one.</summary>
    public int GetBotTotalTrophy(int wins, int losses)
    {
        int trophies = losses * GetBattleRewardLevelData(Math.Max(1, wins) - 1).Trophies;
        for (int level = 1; level <= wins; level++) trophies += GetBattleRewardLevelData(level).Trophies;
        return trophies;
    }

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
