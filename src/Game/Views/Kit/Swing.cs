namespace Kit;

/// <summary>Lets a hanging widget swing about its pivot: sign.Object.Add(new Swing()).</summary>
/// <param name="degrees">Greatest angle to either side.</param>
public sealed class Swing(float degrees = 2) : SceneComponent
{
    const float Seconds = 3;

    readonly float _start = Chance.VisualRange(0, MathF.Tau), _speed = MathF.Tau / Seconds * Chance.VisualRange(0.85f, 1.15f);

    protected override void OnUpdate(float seconds) => Object.Rotation = degrees * (float)Math.Sin(_start + Loop.RealTime * _speed);
}
