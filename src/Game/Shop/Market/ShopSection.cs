namespace Shop;

/// <summary>One of the market's counters.</summary>
public sealed class ShopSection
{
    readonly Func<Dictionary<int, PlayerShop>> _records;

    internal ShopSection(ShopService shop, ShopIAPCsv[] rows, Func<Dictionary<int, PlayerShop>> records, MessageId sold)
    {
        (Shop, _records, Sold) = (shop, records, sold);
        Packs = [.. rows.Select(row => new ShopPack(this, row))];
    }

    public IReadOnlyList<ShopPack> Packs { get; }

    /// <summary>Told after each purchase, with the pack's id.</summary>
    public MessageId Sold { get; }

    internal ShopService Shop { get; }
    internal Dictionary<int, PlayerShop> Records => _records();

    public ShopPack? Find(string gameProductId)
    {
        foreach (var pack in Packs)
            if (pack.Row.gameProductId == gameProductId) return pack;
        return null;
    }

    public ResultCode CanPurchase(string gameProductId) => Find(gameProductId) switch
    {
        null or { IsOnOffer: false } => LogicCode.SHOP_NOT_HAVE_PACK_DATA,
        { IsSoldOut: true } => LogicCode.SHOP_PACK_BUY_REACH_LIMITED_NUMBER,
        _ => LogicCode.SUCCESS,
    };

    /// <summary>Counts a pack that was paid for, be it on offer still or not, and grants what is in it.</summary>
    /// <param name="give">Makes something better for good.</param>
    /// <returns>What the player has got.</returns>
    public List<ResourceItem> OnPurchase(string gameProductId, Action? give = null)
    {
        if (Find(gameProductId) is not { } pack)
        {
            LogHelper.LogError($"[IAP] [SHOP] not have pack={gameProductId}");
            return [];
        }
        // Once, and as they were shown: with the hero that the player gets, the next one takes the place in the pack.
        var rewards = pack.Row.GetRewards();
        give?.Invoke();
        pack.CountPurchase();
        Shop.SavePlayerCollection();
        var paid = ResourceService.AddAll(rewards, EarnSource.shop, gameProductId, ResourceFromType.iap);
        this.Pub(Sold, pack.Row.id);
        return paid;
    }
}
