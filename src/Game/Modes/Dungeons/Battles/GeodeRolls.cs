namespace Dungeons;

/// <summary>Draws the hedgehogs of the gem dungeon, which roll in like stones, bump into the hero, and open like geodes when beaten.</summary>
public sealed class GeodeRolls : Drawable
{
    const float BallWidth = 236, Radius = BallWidth / 2 * BattleScale.Unit, HalvesWidth = 340, HalvesUp = 100 * BattleScale.Unit;
    /// <summary>World units a second above which a hedgehog rolls as a ball, and seconds over which its speed is smoothed.</summary>
    const float Rolls = 0.8f, Change = 0.08f;
    /// <summary>Seconds of a hedgehog's blow, and share of them until it hits the hero.</summary>
    const float Bump = 0.42f, Contact = 0.25f;
    /// <summary>World units that the hedgehog rolls forward to hit, and height of its bounce back.</summary>
    const float Way = 0.95f, Bounce = 130 * BattleScale.Unit;
    const float Dizzy = 0.9f, StarWidth = 44, StarsAside = 0.45f, StarsUp = 0.1f, Lower = 0.5f;
    const int Stars = 3;

    static readonly Sprite[] s_balls = Colours("fights/geode-ball"), s_halves = Colours("fights/geode-open");
    static readonly Sprite s_star = Art.Sprite("fx/spark"), s_shadow = Art.Sprite("fx/shadow");
    static readonly Color s_gold = Color.Parse("#FFE08A");

    ManagerModeDungeon _battle = null!;
    IAgent? _hedgehog;
    /// <summary>Place where the last hedgehog opened; null as soon as the next one comes.</summary>
    SeenPlace? _opened;
    int _colour = -1;
    float _x, _speed, _turn, _sinceBlow;
    bool _isStriking;

    bool IsBall => _sinceBlow < Bump || _speed > Rolls;

    static Sprite[] Colours(string drawing) =>
        [.. Enumerable.Range(1, DungeonConstant.WAVES).Select(colour => Art.Sprite(colour == 1 ? drawing : $"{drawing}-{colour}"))];

    protected override void OnCreated()
    {
        Layer = DrawOrder.Fighters;
        _battle = Get<ManagerModeDungeon>()!;
        this.Sub<int>(MessageId.character_die, id =>
        {
            if (_hedgehog?.InstanceId == id) _opened = _hedgehog.SkeletonAnim.Ground;
        });
    }

    protected override void OnUpdate(float seconds)
    {
        var hedgehog = _battle.Boss;
        if (hedgehog != _hedgehog) Meet(hedgehog);
        if (hedgehog == null || seconds <= 0) return;
        var look = hedgehog.SkeletonAnim;
        float moved = look.Feet.Point.X - _x;
        _x += moved;
        _speed += (Math.Abs(moved) / seconds - _speed) * (1 - MathF.Exp(-seconds / Change));
        _turn -= moved / Radius * 180 / MathF.PI;
        bool isStriking = hedgehog.AgentStates.CurrentState == StateDefine.Attack;
        _sinceBlow = isStriking && !_isStriking ? 0 : _sinceBlow + seconds;
        _isStriking = isStriking;
        look.Tint = IsBall ? Color.White.Fade(0) : Color.White;
    }

    void Meet(IAgent? hedgehog)
    {
        _hedgehog = hedgehog;
        if (hedgehog == null) return;
        (_opened, _x, _speed, _sinceBlow) = (null, hedgehog.SkeletonAnim.Feet.Point.X, 2 * Rolls, float.MaxValue);
        _colour = (_colour + 1) % s_balls.Length;
    }

    protected override void OnDraw(Painter painter)
    {
        if (_opened is { } opened)
            Moment.DrawSprite(painter, s_halves[_colour], opened + new Vector2(0, HalvesUp), HalvesWidth, Color.White);
        if (_hedgehog is not { SkeletonAnim: var look }) return;
        if (IsBall) DrawBall(painter, look);
        else if (_sinceBlow < Bump + Dizzy) DrawStars(painter, look);
    }

    void DrawBall(Painter painter, FighterLook look)
    {
        float part = Math.Min(1, _sinceBlow / Bump);
        float back = Math.Max(0, (part - Contact) / (1 - Contact));
        var way = new Vector2(Way * Math.Min(part / Contact, 1 - back) * look.Facing, Bounce * MathF.Sin(back * MathF.PI));
        Moment.DrawSprite(painter, s_shadow, look.Ground + way with { Y = 0 }, BallWidth * 0.8f, Color.White);
        Moment.DrawSprite(painter, s_balls[_colour], look.Feet + way + new Vector2(0, Radius), BallWidth, Color.White, _turn);
    }

    void DrawStars(Painter painter, FighterLook look)
    {
        for (int star = 0; star < Stars; star++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (_sinceBlow + (float)star / Stars));
            Moment.DrawSprite(painter, s_star, look.Head + new Vector2(StarsAside * cos, StarsUp * sin - Lower), StarWidth, s_gold);
        }
    }
}
