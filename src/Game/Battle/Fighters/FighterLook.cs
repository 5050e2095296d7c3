using Modes;
using VelBase.Pools;

namespace Battle;

/// <summary>What is seen of a fighter: its figure, and how that answers to blows. Nothing in the battle depends on it.</summary>
public sealed class FighterLook(string look, Role role) : SceneComponent
{
    const float HitHold = 0.05f;
    const float CriticalHold = 0.09f;
    const float WeaponReach = 1.2f;
    /// <summary>So near hero and boss look at each other, and common foes at the hero.</summary>
    const float DuelRange = Footing.GiantHesitation, MeleeRange = 2.6f;
    static readonly Vector2 s_criticalShake = new(0.9f);
    /// <summary>How a leap stretches the figure, how a landing presses it together, and how it springs back.</summary>
    const float Stretch = 5, Squash = 6, Stiffness = 420, Damping = 22;

    readonly Footing _footing = new(role);
    FigureView _figure = null!;
    GhostTrail? _ghosts;
    IAgent _agent = null!;
    Collider _collider = null!;
    Body _body = null!;
    float _held;
    bool _isRunning, _goesLeft;
    /// <summary>Pressed together above 0, stretched below.</summary>
    float _squash, _squashSpeed;
    float _lastHeight, _lastX;

    /// <summary>1 shows the figure as large as it is drawn.</summary>
    public float Size { get; init; } = 1;
    public float ShadowWidth { get; init; } = 140;
    /// <summary>Units a second at which the feet of the animation "run" do not slide.</summary>
    public float Stride { get; init; } = HRunState.RUN_SPEED;

