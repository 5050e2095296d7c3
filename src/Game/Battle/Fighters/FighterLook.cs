namespace Battle;

/// <summary>
/// What is seen of a fighter: where, its figure, and how that answers to blows. Nothing in the battle depends on it, and whatever is drawn
/// at a fighter is drawn at the places that it names.
/// </summary>
public sealed partial class FighterLook(string look, Role role) : SceneComponent
{
    /// <summary>So near hero and boss look at each other, and common foes at the hero.</summary>
    const float DuelRange = Footing.GiantHesitation, MeleeRange = 2.6f;
    /// <summary>How a leap stretches the figure, how a landing presses it together, and how it springs back.</summary>
    const float Stretch = 5, Squash = 6, Flat = 22, Stiffness = 420, Damping = 22;
    /// <summary>Shares of the usual pace at which it goes on its guard and runs again, and how long it thinks about it.</summary>
    const float Slow = 0.25f, Fast = 0.5f, Change = 0.1f;
    /// <summary>Seconds in which companions change to the other side of one that turns.</summary>
    const float Turning = 0.3f;

    FigureView _figure = null!;
    GhostTrail? _ghosts;
    IAgent _agent = null!;
    Collider _collider = null!;
    Body _body = null!;
    bool _isRunning, _isOnGuard, _goesLeft;
    /// <summary>How fast it is seen to go forwards.</summary>
    float _pace;
    /// <summary>Behind its back: -1 left, 1 right.</summary>
    float _back;
    /// <summary>Pressed together above 0, stretched below.</summary>
    float _squash, _squashSpeed;
    float _lastHeight, _lastX;
    /// <summary>What the rules let it do.</summary>
    (string Animation, bool IsLoop) _doing = (AnimName.Idle, true);

    /// <summary>1 shows the figure as large as it is drawn.</summary>
    public float Size { get; init; } = 1;
    /// <summary>From its feet to the top of its head, in drawing units.</summary>
    public float Height { get; init; } = 210;
    public float ShadowWidth { get; init; } = 140;
    /// <summary>Units a second at which the feet of the animation "run" do not slide.</summary>
    public float Stride { get; init; } = HRunState.RUN_SPEED;

    internal Footing Footing { get; } = new(role);
    /// <summary>What the camera follows.</summary>
    public SceneObject Figure => _figure.Object;

    /// <summary>Where it stands or leaps.</summary>
    public SeenPlace Feet => Footing.Feet + Recoil + _late + Leap;

    /// <summary>On the road under it.</summary>
    public SeenPlace Ground => Feet - new Vector2(0, Footing.Height + _late.Y + Leap.Y);
    /// <summary>The middle of its body: here blows land and bullets meet it.</summary>
    public SeenPlace Chest => Up(0.55f);
    /// <summary>The top of its head, over which signs hover.</summary>
    public SeenPlace Head => Up(1);
    /// <summary>Where its head is when it stands on the middle of the road: a steady place for what is to be read.</summary>
    public SeenPlace Top => new(Head.Point with { Y = Footing.Middle + Height * BattleScale.Unit * Object.Scale.Y });

    SeenPlace Up(float part) => Feet + new Vector2(0, part * Height * BattleScale.Unit * Object.Scale.Y);

    /// <summary>A place before or, below 0, behind it, counted from its feet: of its weapon, say.</summary>
    public SeenPlace Ahead(Vector2 way) => Feet + new Vector2(way.X * Facing, way.Y);

    /// <summary>A joint of its figure, as it moves: "weapon" is the hand that holds it.</summary>
    /// <param name="reach">A point of that part instead, in drawing units from the joint.</param>
    public SeenPlace Joint(string part, Vector2 reach = default) => new(_figure.Joint(part, reach));

    /// <summary>
    /// A place for companions, in drawing units, counted from the road under it. When it turns, they glide to its other side.
    /// </summary>
    public SeenPlace Beside(float back, float up) => Ground + new Vector2(back * _back, up) * BattleScale.Unit;

    /// <summary>For the hero: where something is seen that has a way of its own along the road, so that it meets whom it hits.</summary>
    /// <param name="place">Where the rules have it.</param>
    public SeenPlace Road(Vector2 place) => Footing.Road(place);

    /// <summary>It is seen to stand where it is, whatever the rules do with it.</summary>
    public bool IsStill
    {
        get => Footing.IsStill;
        set
        {
            if (Footing.IsStill == value) return;
            Footing.IsStill = value;
            // A blow is finished first.
            if (!value || _doing.IsLoop) Play(_doing.Animation, _doing.IsLoop, 0);
        }
    }

