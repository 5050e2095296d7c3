namespace IAP;

/// <summary>The wide button below an offer: what one gets on the left, what it costs on the right.</summary>
public sealed class OfferButton : BaseButtonUI
{
    readonly Label _price;

    public OfferButton(ButtonLook look, string name, string productId = "") : base(look)
    {
        Add(Pieces.Text(look.Text, name).Fill(36, 0, 36, 10));
        _price = Add(Pieces.Text(look.Text, align: Align.Right).Fill(36, 0, 36, 10));
        ProductId = productId;
        OnClick += () => PlayerService.IAPService.PurchasePack(ProductId);
    }

    public string ProductId
    {
        get;
        set
        {
            field = value;
            _price.Text = PlayerService.IAPService.GetPriceStringById(value);
        }
    }
}
