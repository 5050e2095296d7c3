using Shop;

namespace Miner;

/// <summary>Offers the pack of crystals that the shop sells this week.</summary>
public sealed class ModalMineConfirmBuyCrystal : ModalFrame
{
    const float WindowHeight = 330;

    public ModalMineConfirmBuyCrystal() : base(GetLocalizeResourceName(ResourceType.money, (int)MoneyType.crystal))
    {
        var window = Body.Add(new PictureWindow("mine", top: 470).Sized(Width, WindowHeight));
        window.Inside.Add(new Rays(Palette.Experience).Anchored(0.5f, 0.5f, 700, 700));
        window.AddBefore(new Image("mine/cart").Anchored(0.5f, 0, 330, 260, 0, 138));
        Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString($"preview_money_{MoneyType.crystal}"), Align.Center).Sized(Width - 80, 0));
        if (FindParcel() is { } parcel) Body.Add(new OfferShelf([parcel]));
    }

    /// <summary>The shop's pack of crystals; null while the shop has none.</summary>
    public static ShopPack? FindParcel() =>
        PlayerService.ShopService.Limited.Packs.FirstOrDefault(pack => pack.Row.packType == PackType.mine && pack.IsOnOffer);
}
