namespace Kit;

/// <summary>A pulsing glow that draws the player's attention to a widget.</summary>
public sealed class Beckoning : Widget
{
    const float Breath = 1.2f, SecondsBetweenChecks = 1;

    float _time, _untilLook;

    /// <param name="picture">Picture whose shape the glow has.</param>
    /// <param name="strength">Opacity from 0 to 1. A small picture needs more.</param>
    public Beckoning(string picture, float strength = 0.4f)
    {
        Alpha = 0;
        Add(new Image(Art.Sprite(picture).White) { Tint = Palette.Accent.Fade(strength) }.Fill());
    }

    public bool IsOn { get; set; }

    /// <summary>Called once a second to set <see cref="IsOn"/>.</summary>
    public Func<bool>? Call { get; init; }

    protected override void OnUpdate(float seconds)
    {
        if (Call != null && (_untilLook -= Loop.RealStep) <= 0) (IsOn, _untilLook) = (Call(), SecondsBetweenChecks);
        if (!IsOn && _time <= 0) return;
        // The last pulse is played to its end.
        _time = IsOn || _time + Loop.RealStep < Breath ? (_time + Loop.RealStep) % Breath : 0;
        Alpha = MathF.Sin(_time / Breath * MathF.PI);
    }
}
