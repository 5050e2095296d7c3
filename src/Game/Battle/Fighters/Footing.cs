namespace Battle;

/// <summary>How a fighter stands in the picture: the hero in the middle, foes around it, a giant (a boss) across from it, a pet behind it.</summary>
public enum Role { Hero, Foe, Giant, Pet }

/// <summary>
/// Calculates where a fighter is drawn. Logically, fighters run through one another and leap out of the picture. To keep the picture
/// readable, foes are drawn around the hero, leaps are low, and hero and giant keep facing each other.
/// </summary>
sealed class Footing(Role role)
{
    /// <summary>Heights of the lines on which foes stand, in turn.</summary>
    static readonly float[] s_lines = [-0.16f, -0.02f, -0.26f, -0.09f];
    const float HeroLine = -0.15f, GiantLine = -0.05f;
    public const float Middle = -0.13f;
    /// <summary>Least drawn distances from the hero, for the nearest foe of a side, the second, and so on.</summary>
    static readonly float[] s_gaps = [1.2f, 1.95f, 2.55f, 3, 3.35f];
    /// <summary>Least drawn distance between two foes on the same side.</summary>
    const float Room = 0.45f;
    const float GiantGap = 2.05f;
    static readonly List<Footing> s_around = [];
    static int s_last;

    /// <summary>Distance from the hero beyond which fighters are drawn at their logical distance.</summary>
    const float Free = 4;
    /// <summary>Distance by which a foe must pass another one to take its place.</summary>
    const float Advantage = 0.3f;
    /// <summary>Distance that a blow reaches behind the hero. Foes within it are drawn in front of the hero.</summary>
    const float Behind = 0.75f;
    /// <summary>Distances by which foes drawn behind and in front of the hero must pass the end of that reach to change sides.</summary>
    const float HesitationBehind = 0.1f, HesitationBefore = 0.35f;
    /// <summary>Rate at which a foe glides to its new drawn position.</summary>
    const float Swiftness = 17;
    /// <summary>Distance by which a giant must pass the hero to change sides: so large that the hero can run to and fro through it.</summary>
    public const float GiantHesitation = 5.5f;
    /// <summary>Rate at which a giant that is not thrown is drawn stepping back.</summary>
    const float Retreat = 1.5f;
    /// <summary>Logical distances from the target at which the drawn hero slows down, and stands.</summary>
    const float DuelBegins = 4.5f, Duel = 3;
    /// <summary>Share of the hero's run by which its drawn position follows the logical one.</summary>
    const float Step = 0.3f;
    /// <summary>Distance in one frame beyond which a fighter has not run, but been placed elsewhere.</summary>
    const float Jump = 1;
    /// <summary>Distance outside the picture from which foes run in, and the rate at which they do.</summary>
    const float Outside = 1, Entrance = 4;
    /// <summary>Height from which giants drop in, and their acceleration.</summary>
    const float Drop = 5, Weight = 250;
    /// <summary>Acceleration at which a fighter is drawn sinking, instead of hanging in the air during its blows.</summary>
    const float Sinking = 24;
    /// <summary>Distances behind the hero and above the road at which a pet hovers, in drawing units, and the rate at which it gets there.</summary>
    const float PetBehind = 130, PetHeight = 280, PetHaste = 7;

    int _rank;
    /// <summary>Logical position, smoothed between the physics steps, and the drawn offset from it.</summary>
    float _x, _aside;
    float _side, _distance, _reach, _asideSpeed, _sunk, _sinkSpeed, _outside, _drop, _dropSpeed;
    bool _isNew, _isDown;
    /// <summary>Whether a giant waits where it came down until its logical position arrives.</summary>
    bool _isGuest;
    /// <summary>Drawn height while the fighter stands still, and the speed at which it falls.</summary>
    float _rest, _restSpeed;

    /// <summary>Height in the picture of the line on which the fighter stands.</summary>
    public float Ground { get; set; }
    /// <summary>Drawn height over the ground.</summary>
    public float Height { get; private set; }
    public SeenPlace Feet { get; private set; }
    /// <summary>Whether the fighter stays where it is drawn, on the ground.</summary>
    public bool IsStill { get; set; }
    public Vector2 Nudge { get; set; }
    public float? Lift { get; set; }

