using System.Numerics;

namespace Engine;

/// <summary>
/// Small pictures that fly, grow and fade, by the recipes of content/figures/effects.json. Lengths are in drawing units, times in seconds.
/// </summary>
public sealed class Effect
{
    /// <summary>Largest number of particles on the screen. More would hide the fight.</summary>
    const int MostParticles = 60;
    /// <summary>Number of particles on the screen at which sparks are no longer added, but single particles are.</summary>
    const int MostSparks = 40;
    /// <summary>Least real seconds between two strong lights, unless the second is important. Quicker flashes can cause seizures.</summary>
    const double Blinding = 0.5;
    /// <summary>Factor on the size of an effect whose strong light comes too soon after another.</summary>
    const float Dimmed = 0.55f;

    static readonly Dictionary<string, Emitter[]> s_recipes = [];
    static readonly Predicate<Emitter> s_dims = emitter => emitter.Dims, s_shines = emitter => emitter.Shines;
    static Action<string> s_log = _ => { };
    static int s_alive;
    /// <summary>Time of the last strong light, and of the last one that <see cref="MayShine"/> allowed.</summary>
    static double s_lastLight = double.MinValue, s_shining = double.MinValue;

    readonly List<Particle> _particles = [];
    bool _isEnded;

    public static void Open(string folder, Action<string> log)
    {
        s_log = log;
        s_recipes.Clear();
        try
        {
            foreach (var (name, recipe) in JsonFile.ReadRows<Emitter[]>(Path.Combine(folder, "effects.json"))) s_recipes[name] = recipe;
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            log(error.Message);
        }
    }

    public bool IsOver => _particles.Count == 0;

    /// <summary>Seconds until the last particle is gone.</summary>
    public float Left => _particles.Select(particle => particle.Emitter.Life - particle.Time).DefaultIfEmpty().Max();

    /// <summary>Returns whether a strong light is allowed now, and counts it. Lights in one frame count as one.</summary>
    public static bool MayShine()
    {
        double now = Loop.RealTime;
        if (now == s_shining) return true;
        if (Math.Abs(now - s_lastLight) < Blinding) return false;
        s_shining = s_lastLight = now;
        return true;
    }

    /// <param name="tint">Multiplies the colours of the recipe.</param>
    public void Start(string name, float scale = 1, Color? tint = null)
    {
        if (_isEnded) return;
        if (!s_recipes.TryGetValue(name, out var recipe))
        {
            s_log($"There is no effect '{name}' in effects.json.");
            s_recipes[name] = [];
            return;
        }
        if (Array.Exists(recipe, s_shines)) s_lastLight = Loop.RealTime;
        else if (Array.Exists(recipe, s_dims) && !MayShine()) scale *= Dimmed;
        foreach (var emitter in recipe)
        {
            // A single particle shows what has happened, so it has room even among many sparks.
            int most = emitter.Most ?? (emitter.Count > 1 ? MostSparks : MostParticles);
            for (int i = 0; i < emitter.Count && s_alive < most; i++)
            {
                float angle = Chance.VisualRange(emitter.Angle[0], emitter.Angle[^1]) * MathF.PI / 180,
                    speed = Chance.VisualRange(emitter.Speed[0], emitter.Speed[^1]);
                var color = emitter.Colours.Length > 0 ? Color.Parse(emitter.Colours[(int)Chance.VisualRange(0, emitter.Colours.Length)])
                    : Color.White;
                _particles.Add(new Particle
                {
                    Emitter = emitter,
                    Sprite = Art.Sprite(emitter.Sprite),
                    Color = tint is { } over ? color.Times(over) : color,
                    Place = new Vector2(emitter.Offset[0] + Chance.VisualRange(-1, 1) * emitter.Spread[0],
                        emitter.Offset[1] + Chance.VisualRange(-1, 1) * emitter.Spread[^1]) * scale,
                    Velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * speed * scale,
                    Turn = emitter.Turn != 0 ? Chance.VisualRange(0, 360) : emitter.Tilt,
                    Size = Chance.VisualRange(emitter.Vary, 1) * scale,
                    Time = -emitter.Delay - i * emitter.Every
                });
                s_alive++;
            }
        }
    }

    public void Advance(float seconds)
    {
        for (int i = _particles.Count - 1; i >= 0; i--)
        {
            var particle = _particles[i];
            particle.Time += seconds;
            if (particle.Time >= particle.Emitter.Life)
            {
                _particles.RemoveAt(i);
                s_alive--;
                continue;
            }
            if (particle.Time > 0)
            {
                particle.Velocity.Y -= particle.Emitter.Gravity * seconds;
                particle.Place += particle.Velocity * seconds;
                particle.Turn += particle.Emitter.Turn * seconds;
            }
            _particles[i] = particle;
        }
    }

