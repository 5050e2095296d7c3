namespace Miner;

/// <summary>How something in the ground looks, while it lies there and while it hangs on the hook.</summary>
sealed class MineThingView
{
    /// <summary>Of rats and of the large one, from the middle down to where their drawings stand.</summary>
    public const float RatFeet = 33;
    const float LargeFeet = 104, IceZoom = 0.7f, LabelBelow = 28, SeenBelow = 30;
    /// <summary>From the middle of something large up to its paws, when it has them over its head.</summary>
    public const float Paws = 128;
    static readonly TextStyle s_worth = new(28, Weight.Bold, Palette.Text, 4, null, 3);
    static readonly Sprite s_excuse = Art.Sprite("miner_obstacle/miner_1_sorry"), s_cracked = Art.Sprite("miner_obstacle/miner_8_cracked");

    readonly Sprite? _picture;
    readonly MineThingView? _inside;
    readonly TextLayout _worth = new();
    readonly float _feet;

    public MineThingView(MineThing thing, MineField field)
    {
        (Thing, Kind) = (thing, thing.Kind);
        if (Kind.Walks || Kind.Obstacle == ObstacleType.monster)
        {
            Puppet = new Puppet($"miner_{(int)Kind.Obstacle!}");
            Puppet.Play(Kind.Walks ? "run" : "idle", loop: true);
            _feet = Kind.Walks ? RatFeet : LargeFeet;
        }
        else _picture = Art.Sprite(Kind.Obstacle is { } obstacle ? $"miner_obstacle/miner_{(int)obstacle}"
            : $"miner_object/miner_object_{(int)Kind.Ore}_{(Kind.Ore == MinerObjectType.chest ? "sml"[field.ChestKind] : Kind.Size)}");
        if (thing.Holds != null) _inside = new MineThingView(thing.Holds, field);
    }

    public MineThing Thing { get; }
    /// <summary>It had when it was drawn.</summary>
    public MineKind Kind { get; }
    /// <summary>Of whoever moves by himself.</summary>
    public Puppet? Puppet { get; }
    /// <summary>Its width and height against the usual, as long as something happens to it. It stands, or hangs, where it did.</summary>
    public Vector2 Stretch { private get; set; } = Vector2.One;
    /// <summary>In the units of the drawing, from its place.</summary>
    public Vector2 Shift { private get; set; }

    /// <summary>In drawing units, below the middle.</summary>
    float Half => Puppet != null ? _feet : _picture!.Size.Y / 2;

    /// <summary>From the claws down to its middle, and to its lower end.</summary>
    float Below => Kind.Obstacle == ObstacleType.monster ? Paws : Math.Max(Half, SeenBelow);
    public float Depth => Below + Half;

    /// <summary>Tells what it is worth, green if a tool has made it more.</summary>
    public void Tell(int worth) => _worth.Set($"{worth}", worth > Kind.Worth ? s_worth with { Color = Palette.Gain } : s_worth, markup: false);

    /// <summary>It is on the hook now.</summary>
    public void Hang()
    {
        if (Kind.Obstacle == ObstacleType.monster) Play("pull", "miner_2_pulls");
        else if (Puppet?.Playing() == "run") Puppet.Play("hang", loop: true);
    }

    /// <param name="look">It has other arms and eyes for that.</param>
    public void Play(string animation, string look)
    {
        if (Puppet!.Playing() == animation) return;
        Puppet.Look = look;
        Puppet.Play(animation, loop: true);
    }

    /// <summary>Something large stretches, and sleeps again.</summary>
    public void LetGo()
    {
        Puppet!.Look = "miner_2";
        Puppet.Play("let_go");
        Puppet.Queue("idle");
    }

    /// <param name="middle">In the units of the drawing, y up.</param>
    public void Draw(Painter painter, Vector2 middle, in Matrix3x2 world)
    {
        Draw(painter, Matrix3x2.CreateScale(Stretch, new Vector2(0, -Half)) * Matrix3x2.CreateTranslation(middle + Shift) * world);
        if (_worth.Text.Length > 0) painter.DrawText(_worth, world, middle + new Vector2(-_worth.Size.X / 2, LabelBelow / 2 - Half));
    }

    /// <param name="place">From the units of the drawing, the thing's middle being the origin.</param>
    void Draw(Painter painter, in Matrix3x2 place)
    {
        if (Puppet != null)
        {
            Puppet.Draw(painter, new Matrix3x2(Thing.FacesLeft ? -1 : 1, 0, 0, 1, 0, -_feet) * place, Color.White);
            return;
        }
        _inside?.Draw(painter, Matrix3x2.CreateScale(IceZoom) * place);
        var picture = Thing.IsCracked ? s_cracked : Kind.Explodes && Thing.Time > 0 ? s_excuse : _picture!;
        painter.Draw(picture, place, new Rect(-picture.Size.X / 2, -picture.Size.Y / 2, picture.Size.X, picture.Size.Y), Color.White);
    }

    /// <summary>It hangs from there, turned like the rope; what is small a little lower, where the claws leave it to be seen.</summary>
    public void DrawHanging(Painter painter, in Matrix3x2 claws) =>
        Draw(painter, Matrix3x2.CreateTranslation(0, -Below) * Matrix3x2.CreateScale(Stretch) * claws);
}
