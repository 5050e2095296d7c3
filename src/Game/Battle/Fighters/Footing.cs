using System.Numerics;
using Modes;

namespace Battle;

/// <summary>
/// Where a fighter is seen. Fighters run through one another and leap higher than the picture reaches; what is seen stays readable:
/// foes stand around the hero, each on a line of the road, and hops are low.
/// </summary>
public sealed class Footing
{
    /// <summary>Lines of the road, as places on the picture.</summary>
    private static readonly float[] s_lines = [-0.16f, -0.02f, -0.26f, -0.09f];
    /// <summary>How near to the hero the nearest foe of a side is seen, the second, and so on.</summary>
    private static readonly float[] s_gaps = [1.2f, 1.95f, 2.55f, 3, 3.35f];
    private static readonly List<Footing> s_around = [];
    private static int s_last;

    /// <summary>Beyond this distance fighters are seen where they are.</summary>
    private const float Free = 4;
    /// <summary>How much nearer a foe must come to take the place of another.</summary>
    private const float Advantage = 0.3f;
    /// <summary>Whoever the hero's blows reach is seen before it: those start so far behind its middle.</summary>
    private const float Behind = 0.55f;
    /// <summary>How surely foes keep their side, and how fast they change it.</summary>
    private const float Hesitation = 0.1f, Swiftness = 13;
    /// <summary>A giant that the hero runs through is seen on its side all the same, until it is so far on the other.</summary>
    private const float GiantHesitation = 3.4f;
    /// <summary>Foes run in from beyond the picture, and giants drop in from so high.</summary>
    private const float Outside = 1, Entrance = 4, Drop = 4.5f, Weight = 34;
    /// <summary>A fighter that is held in the air sinks to the ground, or its blows would hang there.</summary>
    private const float Sinking = 24;

    private float? _ownGap;
    private int _rank;
    private float _side, _distance, _aside, _sunk, _sinkSpeed, _outside, _drop, _dropSpeed;
    private bool _isNew;

    public float Ground { get; private set; }
    /// <summary>Over the ground, as it is seen.</summary>
    public float Height { get; private set; }
    /// <summary>From the fighter's true place to where it is seen.</summary>
    public Vector2 Shift { get; private set; }

    /// <summary>A new life, on the next line.</summary>
    /// <param name="ground">A line of its own, and with it</param>
    /// <param name="gap">how near to the hero it is seen.</param>
    public void Begin(float? ground, float gap)
    {
        Ground = ground ?? s_lines[s_last++ % s_lines.Length];
        _ownGap = ground == null ? null : gap;
        (_isNew, _sunk, _rank) = (true, 0, 0);
        if (ground == null) s_around.Add(this);
    }

    public void End() => s_around.Remove(this);

    /// <param name="hero">Around whom it is seen; null for the hero itself.</param>
    public void Advance(float seconds, Body body, IAgent? hero)
    {
        var (place, behind, aside) = (body.Object.Position, body.Behind, 0f);
        if (hero != null)
        {
            var away = place.X - hero.Position.X;
            var past = _ownGap == null ? away + Behind * hero.Direction : away;
            if (_isNew || past * _side < (_ownGap == null ? -Hesitation : -GiantHesitation)) _side = past < 0 ? -1 : 1;
            _distance = _ownGap == null ? Math.Max(0, away * _side) : Math.Abs(away);
            var gap = _ownGap ?? s_gaps[_rank = Math.Min(Rank(), s_gaps.Length - 1)];
            if (_distance < Free) aside = (gap + _distance * (1 - gap / Free)) * _side - away;
            if (_isNew) Enter(place.X);
            _outside *= MathF.Exp(-seconds * Entrance);
            _drop = Math.Max(0, _drop - (_dropSpeed += Weight * seconds) * seconds);
        }
        _aside = _isNew ? aside : _aside + (aside - _aside) * (1 - MathF.Exp(-seconds * Swiftness));
        _isNew = false;
        Height = Math.Max(0, Lower(place.Y + behind.Y) - Sink(seconds, body)) + _drop;
        Shift = new Vector2(_aside + _outside + behind.X, Ground + Height - place.Y);
    }

    private void Enter(float x)
    {
        var seen = ManagerModeBase.Camera2D.Seen;
        (_outside, _drop, _dropSpeed) = (0, _ownGap == null ? 0 : Drop, 0);
        if (_ownGap == null && x > seen.Left && x < seen.Right) _outside = _side < 0 ? seen.Left - Outside - x : seen.Right + Outside - x;
    }

    /// <summary>How many foes stand between the hero and this one.</summary>
    private int Rank()
    {
        var rank = 0;
        foreach (var other in s_around)
            if (other != this && other._side == _side && other._distance < _distance + (other._rank < _rank ? Advantage : -Advantage)) rank++;
        return rank;
    }

    private float Sink(float seconds, Body body)
    {
        if (body.Object.Position.Y <= 0) _sunk = 0;
        _sinkSpeed = body.Frozen.HasFlag(Freeze.Y) ? _sinkSpeed + Sinking * seconds : 0;
        return _sunk += _sinkSpeed * seconds;
    }

    /// <summary>Leaps are 3 high at most, and seen at less than half of it; the square keeps them from hanging at the top.</summary>
    private static float Lower(float height)
    {
        if (height <= 0) return 0;
        var low = Math.Min(height, 3);
        return 0.14f * low * low + 0.12f * (height - low);
    }
}
