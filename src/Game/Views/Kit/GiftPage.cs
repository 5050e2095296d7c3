namespace Kit;

/// <summary>
/// What comes to the player by itself: a morning, a calendar, the end of a season. It fills the window under an orange ribbon and has no
/// close button: the one green button takes what it brings. An activity or a modal shows it, so it can be written once for both.
/// </summary>
public class GiftPage : Widget
{
    const float ButtonHeight = 110, ButtonBelow = 60;

    /// <param name="land">A drawing of art/lands.</param>
    /// <param name="take">What the green button says.</param>
    public GiftPage(string title, string land, float clothTop, string take)
    {
        this.Fill();
        Scenery = Add(new Scenery(land, clothTop));
        Add(Pieces.Title(out _, title).Anchored(0.5f, 1, 640, 104, 0, -96));
        TakeButton = new BaseButtonUI(ButtonLook.Claim, take).Sized(0, ButtonHeight).Named("take");
        Scenery.AddButtons(ButtonBelow, (TakeButton, 1));
    }

    public BaseButtonUI TakeButton { get; }
    protected Scenery Scenery { get; }
    protected Widget Picture => Scenery.Picture;
    protected Widget Cloth => Scenery.Cloth;
}
