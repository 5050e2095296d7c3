namespace Miner;

/// <summary>Draws a thing in the ground or on the hook.</summary>
sealed class MineThingView
{
    /// <summary>Distance from a rat's middle down to its feet.</summary>
    public const float RatFeet = 33;
    const float LargeFeet = 104, IceZoom = 0.7f, LabelBelow = 28, SeenBelow = 30;
    /// <summary>Distance from the monster's middle up to its raised paws.</summary>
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
    /// <summary>Kind that the thing had when this view was created. Miracle dust can change the thing's kind later.</summary>
    public MineKind Kind { get; }
    /// <summary>The animated figure of a rat or a monster.</summary>
    public Puppet? Puppet { get; }
    /// <summary>Factors on width and height, measured from where the thing stands or hangs.</summary>
    public Vector2 Stretch { private get; set; } = Vector2.One;
    /// <summary>Offset from the thing's place, in drawing units.</summary>
    public Vector2 Shift { private get; set; }

    /// <summary>Distance from the middle down to the lower edge, in drawing units.</summary>
    float Half => Puppet != null ? _feet : _picture!.Size.Y / 2;

    /// <summary>Distance from the claws down to the middle of a load. The minimum keeps small loads visible.</summary>
    float Below => Kind.Obstacle == ObstacleType.monster ? Paws : Math.Max(Half, SeenBelow);
    public float Depth => Below + Half;

    /// <summary>Shows the thing's worth, green if a tool has raised it.</summary>
    public void ShowWorth(int worth) => _worth.Set($"{worth}", worth > Kind.Worth ? s_worth with { Color = Palette.Gain } : s_worth, markup: false);

    /// <summary>Changes the animation of a thing that was caught.</summary>
    public void Hang()
    {
        if (Kind.Obstacle == ObstacleType.monster) Play("pull", "miner_2_pulls");
        else if (Puppet?.Playing == "run") Puppet.Play("hang", loop: true);
    }

    /// <param name="look">Name of the monster's look for this animation.</param>
    public void Play(string animation, string look)
    {
        if (Puppet!.Playing == animation) return;
        Puppet.Look = look;
        Puppet.Play(animation, loop: true);
    }

    /// <summary>Lets the monster stretch and go back to sleep.</summary>
    public void LetGo()
    {
        Puppet!.Look = "miner_2";
        Puppet.Play("let_go", then: "idle");
    }

    /// <param name="middle">Middle of the thing, in drawing units, y up.</param>
    public void Draw(Painter painter, Vector2 middle, in Matrix3x2 world)
    {
        Draw(painter, Matrix3x2.CreateScale(Stretch, new Vector2(0, -Half)) * Matrix3x2.CreateTranslation(middle + Shift) * world);
        if (_worth.Text.Length > 0) painter.DrawText(_worth, world, middle + new Vector2(-_worth.Size.X / 2, LabelBelow / 2 - Half));
    }

    /// <param name="place">Transformation from drawing units, with the thing's middle as the origin.</param>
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

    /// <summary>Draws the thing below the claws, turned like the rope.</summary>
    public void DrawHanging(Painter painter, in Matrix3x2 claws) =>
        Draw(painter, Matrix3x2.CreateTranslation(0, -Below) * Matrix3x2.CreateScale(Stretch) * claws);
}
