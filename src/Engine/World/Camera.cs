using System.Numerics;

namespace Engine;

/// <summary>Decides which part of the world a <see cref="WorldWindow"/> shows.</summary>
public sealed class Camera
{
    float _shakeTime, _shakeLength, _beat;
    Vector2 _strength;

    public Vector2 Position { get; set; }
    /// <summary>Canvas units for one unit of the world.</summary>
    public float Zoom { get; set; } = 100;
    /// <summary>Edges of the world, which the view does not cross if it fits between them.</summary>
    public float Left { get; set; } = float.MinValue;
    public float Right { get; set; } = float.MaxValue;
    /// <summary>Object that the camera follows sideways.</summary>
    public SceneObject? Target { get; set; }
    public float Smoothness { get; set; } = 0.25f;
    /// <summary>World units by which the camera looks ahead of its target.</summary>
    public float Lead { get; set; }

    public Vector2 Shaken { get; private set; }
    /// <summary>Part of the world that was visible in the last frame.</summary>
    public Rect Seen { get; internal set; }

    /// <summary>Shakes the view, unless a stronger shake is still running.</summary>
    /// <param name="strength">Largest shift, in world units.</param>
    /// <param name="beats">Number of swings during the whole time.</param>
    public void Shake(float seconds, Vector2 strength, int beats)
    {
        if (_shakeTime > 0 && strength.LengthSquared() < _strength.LengthSquared()) return;
        (_shakeTime, _shakeLength, _strength, _beat) = (seconds, seconds, strength, beats);
    }

    public void Advance(float seconds, float width)
    {
        if (Target.IsAlive()) Position = Position with { X = Position.X + (Target.WorldPosition.X + Lead - Position.X) * (1 - MathF.Exp(-seconds / Math.Max(0.001f, Smoothness))) };
        float half = width / Zoom / 2;
        if (Left > float.MinValue) Position = Position with { X = Right - Left < half * 2 ? (Left + Right) / 2 : Math.Clamp(Position.X, Left + half, Right - half) };
        _shakeTime = Math.Max(0, _shakeTime - seconds);
        float phase = _shakeLength > 0 ? 1 - _shakeTime / _shakeLength : 1;
        Shaken = _shakeTime <= 0 ? Vector2.Zero
            : _strength * (1 - phase) * new Vector2(MathF.Sin(phase * _beat * MathF.Tau), MathF.Cos(phase * _beat * 5));
    }
}

/// <summary>A window of the interface through which a world is seen.</summary>
public sealed class WorldWindow : Widget
{
    readonly Camera _camera;
    readonly SceneObject? _root;

    /// <param name="root">
    /// Root of a separate world that is not in the scene yet; it lives and ends with this window. If null, the window shows the common world, where
    /// the battles are.
    /// </param>
    public WorldWindow(Camera camera, SceneObject? root = null)
    {
        (_camera, _root) = (camera, root);
        Stage = root?.Add(new Stage()) ?? Stage.Common;
        Clips = true;
    }

    internal Stage Stage { get; }

    /// <summary>Height of the world's ground line above the window's lower edge.</summary>
    public float Ground { get; set; } = 200;
    /// <summary>Factor by which everything is shown larger than usual.</summary>
    public float Closeness { get; init; } = 1;

    float Zoom => _camera.Zoom * Closeness;

    Matrix3x2 ToCanvas
    {
        get
        {
            var (place, camera, zoom) = (Bounds(), _camera.Position + _camera.Shaken, Zoom);
            return new Matrix3x2(zoom, 0, 0, zoom, place.Center.X - camera.X * zoom, place.Bottom + Ground - camera.Y * zoom);
        }
    }

    /// <summary>Converts a point of the world to a point of the canvas.</summary>
    public Vector2 FromWorld(Vector2 point) => Vector2.Transform(point, ToCanvas);

    protected override void OnCreated() => _root?.SetParent(Scene.Root);
    protected override void OnEnabled() => _root?.Active = true;
    protected override void OnDisabled() => _root?.Active = false;
    protected override void OnDestroyed() => _root?.Destroy();

    protected override void OnUpdate(float seconds) => _camera.Advance(seconds, LaidOut.Width / Closeness);

    protected override void OnDraw(Painter painter, float alpha)
    {
        if (Top is not Canvas canvas) return;
        var (toCanvas, clip, zoom) = (ToCanvas, painter.Clip!.Value, Zoom);
        painter.View(toCanvas * canvas.ToPixels);
        // The same clip, in world units.
        painter.Clip = new Rect((clip.X - toCanvas.M31) / zoom, (clip.Y - toCanvas.M32) / zoom, clip.Width / zoom, clip.Height / zoom);
        var place = Bounds();
        _camera.Seen = new Rect((place.X - toCanvas.M31) / zoom, (place.Y - toCanvas.M32) / zoom, place.Width / zoom, place.Height / zoom);
        Stage.Draw(painter);
        painter.View(canvas.ToPixels);
        painter.Clip = clip;
    }
}
