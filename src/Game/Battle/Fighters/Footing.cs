using Modes;

namespace Battle;

/// <summary>How a fighter stands in the picture: the hero in the middle, foes around it, and a giant across from it.</summary>
public enum Role { Hero, Foe, Giant }

/// <summary>
/// Where a fighter is seen. Fighters run through one another and leap higher than the picture reaches; what is seen stays readable:
/// foes stand around the hero, each on a line of the road, and hops are low.
/// </summary>
public sealed class Footing(Role role)
{
    /// <summary>Lines of the road, as places on the picture. Foes are spread over several.</summary>
    static readonly float[] s_lines = [-0.16f, -0.02f, -0.26f, -0.09f];
    const float HeroLine = -0.15f, GiantLine = -0.05f;
    /// <summary>How near to the hero the nearest foe of a side is seen, the second, and so on.</summary>
    static readonly float[] s_gaps = [1.2f, 1.95f, 2.55f, 3, 3.35f];
    const float GiantGap = 2.05f;
    static readonly List<Footing> s_around = [];
    static int s_last;

    /// <summary>Beyond this distance fighters are seen where they are.</summary>
    const float Free = 4;
    /// <summary>How much nearer a foe must come to take the place of another.</summary>
    const float Advantage = 0.3f;
    /// <summary>A blow reaches a little behind the hero. Whoever comes so near is seen before it in time.</summary>
    const float Behind = 0.75f;
    /// <summary>How surely foes keep their side, surer before the hero than behind it, and how fast they change it.</summary>
    const float HesitationBehind = 0.1f, HesitationBefore = 0.35f, Swiftness = 17;
    /// <summary>A giant that the hero runs through is seen on its side all the same. It changes it where nobody sees that.</summary>
    public const float GiantHesitation = 5.5f;
    /// <summary>Foes run in from beyond the picture, and giants drop in from so high.</summary>
    const float Outside = 1, Entrance = 4, Drop = 4.5f, Weight = 34;
    /// <summary>A fighter that is held in the air sinks to the ground, or its blows would hang there.</summary>
    const float Sinking = 24;

    int _rank;
    float _side, _distance, _aside, _asideSpeed, _sunk, _sinkSpeed, _outside, _drop, _dropSpeed;
    bool _isNew;

    public float Ground { get; private set; }
    /// <summary>Over the ground, as it is seen.</summary>
    public float Height { get; private set; }
    /// <summary>From the fighter's true place to where it is seen.</summary>
    public Vector2 Shift { get; private set; }

    /// <summary>A new life.</summary>
    public void Begin()
    {
        Ground = role switch
        {
            Role.Hero => HeroLine,
            Role.Giant => GiantLine,
            _ => s_lines[s_last++ % s_lines.Length],
        };
        (_isNew, _sunk, _rank) = (true, 0, 0);
        if (role == Role.Foe) s_around.Add(this);
    }

    public void End() => s_around.Remove(this);

    public void Advance(float seconds, Body body, IAgent? hero)
    {
        var (place, behind) = (body.Object.Position, body.Behind);
        if (role != Role.Hero && hero != null) StandAround(hero.Position.X, hero.Direction, place.X, seconds);
        Height = Math.Max(0, Lower(place.Y + behind.Y) - Sink(seconds, body)) + _drop;
        Shift = new Vector2(_aside + _outside + behind.X, Ground + Height - place.Y);
    }

    void StandAround(float hero, int heroDirection, float x, float seconds)
    {
        var away = x - hero;
        var (past, hesitation) = role == Role.Giant ? (away, GiantHesitation)
            : (away + Behind * heroDirection, _side == heroDirection ? HesitationBefore : HesitationBehind);
        if (_isNew || past * _side < -hesitation) _side = past < 0 ? -1 : 1;
        _distance = role == Role.Giant ? Math.Abs(away) : Math.Max(0, away * _side);
        var gap = role == Role.Giant ? GiantGap : s_gaps[_rank = Math.Min(Rank(), s_gaps.Length - 1)];
        var aside = Math.Max(_distance, gap + _distance * (1 - gap / Free)) * _side - away;
        if (_isNew || role == Role.Giant) (_aside, _asideSpeed) = (aside, 0);
        else Glide(aside, seconds);
        if (_isNew) Enter(x);
        _outside *= MathF.Exp(-seconds * Entrance);
        _drop = Math.Max(0, _drop - (_dropSpeed += Weight * seconds) * seconds);
        _isNew = false;
    }

    /// <summary>Starts and ends softly, like a spring that does not swing.</summary>
    void Glide(float aside, float seconds)
    {
        var (away, rest) = (_aside - aside, MathF.Exp(-Swiftness * seconds));
        var moved = (_asideSpeed + Swiftness * away) * seconds;
        _asideSpeed = (_asideSpeed - Swiftness * moved) * rest;
        _aside = aside + (away + moved) * rest;
    }

    void Enter(float x)
    {
        (_outside, _drop, _dropSpeed) = (0, role == Role.Giant ? Drop : 0, 0);
        var seen = ManagerModeBase.Camera2D.Seen;
        if (role == Role.Foe && x > seen.Left && x < seen.Right) _outside = _side < 0 ? seen.Left - Outside - x : seen.Right + Outside - x;
    }

    /// <summary>How many foes stand between the hero and this one.</summary>
    int Rank()
    {
        var rank = 0;
        foreach (var other in s_around)
            if (other != this && other._side == _side && other._distance < _distance + (other._rank < _rank ? Advantage : -Advantage)) rank++;
        return rank;
    }

    float Sink(float seconds, Body body)
    {
        if (body.Object.Position.Y <= 0) _sunk = 0;
        _sinkSpeed = body.Frozen.HasFlag(Freeze.Y) ? _sinkSpeed + Sinking * seconds : 0;
        return _sunk += _sinkSpeed * seconds;
    }

    /// <summary>Leaps are 3 high at most, and seen at less than half of it; the square keeps them from hanging at the top.</summary>
    static float Lower(float height)
    {
        if (height <= 0) return 0;
        var low = Math.Min(height, 3);
        return 0.14f * low * low + 0.12f * (height - low);
    }
}
