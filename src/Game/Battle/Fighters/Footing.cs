namespace Battle;

/// <summary>How a fighter stands in the picture: the hero in the middle, foes around it, a giant across from it, a pet behind it.</summary>
public enum Role { Hero, Foe, Giant, Pet }

/// <summary>
/// Where a fighter is seen. Fighters run through one another and leap higher than the picture reaches; what is seen stays readable:
/// foes stand around the hero, each on a line of the road, hops are low, and hero and giant keep facing each other.
/// </summary>
sealed class Footing(Role role)
{
    /// <summary>Lines of the road, as places on the picture. Foes are spread over several.</summary>
    static readonly float[] s_lines = [-0.16f, -0.02f, -0.26f, -0.09f];
    const float HeroLine = -0.15f, GiantLine = -0.05f;
    public const float Middle = -0.13f;
    /// <summary>How near to the hero the nearest foe of a side is seen, the second, and so on.</summary>
    static readonly float[] s_gaps = [1.2f, 1.95f, 2.55f, 3, 3.35f];
    /// <summary>And how much further than the one before it, so that each of a pack is seen.</summary>
    const float Room = 0.45f;
    const float GiantGap = 2.05f;
    static readonly List<Footing> s_around = [];
    static int s_last;

    /// <summary>Beyond this distance from the hero fighters are seen where they are.</summary>
    const float Free = 4;
    /// <summary>How much nearer a foe must come to take the place of another.</summary>
    const float Advantage = 0.3f;
    /// <summary>A blow reaches a little behind the hero. Whoever comes so near is seen before it in time.</summary>
    const float Behind = 0.75f;
    /// <summary>How surely foes keep their side, surer before the hero than behind it, and how fast they change it.</summary>
    const float HesitationBehind = 0.1f, HesitationBefore = 0.35f, Swiftness = 17;
    /// <summary>A giant that the hero runs through is seen on its side all the same. It changes it where nobody sees that.</summary>
    public const float GiantHesitation = 5.5f;
    /// <summary>How fast a giant steps back that is not thrown.</summary>
    const float Retreat = 1.5f;
    /// <summary>At these distances a duel begins, and the hero stands in it. Of the way that it runs there, this share is seen.</summary>
    const float DuelBegins = 4.5f, Duel = 3, Step = 0.3f;
    /// <summary>Whoever moves further at once has been put elsewhere.</summary>
    const float Jump = 1;
    /// <summary>Foes run in from beyond the picture, and giants drop in from so high.</summary>
    const float Outside = 1, Entrance = 4, Drop = 5, Weight = 250;
    /// <summary>A fighter that is held in the air sinks to the ground, or its blows would hang there.</summary>
    const float Sinking = 24;
    /// <summary>Where a pet hovers, in drawing units, and how fast it gets there.</summary>
    const float PetBehind = 130, PetHeight = 280, PetHaste = 7;

    int _rank;
    /// <summary>The place by the rules, gliding, and how far from it the fighter is seen.</summary>
    float _x, _aside;
    float _side, _distance, _reach, _asideSpeed, _sunk, _sinkSpeed, _outside, _drop, _dropSpeed;
    bool _isNew, _isDown;
    /// <summary>It came down where the rules have not had it yet: it waits for them.</summary>
    bool _isGuest;
    /// <summary>How high it is while it stands still.</summary>
    float _rest, _restSpeed;

    /// <summary>The line of the road on which it stands.</summary>
    public float Ground { get; set; }
    /// <summary>Over the ground, as it is seen.</summary>
    public float Height { get; private set; }
    public SeenPlace Feet { get; private set; }
    /// <summary>It stays where it is seen, on the ground, and goes on from there.</summary>
    public bool IsStill { get; set; }
    public Vector2 Nudge { get; set; }
    /// <summary>So high it is shown, whatever the rules say.</summary>
    public float? Lift { get; set; }

    /// <summary>A new life.</summary>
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

    /// <param name="other">Whom it minds: the hero its rival, all others the hero.</param>
    public void Advance(float seconds, Body body, IAgent? other)
    {
        var (place, behind) = (body.Object.Position, body.Behind);
        float moved = place.X + behind.X - _x;
        _x += moved;
        if (role == Role.Hero) Fence(moved, seconds, other?.SkeletonAnim.Footing);
        else if (role == Role.Pet && other != null) Accompany(other.SkeletonAnim, seconds);
        else if (other != null) StandAround(other.SkeletonAnim.Footing, other.Direction, seconds, isThrown: body.Frozen == Freeze.All);
        if (Lift is { } lift) Height = lift;
        else if (role != Role.Pet) Height = Rest(Math.Max(0, Lower(place.Y + behind.Y) - Sink(seconds, body)), seconds) + _drop + Nudge.Y;
        Feet = new SeenPlace(new Vector2(_x + _aside + _outside + Nudge.X, Ground + Height));
        _isNew = false;
    }

    /// <summary>
    /// In a duel the hero runs to and fro through its rival. It is seen to stand there, to lunge at its rival, and to follow its way by
    /// small steps.
    /// </summary>
    void Fence(float moved, float seconds, Footing? rival)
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

    /// <summary>Still, and on the ground at once.</summary>
    public void Settle() => (IsStill, _isDown, _rest, _restSpeed) = (true, true, 0, 0);

    /// <summary>One that stands still comes down, and leaps again only after the rules have had it on the ground.</summary>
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

    /// <summary>Nobody is seen inside the hero: those near it stand a gap away.</summary>
    static float Stretch(float distance, float gap) => Math.Max(distance, gap + distance * (1 - gap / Free));

    /// <summary>A giant comes as it runs and flies as it is thrown, but it goes back step by step.</summary>
    void GiveWay(float distance, float seconds, bool isThrown) => _distance = _isNew || isThrown || distance < _distance
        ? distance : distance + (_distance - distance) * (_isGuest ? 1 : MathF.Exp(-seconds * Retreat));

    /// <summary>Starts and ends softly, like a spring that does not swing.</summary>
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

    /// <summary>Takes over the place of another one, which was seen there.</summary>
    /// <param name="x">Where the rules have it.</param>
    public void TakeOver(SeenPlace place, float x) => (_x, _aside, _isNew) = (x, place.Point.X - x, false);

    /// <summary>From there it glides to where it belongs.</summary>
    public void ComeDown(SeenPlace place, Footing hero)
    {
        float away = (place - hero.Feet).X;
        (_side, _isGuest) = (away < 0 ? -1 : 1, true);
        _distance = Math.Min(_distance, (Math.Abs(away) - GiantGap) / (1 - GiantGap / Free));
        _outside = away - Stretch(_distance, GiantGap) * _side;
    }

    /// <summary>How far from the hero it is seen, behind the foes that stand between them.</summary>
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

    /// <summary>Where something is seen that moves along the road by itself: among the foes that stand there.</summary>
    public SeenPlace Road(Vector2 place)
    {
        float away = place.X - _x;
        float distance = Math.Abs(away);
        // Past the hero it goes quickly, but without a leap.
        float gap = s_gaps[0] * distance / (distance + Behind / 2);
        return new SeenPlace(new Vector2(_x + _aside + Stretch(distance, gap) * Math.Sign(away), HeroLine + Lower(place.Y)));
    }

    /// <summary>Leaps are 3 high at most, and seen at less than half of it; the square keeps them from hanging at the top.</summary>
    static float Lower(float height)
    {
        if (height <= 0) return 0;
        float low = Math.Min(height, 3);
        return 0.14f * low * low + 0.12f * (height - low);
    }
}
