namespace MineRun;

/// <summary>What the merchant sells for the gold of a run.</summary>
/// <param name="item">A tool or a supply.</param>
public sealed record MerchantItemRandom(int slotId, Enum item, int quantity, int cost)
{
    public bool IsBuy { get; set; }
}

/// <summary>
/// Somebody's runs through the mine: who digs, with what, how far he is, and what the merchant lays out for him. It belongs to the workshop,
/// and nothing of it is saved.
/// </summary>
public sealed class MineRunRecord
{
    public const int MAX_ITEM_NON_CONSUMABLE_LEVEL = 4, MAX_LEVEL_IN_AREA = 10, MAX_AREA = 5, Slots = 6;
    const int FirstIdleReward = 20, IdleRewardPerArea = 15;
    const int SlotsWithoutMedal = 3, ToolCost = 60, ToolLevelCost = 40, SupplyCost = 40, ReRollCost = 20;
    const float Deviation = 0.2f;

    static readonly Enum[] s_goods = [.. Enum.GetValues<ItemNonConsumableType>().Cast<Enum>(), .. Enum.GetValues<ItemConsumableType>().Cast<Enum>()];

    static readonly ObstacleType[][] s_obstacles =
    [
        [ObstacleType.rat, ObstacleType.slime_child, ObstacleType.rat_with_stone],
        [ObstacleType.rat_with_gold, ObstacleType.slime, ObstacleType.bomb],
        [ObstacleType.rat_with_diamond, ObstacleType.poison, ObstacleType.ice_shell],
        [ObstacleType.explosive_rat, ObstacleType.magic_block, ObstacleType.ice_shell, ObstacleType.rat_with_diamond],
        [ObstacleType.monster, ObstacleType.explosive_rat, ObstacleType.magic_block, ObstacleType.poison],
    ];

    readonly Dictionary<Enum, int> _items = new()
    {
        [ItemNonConsumableType.hook] = 2, [ItemNonConsumableType.medal] = 1, [ItemConsumableType.dynamite] = 3, [ItemConsumableType.mystic_orb] = 1,
    };

    public int Gold { get; set; } = 70;
    public int HeroSelected { get; private set; } = HeroConstant.HERO_DEFAULT;
    /// <summary>The furthest one.</summary>
    public PlayerMinerArea CurrentArea { get; private set; } = new(3, 6);
    /// <summary>Where the player stopped for tea, at the merchant's.</summary>
    public MineGamePlayMessage? Paused { get; set; }
    public int NumberReRoll { get; private set; }
    public Dictionary<int, MerchantItemRandom> MerchantItems { get; private set; } = [];
    /// <summary>The merchant has explained himself. The workshop lets him do so again.</summary>
    public bool IsTutorialMerchantActivated { get; set; } = true;

    /// <summary>How many there are of a supply, or how good a tool is.</summary>
    public int GetItem(Enum item) => _items.GetValueOrDefault(item);

    /// <returns>False for a supply of which there is none.</returns>
    public bool SubItemConsumable(ItemConsumableType item)
    {
        if (GetItem(item) == 0) return false;
        AddItem(item, -1);
        return true;
    }

    public void AddItem(Enum item, int quantity)
    {
        _items[item] = GetItem(item) + quantity;
        if (item is ItemConsumableType supply) this.Pub(MessageId.on_miner_item_consumable_update, supply);
        else this.Pub(MessageId.on_miner_item_non_consumable_update, (ItemNonConsumableType)item);
    }

    public void SetHeroSelected(int heroId)
    {
        HeroSelected = heroId;
        this.Pub(MessageId.on_mine_hero_change, heroId);
    }

    // --- Areas ---

    public static ObstacleType[] GetObstacles(int areaId) => s_obstacles[areaId - 1];

    /// <summary>Crystals that an area brings.</summary>
    public static int GetIdleRewardQuantity(int areaId) => FirstIdleReward + IdleRewardPerArea * (areaId - 1);

    public int GetLevelsPassed(int areaId) =>
        areaId < CurrentArea.Id ? MAX_LEVEL_IN_AREA : areaId == CurrentArea.Id ? CurrentArea.MaxLevel : 0;

    /// <summary>Only what lies behind the player.</summary>
    public bool CanSweep(int areaId) => areaId < CurrentArea.Id;

    public void PassLevel(int areaId, int level)
    {
        if (areaId != CurrentArea.Id || level <= CurrentArea.MaxLevel) return;
        CurrentArea = level < MAX_LEVEL_IN_AREA || areaId == MAX_AREA ? new(areaId, level) : new(areaId + 1, 0);
    }

    public void CheatUnlockArea(int areaId, int level) => CurrentArea = new(areaId, level);

    // --- The merchant ---

    /// <summary>A new visit begins with new goods.</summary>
    public int GetTimeReRoll(bool resumeGame)
    {
        if (resumeGame && MerchantItems.Count > 0) return NumberReRoll;
        NumberReRoll = 0;
        LayOutGoods();
        return NumberReRoll;
    }

    /// <summary>The first time costs nothing.</summary>
    public int GetReRollCost() => NumberReRoll * ReRollCost;

    public bool ReRoll()
    {
        if (!Pay(GetReRollCost())) return false;
        NumberReRoll++;
        LayOutGoods();
        return true;
    }

    public bool Buy(MerchantItemRandom offer)
    {
        if (offer.IsBuy || !Pay(offer.cost)) return false;
        offer.IsBuy = true;
        AddItem(offer.item, offer.quantity);
        return true;
    }

    bool Pay(int cost)
    {
        if (Gold < cost) return false;
        Gold -= cost;
        return true;
    }

    /// <summary>Each thing once. With a better medal there are more of them.</summary>
    void LayOutGoods()
    {
        var left = s_goods.Where(item => item is ItemConsumableType || GetItem(item) < MAX_ITEM_NON_CONSUMABLE_LEVEL).ToList();
        int open = Math.Min(Slots, SlotsWithoutMedal + GetItem(ItemNonConsumableType.medal));
        MerchantItems = Enumerable.Range(0, open).ToDictionary(slot => slot, slot =>
        {
            var item = Chance.Pick(left);
            left.Remove(item);
            int cost = item is ItemConsumableType ? SupplyCost : ToolCost + ToolLevelCost * GetItem(item);
            return new MerchantItemRandom(slot, item, 1, (int)(cost * Chance.Range(1 - Deviation, 1 + Deviation)));
        });
    }
}
