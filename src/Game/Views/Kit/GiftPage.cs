namespace Kit;

/// <summary>
/// What comes to the player by itself: a morning, a calendar, the end of a season. It fills the window under an orange ribbon and has no
/// close button: the one green button takes what it brings. An activity or a modal shows it, so it can be written once for both.
/// </summary>
public class GiftPage : Widget
{
    const float ButtonHeight = 128, ButtonBelow = 70;

    /// <param name="land">A drawing of art/lands.</param>
    /// <param name="clothTop">None for a picture alone.</param>
    /// <param name="take">What the green button says.</param>
    /// <param name="film">What the button beside it says, which has more for an advertisement. Usually there is none.</param>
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

    /// <summary>In the green one's place, where the page stays after all was taken.</summary>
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
