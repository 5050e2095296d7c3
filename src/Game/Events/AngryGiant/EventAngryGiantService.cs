using Ads;
using Events;
using ServerAdminDatabase;
using Utils;
using static AngryGiant.EventAngryGiantConstant;

namespace AngryGiant;

/// <summary>The result of entering the league. If a season has ended, its rewards are already granted.</summary>
public sealed record EventAngryGiantEnterModeMessage(int LogicCode) : ResultCode(LogicCode)
{
    /// <summary>The player's place at the end of the season.</summary>
    public int rankNumber { get; init; }
    public EventAngryGiantRankType oldRank { get; init; }
    public EventAngryGiantRankType newRank { get; init; }
    /// <summary>Whether the new league is lower than the place was worth, because the player missed seasons.</summary>
    public bool wasAway { get; init; }
    public List<ResourceItem> rewards { get; init; } = [];
}

/// <param name="OldPlace">The player's place before the fight.</param>
public sealed record AngryGiantFightResult(bool IsWon, int Trophies, List<ResourceItem> Rewards, int OldPlace);

/// <summary>
/// The giant's league: the player and nine simulated opponents sing the giant to sleep, and get trophies for it. A season's rewards are granted when
/// the player next enters the league. A fight that began before the season's end still counts for that season.
/// </summary>
public sealed partial class EventAngryGiantService : SeasonServiceBase<PlayerEventAngryGiantCollection>
{
    readonly EventAngryGiantConfigData _data = Singleton.Of<LoadResourceService>().LoadCsv<EventAngryGiantConfigData>();

    public EventAngryGiantService()
    {
        CreateOrLoadPlayerCollection();
        Films = new DailyFilms(AdPlacementType.angry_giant_event_enter_battle, _data.AdKeys, () => Collection, SavePlayerCollection);
        RefreshFilms = new DailyFilms(AdPlacementType.angry_giant_refresh_shop, _data.RefreshAd, () => Collection.RefreshFilms, SavePlayerCollection);
    }

    /// <summary>Advertisements for which the player gets a key.</summary>
    public DailyFilms Films { get; }

    public static Price BattlePrice => new(MoneyType.event_angry_giant_key, 1);

    public int GetBattleLevel() => Collection.Level;
    public EventAngryGiantRankType GetRank() => Collection.Rank;
    public int GetPlayerTrophy() => Collection.Trophy;
    /// <summary>Whether the player has fought in this season, or risen in an earlier one.</summary>
    public bool HasFought => Collection.Trophy > 0 || Collection.Rank > DEFAULT_RANK;
    public float GetBattleTime() => _data.BattleSeconds;
    public bool IsPurchaseSpecialPack => Collection.IsPurchaseSpecialPack;

    public bool HasValidTable => _data.Levels > 0;

    static EventTime? Time => PlayerService.EventService.GetEventTime(EventType.event_angry_giant);
    static MoneyService Wallet => PlayerService.MoneyService;

    int MaxKeyReset => _data.Keys + (IsPurchaseSpecialPack ? _data.Special.Key : 0);

    // --- Each day ---

    /// <summary>Refills the keys, and clears the shop for new goods. Extra keys are kept.</summary>
    protected override void OnNewDay()
    {
        if (!Wallet.IsHaveEnoughMoney(BattlePrice.Money, MaxKeyReset)) Wallet.SetMoney(BattlePrice.Money, BigNumber.Normal(MaxKeyReset));
        Collection.OnNewDayRefresh();
    }

    // --- Seasons ---

    public static TimeSpan GetRemainTimeToEndSeason() => Time?.GetRemainTimeInCurrentSeasonAngryGiant() ?? TimeSpan.Zero;

    /// <summary>
    /// Returns whether the player can enter the league. If the player's last season is over, also grants its rewards and begins the current one.
    /// </summary>
    public EventAngryGiantEnterModeMessage OnEnterEventCalculate()
    {
        var entry = PlayerService.EventService.CheckEntry(EventType.event_angry_giant);
        if (!entry.IsSuccess) return new(entry.LogicCode);
        var time = Time!;
        int passed = CountPassed(time, Collection);
        if (passed != 0 && ResumeSeason(season => CountPassed(time, season) == 0)) return new(LogicCode.SUCCESS);
        if (passed < 0)
        {
            // The clock was ahead, so the record belongs to a future season. It is kept for then, and also used now.
            KeepSeason();
            Collection.Season = TimeService.CurrentTime;
        }
        if (!Collection.IsHaveBots) BeginSeason(DEFAULT_RANK);
        else if (Collection.Season < time.FirstSeason)
        {
            // The operator has started the league again.
            var (_, rewards) = PayPosition();
            BeginSeason(DEFAULT_RANK);
            UIService.ShowRewards(rewards);
        }
        else if (passed > 0) return EndSeason(passed);
        return new(LogicCode.SUCCESS);
    }

    protected override void CarryOver(PlayerEventAngryGiantCollection season) => season.TakeDay(Collection);

    /// <summary>Whether the player's last season is over. The next visit grants its rewards.</summary>
    public bool IsSeasonOver => Time is { } time && CountPassed(time, Collection) > 0;

    /// <summary>Number of seasons since the record's season; negative if that is still to come.</summary>
    static int CountPassed(EventTime time, PlayerEventAngryGiantCollection season) =>
        time.GetSeason(TimeService.CurrentTime) - time.GetSeason(season.Season);

