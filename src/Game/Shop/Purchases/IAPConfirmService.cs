/*
 * Carries out the two outcomes of a purchase for IAPService. Success calls the delivery registered
 * for the product's type, and failure writes a transaction log to the cloud and shows a toast.
 */
using VelFirebase;
using VelFirebase.VelFirebaseFirestore;

namespace IAP;

public enum PurchaseFailureReason
{
    UserCancelled, PurchasingUnavailable,
}

/// <summary>Delivers a successful purchase. Reports a failed one to the player and the operator.</summary>
public sealed class IAPConfirmService
{
    /// <returns>The granted rewards.</returns>
    public List<ResourceItem> OnPurchaseSuccessAction(IAPProductCsv product)
    {
        // This also runs for gift codes and for parts of other products, since IAPService.Deliver
        // comes through here.
        PlayerService.ShopService.SetFirstPurchase();
        return StoreProducts.DeliveryOf(product.gameProductType)?.Invoke(product.gameProductId) ?? [];
    }

    public void OnPurchaseFailed(IAPProductCsv product, PurchaseFailureReason reason)
    {
        LogHelper.LogWarning($"[IAP] {product.gameProductId} was not bought: {reason}");
        Log(IAPTransactionLog.Failed(product, reason)).Forget();
        // The reason's name is part of the text key, as in purchase_UserCancelled, so a new reason
        // needs a text of its own.
        UIService.ShowToastNotification(GetLocalizedString("purchase_failed", GetLocalizedString($"purchase_{reason}")));
    }

    static async Task Log(IAPTransactionLog log)
    {
        var document = Singleton.Of<FirebaseService>().GetDocument(PlayerCollectionName.IAP_TRANSACTION, log.Id);
        if (!await document.Set(FirestoreUtils.ToDocument(log))) LogHelper.LogWarning($"[IAP] The log {log.Id} did not reach the cloud.");
    }
}