    /// <summary>How far a show moves it, in world units.</summary>
    public Vector2 Nudge { set => Footing.Nudge = value; }

    /// <summary>How high over the road a skill shows it, whatever the rules say; nothing when they decide again.</summary>
    public float? Lift
    {
        set
        {
            Footing.Lift = value;
            Follow();
        }
    }

    /// <summary>One that fills the sky stands further back, so many world units behind the road, for this life.</summary>
    public void StandBack(float way) => _figure.Ground = Footing.Ground += way;

    public Color Tint
    {
        private get;
        set
        {
            field = value;
            ShowTint();
        }
    } = Color.White;

    /// <summary>How it is dressed in this life, a line of looks.json, and how much it has grown since that began.</summary>
    public string Look { get => _figure.Puppet.Look; set => _figure.Puppet.Look = value; }
    public float Growth { get; set; } = 1;

    /// <summary>What it has in its hand instead of its own weapon.</summary>
    public Sprite? Held
    {
        get;
        set
        {
            field = value;
            _figure.Puppet.Held = HoldsOwnWeapon ? null : value;
        }
    }

    /// <summary>A skill needs its own weapon, whatever else it has.</summary>
    public bool HoldsOwnWeapon
    {
        get;
        set
        {
            field = value;
            Held = Held;
        }
    }

    /// <summary>Speed of the animations; 0 freezes the figure.</summary>
    public float Speed { get; set; } = 1;
    /// <summary>Which way it is seen to look; set to where it goes.</summary>
    public bool FacesLeft
    {
        get => _figure.FacesLeft;
        set
        {
            _goesLeft = value;
            Face();
        }
    }
    public int Facing => FacesLeft ? -1 : 1;
    public bool HasGhosts
    {
        set
        {
            if (value) Ghosts.IsOn = true;
            else _ghosts?.IsOn = false;
        }
    }
    GhostTrail Ghosts => _ghosts ??= _figure.Object.Add(new GhostTrail { Layer = DrawOrder.Fighters, Order = _figure.Order - 1 });

    protected override void OnCreated()
    {
        _figure = new SceneObject("figure", Object).Add(new FigureView(look)
        {
            Layer = DrawOrder.Fighters, Order = role == Role.Hero ? DrawOrder.Hero : 0, Size = BattleScale.Figure * Size, ShadowWidth = ShadowWidth,
        });
        _agent = Get<IAgent>()!;
        _collider = Get<Collider>()!;
        _body = Get<Body>()!;
        if (role != Role.Hero) return;
        _figure.Puppet.Event += OnMoment;
        AddLight();
    }

    protected override void OnEnabled()
    {
        Footing.Begin();
        _figure.Ground = Footing.Ground;
        (_squash, _squashSpeed, _lastHeight) = (0, 0, 0);
        Follow();
        _back = -Facing;
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        Footing.End();
        HasGhosts = false;
        ForgetBlows();
        ForgetStates();
        _isSitting = false;
        _figure.Puppet.Flash = 0;
        _figure.Puppet.Stop(1);
        (Tint, Growth, Look, HoldsOwnWeapon) = (Color.White, 1, look, false);
    }

    protected override void OnUpdate(float seconds)
    {
        if (seconds <= 0) return;
        _weakFor -= seconds;
        if (_held > 0)
        {
            (_held, _missed, _figure.Puppet.TimeScale) = (_held - seconds, _missed + seconds, 0);
            ShowFigure();
            return;
        }
        _sinceThrown += seconds;
        _sinceDodge += seconds;
        var held = Footing.Feet;
        Place(seconds + _missed);
        CatchUp(seconds, held);
        float pace = (Footing.Feet.Point.X - _lastX) / (seconds + _missed) * Facing;
        (_lastX, _missed) = (Footing.Feet.Point.X, 0);
        _figure.Puppet.TimeScale = _isRunning && !IsStill ? Speed * Stepping(pace, seconds) : Speed;
    }

    /// <summary>One that runs by the rules, but is seen to stand or to go backwards, does so on its guard.</summary>
    /// <returns>How fast its legs move.</returns>
    float Stepping(float pace, float seconds)
    {
        _pace = pace + (_pace - pace) * MathF.Exp(-seconds / Change);
        if (_isOnGuard != _pace < Stride * (_isOnGuard ? Fast : Slow))
        {
            _isOnGuard = !_isOnGuard;
            Run();
        }
        return Math.Clamp(Math.Abs(pace) / Stride * (_isOnGuard ? 2 : 1), 0.5f, 1.8f);
    }

