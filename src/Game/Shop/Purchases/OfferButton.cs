namespace IAP;

/// <summary>The wide button below an offer, which starts the purchase.</summary>
public sealed class OfferButton : StoreButtonUI
{
    public OfferButton(ButtonLook look, string name, string productId = "") : base(look, name)
    {
        ProductId = productId;
        OnClick += () => PlayerService.IAPService.PurchasePack(ProductId);
    }

    public string ProductId
    {
        get;
        set
        {
            field = value;
            Price = PlayerService.IAPService.GetPriceStringById(value);
        }
    }
}