    EventAngryGiantEnterModeMessage EndSeason(int passed)
    {
        var (place, oldRank) = (Collection.GetPlayerRankPosition(), Collection.Rank);
        var (next, rewards) = PayPosition();
        KeepSeason();
        // Each missed season costs one league.
        BeginSeason((EventAngryGiantRankType)Math.Max((int)DEFAULT_RANK, (int)next - (passed - 1)));
        return new(LogicCode.EVENT_ANGRY_GIANT_SEASON_ENDED)
        {
            rankNumber = place, oldRank = oldRank, newRank = Collection.Rank, wasAway = Collection.Rank < next, rewards = rewards,
        };
    }

    (EventAngryGiantRankType Next, List<ResourceItem> Rewards) PayPosition()
    {
        var (next, _, rewards) = GetRankPositionData(Collection.GetPlayerRankPosition());
        if (Collection.IsPaid) return (next, []);
        Collection.IsPaid = true;
        return (next, Pay(rewards, "rank_reward"));
    }

    void BeginSeason(EventAngryGiantRankType rank)
    {
        Collection.OnNewSeason(rank);
        Collection.BotPlayers = MakeBots(rank);
        SavePlayerCollection();
    }

    /// <summary>Creates the opponents, who win about half of their fights.</summary>
    List<PlayerEventAngryGiantBot> MakeBots(EventAngryGiantRankType rank)
    {
        int days = Time?.GetSeasonDurationByDays() ?? 0;
        var names = EventAngryGiantConfigData.GetBotNames();
        names.Remove(PlayerService.PlayerAuthService.GetPlayerName());
        return [.. _data.BotFights[rank].SelectMany(fights => Enumerable.Repeat(fights * days, BOT_NUMBER_PER_TYPE)).Select(Make)];

        PlayerEventAngryGiantBot Make(int fights)
        {
            int wins = Enumerable.Range(0, fights).Count(_ => Chance.Next(2) == 0);
            string name = Chance.Pick(names);
            names.Remove(name);
            return new PlayerEventAngryGiantBot { BotName = name, TotalTrophy = _data.GetBotTotalTrophy(wins, fights - wins) };
        }
    }

    // --- The ranking ---

    /// <summary>Returns today's ranking, or the final one if the season is over.</summary>
    public List<PlayerEventAngryGiantBot> GetRankingPlayers()
    {
        if (Time is not { } time) return [];
        int days = time.GetSeasonDurationByDays();
        return Collection.GetAllPlayerRanking(IsSeasonOver ? days : time.GetCurrentDayInCurrentSeason(), days);
    }

    /// <summary>Returns what a place in the player's league brings at the end of the season.</summary>
    public (EventAngryGiantRankType Next, EventAngryGiantPromotion Promotion, List<ResourceItem> Rewards) GetRankPositionData(int place)
    {
        var (promotion, rewards) = _data.GetRankPositionData(Collection.Rank, place);
        var next = Collection.Rank + promotion switch { EventAngryGiantPromotion.promote => 1, EventAngryGiantPromotion.demote => -1, _ => 0 };
        return (next, promotion, rewards);
    }

    // --- Fights ---

    /// <summary>Whether a fight may begin, or why not. The key is spent at the fight's end.</summary>
    public ResultCode EnterBattleByKey() => UtilityGame.CheckInternetConnection() ? BattlePrice.Check() : LogicCode.NEED_CONNECT_INTERNET;

    public ShowNotificationType GetShowNotificationType() => !PlayerService.EventService.IsEventOpen(EventType.event_angry_giant)
        ? ShowNotificationType.none : BattlePrice.CanPay ? ShowNotificationType.dot : Films.Mark;

    /// <param name="enter">Called when the player has got the key.</param>
    public void OnWatchAdToGetKey(Action enter) => Films.Watch(() =>
    {
        ResourceService.AddMoney(BattlePrice.Money, BigNumber.One, EarnSource.angry_giant_event, "watch_ad", ResourceFromType.ads);
        enter();
    });

    public (BigNumber Health, BigNumber Attack) GetGiant() => _data.GetBattleLevelData(Collection.Rank, Collection.Level);

    public AngryGiantFightResult OnBattleWin()
    {
        var result = Book(isWon: true, Collection.Level, "battle_win");
        Collection.Level++;
        SavePlayerCollection();
        return result;
    }

    /// <summary>Grants as much as the season's last victory.</summary>
    public AngryGiantFightResult OnBattleLose() => Book(isWon: false, Math.Max(Collection.Level - 1, REWARD_LOWEST_LEVEL), "battle_lose");

    AngryGiantFightResult Book(bool isWon, int level, string sourceId)
    {
        int place = GetRankingPlayers().FindIndex(each => each.IsPlayer) + 1;
        BattlePrice.Pay(SpendSource.angry_giant_battle, null);
        var (trophies, rewards) = _data.GetBattleRewardLevelData(level);
        if (IsPurchaseSpecialPack)
            foreach (var candy in rewards) candy.ResourceBigNumber *= _data.Special.Candy;
        Collection.Trophy += trophies;
        SavePlayerCollection();
        return new AngryGiantFightResult(isWon, trophies, Pay(rewards, sourceId), place);
    }

    static List<ResourceItem> Pay(List<ResourceItem> rewards, string sourceId) =>
        ResourceService.AddAll(rewards, EarnSource.angry_giant_event, sourceId, ResourceFromType.normal);

    // --- For developers ---

    public void CheatSetRankAndLevel(EventAngryGiantRankType rank, int level)
    {
        (Collection.Rank, Collection.Level) = (rank, Math.Max(DEFAULT_LEVEL, level));
        SavePlayerCollection();
    }

    public void CheatSetTrophy(int trophy)
    {
        Collection.Trophy = Math.Max(0, trophy);
        SavePlayerCollection();
    }

    public void CheatReRollBotTrophy()
    {
        Collection.BotPlayers = MakeBots(Collection.Rank);
        SavePlayerCollection();
    }
}
