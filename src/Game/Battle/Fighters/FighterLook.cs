using System.Numerics;
using Modes;

namespace Battle;

/// <summary>What is seen of a fighter: its figure, and how that answers to blows. Nothing in the battle depends on it.</summary>
public sealed class FighterLook : SceneComponent
{
    private const float HitHold = 0.05f;
    private const float CriticalHold = 0.09f;

    private FigureView _figure = null!;
    private GhostTrail? _ghosts;
    private float _held;

    /// <summary>Speed of the animations; 0 freezes the figure.</summary>
    public float Speed
    {
        get;
        set
        {
            field = value;
            if (_held <= 0) _figure.Puppet.TimeScale = value;
        }
    } = 1;

    public bool FacesLeft { get => _figure.FacesLeft; set => _figure.FacesLeft = value; }

    public bool HasGhosts { set => _ghosts?.IsOn = value; }

    protected override void OnCreated()
    {
        _figure = Get<FigureView>()!;
        _ghosts = Get<GhostTrail>();
    }

    protected override void OnDisabled()
    {
        HasGhosts = false;
        _held = 0;
        _figure.Puppet.TimeScale = Speed;
        _figure.Puppet.Flash = 0;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_held <= 0) return;
        _held -= seconds;
        if (_held <= 0) _figure.Puppet.TimeScale = Speed;
    }

    public void Play(string animation, bool isLoop, int track) => _figure.Puppet.Play(animation, isLoop, track, track > 0 ? () => _figure.Puppet.Stop(track) : null);

    /// <summary>Stops the figure for a moment, so that a blow is felt.</summary>
    public void Hold(float seconds = HitHold)
    {
        _held = Math.Max(_held, seconds);
        _figure.Puppet.TimeScale = 0;
    }

    public void ShowHit(in DamageTransfer transfer)
    {
        _figure.Puppet.Flash = 1;
        Hold(transfer.isCritical ? CriticalHold : HitHold);
    }

    /// <summary>An effect of effects.json at the fighter's feet.</summary>
    public void ShowEffect(string recipe) => GamePlayHelper.AsyncSpawn("fx_" + recipe, Object.Position);
}

/// <summary>Pale copies of a figure, left behind where it was a moment ago.</summary>
public sealed class GhostTrail : Drawable
{
    private const float Distance = 0.025f;
    private static readonly Color s_tint = Color.Parse("#FFC64D");

    private readonly Vector2[] _places = new Vector2[5];
    private FigureView _figure = null!;
    private int _count;
    private float _sinceLast;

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
        if (_sinceLast < Distance) return;
        _sinceLast = 0;
        // The oldest copy goes; while the trail is on, a new one comes.
        var kept = Math.Min(_count, _places.Length - 1);
        if (IsOn)
        {
            Array.Copy(_places, 0, _places, 1, kept);
            _places[0] = Object.Position;
            _count = kept + 1;
        }
        else _count--;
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
