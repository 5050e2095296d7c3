namespace Battle;

/// <summary>Pale copies of a figure, left behind where it was a moment ago.</summary>
public sealed class GhostTrail : Drawable
{
    const float Interval = 0.025f;
    /// <summary>World units between the copies of a dashing figure, and seconds in which they catch up with it.</summary>
    const float Apart = 0.4f, CatchingUp = 0.4f;
    static readonly Color s_tint = Color.Parse("#FFC64D"), s_pale = Color.Parse("#9FB8FF");
    const float Pale = 0.62f;

    readonly Vector2[] _places = new Vector2[5];
    FigureView _figure = null!;
    int _count;
    float _sinceLast, _apart;
    /// <summary>Position of the copy that stays, seconds that it has left, and seconds in all.</summary>
    (Vector2 Place, float Left, float Length) _stays;

    public bool IsOn { get; set; }

    /// <summary>Shows a trail as if the figure had dashed forwards, although it hardly moves.</summary>
    public void Rush()
    {
        Array.Fill(_places, Object.WorldPosition);
        (IsOn, _apart, _count) = (true, Apart, _places.Length);
    }

    /// <summary>Leaves a fading copy where the figure is now.</summary>
    public void Stay(float seconds) => _stays = (Object.WorldPosition, seconds, seconds);

    protected override void OnCreated() => _figure = Get<FigureView>()!;

    protected override void OnDisabled()
    {
        (_count, _stays.Left) = (0, 0);
        base.OnDisabled();
    }

    protected override void OnUpdate(float seconds)
    {
        _stays.Left -= seconds;
        if (!IsOn && _count == 0) return;
        _apart = Math.Max(0, _apart - Apart / CatchingUp * seconds);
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
        float unit = SpriteView.Unit * _figure.Size;
        float apart = _figure.FacesLeft ? _apart : -_apart;
        for (int i = _count - 1; i >= 0; i--)
            DrawCopy(_places[i] + new Vector2(apart * (i + 1), 0), s_tint.Fade(0.4f * (1 - (float)i / _places.Length)));
        if (_stays.Left > 0) DrawCopy(_stays.Place, s_pale.Fade(Pale * _stays.Left / _stays.Length));

        void DrawCopy(Vector2 place, Color tint) =>
            _figure.Puppet.Draw(painter, new Matrix3x2(_figure.FacesLeft ? -unit : unit, 0, 0, unit, place.X, place.Y), tint);
    }
}
