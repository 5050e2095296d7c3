namespace Shop;

/// <summary>A section of the market, with the player's purchases there.</summary>
public sealed class ShopSection
{
    readonly Func<Dictionary<int, PlayerShop>> _records;

    internal ShopSection(ShopService shop, ShopIAPCsv[] rows, Func<Dictionary<int, PlayerShop>> records, MessageId sold)
    {
        (Shop, _records, Sold) = (shop, records, sold);
        Packs = [.. rows.Select(row => new ShopPack(this, row))];
    }

    public IReadOnlyList<ShopPack> Packs { get; }

    /// <summary>Published after each purchase, with the pack's id.</summary>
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

    /// <summary>Delivers a pack that was paid for, even if it is no longer on offer.</summary>
    /// <param name="give">Grants the pack's lasting improvement.</param>
    public List<ResourceItem> OnPurchase(string gameProductId, Action? give = null)
    {
        if (Find(gameProductId) is not { } pack)
        {
            LogHelper.LogError($"[IAP] [SHOP] not have pack={gameProductId}");
            return [];
        }
        // The rewards are read first, since the pack's improvement can raise the amounts that the stall showed.
        var rewards = pack.Row.GetRewards();
        give?.Invoke();
        pack.CountPurchase();
        Shop.SavePlayerCollection();
        var paid = ResourceService.AddAll(rewards, EarnSource.shop, gameProductId, ResourceFromType.iap);
        this.Pub(Sold, pack.Row.id);
        return paid;
    }
}
