using System.Text.Json.Serialization;
using Ads;

namespace Miner;

public static class MinerDataConstant
{
    public const int MAX_ITEM_NON_CONSUMABLE_LEVEL = 4, MAX_LEVEL_IN_AREA = 10, MAX_AREA = 5;
}

/// <summary>Names under which the mine's data is stored in the cloud.</summary>
public static class MinerDataTag
{
    public const string USE_FREE_TICKET = "use_free_ticket";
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
    public const string IDLE_REWARDS_QUANTITY = "idle_rewards_quantity";

    public const string GOLD = "gold";
    public const string HERO_SELECTED = "hero_selected";
    public const string ITEM_NON_COMSUMABLE_LEVEL = "item_non_comsumable_level";
    public const string ITEM_CONSUMABLE = "item_consumable";
    public const string CURRENT_PROCESS = "current_process";
    public const string CURRENT_AREA = "current_area";
    public const string PLAYER_MINE_AREA = "player_mine_area";
    public const string AREA_ID = "area_id";
    public const string AREA_LEVEL = "area_level";
    public const string IS_PAUSE = "is_pause";
    public const string NUMBER_FAILED_AREA = "number_failed_area";
    public const string MERCHANT_ITEMS = "merchant_items";
    public const string NUMBER_RE_ROLL = "number_re_roll";
    public const string ID = "id";
    public const string MINE_TYPE = "mine_type";
    public const string QUANTITY = "quantity";
    public const string IS_BUY = "is_buy";
    public const string IS_TUTORIAL_MERCHANT_ACTIVATED = "is_tutorial_merchant_activated";
    public const string MET = "met";
}

/// <summary>A hero waits at a lamp, is on the way to the next, waits at the top, or has joined the player.</summary>
public enum MinerHeroRecruitState { available_to_recruit, recruiting, done_not_claim, done }

/// <summary>How far a hero has come.</summary>
public sealed class PlayerMinerHeroRecruit
{
    [CloudKey, CloudField(MinerDataTag.HERO_TYPE)] public int HeroType { get; set; }
    /// <summary>Number of lamps that the hero has reached.</summary>
    [CloudField(MinerDataTag.HERO_RECRUIT_NUMBER)] public int HeroRecruitNumber { get; set; }
    /// <summary>Time at which the hero reaches the next lamp.</summary>
    [CloudField(MinerDataTag.HERO_RECRUIT_TIME_FINISH)] public DateTime HeroRecruitTimeFinish { get; set; } = DateTime.UnixEpoch;
    [CloudField(MinerDataTag.HERO_RECRUIT_STATE)] public MinerHeroRecruitState HeroRecruitState { get; set; }

    [JsonIgnore] public TimeSpan TimeLeft => HeroRecruitTimeFinish - TimeService.CurrentTime;
}

/// <summary>An offer of the mine's market, sold unless the stored data says otherwise.</summary>
public sealed class PlayerMinerMarketItem
{
    [CloudField(MinerDataTag.ITEM_SLOT)] public int ItemSlot { get; set; }
    [CloudField(MinerDataTag.ITEM_SELLING)] public ResourceItem ItemSelling { get; set; } = new();
    [CloudField(MinerDataTag.IS_SOLD)] public bool IsSold { get; set; } = true;
    [CloudField(MinerDataTag.COST)] public int Cost { get; set; }

    [JsonIgnore] public Price Price => new(MoneyType.crystal, Cost);
}

/// <summary>An area that was reached, and how many of its levels are done.</summary>
public sealed class PlayerMinerArea
{
    [CloudKey, CloudField(MinerDataTag.AREA_ID)] public int Id { get; set; }
    [CloudField(MinerDataTag.AREA_LEVEL)] public int MaxLevel { get; set; }
}

/// <summary>Progress of a run through an area.</summary>
public sealed class PlayerMineAreaProcess
{
    [CloudField(MinerDataTag.AREA_ID)] public int AreaId { get; set; }
    /// <summary>The last level that is done.</summary>
    [CloudField(MinerDataTag.AREA_LEVEL)] public int CurrentLevel { get; set; }
    /// <summary>The hero who digs. Not stored in the cloud.</summary>
    public int Hero { get; set; }
}

/// <summary>An offer of the merchant, bought unless the stored data says otherwise.</summary>
public sealed class PlayerMineMerchantItem
{
    [CloudKey, CloudField(MinerDataTag.ITEM_SLOT)] public int SlotId { get; set; }
    [CloudField(MinerDataTag.ID)] public int Id { get; set; }
    [CloudField(MinerDataTag.MINE_TYPE)] public MinerType MinerType { get; set; }
    [CloudField(MinerDataTag.QUANTITY)] public int Quantity { get; set; }
    [CloudField(MinerDataTag.COST)] public int Cost { get; set; }
    [CloudField(MinerDataTag.IS_BUY)] public bool IsBuy { get; set; } = true;

    /// <summary>The tool or supply that is offered.</summary>
    [JsonIgnore]
    public Enum Item
    {
        get => MinerType == MinerType.miner_item_consumable ? (ItemConsumableType)Id : (ItemNonConsumableType)Id;
        init => (MinerType, Id) = (value is ItemConsumableType ? MinerType.miner_item_consumable : MinerType.miner_item_non_comsumable,
            Convert.ToInt32(value));
    }
}

