using Boot;

namespace RateUs;

/// <summary>Asks the player to rate the game. A player who only closes the question may be asked again later.</summary>
public sealed class ActivityRateUs : Activity
{
    const float Width = ModalFrame.Width, Margin = 36, ButtonHeight = 110;

    public ActivityRateUs()
    {
        Add(new Image { Tint = Palette.Ink.Fade(0.82f), IsTouchTarget = true }.Fill());
        var body = Add(new Stack { Gap = 28, Padding = new Insets(Margin, 84, Margin, 44), FitHeight = true, Pivot = new(0.5f) }.Anchored(0.5f, 0.5f, Width + 2 * Margin, 0));
        body.Add(new Image("ui/modal") { IgnoresLayout = true }.Fill());
        body.Add(Pieces.Title(out _, GetLocalizedString("rate_us_title")).Anchored(0.5f, 1, 760, 104, 0, -6)).IgnoresLayout = true;
        var window = body.Add(new PictureWindow("street", zoom: 0.8f, top: 200).Sized(Width, 470)).Inside;
        foreach (var (who, x) in new[] { ("hero_101", 280), ("hero_103", 650) })
            window.Add(new FigureImage(who) { Zoom = 1.2f, FacesLeft = x > Width / 2 }.StandAt(x, 440)).Puppet.Cheer();
        body.Add(Pieces.Paragraph(Styles.Body with { Size = 34 }, GetLocalizedString("rate_us_text"), Align.Center).Sized(Width - 80, 0));
        if (Host.Settings.SupportPage is { Length: > 0 } support)
            body.Add(Pieces.Buttons(Width, ButtonHeight, (Answer(ButtonLook.Secondary, "rate_us_feedback", () => Leave(support)), 1)));
        var rate = Answer(ButtonLook.Primary, "rate_us_yes", () => Leave(Host.Settings.RatePage));
        // Without a page for ratings, only a developer can open this question.
        rate.SetInteractable(Host.Settings.RatePage != "");
        body.Add(Pieces.Buttons(Width, ButtonHeight, (Answer(ButtonLook.Secondary, "rate_us_close", Close), 1), (rate, 1)));
    }

    static BaseButtonUI Answer(ButtonLook look, string name, Action click)
    {
        var button = new BaseButtonUI(look, GetLocalizedString(name)).Named(name);
        button.OnClick += click;
        return button;
    }

    /// <summary>Opens the rating or support page. If that fails, the question stays.</summary>
    void Leave(string page)
    {
        if (!Application.OpenPage(page)) return;
        PlayerService.RateUsService.RateGame();
        Close();
    }

    void Close() => UIService.CloseActivityAsync(this).Forget();
}
