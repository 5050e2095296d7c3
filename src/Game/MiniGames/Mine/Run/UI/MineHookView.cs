namespace Miner;

/// <summary>
/// The rope with its hook, and what hangs on it. One sees what it weighs: where the claws close there is a small stop, then each turn of
/// the crank is a pull, and whatever is too heavy lets the rope tremble. The ground knows nothing of all that, and goes on meanwhile.
/// </summary>
public sealed class MineHookView(MineFieldView ground)
{
    /// <summary>On its drawing, from the rope's end to the middle of the claws, and to what they hold.</summary>
    const float ToClaws = 67, ToLoad = 56;
    /// <summary>While it swings, and on its way, where it is as wide as what it catches; and the seconds from one to the other.</summary>
    const float Large = 0.9f, Small = 0.6f, Resizes = 0.03f;
    const float RopeZoom = 0.6f, DotEvery = 32;
    /// <summary>Seconds of the stop, in which what was caught snaps into the claws, and in which the rope catches up.</summary>
    const float Stop = 0.09f, CatchesUp = 0.06f;
    /// <summary>Of a turn of the crank, in cells, how much comes with the pull; near the top there is none.</summary>
    const float Pull = 0.3f, Near = 1;
    /// <summary>Degrees, and times a second.</summary>
    const float Tremble = 1, Trembles = 9;
    const float Sooty = 1;

    static readonly Sprite s_hook = Art.Sprite("mine_run/hook"), s_closed = Art.Sprite("mine_run/hook_closed"), s_rope = Art.Sprite("mine_run/rope"),
        s_aim = Art.Sprite("mine_run/aim");
    static readonly Vector2 s_ropeEnd = new(48, 8);
    static readonly Color s_slimy = Color.Parse("#9CE06A"), s_soot = Color.Parse("#9A90A6");

    float _length, _caughtAt, _behind, _stop, _time, _soot, _angle;

    internal MineThingView? Load { get; set; }
    /// <summary>Its size against its drawing.</summary>
    public float Zoom { get; private set; } = Large;
    /// <summary>Cells by which somebody pulls it down.</summary>
    public float Drawn { get; set; }
    /// <summary>Cells of its way that one sees also without an opera glass.</summary>
    public float ShownWay { get; set; }

    static MinerService Mine => PlayerService.MinerService;

    /// <summary>Where one sees the claws, in cells.</summary>
    public Vector2 ClawsOf(MineField field) => field.PlaceAt(_length);

    /// <summary>A new level.</summary>
    public void Begin() => (_behind, _stop, _soot, Drawn) = (0, 0, 0, 0);

    public void Blacken() => _soot = Sooty;

    public void Catch(MineField field) => (_stop, _caughtAt) = (Stop, field.Length);

    public void Update(MineField field, float seconds)
    {
        _time += seconds;
        _soot = Math.Max(0, _soot - seconds);
        float size = field.Hook == HookState.swings ? Large : Small;
        Zoom = size + (Zoom - size) * MathF.Exp(-seconds / Resizes);
        float speed = field.Load == null ? float.MaxValue : field.SpeedOf(field.Load), seen = field.Length + Drawn;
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
        // The rope hangs down from here.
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

    /// <summary>Through the opera glass one sees where the hook would go.</summary>
    void DrawWay(Painter painter, float length, in Matrix3x2 winch)
    {
        float seen = Math.Max(ShownWay, Mine.Run.Tools[ItemNonConsumableType.scope] * Mine.Pocket[ItemNonConsumableType.scope]) * MineFieldView.Cell;
        for (float far = DotEvery; far <= seen; far += DotEvery)
        {
            var dot = Rect.Around(new Vector2(0, -length - ToClaws * Zoom - DotEvery / 2 - far), s_aim.Size.X, s_aim.Size.Y);
            painter.Draw(s_aim, winch, dot, Color.White.Fade(1.1f - far / seen));
        }
    }
}
