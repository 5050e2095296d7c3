using Skills;

namespace Treasures;

/// <summary>The frame or shelf in which a treasure appears in the fight, measured in units of the drawing.</summary>
/// <param name="Hook">The point about which the holder swings.</param>
/// <param name="Middle">The middle of the treasure.</param>
/// <param name="Swing">Degrees by which the holder swings at first.</param>
public sealed record TreasureHolder(Sprite Sprite, Vector2 Hook, Vector2 Middle, float Size, float Swing)
{
    public static readonly TreasureHolder Frame = new(Art.Sprite("keepsakes/frame"), new(85, 18), new(85, 118), 88, 15);
    public static readonly TreasureHolder Shelf = new(Art.Sprite("keepsakes/shelf"), new(100, 103), new(100, 99), 106, 0);
}

/// <summary>
/// Shows which treasure has just helped: it appears, glints, and sends a spark to where it helps. If several help at once, they appear one after the
/// other, but their help is not delayed.
/// </summary>
public sealed class TreasureShow : Drawable, IFindable
{
    /// <summary>Seconds until the treasure has its full size.</summary>
    const float Stands = 0.1f;
    /// <summary>Seconds until the treasure hangs still.</summary>
    const float Calms = 0.5f;
    /// <summary>Seconds until the treasure glints.</summary>
    const float Wakes = 0.2f;
    /// <summary>Seconds until the treasure sends its spark.</summary>
    const float Flies = 0.32f;
    /// <summary>Seconds until the spark arrives.</summary>
    const float Arrives = CalledSkills.Delay;
    /// <summary>Seconds until the treasure begins to shrink.</summary>
    const float Leaves = 0.88f;
    /// <summary>Seconds until the treasure is gone.</summary>
    const float Gone = 1;
    const float Scale = 0.86f, SwingRate = 17;
    /// <summary>Height of the spark's arc: below 0, to pass under the stage sign.</summary>
    const float Height = -90;
    /// <summary>Width of the spark.</summary>
    const float Spark = 70;
    /// <summary>Interval, width and lifetime of the dots in the spark's tail.</summary>
    const float ThreadEvery = 0.012f, ThreadWidth = 44, ThreadLife = 0.4f;
    /// <summary>Signs of the hero's effects: sideways offset of the first, step to the next, height above his head, and width.</summary>
    const float FirstSign = -40, NextSign = 42, SignHeight = 62, SignWidth = 38;

    /// <summary>Position of the treasure, from the middle of the visible road: between the side buttons and the stage sign.</summary>
    static readonly Vector2 s_place = new Vector2(-340, 450) * BattleScale.Unit;
    static readonly Sprite s_spark = Art.Sprite("fx/spark"), s_thread = Art.Sprite("fx/glow");
    static readonly Sprite s_heals = Art.Sprite("states/sign-heal"), s_strong = Art.Sprite("states/sign-strong");
    static readonly Color s_gold = Color.Parse("#FFE08A");
    static readonly Predicate<TreasureHelper> s_isOver = help => !help.IsActive;

    readonly Queue<Turn> _turns = [];
    readonly List<TreasureHelper> _felt = [];
    float _time, _before;

    /// <param name="Way">Vector from the hero's feet to the spark's target.</param>
    /// <param name="Help">Null if the treasure has called a skill.</param>
    readonly record struct Turn(TreasureHolder Holder, Sprite Picture, Vector2 Way, TreasureHelper? Help);

    static FighterLook? Hero => ManagerModeBase.Instance?.Player?.SkeletonAnim;

    protected override void OnCreated()
    {
        Layer = DrawOrder.Effects;
        this.Sub(MessageId.on_enter_game_mode, _turns.Clear);
    }

    internal void Called(TreasureTable table, int id, Vector2 way) => Add(new Turn(table.Holder, table.GetIcon(id), way, null));

