using System.Numerics;

namespace Battle;

/// <summary>
/// Where a fighter is seen. Fighters run through one another and leap higher than the picture reaches; what is seen stays readable:
/// foes stand around the hero, each on a line of the road, and hops are low.
/// </summary>
public sealed class Footing
{
    /// <summary>A line of the road.</summary>
    /// <param name="Ground">Its place on the picture.</param>
    /// <param name="Gap">How near to the hero its fighters are seen.</param>
    private readonly record struct Line(float Ground, float Gap);

    private static readonly Line[] s_lines = [new(-0.16f, 1.15f), new(-0.02f, 1.65f), new(-0.26f, 1.4f), new(-0.09f, 2.05f)];
    private static int s_last;

    /// <summary>Beyond this distance fighters are seen where they are.</summary>
    private const float Free = 2.8f;
    /// <summary>Whoever the hero's blows reach is seen before it: those start so far behind its middle.</summary>
    private const float Behind = 0.45f;
    private const float Hesitation = 0.1f, Swiftness = 13;
    /// <summary>A fighter that is held in the air sinks to the ground, or its blows would hang there.</summary>
    private const float Sinking = 24;

    private Line _line;
    private float _side, _aside, _sunk, _sinkSpeed;
    private bool _isNew;

    public float Ground => _line.Ground;
    /// <summary>Over the ground, as it is seen.</summary>
    public float Height { get; private set; }
    /// <summary>From the fighter's true place to where it is seen.</summary>
    public Vector2 Shift { get; private set; }

    /// <summary>A new life, on the next line.</summary>
    /// <param name="ground">A line of its own.</param>
    public void Begin(float? ground, float gap)
    {
        _line = ground is { } own ? new Line(own, gap) : s_lines[s_last++ % s_lines.Length];
        (_isNew, _sunk) = (true, 0);
    }

    /// <param name="hero">Around whom it is seen; null for the hero itself.</param>
    public void Advance(float seconds, Body body, IAgent? hero)
    {
        var (place, behind, aside) = (body.Object.Position, body.Behind, 0f);
        if (hero != null)
        {
            var away = place.X - hero.Position.X;
            var past = away + Behind * hero.Direction;
            if (_isNew || past * _side < -Hesitation) _side = past < 0 ? -1 : 1;
            var distance = Math.Max(0, away * _side);
            if (distance < Free) aside = (_line.Gap + distance * (1 - _line.Gap / Free)) * _side - away;
        }
        _aside = _isNew ? aside : _aside + (aside - _aside) * (1 - MathF.Exp(-seconds * Swiftness));
        _isNew = false;
        Height = Math.Max(0, Lower(place.Y + behind.Y) - Sink(seconds, body));
        Shift = new Vector2(_aside + behind.X, Ground + Height - place.Y);
    }

    private float Sink(float seconds, Body body)
    {
        if (body.Object.Position.Y <= 0) _sunk = 0;
        _sinkSpeed = body.Frozen.HasFlag(Freeze.Y) ? _sinkSpeed + Sinking * seconds : 0;
        return _sunk += _sinkSpeed * seconds;
    }

    /// <summary>Leaps are 3 high at most, and seen at less than half of it. Fighters come in from higher still.</summary>
    private static float Lower(float height)
    {
        if (height <= 0) return 0;
        var low = Math.Min(height, 3);
        return 0.5f * low * low / (low + 0.4f) + 0.12f * (height - low);
    }
}
