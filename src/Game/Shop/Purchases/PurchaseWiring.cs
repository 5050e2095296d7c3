/*
 * Registers the product table, the purchase question and the delivery of unfinished purchases with
 * the main menu.
 */
using IAP;

namespace PlayerData;

public static partial class PlayerService
{
    public static IAPService IAPService => Singleton.Of<IAPService>();
}

/// <summary>Registers the store. Called from the wing's Wiring.cs.</summary>
static class PurchaseWiring
{
    public static void Register()
    {
        // The products are collected only when the table is computed, so wings can still add
        // theirs after this call.
        Tables.Add(() => IAPProductsData.Compute(StoreProducts.All));
        FeatureLinks.AskPurchase = ActivityPurchase.Ask;
        Templates.Add<ActivityPurchase>(ActivityPurchase.Key, () => [new Outside.Product("lw_gem_2", GetLocalizedString("lw_gem_2"), IAPService.ToText(4.99))]);
        MainMenuEntries.AddPopUp(EntryPopUp.purchases, () => Task.FromResult(PlayerService.IAPService.ProcessUnfinished()));
    }
}
