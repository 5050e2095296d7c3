namespace Shop;

/// <summary>How often the player has bought one pack.</summary>
public sealed class PlayerShop
{
    [CloudField("pack_id"), CloudKey] public int PackId { get; set; }
    [CloudField("number_bought")] public int NumberBought { get; set; }

    /// <summary>Time of the last purchase. The number of purchases counts only for that day, week or season.</summary>
    [CloudField("pack_create_time")] public DateTime PackCreateTime { get; set; } = TimeService.CurrentTime;
}

/// <summary>What the player has bought in the market.</summary>
public sealed class PlayerShopCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("time_refresh_daily")] public DateTime TimeRefreshDaily { get; set; }
    [CloudField("time_refresh_weekly")] public DateTime TimeRefreshWeekly { get; set; }
    [CloudField("bundle_packs")] public Dictionary<int, PlayerShop> BundlePacks { get; set; } = [];
    [CloudField("limited_packs")] public Dictionary<int, PlayerShop> LimitedPacks { get; set; } = [];
    [CloudField("special_packs")] public Dictionary<int, PlayerShop> SpecialPacks { get; set; } = [];
    [CloudField("gem_packs")] public Dictionary<int, PlayerShop> GemPacks { get; set; } = [];

    /// <summary>Whether the player has ever got a product of the store, even from a gift code.</summary>
    [CloudField("is_first_purchase")] public bool IsFirstPurchase { get; set; }
    [CloudField("is_claimed_first_purchase")] public bool IsClaimedFirstPurchase { get; set; }

    /// <summary>Whether the player has seen the gifts for the first purchase.</summary>
    [CloudField("is_first_show_first_purchase")] public bool IsFirstShowFirstPurchase { get; set; }
    [CloudField("hero_selected_in_hero_pack")] public int HeroSelectedInHeroPack { get; set; } = -1;

    DateTime IDailyRecord.Day { get => TimeRefreshDaily; set => TimeRefreshDaily = value; }
}