    /// <summary>From the fighter's true place to where its feet are seen.</summary>
    public Vector2 Shift => _footing.Shift;
    public float Ground => _footing.Ground;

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
            if (value) _ghosts ??= _figure.Object.Add(new GhostTrail { Layer = DrawOrder.Fighters, Order = _figure.Order - 1 });
            _ghosts?.IsOn = value;
        }
    }

    protected override void OnCreated()
    {
        _figure = new SceneObject("figure", Object).Add(new FigureView(look)
        {
            Layer = DrawOrder.Fighters, Order = role == Role.Hero ? DrawOrder.Hero : 0, Size = BattleScale.Figure * Size, ShadowWidth = ShadowWidth,
        });
        _agent = Get<IAgent>()!;
        _collider = Get<Collider>()!;
        _body = Get<Body>()!;
    }

    protected override void OnEnabled()
    {
        _footing.Begin();
        _figure.Ground = Ground;
        (_squash, _squashSpeed, _lastHeight) = (0, 0, 0);
        Place(0);
    }

    protected override void OnDisabled()
    {
        _footing.End();
        HasGhosts = false;
        _held = 0;
        _figure.Puppet.Flash = 0;
    }

    protected override void OnUpdate(float seconds)
    {
        if (seconds <= 0) return;
        Place(seconds);
        var x = Object.Position.X + Shift.X;
        var pace = Math.Abs(x - _lastX) / seconds;
        _lastX = x;
        _held -= seconds;
        _figure.Puppet.TimeScale = _held > 0 ? 0 : _isRunning ? Speed * Math.Clamp(pace / Stride, 0.5f, 1.8f) : Speed;
    }

    void Place(float seconds)
    {
        _footing.Advance(seconds, _body, ManagerModeBase.Instance?.Player);
        var height = _footing.Height;
        if (height > 0 && _lastHeight <= 0) _squashSpeed = -Stretch;
        else if (height <= 0 && _lastHeight > 0) Land();
        _lastHeight = height;
        // In steps that are small enough for the spring.
        var step = Math.Min(seconds, 0.02f);
        _squashSpeed -= (_squash * Stiffness + _squashSpeed * Damping) * step;
        _squash += _squashSpeed * step;
        _figure.Object.Scale = new Vector2(1 + _squash * 0.7f, 1 - _squash);
        _figure.Object.Position = Shift / Object.Scale;
        Face();
    }

    void Face()
    {
        var (rival, range) = role == Role.Hero ? (_agent.Target, DuelRange) : (ManagerModeBase.Instance?.Player, _agent.IsBoss ? DuelRange : MeleeRange);
        var away = rival == null || rival.AgentStats.IsDead() ? 0 : rival.Position.X + rival.SkeletonAnim.Shift.X - Object.Position.X - Shift.X;
        _figure.FacesLeft = away != 0 && Math.Abs(away) < range ? away < 0 : _goesLeft;
    }

    void Land()
    {
        _squashSpeed = Squash;
        ShowEffect("dust");
        if (role == Role.Giant) CamShakeUtil.ShakeCam(ShakeType.HitStrong);
    }

    public void Play(string animation, bool isLoop, int track)
    {
        if (track == 0) _isRunning = animation == AnimName.Run;
        _figure.Puppet.Play(animation, isLoop, track, track > 0 ? () => _figure.Puppet.Stop(track) : null);
    }

    /// <summary>The light of a victory, with raised arms.</summary>
    public void Cheer()
    {
        Play("cheer", isLoop: false, 1);
        ShowEffect("level-up");
    }

    /// <summary>Stops the figure for a moment, so that a blow is felt.</summary>
    public void Hold(float seconds = HitHold) => _held = Math.Max(_held, seconds);

    /// <summary>A flash, sparks away from the attacker, and for enemies a stop. The hero is hit too often to stop each time.</summary>
    public void ShowHit(in DamageTransfer transfer)
    {
        if (transfer.sourceDamage.CharacterType == CharacterType.Enemy)
        {
            _figure.Puppet.Flash = 0.3f;
            return;
        }
        _figure.Puppet.Flash = 1;
        Hold(transfer.isCritical ? CriticalHold : HitHold);
        if (transfer.isCritical) CamShakeUtil.ShakeCustom(0.14f, s_criticalShake, 3);
        // Where the weapon is, if that reaches the body.
        var (attacker, half) = (transfer.sourceDamage, _collider.Size.X * Object.Scale.X / 2);
        var away = attacker.SkeletonAnim.Facing;
        var (weapon, seen) = (attacker.Position.X + away * WeaponReach, Object.Position.X + Shift.X);
        var place = new Vector2(Math.Clamp(weapon, seen - half, seen + half), _collider.Center.Y + Shift.Y);
        PoolUtil.Rent(transfer.isCritical ? "fx_critical" : "fx_hit")?.Get<FxAttack>()?.Play(place, away);
    }

    /// <summary>An effect of effects.json at the fighter's feet.</summary>
    public void ShowEffect(string recipe) => GamePlayHelper.AsyncSpawn("fx_" + recipe, Object.Position + Shift);
}

/// <summary>Pale copies of a figure, left behind where it was a moment ago.</summary>
public sealed class GhostTrail : Drawable
{
    const float Interval = 0.025f;
    static readonly Color s_tint = Color.Parse("#FFC64D");

    readonly Vector2[] _places = new Vector2[5];
    FigureView _figure = null!;
    int _count;
    float _sinceLast;

    public bool IsOn { get; set; }

    protected override void OnCreated() => _figure = Get<FigureView>()!;

    protected override void OnDisabled()
    {
        _count = 0;
        base.OnDisabled();
    }

    protected override void OnUpdate(float seconds)
    {
        if (!IsOn && _count == 0) return;
        _sinceLast += seconds;
        if (_sinceLast < Interval) return;
        _sinceLast = 0;
        if (!IsOn)
        {
            _count--;
            return;
        }
        _count = Math.Min(_count + 1, _places.Length);
        Array.Copy(_places, 0, _places, 1, _count - 1);
        _places[0] = Object.WorldPosition;
    }

    protected override void OnDraw(Painter painter)
    {
        var unit = SpriteView.Unit * _figure.Size;
        for (var i = _count - 1; i >= 0; i--)
        {
            var place = new Matrix3x2(_figure.FacesLeft ? -unit : unit, 0, 0, unit, _places[i].X, _places[i].Y);
            _figure.Puppet.Draw(painter, place, s_tint.Fade(0.4f * (1 - (float)i / _places.Length)));
        }
    }
}
