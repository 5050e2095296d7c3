/*
 * Offers a summon paid for by watching an advertisement. Initialize draws the chosen lantern with
 * its number of items, and the button closes the window before it runs the caller's callback.
 */
namespace Gacha;

/// <summary>Shows how many items the next advertisement brings, and that the one after it brings more.</summary>
public sealed class ModalGachaAdConfirm() : FilmOffer(GetLocalizedString("daily_pack_free_name"))
{
    public override Task Initialize(object?[] args)
    {
        // Without exactly a lantern and a callback, in this order, no picture or button is added.
        if (args is not [GachaKind kind, Action watch]) return Task.CompletedTask;
        const int Most = GachaService.MAX_GACHA_AD_LEVEL;
        int items = PlayerService.GachaService.GetNumberOfGachaAd(kind.Type);
        var window = AddPicture("market", top: 300, height: 520);
        window.Inside.Add(new Rays(Palette.Lamplight).At(Width / 2 - 400, -140, 800, 800));
        window.Inside.Add(new Image(SummonLantern.PictureOf(kind)).At(Width / 2 - 160, 24, 320, 460));
        window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 96, Outline = 8 }, $"x{items}").At(650, 360, 240, 120));
        // Once items has reached Most, the text names Most twice.
        string next = GetLocalizedString("gacha_ad_content_1", Math.Min(items + 1, Most), Most);
        AddFilm(next, GetLocalizedString("summon_x", items), () =>
        {
            Close();
            watch();
        });
        return Task.CompletedTask;
    }
}
