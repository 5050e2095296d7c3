namespace Miner;

/// <summary>
/// Shows a <see cref="MineField"/>: the ground with everything in it, and the hook. A touch anywhere, or the space bar, sends the hook down.
/// </summary>
public sealed class MineFieldView : Widget
{
    /// <summary>Width of a cell, in drawing units.</summary>
    public const float Cell = 48;
    /// <summary>Upper left corner of the earth, in drawing units.</summary>
    const float Left = 12, Earth = 560;
    const float GlowSize = 340;

    static readonly Sprite s_glow = Art.Sprite("fx/glow"), s_glimmer = Art.Sprite("fx/spark");

    readonly List<MineThingView> _things = [];
    /// <summary>The level that is shown, even after its end.</summary>
    MineField? _field;
    MineThingView? _best;
    Vector2 _corner;

    public MineFieldView()
    {
        IsTouchTarget = true;
        Hook = new MineHookView(this);
    }

    public MineHookView Hook { get; }

    static MinerService Mine => PlayerService.MinerService;

    /// <summary>Converts a place in the ground into this widget's space.</summary>
    public Vector2 PlaceOf(Vector2 cells) => _corner + new Vector2(cells.X, -cells.Y) * Cell;

    protected override void OnResized() => _corner = new Vector2(Rect.Center.X - Canvas.Width / 2 + Left, Rect.Top - Earth);

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_mine_spawn, Begin);
        // A tool from a chest can raise the worth of things, or make it visible.
        this.Sub(MessageId.on_miner_item_non_consumable_update, () =>
        {
            _things.Clear();
            UpdateThings();
        });
        this.Sub<MineRunMessage, MineEvent>(MineRunMessage.happened, Follow);
    }

    protected override void OnEnabled() => Touch.Typed += OnTyped;
    protected override void OnDisabled() => Touch.Typed -= OnTyped;

    // --- What the player does ---

    protected override bool TakesClicks => true;

    // The hook doesn't wait until the mouse button is released.
    protected override void OnTouchDown(Vector2 point) => Throw();

    void OnTyped(char character)
    {
        if (character == ' ' && IsWithinTouch) Throw();
    }

    static void Throw()
    {
        // While the mine pauses, a click only brings the window to the front.
        if (Loop.TimeScale > 0) ManagerModeMine.Field?.Throw();
    }

    // --- Changes in the ground ---

    public void Clear()
    {
        _things.Clear();
        _best = null;
    }

    void Begin()
    {
        Clear();
        _field = ManagerModeMine.Field;
        Hook.Begin();
        UpdateThings();
    }

    void Follow(MineEvent what)
    {
        if (what.Type == MineEventType.caught) Hook.Catch(_field!);
        UpdateThings();
    }

    /// <summary>Creates missing views of things, and removes outdated ones.</summary>
    void UpdateThings()
    {
        if (_field == null) return;
        _things.RemoveAll(each => each.Kind != each.Thing.Kind || each.Thing != _field.Load && !_field.Things.Contains(each.Thing));
        foreach (var thing in _field.Things) Find(thing);
        Hook.Load = _field.Load == null ? null : Find(_field.Load);
        Hook.Load?.Hang();
        _best = _things.Where(each => each.Thing != _field.Load && !_field.HoldsHook(each.Thing)).MaxBy(each => _field.WorthOf(each.Thing));
    }

    internal MineThingView Find(MineThing thing)
    {
        if (_things.Find(each => each.Thing == thing) is { } known) return known;
        var view = new MineThingView(thing, _field!);
        _things.Add(view);
        // The contents of ice and chests are secret, and a monster that holds the hook is worth nothing.
        bool isKnown = thing.Holds == null && thing.Kind is { Worth: > 0, Ore: not MinerObjectType.chest } && !_field!.HoldsHook(thing);
        if (isKnown && Mine.Pocket[ItemNonConsumableType.scope] >= Mine.Run.WorthSeen) view.ShowWorth(_field!.WorthOf(thing));
        return view;
    }

    // --- Each frame ---

    protected override void OnUpdate(float seconds)
    {
        if (_field == null) return;
        Hook.Update(_field, seconds);
        if (_field.IsStill) return;
        foreach (var thing in _things) thing.Puppet?.Advance(seconds);
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        if (_field == null) return;
        var world = Object.World;
        DrawGlow(painter, world);
        foreach (var thing in _things)
        {
            if (thing == Hook.Load) continue;
            thing.Draw(painter, PlaceOf(thing.Thing.Place), world);
            if (thing.Thing.Next is { } next) painter.Draw(s_glimmer, world, Rect.Around(PlaceOf(next), s_glimmer.Size.X, s_glimmer.Size.Y), Color.White);
        }
        Hook.Draw(painter, _field, world);
    }

    void DrawGlow(Painter painter, in Matrix3x2 world)
    {
        if ((Hook.Load ?? _best) is not { } shining || (shining.Thing.Holds ?? shining.Thing).Kind.Ore is var ore && ore == MinerObjectType.stone) return;
        var middle = PlaceOf(shining == Hook.Load ? Hook.ClawsOf(_field!) : shining.Thing.Place);
        var light = ore == MinerObjectType.diamond ? Palette.Experience : Palette.Accent;
        painter.Draw(s_glow, world, Rect.Around(middle, GlowSize, GlowSize), light.Fade(0.35f));
    }
}
