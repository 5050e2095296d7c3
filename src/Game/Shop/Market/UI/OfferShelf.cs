namespace Shop;

/// <summary>Shows stalls scaled down, since a modal is narrower than the market.</summary>
sealed class OfferShelf : Widget
{
    const float Zoom = ModalFrame.Width / Stall.Width;

    public OfferShelf(IEnumerable<ShopPack> packs)
    {
        PackStall[] stalls = [.. packs.Select(pack => new PackStall(pack))];
        var shelf = Add(new Stack { Gap = Stall.Gap, FitHeight = true }.Anchored(0.5f, 1, Stall.Width, 0));
        shelf.Object.Scale = new Vector2(Zoom);
        this.Sized(ModalFrame.Width, StallPage.Lay(shelf, stalls) * Zoom);
    }
}
