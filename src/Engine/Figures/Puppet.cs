using System.Numerics;

namespace Engine;

/// <summary>A moving figure. Its animations play on tracks 0 to 3, of which the higher ones override the lower.</summary>
public sealed class Puppet
{
    const float BlendTime = 0.07f;

    /// <summary>Bare hands, as a value for <see cref="Held"/>.</summary>
    public static readonly Sprite Nothing = new("nothing", () => Svg.Nothing);

    /// <summary>Grip is the share of a held picture that lies to the left of the fist, and below it.</summary>
    const float HeldSize = 168, Grip = 0.3f, HeldDegrees = -34;
    static readonly Rect s_heldPlace = new(-Grip * HeldSize, -Grip * HeldSize, HeldSize, HeldSize);
    static readonly Matrix3x2 s_heldTurn = Matrix3x2.CreateRotation(HeldDegrees * MathF.PI / 180);

    readonly Track?[] _tracks = new Track?[4];
    FigureArt _art = null!;
    // Poses of each part, the root last, and those from which they blend.
    PartPose[] _poses = [], _from = [];
    Matrix3x2[] _places = [];
    float _blend;
    (string Part, float Degrees) _turned = ("", 0);
    bool _isPlaced;

    public Puppet(string look) => Look = look;

    /// <summary>Name of the figure in looks.json. Its animations go on when the look changes.</summary>
    public string Look
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _art = Art.Figure(value);
            int count = _art.Parts.Count;
            (_poses, _from, _places) = (new PartPose[count + 1], new PartPose[count + 1], new Matrix3x2[count]);
            foreach (var track in _tracks) track?.Motion = _art.Motion(track.Motion.Name);
            (_blend, _isPlaced) = (1, false);
        }
    }

    /// <summary>Picture that replaces the figure's weapon. It points to the upper right, as icons do.</summary>
    public Sprite? Held { get; set; }

    /// <summary>Speed of all tracks; 0 freezes the figure.</summary>
    public float TimeScale { get; set; } = 1;
    /// <summary>Raised with the name of each event in an animation.</summary>
    public event Action<string>? Event;
    /// <summary>How white the figure flashes, 0 to 1.</summary>
    public float Flash { get; set; }
    public float Scale => _art.Scale;

    public bool Has(string animation) => FigurePlan.Of(_art.Plan).Has(animation);
    public float DurationOf(string animation) => _art.Motion(animation).Duration;
    /// <summary>Name of the animation on track 0.</summary>
    public string? Playing => _tracks[0]?.Motion.Name;

    /// <summary>
    /// Starts an animation from its beginning, even if it is playing already. After its end, track 0 keeps the last pose; the others stop.
    /// </summary>
    public void Play(string animation, bool loop = false, int track = 0, Action? completed = null)
    {
        BlendFromHere();
        _tracks[track] = new Track(_art.Motion(animation), loop, completed);
    }

    /// <summary>Plays an animation once, and then another one in a loop.</summary>
    public void Play(string animation, string then) => Play(animation, completed: () => Play(then, loop: true));

    public void Stop(int track)
    {
        BlendFromHere();
        _tracks[track] = null;
    }

    void BlendFromHere()
    {
        Place();
        _poses.CopyTo(_from, 0);
        _blend = 0;
    }

    public void Advance(float seconds)
    {
        Flash = Math.Max(0, Flash - seconds / 0.08f);
        seconds *= TimeScale;
        if (seconds <= 0) return;
        _blend = Math.Min(1, _blend + seconds / BlendTime);
        for (int i = 0; i < _tracks.Length; i++)
        {
            var track = _tracks[i];
            // A listener to one of its events may have started another animation.
            if (track?.Advance(seconds, Event) != true || track != _tracks[i]) continue;
            if (i > 0) Stop(i);
            track.Completed?.Invoke();
        }
        _isPlaced = false;
    }

    /// <summary>Where a part's joint is, in the figure's own space.</summary>
    /// <param name="reach">Offset from the joint in the rest pose, to find another point of the part.</param>
    public Vector2 Joint(string part, Vector2 reach = default)
    {
        Place();
        for (int i = 0; i < _places.Length; i++)
            if (_art.Parts[i].Name == part) return Vector2.Transform(_art.Parts[i].Pivot + reach, _places[i]) * _art.Scale;
        return Vector2.Zero;
    }

    /// <summary>Turns one part, on top of its animation, until another part is turned.</summary>
    public void Turn(string part, float degrees) => (_turned, _isPlaced) = ((part, degrees), false);

    /// <param name="place">Matrix from the figure's units to those of the painter's view.</param>
    public void Draw(Painter painter, in Matrix3x2 place, Color tint)
    {
        var world = Matrix3x2.CreateScale(_art.Scale) * place;
        float detail = painter.PixelsOf(world);
        Place();
        for (int i = 0; i < _places.Length; i++) DrawPart(painter, i, world, tint, detail, isWhite: false);
        if (Flash <= 0) return;
        var white = Color.White.Fade(0.75f * Math.Min(1, Flash) * tint.A / 255);
        for (int i = 0; i < _places.Length; i++)
            if (_art.Parts[i].Name != "glow") DrawPart(painter, i, world, white, detail, isWhite: true);
    }

    /// <param name="place">Matrix of the figure, as for <see cref="Draw"/>.</param>
    /// <param name="rect">Where the shadow lies, in the units of the painter's view.</param>
    public void DrawShadow(Painter painter, in Matrix3x2 place, in Rect rect, Color tint) =>
        painter.DrawLimb(_art.Shadow, Matrix3x2.Identity, rect, tint, painter.PixelsOf(place) * _art.Scale);

    void DrawPart(Painter painter, int index, in Matrix3x2 world, Color tint, float detail, bool isWhite)
    {
        var part = _art.Parts[index];
        if (Held == null || part.Name != "weapon")
        {
            painter.DrawLimb(isWhite ? part.Sprite.White : part.Sprite, _places[index] * world, part.Place, tint, detail);
            return;
        }
        var hand = s_heldTurn * Matrix3x2.CreateTranslation(part.Pivot) * _places[index];
        painter.Draw(isWhite ? Held.White : Held, hand * world, s_heldPlace, tint);
    }

    // Computes where each part is, in drawing units, only when it is needed.
    void Place()
    {
        if (_isPlaced) return;
        _isPlaced = true;
        for (int i = 0; i < _poses.Length; i++)
        {
            var pose = PartPose.Rest;
            foreach (var track in _tracks) track?.Pose(i, ref pose);
            _poses[i] = _blend < 1 ? PartPose.Lerp(_from[i], pose, _blend) : pose;
        }
        var root = Move(_poses[^1], Vector2.Zero, Vector2.One);
        foreach (int i in _art.FromRoot)
        {
            var (part, pose) = (_art.Parts[i], _poses[i]);
            if (part.Name == _turned.Part) pose = pose with { Degrees = pose.Degrees + _turned.Degrees };
            _places[i] = Move(pose, part.Pivot, part.Name == "body" ? _art.Stretch : Vector2.One) * (part.Parent < 0 ? root : _places[part.Parent]);
        }
    }

    static Matrix3x2 Move(in PartPose pose, Vector2 pivot, Vector2 stretch)
    {
        var (sin, cos) = MathF.SinCos(-pose.Degrees * MathF.PI / 180);
        float x = pose.ScaleX * stretch.X, y = pose.ScaleY * stretch.Y;
        var turn = new Matrix3x2(cos * x, sin * x, -sin * y, cos * y, 0, 0);
        turn.Translation = pivot + new Vector2(pose.X, -pose.Y) - Vector2.Transform(pivot, turn);
        return turn;
    }

    sealed class Track(Motion motion, bool loop, Action? completed)
    {
        float _time;
        bool _isOver;

        public Motion Motion { get; set; } = motion;
        public Action? Completed => completed;

        public void Pose(int part, ref PartPose pose) => Motion.Pose(part, _time, loop, ref pose);

        /// <returns>Whether the animation has just ended.</returns>
        public bool Advance(float seconds, Action<string>? onEvent)
        {
            float before = _time, duration = Motion.Duration;
            if (loop ? duration <= 0 : _isOver) return false;
            _time += seconds;
            foreach (var (name, time) in Motion.Events)
            {
                bool reached = before <= time ? time < _time || _time >= duration : loop && time < _time - duration;
                if (reached) onEvent?.Invoke(name);
            }
            if (_time < duration) return false;
            _time = loop ? _time % duration : duration;
            _isOver = !loop;
            return _isOver;
        }
    }
}
