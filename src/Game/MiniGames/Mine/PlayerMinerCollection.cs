using System.Text.Json.Serialization;
using Ads;

namespace Miner;

/// <summary>The stored names of the mine.</summary>
public static class MinerDataTag
{
    public const string TIME_PLAY_FREE = "time_play_free";
    public const string TIME_PLAY_BY_AD = "time_play_by_ad";
    public const string TIME_REFRESH = "time_refresh";
    public const string HERO_RECRUIT = "hero_recruit";
    public const string HERO_TYPE = "hero_type";
    public const string HERO_RECRUIT_NUMBER = "hero_recruit_number";
    public const string HERO_RECRUIT_TIME_FINISH = "hero_recruit_time_finish";
    public const string HERO_RECRUIT_STATE = "hero_recruit_state";
    public const string MARKET_ITEMS = "market_items";
    public const string ITEM_SLOT = "item_slot";
    public const string ITEM_SELLING = "item_selling";
    public const string IS_SOLD = "is_sold";
    public const string COST = "cost";
    public const string MARKET_ITEM_REFRESH_NUMBER = "market_item_refresh_number";
    public const string IS_PURCHASED_SPECIAL_PACK = "is_purchased_special_pack";
    public const string MINE_LEVEL = "mine_level";
    public const string MINE_LEVEL_EXP = "mine_level_exp";
}

/// <summary>Waiting at a lamp, on the way to the next, at the top, or with the player.</summary>
public enum MinerHeroRecruitState { available_to_recruit, recruiting, done_not_claim, done }

/// <summary>How far somebody has come.</summary>
public sealed class PlayerMinerHeroRecruit
{
    [CloudKey, CloudField(MinerDataTag.HERO_TYPE)] public int HeroType { get; set; }
    /// <summary>Lamps that were reached.</summary>
    [CloudField(MinerDataTag.HERO_RECRUIT_NUMBER)] public int HeroRecruitNumber { get; set; }
    /// <summary>When the next one is.</summary>
    [CloudField(MinerDataTag.HERO_RECRUIT_TIME_FINISH)] public DateTime HeroRecruitTimeFinish { get; set; } = DateTime.UnixEpoch;
    [CloudField(MinerDataTag.HERO_RECRUIT_STATE)] public MinerHeroRecruitState HeroRecruitState { get; set; }

    [JsonIgnore] public TimeSpan TimeLeft => HeroRecruitTimeFinish - TimeService.CurrentTime;
}

/// <summary>An offer of the day. What a document does not say of it is sold.</summary>
public sealed class PlayerMinerMarketItem
{
    [CloudField(MinerDataTag.ITEM_SLOT)] public int ItemSlot { get; set; }
    [CloudField(MinerDataTag.ITEM_SELLING)] public ResourceItem ItemSelling { get; set; } = new();
    [CloudField(MinerDataTag.IS_SOLD)] public bool IsSold { get; set; } = true;
    [CloudField(MinerDataTag.COST)] public int Cost { get; set; }

    [JsonIgnore] public Price Price => new(MoneyType.crystal, Cost);
}

/// <summary>What the player has in the mine: how far it has grown, who is on the way, and what of this day is left.</summary>
public sealed class PlayerMinerCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    [CloudField(MinerDataTag.TIME_PLAY_FREE)] public int TimePlayFree { get; set; }
    [CloudField(MinerDataTag.TIME_PLAY_BY_AD)] public int TimePlayByAd { get; set; }
    [CloudField(MinerDataTag.HERO_RECRUIT)] public Dictionary<int, PlayerMinerHeroRecruit> HeroRecruits { get; set; } = [];
    [CloudField(MinerDataTag.MARKET_ITEMS)] public List<PlayerMinerMarketItem> MarketItems { get; set; } = [];
    [CloudField(MinerDataTag.MARKET_ITEM_REFRESH_NUMBER)] public int MarketItemRefreshNumber { get; set; }
    [CloudField(MinerDataTag.IS_PURCHASED_SPECIAL_PACK)] public bool IsPurchasedSpecialPack { get; set; }
    [CloudField(MinerDataTag.TIME_REFRESH)] public DateTime TimeRefresh { get; set; }
    [CloudField(MinerDataTag.MINE_LEVEL)] public int MineLevel { get; set; } = 1;
    [CloudField(MinerDataTag.MINE_LEVEL_EXP)] public int MineLevelExp { get; set; }

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }
    int IFilmCount.Watched { get => TimePlayByAd; set => TimePlayByAd = value; }

    public void OnNewDay()
    {
        (TimePlayFree, TimePlayByAd, MarketItemRefreshNumber) = (0, 0, 0);
        MarketItems.Clear();
    }

    protected override void Mend()
    {
        (TimePlayFree, TimePlayByAd) = (Math.Max(0, TimePlayFree), Math.Max(0, TimePlayByAd));
        (MineLevel, MineLevelExp) = (Math.Max(1, MineLevel), Math.Max(0, MineLevelExp));
        MarketItems.RemoveAll(item => item.Cost < 0 || !item.ItemSelling.ResourceBigNumber.IsGreaterThanZero());
        foreach (var hero in HeroRecruits.Values)
        {
            hero.HeroRecruitNumber = Math.Max(0, hero.HeroRecruitNumber);
            if (!Enum.IsDefined(hero.HeroRecruitState)) hero.HeroRecruitState = MinerHeroRecruitState.available_to_recruit;
        }
    }
}
