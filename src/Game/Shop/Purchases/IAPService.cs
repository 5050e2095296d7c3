using Boot;
using Outside;

namespace IAP;

/// <summary>
/// Handles purchases in the store. A purchase is granted and recorded in one save before the store forgets it, so it arrives exactly once, even after
/// a crash.
/// </summary>
public sealed class IAPService
{
    /// <summary>Seconds for which a stall shows that its offer was sold, before the rewards appear.</summary>
    public const float Selling = 0.6f;

    readonly IAPProductsData _products = Singleton.Of<LoadResourceService>().LoadCsv<IAPProductsData>();
    readonly IAPConfirmService _iapConfirmService = new();
    bool _isAsking;

    static IStore Store => Host.Outside.Store;

    public bool IsSold(string gameProductId) => _products.Find(gameProductId) != null;

    /// <summary>Asks the player to confirm the purchase, and then delivers the product.</summary>
    public void PurchasePack(string gameProductId) => Purchase(gameProductId).Forget();

    async Task Purchase(string gameProductId)
    {
        if (_isAsking) return;
        Analytics.Log("purchase_click", () => [("product_id", gameProductId)]);
        if (_products.Find(gameProductId) is not { } product)
        {
            LogHelper.LogError($"[IAP] The store has no product '{gameProductId}'. Its wing must register it in {nameof(StoreProducts)}.");
            UIService.ShowLogicCodePopup(LogicCode.SHOP_NOT_HAVE_PACK_DATA);
            return;
        }
        _isAsking = true;
        try
        {
            var (purchase, reason) = await Ask(new Product(gameProductId, GetLocalizedString(gameProductId), GetPriceStringById(gameProductId)));
            if (purchase != null) ProcessPurchase(purchase);
            else _iapConfirmService.OnPurchaseFailed(product, reason);
        }
        finally
        {
            _isAsking = false;
        }
    }

    static async Task<(Purchase?, PurchaseFailureReason)> Ask(Product product)
    {
        try
        {
            var purchase = await Store.Buy(product);
            return (purchase, Host.Outside.Device.IsOnline ? PurchaseFailureReason.UserCancelled : PurchaseFailureReason.PurchasingUnavailable);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError($"[IAP] The purchase of {product.Id} could not be saved: {error.Message}");
            return (null, PurchaseFailureReason.PurchasingUnavailable);
        }
    }

    /// <summary>Delivers purchases that were paid for, but not delivered yet.</summary>
    /// <returns>Whether anything was delivered.</returns>
    public bool ProcessUnfinished()
    {
        bool hasDelivered = false;
        foreach (var purchase in Store.Unfinished.ToArray())
            Loop.Guard(() => hasDelivered |= ProcessPurchase(purchase), $"the purchase of {purchase.ProductId}");
        return hasDelivered;
    }

    /// <summary>Grants a product for a gift code, and shows the rewards.</summary>
    public void GiftCodeIAPPack(string gameProductId)
    {
        if (Deliver(gameProductId) is { Count: > 0 } paid) UIService.ShowRewards(paid, useActivity: true);
    }

    /// <summary>Grants a product without a payment of its own, such as a part of another product.</summary>
    public List<ResourceItem> Deliver(string gameProductId) =>
        _products.Find(gameProductId) is { } product ? _iapConfirmService.OnPurchaseSuccessAction(product) : [];

    public string GetPriceStringById(string gameProductId) => _products.Find(gameProductId) is { } product ? ToText(product.price) : "";

    public static string ToText(double price) => GetLocalizedString("store_price", price);

    /// <returns>Whether the purchase was delivered just now.</returns>
    bool ProcessPurchase(Purchase purchase)
    {
        // ProcessUnfinished may have delivered the purchase while the store was still answering.
        if (!Store.Unfinished.Contains(purchase)) return false;
        bool isOwed = !PlayerService.TrackingService.IsDelivered(purchase.Id);
        if (isOwed)
        {
            if (_products.Find(purchase.ProductId) is not { } product)
            {
                // The purchase stays with the store, since a later version may know the product.
                LogHelper.LogError($"[IAP PROCESS] Not have data of GAME PRODUCT ID={purchase.ProductId}");
                UIService.ShowLogicCodePopup(LogicCode.SHOP_NOT_HAVE_PACK_DATA);
                return false;
            }
            // A failed delivery is tried again later, since the store still has the purchase.
            var paid = _iapConfirmService.OnPurchaseSuccessAction(product);
            PlayerService.TrackingService.IncreaseIAP(purchase.Id);
            LogHelper.Log($"[IAP PROCESS] PURCHASE SUCCESS of GAME PRODUCT ID={purchase.ProductId}");
            if (paid.Count > 0) Show(paid).Forget();
        }
        // If this save fails, the next one includes the purchase, and ProcessUnfinished finishes it in the store.
        if (Singleton.Of<PlayerSaveLoadService>().ForceSaveAll(ignoreIsCheating: false))
        {
            Store.Finish(purchase);
            PlayerService.TrackingService.ForgetDelivered(purchase.Id);
        }
        return isOwed;
    }

    static async Task Show(List<ResourceItem> paid)
    {
        UIService.Busy.Add(paid);
        await Wait.RealSeconds(Selling);
        UIService.Busy.Remove(paid);
        UIService.ShowRewards(paid, useActivity: true);
    }
}
