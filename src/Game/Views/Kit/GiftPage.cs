namespace Kit;

/// <summary>
/// A page that brings gifts and opens by itself: a daily bonus, a calendar, the end of a season. It fills the window, and has an orange ribbon at the
/// top. There is no close button: the green button takes the gifts. The page is a plain widget, so an activity or a modal can show it.
/// </summary>
public class GiftPage : Widget
{
    const float ButtonHeight = 128, ButtonBelow = 70;

    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="clothTop">Distance from the window's top to the wine-red cloth below the picture; null if the picture fills the window.</param>
    /// <param name="take">Text of the green button.</param>
    /// <param name="film">Text of a second button that offers more for an advertisement; null for none.</param>
    public GiftPage(string title, string land, float? clothTop, string take, string? film = null)
    {
        this.Fill();
        Scenery = Add(new Scenery(land, clothTop));
        Add(Pieces.Title(out _, title).Anchored(0.5f, 1, 640, 104, 0, -96));
        TakeButton = new BaseButtonUI(ButtonLook.Claim, take) { Stake = Stake.Words }.Sized(0, ButtonHeight).Named("take");
        if (film == null)
        {
            Scenery.AddButtons(ButtonBelow, (TakeButton, 1));
            return;
        }
        FilmButton = new AdsButtonUI(film).Sized(0, ButtonHeight).Named("film");
        Scenery.AddButtons(ButtonBelow, (FilmButton, 10), (TakeButton, 11));
    }

    /// <summary>Adds a hidden button that can take the green one's place, for a page that stays open after all gifts were taken.</summary>
    protected BaseButtonUI AddLeaveButton(string name)
    {
        var leave = new BaseButtonUI(ButtonLook.Secondary, name) { Visible = false }.Sized(0, ButtonHeight).Named("leave");
        Scenery.AddButtons(ButtonBelow, (leave, 1));
        return leave;
    }

    public BaseButtonUI TakeButton { get; }
    public AdsButtonUI? FilmButton { get; }
    protected Scenery Scenery { get; }
    protected Widget Picture => Scenery.Picture;
    protected Widget Cloth => Scenery.Cloth;
}
