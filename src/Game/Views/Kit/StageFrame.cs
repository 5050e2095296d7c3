namespace Kit;

/// <summary>A modal for a great moment: everything else goes dark, one thing stands in rays of light, and a tap anywhere ends it.</summary>
public abstract class StageFrame : Modal
{
    /// <param name="light">Colour of the light: gold, or that of a rarity.</param>
    /// <param name="lightY">Distance from the stage's top to the middle of the light.</param>
    protected StageFrame(Color light, float lightY = 640)
    {
        Anywhere = Add(new Button { Stake = Stake.Words, Interactable = false }.Fill().Named("anywhere"));
        Anywhere.OnClick += Leave;
        Stage = Add(new Widget().Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height));
        Light = Stage.Add(new Rays(light).At(Canvas.Width / 2 - 500, lightY - 500, 1000, 1000));
    }

    public override float? Darkness => 0.82f;

    /// <summary>Button behind the stage that ends the moment. It is off until there is something to see.</summary>
    protected Button Anywhere { get; }

    /// <summary>The middle of the window.</summary>
    protected Widget Stage { get; }
    protected Rays Light { get; }

    /// <summary>Turns <see cref="Anywhere"/> on. A modal whose moment takes longer overrides this, and turns it on later.</summary>
    public override void DidPushEnter(object?[] args) => Anywhere.Interactable = true;

    /// <summary>Adds a note that says how to leave, for a stage with other buttons.</summary>
    protected GoOnNote AddWayBack(float top) => Stage.Add(new GoOnNote("tap_to_go_back", Palette.Quiet).At(40, top, 1000, 60));

    protected virtual void Leave() => UIService.CloseModal(this);
}
