namespace Gacha;

/// <summary>Tells what the next advertisement brings, and that the one after it brings more.</summary>
public sealed class ModalGachaAdConfirm : ModalFrame
{
    public ModalGachaAdConfirm() : base(GetLocalizedString("film"))
    {
    }

    public override Task Initialize(object?[] args)
    {
        if (args is not [GachaKind kind, Action watch]) return Task.CompletedTask;
        const int Most = GachaService.MAX_GACHA_AD_LEVEL;
        int items = PlayerService.GachaService.GetNumberOfGachaAd(kind.Type);
        var window = Body.Add(new PictureWindow("market", top: 300).Sized(Width, 520));
        window.Inside.Add(new Rays(Color.Parse("#FFD98A")).At(Width / 2 - 400, -140, 800, 800));
        window.Inside.Add(new Image(SummonLantern.PictureOf(kind)).At(Width / 2 - 160, 24, 320, 460));
        window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 96, Outline = 8 }, $"x{items}").At(650, 360, 240, 120));
        string next = GetLocalizedString("gacha_ad_content_1", Math.Min(items + 1, Most), Most);
        Body.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, next, Align.Center).Sized(Width, 40));

        var cancel = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("cancel"));
        cancel.OnClick += Close;
        var summon = new AdsButtonUI(GetLocalizedString("summon_x", items)).Named("summon");
        summon.OnClick += () =>
        {
            Close();
            watch();
        };
        AddButtons((cancel, 2), (summon, 3));
        return Task.CompletedTask;
    }
}
