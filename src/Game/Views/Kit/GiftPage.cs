namespace Kit;

/// <summary>
/// A page with gifts, such as a daily bonus or a calendar. There is no close button: the green button takes the gifts. An activity or a modal can
/// show the page.
/// </summary>
public class GiftPage : Widget
{
    const float ButtonHeight = 128, ButtonBelow = 70;

    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="clothTop">Distance from the window's top to the cloth below the picture; null for no cloth.</param>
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

    /// <summary>Adds a hidden button to leave a page that stays open after all gifts were taken.</summary>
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
