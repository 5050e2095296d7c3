using System.Numerics;

namespace Engine;

/// <summary>A moving figure. Its animations play on numbered tracks, of which the higher ones override the lower.</summary>
public sealed class Puppet
{
    const float BlendTime = 0.07f;

    /// <summary>Bare hands, as a value for <see cref="Held"/>.</summary>
    public static readonly Sprite Nothing = new("nothing", () => Svg.Nothing);

    /// <summary>Grip is the share of a held picture that lies to the left of the fist, and below it.</summary>
    const float HeldSize = 168, Grip = 0.3f, HeldDegrees = -34;
    static readonly Rect s_heldPlace = new(-Grip * HeldSize, -Grip * HeldSize, HeldSize, HeldSize);
    static readonly Matrix3x2 s_heldTurn = Matrix3x2.CreateRotation(HeldDegrees * MathF.PI / 180);

    readonly List<Track> _tracks = [];
    FigureArt _art = null!;
    FigurePlan _plan = null!;
    PartPose[] _poses = [], _from = [];
    Matrix3x2[] _places = [];
    float[] _lags = [];
    int _weapon;
    float _blend = 1;
    PartPose _root = PartPose.Rest, _rootFrom = PartPose.Rest;
    (string Part, float Degrees) _turned = ("", 0);
    bool _isPosed, _isPlaced;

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
            _plan = FigurePlan.Of(_art.Plan);
            int count = _art.Parts.Count;
            (_poses, _from, _places) = (new PartPose[count], new PartPose[count], new Matrix3x2[count]);
            Array.Fill(_poses, PartPose.Rest);
            _weapon = _art.Parts.ToList().FindIndex(part => part.Name == "weapon");
            _lags = [.. _art.Parts.Select(part => _plan.Lag.GetValueOrDefault(part.Name))];
            foreach (var track in _tracks) track.Dress(_plan, _art);
            (_blend, _isPosed, _isPlaced) = (1, false, false);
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

    public bool Has(string animation) => _plan.Has(animation);
    public float DurationOf(string animation) => Find(_plan, _art, animation).Duration;
    public string? Playing(int track = 0) => Find(track)?.Name;

    static Animation Find(FigurePlan plan, FigureArt art, string animation) => plan.Find(art.Own.GetValueOrDefault(animation, animation));

    /// <summary>Starts an animation from its beginning, even if it is playing already.</summary>
    public void Play(string animation, bool loop = false, int track = 0, Action? completed = null)
    {
        BlendFromHere();
        var place = Find(track);
        if (place == null)
        {
            _tracks.Add(place = new Track(track));
            _tracks.Sort((a, b) => a.Number.CompareTo(b.Number));
        }
        place.Start(animation, loop, completed);
        place.Dress(_plan, _art);
    }

    /// <summary>Plays an animation when the track's current one ends. If that loops or has already ended, nothing happens.</summary>
    public void Queue(string animation, bool loop = true, int track = 0) =>
        Find(track)?.Next.Enqueue((animation, loop));

    public void Stop(int track)
    {
        BlendFromHere();
        if (Find(track) is { } ended) _tracks.Remove(ended);
    }

    void BlendFromHere()
    {
        Pose();
        _poses.CopyTo(_from, 0);
        (_rootFrom, _blend) = (_root, 0);
    }

    Track? Find(int number)
    {
        foreach (var track in _tracks)
            if (track.Number == number) return track;
        return null;
    }

