namespace Battle;

/// <summary>
/// Draws a fighter. No rule of the battle depends on this class, but everything that is drawn at a fighter takes its position from here.
/// </summary>
public sealed partial class FighterLook(string look, Role role) : SceneComponent
{
    /// <summary>Range within which hero and boss face each other, and foes the hero.</summary>
    const float DuelRange = Footing.GiantHesitation, MeleeRange = 2.6f;
    /// <summary>Speeds at which a leap stretches the figure, a landing squashes it, and a weight flattens it.</summary>
    const float Stretch = 5, Squash = 6, Flat = 22;
    /// <summary>Stiffness and damping of the spring that restores the figure's shape.</summary>
    const float Stiffness = 420, Damping = 22;
    /// <summary>Shares of the usual speed at which a fighter goes on guard, and runs again.</summary>
    const float Slow = 0.25f, Fast = 0.5f;
    /// <summary>Seconds over which a fighter's speed is averaged.</summary>
    const float Change = 0.1f;
    /// <summary>Seconds in which companions change sides when the fighter turns.</summary>
    const float Turning = 0.3f;

    FigureView _figure = null!;
    GhostTrail? _ghosts;
    IAgent _agent = null!;
    Collider _collider = null!;
    Body _body = null!;
    bool _isRunning, _isOnGuard, _goesLeft;
    /// <summary>Averaged speed at which the drawn fighter moves forwards.</summary>
    float _pace;
    /// <summary>Side of the fighter's back, from -1 for left to 1 for right.</summary>
    float _back;
    /// <summary>Above 0 the figure is squashed, below 0 stretched.</summary>
    float _squash, _squashSpeed;
    float _lastHeight, _lastX;
    /// <summary>The last animation that the fighter's states have asked for.</summary>
    (string Animation, bool IsLoop) _doing = (AnimName.Idle, true);

    /// <summary>Size of the figure; at 1 it is as large as in its file.</summary>
    public float Size { get; init; } = 1;
    /// <summary>Height from the feet to the top of the head, in drawing units.</summary>
    public float Height { get; init; } = 210;
    public float ShadowWidth { get; init; } = 140;
    /// <summary>Speed, in units a second, at which the feet of the running animation do not slide.</summary>
    public float Stride { get; init; } = HRunState.RUN_SPEED;

    internal Footing Footing { get; } = new(role);
    public SceneObject Figure => _figure.Object;

    /// <summary>Drawn position of the feet, even in a leap.</summary>
    public SeenPlace Feet => Footing.Feet + Recoil + _late + Leap;

    /// <summary>Drawn point of the road under the fighter.</summary>
    public SeenPlace Ground => Feet - new Vector2(0, Footing.Height + _late.Y + Leap.Y);
    /// <summary>Drawn position of the middle of the body, where blows and bullets hit it.</summary>
    public SeenPlace Chest => Up(0.55f);
    /// <summary>Drawn position of the top of the head.</summary>
    public SeenPlace Head => Up(1);
    /// <summary>Steady position for texts: that of the head if the fighter stood on the middle line of the road.</summary>
    public SeenPlace Top => new(Head.Point with { Y = Footing.Middle + Height * BattleScale.Unit * Object.Scale.Y });

    SeenPlace Up(float part) => Feet + new Vector2(0, part * Height * BattleScale.Unit * Object.Scale.Y);

    /// <summary>Drawn position at an offset from the feet. X is positive in front of the fighter.</summary>
    public SeenPlace Ahead(Vector2 way) => Feet + new Vector2(way.X * Facing, way.Y);

    /// <summary>Drawn position of a joint. The joint "weapon" is the hand that holds the weapon.</summary>
    /// <param name="reach">Offset from the joint, in drawing units.</param>
    public SeenPlace Joint(string part, Vector2 reach = default) => new(_figure.Joint(part, reach));

