namespace Kit;

/// <summary>A great moment: all else goes dark, one thing stands in rays of light, and a tap anywhere ends it.</summary>
public abstract class StageFrame : Modal
{
    /// <param name="light">Gold, or the colour of a rarity.</param>
    /// <param name="lightY">Where it comes from.</param>
    protected StageFrame(Color light, float lightY = 640)
    {
        Anywhere = Add(new Button { Stake = Stake.Words, Interactable = false }.Fill().Named("anywhere"));
        Anywhere.OnClick += Leave;
        Stage = Add(new Widget().Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height));
        Light = Stage.Add(new Rays(light).At(Canvas.Width / 2 - 500, lightY - 500, 1000, 1000));
    }

    public override float? Darkness => 0.82f;

    /// <summary>Lies behind the stage. Off until there is something to see.</summary>
    protected Button Anywhere { get; }

    /// <summary>The middle of the window.</summary>
    protected Widget Stage { get; }
    protected Rays Light { get; }

    /// <summary>Whoever lets the moment take longer turns <see cref="Anywhere"/> on himself.</summary>
    public override void DidPushEnter(object?[] args) => Anywhere.Interactable = true;

    /// <summary>Says how to leave, where there is something else to press.</summary>
    protected GoOnNote AddWayBack(float top) => Stage.Add(new GoOnNote("tap_to_go_back", Palette.Quiet).At(40, top, 1000, 60));

    protected virtual void Leave() => UIService.CloseModal(this);
}