/// <summary>The player's record of the mine, with the run as it was on the last visit to the merchant.</summary>
public sealed class PlayerMinerCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    /// <summary>Whether an advertisement has paid for a play that is not used up yet.</summary>
    [CloudField(MinerDataTag.USE_FREE_TICKET)] public bool IsUseFreeTicket { get; set; }
    [CloudField(MinerDataTag.TIME_PLAY_FREE)] public int TimePlayFree { get; set; }
    [CloudField(MinerDataTag.TIME_PLAY_BY_AD)] public int TimePlayByAd { get; set; }
    [CloudField(MinerDataTag.HERO_RECRUIT)] public Dictionary<int, PlayerMinerHeroRecruit> HeroRecruits { get; set; } = [];
    [CloudField(MinerDataTag.MARKET_ITEMS)] public List<PlayerMinerMarketItem> MarketItems { get; set; } = [];
    [CloudField(MinerDataTag.MARKET_ITEM_REFRESH_NUMBER)] public int MarketItemRefreshNumber { get; set; }
    [CloudField(MinerDataTag.IS_PURCHASED_SPECIAL_PACK)] public bool IsPurchasedSpecialPack { get; set; }
    [CloudField(MinerDataTag.TIME_REFRESH)] public DateTime TimeRefresh { get; set; }
    [CloudField(MinerDataTag.MINE_LEVEL)] public int MineLevel { get; set; } = 1;
    [CloudField(MinerDataTag.MINE_LEVEL_EXP)] public int MineLevelExp { get; set; }
    /// <summary>Crystals of areas that were won when no free play was left. A play that would pay fewer pays these instead.</summary>
    [CloudField(MinerDataTag.IDLE_REWARDS_QUANTITY)] public int IdleRewardsQuantity { get; set; }

    [CloudField(MinerDataTag.GOLD)] public int Gold { get; set; }
    [CloudField(MinerDataTag.HERO_SELECTED)] public int HeroSelected { get; set; }
    [CloudField(MinerDataTag.ITEM_NON_COMSUMABLE_LEVEL)] public Dictionary<int, int> ItemNonConsumableLevels { get; set; } = [];
    [CloudField(MinerDataTag.ITEM_CONSUMABLE)] public Dictionary<int, int> ItemConsumableQuantities { get; set; } = [];
    [CloudField(MinerDataTag.CURRENT_PROCESS)] public PlayerMineAreaProcess? CurrentAreaProcess { get; set; }
    /// <summary>The furthest area that was reached.</summary>
    [CloudField(MinerDataTag.CURRENT_AREA)] public PlayerMinerArea? CurrentArea { get; set; }
    [CloudField(MinerDataTag.PLAYER_MINE_AREA)] public Dictionary<int, PlayerMinerArea> PlayerMinerAreas { get; set; } = [];
    /// <summary>Whether the run can be continued from the last visit to the merchant.</summary>
    [CloudField(MinerDataTag.IS_PAUSE)] public bool IsPause { get; set; }
    /// <summary>Levels lost on this run.</summary>
    [CloudField(MinerDataTag.NUMBER_FAILED_AREA)] public int NumberFailedArea { get; set; }
    [CloudField(MinerDataTag.MERCHANT_ITEMS)] public Dictionary<int, PlayerMineMerchantItem> MerchantItems { get; set; } = [];
    /// <summary>How often the price for replacing the merchant's goods has risen on this run.</summary>
    [CloudField(MinerDataTag.NUMBER_RE_ROLL)] public int NumberReRoll { get; set; }
    [CloudField(MinerDataTag.IS_TUTORIAL_MERCHANT_ACTIVATED)] public bool IsTutorialMerchantActivated { get; set; }
    /// <summary>Obstacles that have introduced themselves to the player.</summary>
    [CloudField(MinerDataTag.MET)] public List<ObstacleType> Met { get; set; } = [];
    /// <summary>Random seed of all levels and goods on this run.</summary>
    public int Seed { get; set; }
    /// <summary>Whether the merchant's goods have been replaced on this visit.</summary>
    public bool IsUnpacked { get; set; }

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
        MendRun();
    }

    void MendRun()
    {
        (Gold, IdleRewardsQuantity) = (Math.Max(0, Gold), Math.Max(0, IdleRewardsQuantity));
        Keep(ItemNonConsumableLevels, MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL, id => Enum.IsDefined((ItemNonConsumableType)id));
        Keep(ItemConsumableQuantities, int.MaxValue, id => Enum.IsDefined((ItemConsumableType)id));
        foreach (int id in PlayerMinerAreas.Keys.Where(id => !IsArea(id)).ToArray()) PlayerMinerAreas.Remove(id);
        foreach (var area in PlayerMinerAreas.Values) area.MaxLevel = Math.Clamp(area.MaxLevel, 0, MinerDataConstant.MAX_LEVEL_IN_AREA);
        if (CurrentArea != null && !IsArea(CurrentArea.Id)) CurrentArea = null;
        // A run ends with the last level.
        if (CurrentAreaProcess is { } run && !(IsArea(run.AreaId) && run.CurrentLevel is >= 0 and < MinerDataConstant.MAX_LEVEL_IN_AREA))
            CurrentAreaProcess = null;
        if (MerchantItems.Values.Any(offer => offer.Cost < 0 || offer.Quantity < 1 || !Enum.IsDefined(offer.Item.GetType(), offer.Item)))
            MerchantItems.Clear();

        static bool IsArea(int id) => id is >= 1 and <= MinerDataConstant.MAX_AREA;

        static void Keep(Dictionary<int, int> items, int most, Func<int, bool> isKnown)
        {
            foreach (int id in items.Keys.ToArray())
                if (!isKnown(id) || items[id] < 0) items.Remove(id);
                else items[id] = Math.Min(items[id], most);
        }
    }
}