    /// <summary>Resets a fighter that has just appeared.</summary>
    public void Begin()
    {
        Ground = role switch
        {
            Role.Foe => s_lines[s_last++ % s_lines.Length],
            Role.Giant => GiantLine,
            _ => HeroLine,
        };
        (_isNew, _aside, _sunk, _rank, IsStill, _isDown) = (true, 0, 0, 0, false, false);
        _isGuest = false;
        (Nudge, Lift) = (Vector2.Zero, null);
        if (role == Role.Foe) s_around.Add(this);
    }

    public void End() => s_around.Remove(this);

    /// <param name="other">For the hero its target, for all others the hero.</param>
    public void Advance(float seconds, Body body, IAgent? other)
    {
        var (place, behind) = (body.Object.Position, body.Behind);
        float moved = place.X + behind.X - _x;
        _x += moved;
        if (role == Role.Hero) FollowInDuel(moved, seconds, other?.SkeletonAnim.Footing);
        else if (role == Role.Pet && other != null) Accompany(other.SkeletonAnim, seconds);
        else if (other != null) StandAround(other.SkeletonAnim.Footing, other.Direction, seconds, isThrown: body.Frozen == Freeze.All);
        if (Lift is { } lift) Height = lift;
        else if (role != Role.Pet) Height = Rest(Math.Max(0, Lower(place.Y + behind.Y) - Sink(seconds, body)), seconds) + _drop + Nudge.Y;
        Feet = new SeenPlace(new Vector2(_x + _aside + _outside + Nudge.X, Ground + Height));
        _isNew = false;
    }

    /// <summary>
    /// Places the hero in a duel. Logically it runs to and fro through the boss, but it is drawn lunging at the boss, and follows its
    /// logical position by small steps.
    /// </summary>
    void FollowInDuel(float moved, float seconds, Footing? rival)
    {
        if (_isNew || Math.Abs(moved) > Jump)
        {
            _aside = 0;
            return;
        }
        if (IsStill)
        {
            _aside -= moved;
            return;
        }
        float run = Math.Clamp(moved, -HRunState.RUN_SPEED * seconds, HRunState.RUN_SPEED * seconds);
        if (rival != null)
        {
            float part = Math.Clamp((DuelBegins - Math.Abs(rival._x - _x)) / (DuelBegins - Duel), 0, 1);
            _aside += part * (rival._side * Math.Abs(moved - run) - moved);
        }
        _aside -= Math.Clamp(_aside, -Step * Math.Abs(run), Step * Math.Abs(run));
        _aside = Math.Clamp(_x + _aside, -ManagerModeBase.WallBound, ManagerModeBase.WallBound) - _x;
    }

    /// <summary>Makes the fighter stand still, on the ground at once.</summary>
    public void Settle() => (IsStill, _isDown, _rest, _restSpeed) = (true, true, 0, 0);

    /// <summary>Returns the drawn height. A fighter that stood still leaps again only after its logical position has been on the ground.</summary>
    float Rest(float height, float seconds)
    {
        _isDown = IsStill || _isDown && height > 0;
        if (!_isDown) (_rest, _restSpeed) = (height, 0);
        else _rest = Math.Max(0, _rest - (_restSpeed += Sinking * seconds) * seconds);
        return _rest;
    }

    void StandAround(Footing hero, int heroDirection, float seconds, bool isThrown)
    {
        float away = _x - hero._x;
        var (past, hesitation) = role == Role.Giant ? (away, GiantHesitation)
            : (away + Behind * heroDirection, _side == heroDirection ? HesitationBefore : HesitationBehind);
        _isGuest &= past * _side < 0 || Math.Abs(away) > _distance;
        if (_isNew || !_isGuest && past * _side < -hesitation) _side = past < 0 ? -1 : 1;
        if (role == Role.Giant) GiveWay(Math.Abs(away), seconds, isThrown);
        else _distance = Math.Max(0, away * _side);
        _reach = role == Role.Giant ? Stretch(_distance, GiantGap) : Queue();
        float aside = hero._aside + _reach * _side - away;
        if (_isNew || role == Role.Giant) (_aside, _asideSpeed) = (aside, 0);
        else Glide(aside, seconds);
        if (_isNew) Enter();
        if (_drop <= 0) _outside *= MathF.Exp(-seconds * Entrance);
        _drop = Math.Max(0, _drop - (_dropSpeed += Weight * seconds) * seconds);
    }

