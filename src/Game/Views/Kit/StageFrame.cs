namespace Kit;

/// <summary>A modal for a special moment, such as a new reward: one picture in rays of light. A tap anywhere closes the modal.</summary>
public abstract class StageFrame : Modal
{
    /// <param name="lightY">Distance from the top of the <see cref="Stage"/> to the middle of the light.</param>
    protected StageFrame(Color light, float lightY = 640)
    {
        Anywhere = Add(new Button { Stake = Stake.Words, Interactable = false }.Fill().Named("anywhere"));
        Anywhere.OnClick += Leave;
        Stage = Add(new Widget().Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height));
        Light = Stage.Add(new Rays(light).At(Canvas.Width / 2 - 500, lightY - 500, 1000, 1000));
    }

    public override float? Darkness => 0.82f;

    /// <summary>Button that fills the window and closes the modal. It ignores taps until there is something to see.</summary>
    protected Button Anywhere { get; }

    /// <summary>Area for the modal's widgets.</summary>
    protected Widget Stage { get; }
    protected Rays Light { get; }

    /// <summary>A modal with a longer animation overrides this, and turns <see cref="Anywhere"/> on later.</summary>
    public override void DidPushEnter(object?[] args) => Anywhere.Interactable = true;

    /// <summary>Adds a note that a tap leads back, for a modal with other buttons.</summary>
    protected GoOnNote AddWayBack(float top) => Stage.Add(new GoOnNote("tap_to_go_back", Palette.Quiet).At(40, top, 1000, 60));

    protected virtual void Leave() => UIService.CloseModal(this);
}
