/*
 * Describes one failed purchase as a document for the cloud. Failed fills in the product and the
 * reason, while the initializers take the id, times, player and system at the moment of creation.
 * IAPConfirmService stores the entry under its Id.
 */
using System.Runtime.InteropServices;

namespace IAP;

/// <summary>The log entry about a failed purchase, for the game's operator.</summary>
public sealed class IAPTransactionLog
{
    [CloudField("_id")] public string Id { get; } = $"{Guid.NewGuid()}";
    [CloudField("logic_code")] public int LogicCode { get; private init; }
    /// <summary>
    /// PurchaseDate reads the clock separately, so the two times may differ slightly.
    /// </summary>
    [CloudField("log_created_time")] public DateTime LogCreatedTime { get; } = TimeService.CurrentTime;
    [CloudField("player_id")] public string PlayerId { get; } = PlayerService.PlayerAuthService.GetPlayerId();
    [CloudField("player_created_time")] public DateTime PlayerCreatedTime { get; } = PlayerService.PlayerAuthService.GetRegisterTime();
    [CloudField("product_id")] public string ProductID { get; private init; } = "";
    [CloudField("store_id")] public string StoreID { get; private init; } = "";
    [CloudField("product_value")] public double ProductValue { get; private init; }
    [CloudField("localized_price")] public double LocalizedPrice { get; private init; }
    [CloudField("currency_code")] public string CurrencyCode { get; } = "EUR";
    [CloudField("os")] public string OS { get; } = RuntimeInformation.OSDescription;
    [CloudField("reason")] public string Reason { get; private init; } = "";
    [CloudField("purchase_date")] public DateTime PurchaseDate { get; } = TimeService.CurrentTime;

    /// <summary>
    /// The product has one id for game and store and one price, so each fills two fields. The code
    /// is written as Base.LogicCode because the property of that name hides the type here.
    /// </summary>
    public static IAPTransactionLog Failed(IAPProductCsv product, PurchaseFailureReason reason) => new()
    {
        LogicCode = Base.LogicCode.FAILED, Reason = $"{reason}", ProductID = product.gameProductId, StoreID = product.gameProductId,
        ProductValue = product.price, LocalizedPrice = product.price,
    };
}