    internal void Helped(TreasureTable table, int id, TreasureHelper help)
    {
        if (Hero is { } hero) Add(new Turn(table.Holder, table.GetIcon(id), hero.Chest - hero.Feet, help));
    }

    void Add(in Turn turn)
    {
        if (_turns.Count == 0) _time = _before = 0;
        _turns.Enqueue(turn);
    }

    protected override void OnUpdate(float seconds)
    {
        _felt.RemoveAll(s_isOver);
        if (_turns.Count == 0 || Hero is not { } hero) return;
        (_before, _time) = (_time, _time + seconds);
        var turn = _turns.Peek();
        if (IsReached(0)) AudioUtil.PlaySfx("keepsake");
        if (IsReached(Wakes)) FxAttack.Show("fx_keepsake-wakes", SeenPlace.InView(s_place.X, s_place.Y));
        if (IsReached(Arrives)) Arrive(turn, hero);
        if (_time < Gone) return;
        _turns.Dequeue();
        _time = _before = 0;
    }

    bool IsReached(float time) => _before <= time && time < _time;

    void Arrive(in Turn turn, FighterLook hero)
    {
        if (turn.Help is not { } help)
        {
            FxAttack.Show("fx_keepsake-calls", hero.Feet + turn.Way);
            return;
        }
        FxAttack.Show(help.Heals ? "fx_heal" : "fx_state-strong", hero.Ground);
        if (!_felt.Contains(help)) _felt.Add(help);
    }

    protected override void OnDraw(Painter painter)
    {
        if (Hero is not { } hero) return;
        for (int i = 0; i < _felt.Count; i++)
        {
            var place = hero.Head + new Vector2(FirstSign + NextSign * i, SignHeight) * BattleScale.Unit;
            Moment.DrawSprite(painter, _felt[i].Heals ? s_heals : s_strong, place, SignWidth, Color.White);
        }
        if (!_turns.TryPeek(out var turn)) return;
        DrawThing(painter, turn);
        DrawSpark(painter, SeenPlace.InView(s_place.X, s_place.Y), hero.Feet + turn.Way);
    }

    void DrawThing(Painter painter, in Turn turn)
    {
        var holder = turn.Holder;
        float size = Scale * BattleScale.Unit * Math.Min(_time / Stands, 1) * Math.Clamp((Gone - _time) / (Gone - Leaves), 0, 1);
        float calm = Math.Max(0, 1 - _time / Calms);
        float degrees = holder.Swing * calm * MathF.Cos(_time * SwingRate);
        // The holder turns about its hook, but its middle has to be at s_place.
        float up = (holder.Hook.Y - holder.Sprite.Size.Y / 2) * -Scale * BattleScale.Unit;
        var place = Matrix3x2.CreateScale(size) * Matrix3x2.CreateRotation(degrees * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(SeenPlace.InView(s_place.X, s_place.Y + up).Point);
        painter.Draw(holder.Sprite, place, Around(holder.Sprite.Size / 2, holder.Sprite.Size), Color.White);
        painter.Draw(turn.Picture, place, Around(holder.Middle, new Vector2(holder.Size)), Color.White);

        Rect Around(Vector2 middle, Vector2 extent) =>
            new(middle.X - holder.Hook.X - extent.X / 2, holder.Hook.Y - middle.Y - extent.Y / 2, extent.X, extent.Y);
    }

    void DrawSpark(Painter painter, SeenPlace from, SeenPlace to)
    {
        for (float born = Flies; born < Math.Min(_time, Arrives); born += ThreadEvery)
        {
            float left = 1 - (_time - born) / ThreadLife;
            if (left > 0) Moment.DrawSprite(painter, s_thread, On(born), ThreadWidth * left, s_gold.Fade(left));
        }
        if (_time is > Flies and < Arrives) Moment.DrawSprite(painter, s_spark, On(_time), Spark, Color.White);

        SeenPlace On(float time) => Moment.PlaceOnArc(from, to, (time - Flies) / (Arrives - Flies), Height);
    }
}
