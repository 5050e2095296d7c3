namespace Miner;

/// <summary>
/// The ground below the winch with all that is in it, the rope and the hook. It shows what <see cref="MineField"/> says and decides nothing;
/// a touch anywhere on it, or the space bar, sends the hook down.
/// </summary>
public sealed class MineFieldView : Widget
{
    /// <summary>On the drawing: a cell, the upper left corner of the earth, and from the rope's end to the middle of the claws.</summary>
    const float Cell = 48, Left = 12, Earth = 560, ToClaws = 60;
    const float HookZoom = 0.9f, ToLoad = 50, RopeZoom = 0.6f, DotEvery = 32, GlowSize = 340, SnapSeconds = 0.1f;

    static readonly Sprite s_hook = Art.Sprite("mine_run/hook"), s_closed = Art.Sprite("mine_run/hook_closed"), s_rope = Art.Sprite("mine_run/rope"),
        s_aim = Art.Sprite("mine_run/aim"), s_glow = Art.Sprite("fx/glow"), s_glimmer = Art.Sprite("fx/spark");
    static readonly Vector2 s_ropeEnd = new(48, 8);
    static readonly Color s_green = Color.Parse("#9CE06A");

    readonly List<MineThingView> _things = [];
    /// <summary>It stays to be seen when the level is over.</summary>
    MineField? _field;
    MineThingView? _load, _best;
    Vector2 _corner;
    float _snap;

    public MineFieldView() => IsTouchTarget = true;

    static MinerService Mine => PlayerService.MinerService;

    /// <summary>Where something in the ground is, in this widget's own space.</summary>
    public Vector2 PlaceOf(Vector2 cells) => _corner + new Vector2(cells.X, -cells.Y) * Cell;

    protected override void OnResized() => _corner = new Vector2(Rect.Center.X - Canvas.Width / 2 + Left, Rect.Top - Earth);

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_mine_spawn, Begin);
        // With another tool, out of a chest, things are worth more or tell what they are worth.
        this.Sub(MessageId.on_miner_item_non_consumable_update, () =>
        {
            _things.Clear();
            LookAgain();
        });
        this.Sub<MineRunMessage, MineEvent>(MineRunMessage.happened, Follow);
    }

    protected override void OnEnabled() => Touch.Typed += OnTyped;
    protected override void OnDisabled() => Touch.Typed -= OnTyped;

    // --- What the player does ---

    protected override bool TakesClicks => true;

    // Not when the finger is lifted again: it goes down at once.
    protected override void OnTouchDown(Vector2 point) => ManagerModeMine.Field?.Throw();

    void OnTyped(char character)
    {
        if (character == ' ' && IsWithinTouch) ManagerModeMine.Field?.Throw();
    }

    // --- What has changed ---

    void Begin()
    {
        _things.Clear();
        _field = ManagerModeMine.Field;
        LookAgain();
    }

    void Follow(MineEvent what)
    {
        if (what.Type == MineEventType.caught) _snap = SnapSeconds;
        LookAgain();
        if (what.Type is MineEventType.woken or MineEventType.let_go) Find(what.Thing!).Pull(what.Type == MineEventType.woken);
    }

    /// <summary>What is new gets a picture, and what has gone loses it.</summary>
    void LookAgain()
    {
        if (_field == null) return;
        _things.RemoveAll(each => each.Kind != each.Thing.Kind || each.Thing != _field.Load && !_field.Things.Contains(each.Thing));
        foreach (var thing in _field.Things) Find(thing);
        _load = _field.Load == null ? null : Find(_field.Load);
        _load?.Hang();
        _best = _things.Where(each => each.Thing != _field.Load && !_field.HoldsHook(each.Thing)).MaxBy(each => _field.WorthOf(each.Thing));
    }

    MineThingView Find(MineThing thing)
    {
        if (_things.Find(each => each.Thing == thing) is { } known) return known;
        var view = new MineThingView(thing, _field!);
        _things.Add(view);
        // What is in ice and chests nobody knows.
        bool isKnown = thing.Holds == null && thing.Kind is { Worth: > 0, Ore: not MinerObjectType.chest };
        if (isKnown && Mine.Pocket[ItemNonConsumableType.scope] >= Mine.Run.WorthSeen) view.Tell(_field!.WorthOf(thing));
        return view;
    }

    // --- Each frame ---

    protected override void OnUpdate(float seconds)
    {
        _snap = Math.Max(0, _snap - seconds);
        if (_field is { IsStill: true }) return;
        foreach (var thing in _things) thing.Puppet?.Advance(seconds);
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        if (_field == null) return;
        var world = Object.World;
        DrawGlow(painter, world);
        foreach (var thing in _things)
        {
            if (thing == _load) continue;
            thing.Draw(painter, PlaceOf(thing.Thing.Place), world);
            if (thing.Thing.Next is { } next) DrawMiddle(painter, s_glimmer, PlaceOf(next), 1, Color.White, world);
        }
        DrawHook(painter, _field, world);
    }

    void DrawGlow(Painter painter, in Matrix3x2 world)
    {
        if ((_load ?? _best) is not { } shining) return;
        var middle = PlaceOf(shining == _load ? _field!.Claws : shining.Thing.Place);
        var light = shining.Kind.Ore == MinerObjectType.diamond ? Palette.Experience : Palette.Accent;
        painter.Draw(s_glow, world, new Rect(middle.X - GlowSize / 2, middle.Y - GlowSize / 2, GlowSize, GlowSize), light.Fade(0.35f));
    }

    void DrawHook(Painter painter, MineField field, in Matrix3x2 world)
    {
        var tint = field.Slow > 0 ? s_green : Color.White;
        float length = field.Length * Cell - ToClaws;
        // The rope hangs down from here.
        var winch = Matrix3x2.CreateRotation(field.Angle * MathF.PI / 180) * Matrix3x2.CreateTranslation(PlaceOf(field.PlaceAt(0))) * world;
        var rope = s_rope.Size * RopeZoom;
        int pieces = Math.Max(1, (int)MathF.Round(length / rope.Y));
        for (int i = 1; i <= pieces; i++)
            painter.Draw(s_rope, winch, new Rect(-rope.X / 2, -length * i / pieces, rope.X, length / pieces), tint);
        if (field.Hook == HookState.swings) DrawWay(painter, length, winch);
        _load?.DrawHanging(painter, Matrix3x2.CreateTranslation(0, -length - ToLoad - _snap / SnapSeconds * ToLoad) * winch);
        var hook = field.Load != null || field.Hook == HookState.held ? s_closed : s_hook;
        var size = hook.Size * HookZoom;
        painter.Draw(hook, winch, new Rect(-s_ropeEnd.X * HookZoom, s_ropeEnd.Y * HookZoom - length - size.Y, size.X, size.Y), tint);
    }

    /// <summary>Through the opera glass one sees where the hook would go.</summary>
    void DrawWay(Painter painter, float length, in Matrix3x2 winch)
    {
        float seen = Mine.Run.Tools[ItemNonConsumableType.scope] * Mine.Pocket[ItemNonConsumableType.scope] * Cell;
        for (float far = DotEvery; far <= seen; far += DotEvery)
            DrawMiddle(painter, s_aim, new Vector2(0, -length - ToClaws - DotEvery / 2 - far), 1, Color.White.Fade(1.1f - far / seen), winch);
    }

    static void DrawMiddle(Painter painter, Sprite sprite, Vector2 middle, float zoom, Color tint, in Matrix3x2 place)
    {
        var size = sprite.Size * zoom;
        painter.Draw(sprite, place, new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y), tint);
    }
}
