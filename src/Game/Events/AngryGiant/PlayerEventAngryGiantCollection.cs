using System.Text.Json.Serialization;
using Ads;

namespace AngryGiant;

/// <summary>An entry of the ranking: an opponent, or the player.</summary>
public sealed class PlayerEventAngryGiantBot
{
    [CloudField("bot_name")] public string BotName { get; set; } = "";
    /// <summary>An opponent's trophies at the end of the season, or the player's now.</summary>
    [CloudField("total_trophy")] public int TotalTrophy { get; set; }

    [JsonIgnore] public bool IsPlayer { get; init; }
    /// <summary>Place in the last computed ranking, from 1 on.</summary>
    [JsonIgnore] public int RankNumber { get; set; }
    /// <summary>Trophies on the day of that ranking.</summary>
    [JsonIgnore] public int CurrentTrophy { get; set; }

    /// <param name="day">Days of the season that have passed: 2.5 in the middle of the third.</param>
    /// <param name="days">Number of days in the season.</param>
    public void LoadCurrentTrophy(float day, int days)
    {
        // Opponents start slowly, and have all their trophies soon after the last day has begun.
        const float LastDay = 0.96f, Late = 0.05f;
        float share = 1f / days;
        CurrentTrophy = day >= days - LastDay ? TotalTrophy
            : day >= days - 1 - LastDay ? Part(share * MathF.Floor(day)) : Part((share - Late) * MathF.Floor(day + 1));

        int Part(float part) => Math.Max(0, (int)MathF.Floor(part * TotalTrophy));
    }
}

/// <summary>An offer in the giant's shop. It counts as sold unless the record says otherwise.</summary>
public sealed class PlayerEventAngryGiantShopItem
{
    [CloudField("item_slot")] public int ItemSlot { get; set; }
    [CloudField("item_selling")] public ResourceItem ItemSelling { get; set; } = new();
    [CloudField("is_sold")] public bool IsSold { get; set; } = true;
    [CloudField("candy_cost")] public int CandyCost { get; set; }

    [JsonIgnore] public Price Price => new(MoneyType.candy, CandyCost);
}

/// <summary>The player's season in the league, and the day's advertisements and shop offers.</summary>
public sealed class PlayerEventAngryGiantCollection : BasePlayerComponent, ISeasonRecord, IFilmCount
{
    [CloudField("time_refresh")] public DateTime TimeRefresh { get; set; }
    [CloudField("watch_ad_number")] public int WatchAdNumber { get; set; }
    [CloudField("rank_type")] public EventAngryGiantRankType Rank { get; set; } = EventAngryGiantConstant.DEFAULT_RANK;
    [CloudField("trophy")] public int Trophy { get; set; }
    /// <summary>The giant's level in the next fight.</summary>
    [CloudField("level")] public int Level { get; set; } = EventAngryGiantConstant.DEFAULT_LEVEL;
    /// <summary>Time at which the player entered the record's season.</summary>
    [CloudField("season")] public DateTime Season { get; set; } = TimeService.CurrentTime;
    /// <summary>
    /// Whether the season's rewards have been granted. A season that a wrong clock ended early can continue, but must not pay twice.
    /// </summary>
    [CloudField("is_paid")] public bool IsPaid { get; set; }
    [CloudField("other_season")] public string OtherSeason { get; set; } = "";
    [CloudField("is_purchased_special_pack")] public bool IsPurchaseSpecialPack { get; set; }
    /// <summary>The opponents. Empty before the player's first visit.</summary>
    [CloudField("bot_players")] public List<PlayerEventAngryGiantBot> BotPlayers { get; set; } = [];
    [CloudField("shop_refresh_item_number")] public int ShopRefreshItemNumber { get; set; }
    [CloudField("shop_refresh_item_number_ad")] public int ShopRefreshItemNumberAd { get; set; }
    /// <summary>Today's offers. Empty until the player opens the shop.</summary>
    [CloudField("shop_daily_items")] public List<PlayerEventAngryGiantShopItem> ShopDailyItems { get; set; } = [];

    [JsonIgnore] public bool IsHaveBots => BotPlayers.Count > 0;

    /// <summary>Number of advertisements that have refilled the giant's shop today.</summary>
    [JsonIgnore] public IFilmCount RefreshFilms => field ??= new RefreshCount(this);

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }
    int IFilmCount.Watched { get => WatchAdNumber; set => WatchAdNumber = value; }

    public void OnNewDayRefresh() => (WatchAdNumber, ShopRefreshItemNumber, ShopRefreshItemNumberAd, ShopDailyItems) = (0, 0, 0, []);

    /// <summary>Copies another season's daily data, and whether the player has bought the pack.</summary>
    public void TakeDay(PlayerEventAngryGiantCollection from) =>
        (WatchAdNumber, ShopRefreshItemNumber, ShopRefreshItemNumberAd, ShopDailyItems, IsPurchaseSpecialPack) =
            (from.WatchAdNumber, from.ShopRefreshItemNumber, from.ShopRefreshItemNumberAd, from.ShopDailyItems, from.IsPurchaseSpecialPack);

    public void OnNewSeason(EventAngryGiantRankType rank) =>
        (Trophy, Level, Rank, Season, IsPaid, BotPlayers, ShopDailyItems) =
            (0, EventAngryGiantConstant.DEFAULT_LEVEL, rank, TimeService.CurrentTime, false, [], []);

    /// <summary>Returns the player's place at the end of the season. Opponents win ties.</summary>
    public int GetPlayerRankPosition() => 1 + BotPlayers.Count(bot => bot.TotalTrophy >= Trophy);

    /// <summary>Returns the ranking on a day of the season, the best first.</summary>
    public List<PlayerEventAngryGiantBot> GetAllPlayerRanking(float day, int days)
    {
        foreach (var bot in BotPlayers) bot.LoadCurrentTrophy(day, days);
        var player = new PlayerEventAngryGiantBot { IsPlayer = true, TotalTrophy = Trophy, CurrentTrophy = Trophy };
        List<PlayerEventAngryGiantBot> ranking = [.. BotPlayers.Append(player).OrderByDescending(each => each.CurrentTrophy)];
        for (int i = 0; i < ranking.Count; i++) ranking[i].RankNumber = i + 1;
        return ranking;
    }

    protected override void Mend()
    {
        if (!Enum.IsDefined(Rank)) Rank = EventAngryGiantConstant.DEFAULT_RANK;
        (Level, Trophy) = (Math.Max(EventAngryGiantConstant.DEFAULT_LEVEL, Level), Math.Max(0, Trophy));
        (WatchAdNumber, ShopRefreshItemNumber, ShopRefreshItemNumberAd) =
            (Math.Max(0, WatchAdNumber), Math.Max(0, ShopRefreshItemNumber), Math.Max(0, ShopRefreshItemNumberAd));
        ShopDailyItems.RemoveAll(item => item.CandyCost < 0 || !item.ItemSelling.ResourceBigNumber.IsGreaterThanZero());
    }

    sealed class RefreshCount(PlayerEventAngryGiantCollection record) : IFilmCount
    {
        public int Watched { get => record.ShopRefreshItemNumberAd; set => record.ShopRefreshItemNumberAd = value; }
    }
}