    public void Draw(Painter painter, in Matrix3x2 place)
    {
        foreach (var particle in _particles)
        {
            if (particle.Time < 0) continue;
            var emitter = particle.Emitter;
            float grown = emitter.Grow <= 0 ? 1 : Math.Min(1, particle.Time / emitter.Grow), left = emitter.Life - particle.Time;
            float size = (emitter.Size[0] + (emitter.Size[^1] - emitter.Size[0]) * Ease.QuadOut.At(grown)) * particle.Size;
            float fade = emitter.Fade <= 0 ? 1 : Math.Min(1, left / emitter.Fade);
            if (emitter.Shrinks) size *= 0.2f + 0.8f * fade;
            var (sin, cos) = MathF.SinCos(-particle.Turn * MathF.PI / 180);
            float height = size * particle.Sprite.Size.Y / particle.Sprite.Size.X * emitter.Flat;
            painter.Draw(particle.Sprite, new Matrix3x2(cos, sin, -sin, cos, particle.Place.X, particle.Place.Y) * place,
                new Rect(-size / 2, -height * emitter.Foot, size, height), particle.Color.Fade(fade * emitter.Alpha));
        }
    }

    public void Clear()
    {
        s_alive -= _particles.Count;
        _particles.Clear();
    }

    /// <summary>Removes all particles for good, since the component that shows them is destroyed.</summary>
    internal void End()
    {
        Clear();
        _isEnded = true;
    }

    struct Particle
    {
        public Emitter Emitter;
        public Sprite Sprite;
        public Color Color;
        public Vector2 Place, Velocity;
        public float Turn, Size, Time;
    }

    /// <summary>One line of a recipe. Speed and Angle are ranges, Offset and Spread are distances sideways and up.</summary>
    sealed record Emitter
    {
        public required string Sprite { get; init; }
        public int Count { get; init; } = 1;
        /// <summary>Whether this is a common strong light. Too soon after another, it makes the whole effect smaller.</summary>
        public bool Dims { get; init; }
        /// <summary>Whether this is an important strong light, which always has its full size.</summary>
        public bool Shines { get; init; }
        /// <summary>Number of particles on the screen at which this line adds no more, to leave room for important ones.</summary>
        public int? Most { get; init; }
        public float Life { get; init; } = 0.4f;
        /// <summary>Seconds before the first particle, and between one and the next.</summary>
        public float Delay { get; init; }
        public float Every { get; init; }
        /// <summary>Width at first, and after <see cref="Grow"/> seconds.</summary>
        public float[] Size { get; init; } = [32];
        public float Grow { get; init; }
        /// <summary>Smallest random factor on a particle's size; the largest is 1.</summary>
        public float Vary { get; init; } = 1;
        public float[] Speed { get; init; } = [0];
        /// <summary>Direction in degrees: 0 is forwards, 90 is up.</summary>
        public float[] Angle { get; init; } = [0, 360];
        public float Gravity { get; init; }
        public float[] Offset { get; init; } = [0, 0];
        public float[] Spread { get; init; } = [0, 0];
        /// <summary>Rotation in degrees a second.</summary>
        public float Turn { get; init; }
        public float Tilt { get; init; }
        public float Fade { get; init; } = 0.15f;
        public bool Shrinks { get; init; }
        public float Alpha { get; init; } = 1;
        /// <summary>Factor on the height: 0.3 for a ring on the ground.</summary>
        public float Flat { get; init; } = 1;
        /// <summary>Height of the picture's pivot: 0 for the lower edge, 0.5 for the middle.</summary>
        public float Foot { get; init; } = 0.5f;
        public string[] Colours { get; init; } = [];
    }
}

/// <summary>Shows effects in the world at the object's place.</summary>
public sealed class EffectView : Drawable
{
    public Effect Effect { get; } = new();
    public float Speed { get; set; } = 1;

    protected override void OnUpdate(float seconds) => Effect.Advance(seconds * Speed);

    protected override void OnDisabled()
    {
        Effect.Clear();
        base.OnDisabled();
    }

    protected override void OnDestroyed() => Effect.End();

    protected internal override void OnDraw(Painter painter) =>
        Effect.Draw(painter, Matrix3x2.CreateScale(SpriteView.Unit) * Object.World);
}

/// <summary>Shows effects in the interface, from the widget's middle.</summary>
public sealed class EffectImage : Widget
{
    public Effect Effect { get; } = new();

    protected override void OnUpdate(float seconds) => Effect.Advance(IsInGameTime ? seconds : Loop.RealStep);
    protected override void OnDisabled() => Effect.Clear();
    protected override void OnDestroyed() => Effect.End();
    protected override void OnDraw(Painter painter, float alpha) => Effect.Draw(painter, Matrix3x2.CreateTranslation(LaidOut.Center) * Object.World);
}
