namespace Kit;

/// <summary>Light behind something important: its rays turn slowly, its glow pulses.</summary>
public sealed class Rays : Widget
{
    const float Speed = 6, Breath = 2;   // degrees that the rays turn in a second, seconds from one pulse to the next

    readonly Image _rays, _glow;

    public Rays(Color color)
    {
        this.Sized(1000, 1000);
        _glow = Add(Pieces.Inside(new Image("fx/glow"), 0.8f));
        _rays = Add(new Image("lands/rays").Fill());
        Color = color;
    }

    public Color Color { set => (_glow.Tint, _rays.Tint) = (value, value.Fade(0.6f)); }

    protected override void OnUpdate(float seconds)
    {
        _rays.Object.Rotation = (float)(-Loop.RealTime * Speed % 360);
        _glow.Alpha = 0.8f + 0.2f * (float)Math.Sin(Loop.RealTime * Math.Tau / Breath);
    }
}
