namespace Kit;

/// <summary>
/// A modal for a special moment, such as a new reward. One picture stands in rays of light while everything else is dark, and a tap anywhere closes
/// the modal.
/// </summary>
public abstract class StageFrame : Modal
{
    /// <param name="light">Colour of the light: gold, or that of a rarity.</param>
    /// <param name="lightY">Distance from the top of the <see cref="Stage"/> to the middle of the light.</param>
    protected StageFrame(Color light, float lightY = 640)
    {
        Anywhere = Add(new Button { Stake = Stake.Words, Interactable = false }.Fill().Named("anywhere"));
        Anywhere.OnClick += Leave;
        Stage = Add(new Widget().Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height));
        Light = Stage.Add(new Rays(light).At(Canvas.Width / 2 - 500, lightY - 500, 1000, 1000));
    }

    public override float? Darkness => 0.82f;

    /// <summary>
    /// Button behind the <see cref="Stage"/> that fills the window and closes the modal. It takes no taps until there is something to see.
    /// </summary>
    protected Button Anywhere { get; }

    /// <summary>Area in the middle of the window for the modal's widgets.</summary>
    protected Widget Stage { get; }
    protected Rays Light { get; }

    /// <summary>Turns <see cref="Anywhere"/> on. A modal with a longer animation overrides this, and turns the button on later.</summary>
    public override void DidPushEnter(object?[] args) => Anywhere.Interactable = true;

    /// <summary>Adds a note that a tap leads back, for a modal that also has other buttons.</summary>
    protected GoOnNote AddWayBack(float top) => Stage.Add(new GoOnNote("tap_to_go_back", Palette.Quiet).At(40, top, 1000, 60));

    protected virtual void Leave() => UIService.CloseModal(this);
}