    /// <summary>Position for a companion, in drawing units from the road under the fighter. It changes sides when the fighter turns.</summary>
    public SeenPlace Beside(float back, float up) => Ground + new Vector2(back * _back, up) * BattleScale.Unit;

    /// <summary>Returns where to draw an object on the road so that it appears at the foes that it hits. Works only for the hero.</summary>
    /// <param name="place">Logical position of the object.</param>
    public SeenPlace DrawnOnRoad(Vector2 place) => Footing.DrawnOnRoad(place);

    /// <summary>Whether the figure is drawn standing, even if the fighter's logical position moves.</summary>
    public bool IsStill
    {
        get => Footing.IsStill;
        set
        {
            if (Footing.IsStill == value) return;
            Footing.IsStill = value;
            // A blow in progress is finished first.
            if (!value || _doing.IsLoop) Play(_doing.Animation, _doing.IsLoop, 0);
        }
    }

    /// <summary>Offset by which a scene or a skill moves the figure, in world units.</summary>
    public Vector2 Nudge { set => Footing.Nudge = value; }

    /// <summary>Height over the road at which a skill shows the fighter; null for the usual height.</summary>
    public float? Lift
    {
        set
        {
            Footing.Lift = value;
            Follow();
        }
    }

    /// <summary>Draws the fighter further back until its life ends: a giant that fills the sky stands behind the road.</summary>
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

    /// <summary>Name of the figure's look in looks.json, for this life.</summary>
    public string Look { get => _figure.Puppet.Look; set => _figure.Puppet.Look = value; }
    /// <summary>Factor by which the figure has grown since this life began.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Picture of the weapon that the figure holds; null for its own.</summary>
    public Sprite? Held
    {
        get;
        set
        {
            field = value;
            _figure.Puppet.Held = HoldsOwnWeapon ? null : value;
        }
    }

    /// <summary>Whether the figure holds its own weapon for a skill, even if <see cref="Held"/> is set.</summary>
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
    /// <summary>Set this to the direction of movement. The figure still looks at a rival nearby.</summary>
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

    /// <summary>Shows a running fighter on guard while it is drawn standing or going backwards.</summary>
    /// <returns>Speed factor of the animation.</returns>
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
        // The step is limited, or the spring would overshoot.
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
            if (IsStill && _figure.Puppet.Playing == AnimName.Idle) return;
            if (IsStill) (animation, isLoop) = (AnimName.Idle, true);
        }
        if (track == 0 && _isRunning && !IsStill)
        {
            // The fighter runs or stays on guard as it did before its blow.
            _pace = _isOnGuard ? 0 : Stride;
            Run();
            return;
        }
        _figure.Puppet.Play(animation, isLoop, track);
    }

    public void Flatten() => _squashSpeed = Flat;

    /// <summary>Shows a dash by its trail, since the drawn fighter hardly moves.</summary>
    public void Rush() => Ghosts.Rush();

    /// <summary>Draws the fighter at its new logical position at once, so that listeners find it there in the same frame.</summary>
    public void Follow()
    {
        Place(0);
        ShowFigure();
    }

    /// <summary>Draws a new hero where the previous one was.</summary>
    public void TakeOver(SeenPlace place) => Footing.TakeOver(place, Object.Position.X);

    /// <summary>Lets a new giant fall onto a place in front of the hero.</summary>
    public void ComeDown(SeenPlace place, FighterLook hero) => Footing.ComeDown(place, hero.Footing);

    /// <summary>Turns a fighter that stands still towards a place.</summary>
    public void LookAt(SeenPlace place) => _figure.FacesLeft = (place - Feet).X < 0;

    /// <summary>Puts a pooled figure, not yet active, where the fighter is drawn, with its size, look, direction and weapon.</summary>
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

    /// <summary>Shows an effect of effects.json at the fighter's feet.</summary>
    public void ShowEffect(string recipe) => GamePlayHelper.AsyncSpawn("fx_" + recipe, Feet);
}
