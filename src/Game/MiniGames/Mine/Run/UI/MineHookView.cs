namespace Miner;

/// <summary>
/// The rope with its hook and load. The short stop at a catch, and the jerks of a heavy load, are only drawn and don't change the
/// <see cref="MineField"/>.
/// </summary>
public sealed class MineHookView(MineFieldView ground)
{
    /// <summary>Distances in the hook's drawing, from the rope's end to the middle of the claws, and to the load.</summary>
    const float ToClaws = 67, ToLoad = 56;
    /// <summary>Zoom of the swinging hook.</summary>
    const float Large = 0.9f;
    /// <summary>Zoom of the thrown hook, which is then as wide as the circle in which it catches.</summary>
    const float Small = 0.6f;
    /// <summary>Seconds in which the zoom changes.</summary>
    const float Resizes = 0.03f;
    const float RopeZoom = 0.6f, DotEvery = 32;
    /// <summary>Seconds for which the hook stops at a catch, and seconds in which the drawn rope then catches up.</summary>
    const float Stop = 0.09f, CatchesUp = 0.06f;
    /// <summary>Amplitude of the jerks, and distance from the top at which they begin to fade, in cells.</summary>
    const float Pull = 0.3f, Near = 1;
    /// <summary>Degrees by which the rope trembles, and how often in a second.</summary>
    const float Tremble = 1, Trembles = 9;
    const float Sooty = 1;

    static readonly Sprite s_hook = Art.Sprite("mine_run/hook"), s_closed = Art.Sprite("mine_run/hook_closed"), s_rope = Art.Sprite("mine_run/rope"),
        s_aim = Art.Sprite("mine_run/aim");
    static readonly Vector2 s_ropeEnd = new(48, 8);
    static readonly Color s_slimy = Color.Parse("#9CE06A"), s_soot = Color.Parse("#9A90A6");

    float _length, _caughtAt, _behind, _stop, _time, _soot, _angle;

    internal MineThingView? Load { get; set; }
    /// <summary>Size of the hook, relative to its drawing.</summary>
    public float Zoom { get; private set; } = Large;
    /// <summary>Cells by which a monster pulls the hook down.</summary>
    public float PulledDown { get; set; }
    /// <summary>Cells of the hook's path that are shown even without a scope.</summary>
    public float PathWithoutScope { get; set; }

    static MinerService Mine => PlayerService.MinerService;

    /// <summary>Drawn position of the claws, in cells.</summary>
    public Vector2 ClawsOf(MineField field) => field.PlaceAt(_length);

    public void Begin() => (_behind, _stop, _soot, PulledDown) = (0, 0, 0, 0);

    public void Blacken() => _soot = Sooty;

    public void Catch(MineField field) => (_stop, _caughtAt) = (Stop, field.Length);

    public void Update(MineField field, float seconds)
    {
        _time += seconds;
        _soot = Math.Max(0, _soot - seconds);
        float size = field.Hook == HookState.swings ? Large : Small;
        Zoom = size + (Zoom - size) * MathF.Exp(-seconds / Resizes);
        float speed = field.Load == null ? float.MaxValue : field.SpeedOf(field.Load), seen = field.Length + PulledDown;
        if (speed < MineWinch.Pulls)
        {
            float turn = (_caughtAt - field.Length) / MineWinch.Turn * MathF.Tau;
            seen -= Pull * (1 - MathF.Cos(turn)) * Math.Min(1, (field.Length - Mine.Run.Hook.Rest) / Near);
        }
        if ((_stop -= seconds) > 0) _behind = _length - seen;
        else _behind *= field.Hook == HookState.rises ? MathF.Exp(-seconds / CatchesUp) : 0;
        _length = seen + _behind;
        _angle = field.Angle + (speed < MineWinch.Heavy && _stop <= 0 ? Tremble * MathF.Sin(_time * Trembles * MathF.Tau) : 0);
    }

    public void Draw(Painter painter, MineField field, in Matrix3x2 world)
    {
        var tint = Color.Lerp(field.Slow > 0 ? s_slimy : Color.White, s_soot, _soot / Sooty * 2);
        float length = _length * MineFieldView.Cell - ToClaws * Zoom;
        // Transformation with the winch as the origin and the y axis along the rope.
        var winch = Matrix3x2.CreateRotation(_angle * MathF.PI / 180) * Matrix3x2.CreateTranslation(ground.PlaceOf(field.PlaceAt(0))) * world;
        var rope = s_rope.Size * RopeZoom;
        int pieces = Math.Max(1, (int)MathF.Round(length / rope.Y));
        for (int i = 1; i <= pieces; i++)
            painter.Draw(s_rope, winch, new Rect(-rope.X / 2, -length * i / pieces, rope.X, length / pieces), tint);
        if (field.Hook == HookState.swings && field == ManagerModeMine.Field) DrawWay(painter, length, winch);
        Load?.DrawHanging(painter, Matrix3x2.CreateTranslation(0, -length - ToLoad * Zoom * (1 + Math.Max(0, _stop) / Stop)) * winch);
        var hook = field.Load != null || field.Hook == HookState.held ? s_closed : s_hook;
        var size = hook.Size * Zoom;
        painter.Draw(hook, winch, new Rect(-s_ropeEnd.X * Zoom, s_ropeEnd.Y * Zoom - length - size.Y, size.X, size.Y), tint);
    }

    /// <summary>Draws the path that the hook would take, as far as the scope shows it.</summary>
    void DrawWay(Painter painter, float length, in Matrix3x2 winch)
    {
        float seen = Math.Max(PathWithoutScope,
            Mine.Run.Tools[ItemNonConsumableType.scope] * Mine.Pocket[ItemNonConsumableType.scope]) * MineFieldView.Cell;
        for (float far = DotEvery; far <= seen; far += DotEvery)
        {
            var dot = Rect.Around(new Vector2(0, -length - ToClaws * Zoom - DotEvery / 2 - far), s_aim.Size.X, s_aim.Size.Y);
            painter.Draw(s_aim, winch, dot, Color.White.Fade(1.1f - far / seen));
        }
    }
}
