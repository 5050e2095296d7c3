/*
 * Builds its whole content when it opens, from the currency in the arguments and the Shortage
 * registered for it. The picture and description are always added, while the offer, the way and
 * the film each appear only if there is one.
 */
namespace UI;

/// <summary>Shown when the player has too little of a currency: what it is for, and where to get more.</summary>
public sealed class ModalNotEnough : ModalFrame
{
    const float WindowHeight = 300, IconSide = 200, ButtonHeight = 110;

    /// <param name="args">The missing currency.</param>
    public override Task Initialize(object?[] args)
    {
        // Shortages.Of throws for a currency that was never registered. Shortages.Open checks Has
        // before it opens the modal.
        if (args is [MoneyType money, ..]) Show(money, Shortages.Of(money));
        return Task.CompletedTask;
    }

    void Show(MoneyType money, Shortage shortage)
    {
        Title = GetLocalizeResourceName(ResourceType.money, (int)money);
        var window = Body.Add(new PictureWindow("night-road", zoom: 0.9f, top: 560).Sized(Width, WindowHeight)).Inside;
        window.Add(new Rays(Palette.Accent).Anchored(0.5f, 0.5f, 600, 600));
        window.Add(new Image(LoadSpriteService.LoadCurrencyIcon(money).Fine) { KeepShape = true }.Anchored(0.5f, 0.5f, IconSide, IconSide));
        Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString($"preview_money_{money}"), Align.Center)
            .Sized(Width - 80, 0));
        if (FeatureLinks.FindOffer(money) is { } offer) Body.Add(offer());
        if (PlayerService.DirectionService.Has(shortage.Way))
            Body.Add(new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("show_way")).Named("way").Sized(Width, ButtonHeight)).OnClick +=
                () => PlayerService.DirectionService.GotoFeature(shortage.Way);
        // Without a film the method ends here, so anything that every currency needs has to be
        // added above.
        if (shortage.Film is not { } film) return;
        var watchAdBtn = Body.Add(new AdsButtonUI().Named("film").Sized(Width, ButtonHeight));
        watchAdBtn.OnClick += () => film.Watch(Close);
        ShowFilm();
        // A new day can change the text and whether the film can be watched, so an open modal
        // refreshes its button.
        this.Sub(MessageId.new_day, ShowFilm);

        void ShowFilm() => watchAdBtn.SetData(film.Text(), film.CanWatch());
    }
}