    public void Advance(float seconds)
    {
        Flash = Math.Max(0, Flash - seconds / 0.08f);
        seconds *= TimeScale;
        if (seconds <= 0) return;
        _blend = Math.Min(1, _blend + seconds / BlendTime);
        for (int i = 0; i < _tracks.Count; i++) _tracks[i].Advance(seconds, this);
        (_isPosed, _isPlaced) = (false, false);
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

    // Computes the pose of each part, only when it is needed.
    void Pose()
    {
        if (_isPosed) return;
        _isPosed = true;
        var pose = PartPose.Rest;
        foreach (var track in _tracks) track.Pose(Track.Root, 0, ref pose);
        _root = _blend < 1 ? PartPose.Lerp(_rootFrom, pose, _blend) : pose;
        for (int i = 0; i < _poses.Length; i++)
        {
            pose = PartPose.Rest;
            foreach (var track in _tracks) track.Pose(i, _lags[i], ref pose);
            _poses[i] = _blend < 1 ? PartPose.Lerp(_from[i], pose, _blend) : pose;
        }
    }

    /// <param name="place">Matrix from the figure's units to those of the painter's view.</param>
    public void Draw(Painter painter, in Matrix3x2 place, Color tint)
    {
        var world = Matrix3x2.CreateScale(_art.Scale) * place;
        float detail = painter.PixelsOf(world);
        Place();
        for (int i = 0; i < _poses.Length; i++) DrawPart(painter, i, world, tint, detail, isWhite: false);
        if (Flash <= 0) return;
        var white = Color.White.Fade(0.75f * Math.Min(1, Flash) * tint.A / 255);
        for (int i = 0; i < _poses.Length; i++)
            if (_art.Parts[i].Name != "glow") DrawPart(painter, i, world, white, detail, isWhite: true);
    }

    /// <param name="place">Matrix of the figure, as for <see cref="Draw"/>.</param>
    /// <param name="rect">Where the shadow lies, in the units of the painter's view.</param>
    public void DrawShadow(Painter painter, in Matrix3x2 place, in Rect rect, Color tint) =>
        painter.DrawLimb(_art.Shadow, Matrix3x2.Identity, rect, tint, painter.PixelsOf(place) * _art.Scale);

    void DrawPart(Painter painter, int index, in Matrix3x2 world, Color tint, float detail, bool isWhite)
    {
        var part = _art.Parts[index];
        if (index != _weapon || Held == null)
        {
            painter.DrawLimb(isWhite ? part.Sprite.White : part.Sprite, _places[index] * world, part.Place, tint, detail);
            return;
        }
        var hand = s_heldTurn * Matrix3x2.CreateTranslation(part.Pivot) * _places[index];
        painter.Draw(isWhite ? Held.White : Held, hand * world, s_heldPlace, tint);
    }

    // Computes where each part is, in drawing units.
    void Place()
    {
        if (_isPlaced) return;
        _isPlaced = true;
        Pose();
        var root = Move(_root, Vector2.Zero, Vector2.One);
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

    sealed class Track(int number)
    {
        public const int Root = -1;

        Animation _animation = Animation.None;
        // Poses of each part (the root last) at each key; null if the animation leaves the part to lower tracks.
        PartPose[]?[] _keys = [];
        Action? _completed;
        float _time;
        bool _loop, _isOver;

        public int Number => number;
        public string Name { get; private set; } = "";
        public Queue<(string Name, bool Loop)> Next { get; } = new();

        public void Start(string name, bool loop, Action? completed)
        {
            (Name, _loop, _completed, _time, _isOver) = (name, loop, completed, 0, false);
            Next.Clear();
        }

        public void Dress(FigurePlan plan, FigureArt art)
        {
            _animation = Find(plan, art, Name);
            bool isOverlay = number > 0;
            if (art.Poses.TryGetValue((Name, isOverlay), out var known)) { _keys = known; return; }
            _keys = [.. art.Parts.Select(part => part.Name).Append("root").Select(part =>
                isOverlay && !_animation.Keys.Any(key => plan.Moves(key.Pose, part))
                    ? null : _animation.Keys.Select(key => plan.Pose(key.Pose, part)).ToArray())];
            art.Poses[(Name, isOverlay)] = _keys;
        }

        public void Advance(float seconds, Puppet puppet)
        {
            var playing = _animation;
            float before = _time, duration = playing.Duration;
            if (_loop ? duration <= 0 : _isOver) return;
            _time += seconds;
            foreach (var (name, time) in playing.Events)
            {
                bool reached = before <= time ? time < _time || _time >= duration : _loop && time < _time - duration;
                if (reached) puppet.Event?.Invoke(name);
            }
            if (_time < duration || playing != _animation) return;
            if (_loop)
            {
                _time %= playing.Duration;
                return;
            }
            (_time, _isOver) = (duration, true);
            var completed = _completed;
            _completed = null;
            if (Next.TryDequeue(out var next))
            {
                var rest = Next.ToArray();
                puppet.Play(next.Name, next.Loop, number);
                foreach (var each in rest) Next.Enqueue(each);
            }
            completed?.Invoke();
        }

        public void Pose(int part, float lag, ref PartPose pose)
        {
            var poses = _keys[part == Root ? ^1 : part];
            if (poses == null || poses.Length == 0) return;
            var keys = _animation.Keys;
            float time = _time - lag;
            if (time < 0) time = _loop ? time + _animation.Duration : 0;
            int next = 0;
            while (next < keys.Length && keys[next].Time <= time) next++;
            if (next == 0) pose = poses[0];
            else if (next == keys.Length) pose = poses[^1];
            else
            {
                float t = (time - keys[next - 1].Time) / (keys[next].Time - keys[next - 1].Time);
                pose = PartPose.Lerp(poses[next - 1], poses[next], t * t * (3 - 2 * t));
            }
        }
    }
}
