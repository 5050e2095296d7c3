namespace Kit;

/// <summary>A glow that calls for the player, breath by breath.</summary>
public sealed class Beckoning : Widget
{
    const float Breath = 1.2f, LooksEvery = 1;

    float _time, _untilLook;

    /// <param name="picture">What glows.</param>
    /// <param name="strength">From 0 to 1: a small picture needs more.</param>
    public Beckoning(string picture, float strength = 0.4f)
    {
        Alpha = 0;
        Add(new Image(Art.Sprite(picture).White) { Tint = Palette.Accent.Fade(strength) }.Fill());
    }

    public bool IsOn { get; set; }

    /// <summary>Asked once a second whether it is on, where nobody else says so.</summary>
    public Func<bool>? Call { get; init; }

    protected override void OnUpdate(float seconds)
    {
        if (Call != null && (_untilLook -= Loop.RealStep) <= 0) (IsOn, _untilLook) = (Call(), LooksEvery);
        if (!IsOn && _time <= 0) return;
        // The last breath ends where it began.
        _time = IsOn || _time + Loop.RealStep < Breath ? (_time + Loop.RealStep) % Breath : 0;
        Alpha = MathF.Sin(_time / Breath * MathF.PI);
    }
}
