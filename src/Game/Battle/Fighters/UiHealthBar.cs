using System.Numerics;
using Messengers;

namespace Battle;

/// <summary>
/// The bar over a fighter. A blow shortens it at once, and a paler one follows. It is seen from the first damage on.
/// </summary>
public sealed class UiHealthBar(Color color) : Drawable
{
    private const float TrailTime = 0.5f;
    private const float Border = 4;
    private static readonly Color s_frame = Color.Parse("#1E1433"), s_well = Color.Parse("#3B2036"), s_trail = Color.Parse("#FFF4DC");

    private Tween? _sequence;
    private int _characterInstanceId;
    private float _currentPercent = 1;
    private float _fakePercent = 1;
    private bool _isShown;

    public bool alwaysShow { get; init; }
    /// <summary>In drawing units.</summary>
    public Vector2 Size { get; init; } = new(84, 8);
    /// <summary>Of its lower edge over the feet, in world units.</summary>
    public float Height { get; init; } = 1.6f;

    protected override void OnCreated()
    {
        _characterInstanceId = Object.GetInParents<IAgent>()!.InstanceId;
        this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, OnHealthChange);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        (_currentPercent, _fakePercent, _isShown) = (1, 1, alwaysShow);
    }

    protected override void OnDisabled()
    {
        _sequence?.Kill();
        base.OnDisabled();
    }

    private void OnHealthChange(HealthBarChangeMessage message)
    {
        if (message.InstanceId != _characterInstanceId) return;
        var percent = message.CurrentHealthPercent;
        if (percent >= _currentPercent)
        {
            _sequence?.Kill();
            _fakePercent = percent;
        }
        else
        {
            _isShown = true;
            var from = _fakePercent;
            _sequence = Tween.Run(this, "trail", TrailTime, t => _fakePercent = from + (percent - from) * t);
            if (percent <= 0) _sequence.Then(() => _isShown = false);
        }
        _currentPercent = percent;
    }

    protected override void OnDraw(Painter painter)
    {
        if (!_isShown) return;
        var unit = SpriteView.Unit;
        var place = new Matrix3x2(unit, 0, 0, unit, Object.Position.X, Object.Position.Y + Height * Object.Scale.Y);
        Draw(painter, place, 1, s_frame, Border);
        Draw(painter, place, 1, s_well);
        Draw(painter, place, _fakePercent, s_trail);
        Draw(painter, place, _currentPercent, color);
    }

    private void Draw(Painter painter, in Matrix3x2 place, float share, Color tint, float border = 0) => painter.DrawQuad(place,
        new Rect(-Size.X / 2 - border, -border, Size.X * share + border * 2, Size.Y + border * 2), tint, tint, tint, tint);
}
