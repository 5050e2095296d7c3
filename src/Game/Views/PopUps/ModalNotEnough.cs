namespace UI;

/// <summary>A money has run out: what it is, and where there is more.</summary>
public abstract class ModalNotEnough : ModalFrame
{
    const float WindowHeight = 380, IconSide = 230;

    /// <param name="source">The way to more of it. As long as no wing has that, there is no button.</param>
    protected ModalNotEnough(MoneyType money, DirectionType source) : base(GetLocalizeResourceName(ResourceType.money, (int)money))
    {
        var window = Body.Add(new PictureWindow("night-road", zoom: 0.9f, top: 560).Sized(Width, WindowHeight)).Inside;
        window.Add(new Rays(Palette.Accent).Anchored(0.5f, 0.5f, 700, 700));
        window.Add(new Image(LoadSpriteService.LoadCurrencyIcon(money).Fine) { KeepShape = true }.Anchored(0.5f, 0.5f, IconSide, IconSide));
        Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString($"preview_money_{money}"), Align.Center)
            .Sized(Width - 80, 0));
        Ways = Body.Add(new Stack { Gap = Body.Gap, FitHeight = true }.Sized(Width, 0));
        if (!PlayerService.DirectionService.Has(source)) return;
        Ways.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("show_way")).Named("way").Sized(Width, 110)).OnClick +=
            () => PlayerService.DirectionService.GotoFeature(source);
    }

    /// <summary>All that brings more of it.</summary>
    protected Stack Ways { get; }
}