    /// <summary>Drawn distance from the hero for a logical one: never less than the gap.</summary>
    static float Stretch(float distance, float gap) => Math.Max(distance, gap + distance * (1 - gap / Free));

    /// <summary>Updates a giant's distance, which grows slowly unless the giant is thrown.</summary>
    void GiveWay(float distance, float seconds, bool isThrown) => _distance = _isNew || isThrown || distance < _distance
        ? distance : distance + (_distance - distance) * (_isGuest ? 1 : MathF.Exp(-seconds * Retreat));

    /// <summary>Moves the fighter to a new offset like a critically damped spring.</summary>
    void Glide(float aside, float seconds)
    {
        var (away, rest) = (_aside - aside, MathF.Exp(-Swiftness * seconds));
        float moved = (_asideSpeed + Swiftness * away) * seconds;
        _asideSpeed = (_asideSpeed - Swiftness * moved) * rest;
        _aside = aside + (away + moved) * rest;
    }

    void Enter()
    {
        (_outside, _drop, _dropSpeed) = (0, role == Role.Giant ? Drop : 0, 0);
        var seen = ManagerModeBase.Camera2D.Seen;
        if (role == Role.Foe && _x > seen.Left && _x < seen.Right) _outside = _side < 0 ? seen.Left - Outside - _x : seen.Right + Outside - _x;
    }

    /// <summary>Takes over the drawn position of another fighter.</summary>
    /// <param name="x">Logical position of this fighter.</param>
    public void TakeOver(SeenPlace place, float x) => (_x, _aside, _isNew) = (x, place.Point.X - x, false);

    /// <summary>Lets a giant come down at a place, and wait there until its logical position is as near to the hero.</summary>
    public void ComeDown(SeenPlace place, Footing hero)
    {
        float away = (place - hero.Feet).X;
        (_side, _isGuest) = (away < 0 ? -1 : 1, true);
        _distance = Math.Min(_distance, (Math.Abs(away) - GiantGap) / (1 - GiantGap / Free));
        _outside = away - Stretch(_distance, GiantGap) * _side;
    }

    /// <summary>Returns the drawn distance of a foe from the hero, behind all foes that stand between them.</summary>
    float Queue()
    {
        var (rank, taken) = (0, 0f);
        foreach (var other in s_around)
        {
            float distance = _distance + (other._rank < _rank ? Advantage : -Advantage);
            if (other == this || other._side != _side || other._distance >= distance) continue;
            rank++;
            taken = Math.Max(taken, other._reach);
        }
        _rank = rank;
        return Math.Max(Stretch(_distance, s_gaps[Math.Min(rank, s_gaps.Length - 1)]), taken + Room);
    }

    float Sink(float seconds, Body body)
    {
        if (body.Object.Position.Y <= 0) _sunk = 0;
        _sinkSpeed = body.Frozen.HasFlag(Freeze.Y) ? _sinkSpeed + Sinking * seconds : 0;
        return _sunk += _sinkSpeed * seconds;
    }

    void Accompany(FighterLook hero, float seconds)
    {
        var wanted = hero.Beside(PetBehind, PetHeight);
        if (!_isNew) wanted += (Feet - wanted) * MathF.Exp(-seconds * PetHaste);
        (_aside, Height) = (wanted.Point.X - _x, wanted.Point.Y - Ground);
    }

    /// <summary>Drawn position of an object on the road: at the foes that it has logically reached.</summary>
    public SeenPlace DrawnOnRoad(Vector2 place)
    {
        float away = place.X - _x;
        float distance = Math.Abs(away);
        // The object passes the hero quickly, but without a jump.
        float gap = s_gaps[0] * distance / (distance + Behind / 2);
        return new SeenPlace(new Vector2(_x + _aside + Stretch(distance, gap) * Math.Sign(away), HeroLine + Lower(place.Y)));
    }

    /// <summary>Drawn height of a leap: less than half of the logical one. The square keeps leaps from hanging at the top.</summary>
    static float Lower(float height)
    {
        if (height <= 0) return 0;
        float low = Math.Min(height, 3);
        return 0.14f * low * low + 0.12f * (height - low);
    }
}
