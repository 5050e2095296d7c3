using Boot;
using Outside;

namespace IAP;

/// <summary>
/// The one way to whatever costs real money. A purchase is granted and remembered in one save, and only then does the store forget it: so it
/// arrives once, wherever the game is cut off.
/// </summary>
public sealed class IAPService
{
    /// <summary>Until the player has seen how it was sold, in seconds.</summary>
    public const float Selling = 0.6f;

    readonly IAPProductsData _products = Singleton.Of<LoadResourceService>().LoadCsv<IAPProductsData>();
    readonly IAPConfirmService _iapConfirmService = new();
    bool _isAsking;

    static IStore Store => Host.Outside.Store;

    public bool IsSold(string gameProductId) => _products.Find(gameProductId) != null;

    /// <summary>Lets the store ask the player. What was bought tells of itself when it has arrived.</summary>
    public void PurchasePack(string gameProductId) => Purchase(gameProductId).Forget();

    async Task Purchase(string gameProductId)
    {
        if (_isAsking) return;
        Analytics.Log("purchase_click", () => [("product_id", gameProductId)]);
        if (_products.Find(gameProductId) is not { } product)
        {
            LogHelper.LogError($"[IAP] The store has no product '{gameProductId}'. Its wing enters it in {nameof(StoreProducts)}.");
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

    /// <returns>What was paid for, or why nothing was.</returns>
    static async Task<(Purchase?, PurchaseFailureReason)> Ask(Product product)
    {
        try
        {
            var purchase = await Store.Buy(product);
            return (purchase, Host.Outside.Device.IsOnline ? PurchaseFailureReason.UserCancelled : PurchaseFailureReason.PurchasingUnavailable);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError($"[IAP] The store cannot remember that {product.Id} was bought: {error.Message}");
            return (null, PurchaseFailureReason.PurchasingUnavailable);
        }
    }

    /// <summary>Delivers what was paid for before the game ended.</summary>
    /// <returns>Whether there was anything.</returns>
    public bool ProcessUnfinished()
    {
        bool hasDelivered = false;
        foreach (var purchase in Store.Unfinished.ToArray())
            Loop.Guard(() => hasDelivered |= ProcessPurchase(purchase), $"the purchase of {purchase.ProductId}");
        return hasDelivered;
    }

    /// <summary>Grants a product that was not paid for, as a gift code does.</summary>
    public void GiftCodeIAPPack(string gameProductId)
    {
        if (Deliver(gameProductId) is { Count: > 0 } paid) UIService.ShowRewards(paid, useActivity: true);
    }

    /// <summary>The same for one that is part of another.</summary>
    /// <returns>What it has paid.</returns>
    public List<ResourceItem> Deliver(string gameProductId) =>
        _products.Find(gameProductId) is { } product ? _iapConfirmService.OnPurchaseSuccessAction(product) : [];

    public string GetPriceStringById(string gameProductId) => _products.Find(gameProductId) is { } product ? ToText(product.price) : "";

    public static string ToText(double price) => GetLocalizedString("store_price", price);

    /// <returns>Whether it was still owed.</returns>
    bool ProcessPurchase(Purchase purchase)
    {
        // Somebody else may have taken it up while the store was still answering.
        if (!Store.Unfinished.Contains(purchase)) return false;
        bool isOwed = !PlayerService.TrackingService.IsDelivered(purchase.Id);
        if (isOwed)
        {
            if (_products.Find(purchase.ProductId) is not { } product)
            {
                // Stays with the store: a later version may know it.
                LogHelper.LogError($"[IAP PROCESS] Not have data of GAME PRODUCT ID={purchase.ProductId}");
                UIService.ShowLogicCodePopup(LogicCode.SHOP_NOT_HAVE_PACK_DATA);
                return false;
            }
            // If it fails, the store still owes it at the next start.
            var paid = _iapConfirmService.OnPurchaseSuccessAction(product);
            PlayerService.TrackingService.IncreaseIAP(purchase.Id);
            LogHelper.Log($"[IAP PROCESS] PURCHASE SUCCESS of GAME PRODUCT ID={purchase.ProductId}");
            if (paid.Count > 0) Show(paid).Forget();
        }
        // What the disk refuses now is in the next save, and the next start tells the store.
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