    void Run() => _figure.Puppet.Play(_isOnGuard ? AnimName.Guard : AnimName.Run, loop: true);

    void Place(float seconds)
    {
        var other = role == Role.Hero ? Living(_agent.Target) : ManagerModeBase.Instance?.Player;
        Footing.Advance(seconds, _body, other);
        float height = Footing.Height;
        if (height > 0 && _lastHeight <= 0) _squashSpeed = -Stretch;
        else if (height <= 0 && _lastHeight > 0) Land();
        _lastHeight = height;
        // In steps that are small enough for the spring.
        float step = Math.Min(seconds, 0.02f);
        _squashSpeed -= ((_squash - (IsWeak ? Sagging : 0)) * Stiffness + _squashSpeed * Damping) * step;
        _squash += _squashSpeed * step;
        _figure.Object.Scale = new Vector2(1 + _squash * 0.7f, 1 - _squash) * Growth;
        Face();
        _back = Math.Clamp(_back - Facing * 2 / Turning * seconds, -1, 1);
    }

    void ShowFigure() => _figure.Object.Position = (Feet.Point - Object.Position) / Object.Scale;

    void Face()
    {
        if (IsStill) return;
        var hero = ManagerModeBase.Instance?.Player;
        var (rival, range) = role switch
        {
            Role.Hero => (_agent.Target, DuelRange),
            Role.Pet => (_agent.Target, float.MaxValue),
            Role.Giant => (hero, DuelRange),
            _ => (hero, MeleeRange),
        };
        float away = Living(rival) == null ? 0 : (rival!.SkeletonAnim.Feet - Feet).X;
        _figure.FacesLeft = away != 0 && Math.Abs(away) < range ? away < 0
            : role == Role.Pet && hero != null ? hero.SkeletonAnim.FacesLeft : _goesLeft;
    }

    static IAgent? Living(IAgent? agent) => agent?.AgentStats.IsDead() == false ? agent : null;

    void Land()
    {
        _squashSpeed = Squash;
        ShowEffect("dust");
        if (role == Role.Giant) CamShakeUtil.ShakeCam(ShakeType.HitStrong);
    }

    public void Play(string animation, bool isLoop, int track)
    {
        if (track == 0)
        {
            (_isRunning, _doing) = (animation == AnimName.Run, (animation, isLoop));
            if (_isSitting)
            {
                if (_isRunning) GetUp();
                return;
            }
            if (IsStill && _figure.Puppet.Playing() == AnimName.Idle) return;
            if (IsStill) (animation, isLoop) = (AnimName.Idle, true);
        }
        if (track == 0 && _isRunning && !IsStill)
        {
            // It goes on as it went before it struck.
            _pace = _isOnGuard ? 0 : Stride;
            Run();
            return;
        }
        _figure.Puppet.Play(animation, isLoop, track, track > 0 ? () => _figure.Puppet.Stop(track) : null);
    }

    /// <summary>Something heavy falls on it.</summary>
    public void Flatten() => _squashSpeed = Flat;

    /// <summary>Its dash, of which the rules leave little to be seen.</summary>
    public void Rush() => Ghosts.Rush();

    /// <summary>The rules have put it elsewhere: there it is seen at once, also by what is announced in this frame.</summary>
    public void Follow()
    {
        Place(0);
        ShowFigure();
    }

    /// <summary>A hero who has just come is seen where the last one was.</summary>
    public void TakeOver(SeenPlace place) => Footing.TakeOver(place, Object.Position.X);

    /// <summary>A giant that is new falls onto this place before the hero.</summary>
    public void ComeDown(SeenPlace place, FighterLook hero) => Footing.ComeDown(place, hero.Footing);

    /// <summary>One that stands still turns to a place.</summary>
    public void LookAt(SeenPlace place) => _figure.FacesLeft = (place - Feet).X < 0;

    /// <summary>
    /// Puts a figure from the pool in its place, still switched off: as large, dressed alike, facing the same way, with the same thing in
    /// its hand.
    /// </summary>
    public SceneObject? Leave(string key)
    {
        if (PoolUtil.Rent(key) is not { } left) return null;
        left.Position = Feet.Point;
        left.Scale = Object.Scale * Growth;
        var figure = left.Get<FigureView>()!;
        (figure.FacesLeft, figure.Ground) = (FacesLeft, Ground.Point.Y);
        (figure.Puppet.Look, figure.Puppet.Held) = (Look, Held);
        return left;
    }

    /// <summary>An effect of effects.json at the fighter's feet.</summary>
    public void ShowEffect(string recipe) => GamePlayHelper.AsyncSpawn("fx_" + recipe, Feet);
}
