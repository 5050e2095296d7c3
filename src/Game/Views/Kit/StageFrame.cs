namespace Kit;

/// <summary>A great moment: all else goes dark, one thing stands in rays of light, and a tap anywhere ends it.</summary>
public abstract class StageFrame : Modal
{
    const float LightY = 640;

    /// <param name="light">Gold, or the colour of a rarity.</param>
    protected StageFrame(Color light)
    {
        Stage = Add(new Widget().Anchored(0.5f, 0.5f, Canvas.Width, Canvas.Height));
        Stage.Add(new Rays(light).At(Canvas.Width / 2 - 500, LightY - 500, 1000, 1000));
    }

    public override float? Darkness => 0.82f;

    /// <summary>The middle of the window; the light comes from 540 640.</summary>
    protected Widget Stage { get; }
}
