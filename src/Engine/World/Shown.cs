using System.Numerics;

namespace Engine;

/// <summary>A sprite that stands in the world, its middle on the object's place.</summary>
public sealed class SpriteView : Drawable
{
    /// <summary>World units for one unit of the drawings.</summary>
    public const float Unit = 0.01f;

    public Sprite? Sprite { get; set; }
    public float Size { get; set; } = 1;

    protected internal override void OnDraw(Painter painter)
    {
        if (Sprite == null) return;
        var size = Sprite.Size * Size * Unit;
        painter.Draw(Sprite, Object.World, new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y), Tint);
    }
}

/// <summary>A figure that stands in the world with its feet on the object's place.</summary>
public sealed class FigureView : Drawable
{
    public FigureView(string look) => Puppet = new Puppet(look);

    public Puppet Puppet { get; }
    public bool FacesLeft { get; set; }
    public float Size { get; set; } = 1;
    /// <summary>Width of the shadow in drawing units; 0 for none. The shadow stays on the ground when the figure jumps.</summary>
    public float ShadowWidth { get; set; }
    /// <summary>Height of the ground under the figure, in world units.</summary>
    public float Ground { get; set; }

    /// <summary>Returns where in the world a joint of the figure is now.</summary>
    /// <param name="reach">Asks for this point of the part instead, in drawing units from the joint.</param>
    public Vector2 Joint(string part, Vector2 reach = default)
    {
        float unit = SpriteView.Unit * Size;
        return Vector2.Transform(Puppet.Joint(part, reach) * new Vector2(FacesLeft ? -unit : unit, unit), Object.World);
    }

    protected override void OnUpdate(float seconds) => Puppet.Advance(seconds);

    protected internal override void OnDraw(Painter painter)
    {
        float unit = SpriteView.Unit * Size;
        var world = Object.World;
        var place = new Matrix3x2(FacesLeft ? -unit : unit, 0, 0, unit, 0, 0) * world;
        if (ShadowWidth > 0)
        {
            float width = ShadowWidth * unit * Math.Abs(world.M11) / (1 + Math.Max(0, world.M32 - Ground) * 0.25f);
            var ground = new Rect(world.M31 - width / 2, -width * 0.11f + Math.Min(Ground, world.M32), width, width * 0.22f);
            Puppet.DrawShadow(painter, place, ground, Tint);
        }
        Puppet.Draw(painter, place, Tint);
    }
}

/// <summary>A figure inside the interface, with its feet on the widget's lower edge.</summary>
public sealed class FigureImage : Widget
{
    public FigureImage(string look)
    {
        Puppet = new Puppet(look);
        Puppet.Play("idle", loop: true);
    }

    public Puppet Puppet { get; }
    public float Zoom { get; set; } = 1;
    public Color Tint { get; set; } = Color.White;
    public bool FacesLeft { get; set; }

    protected override void OnUpdate(float seconds) => Puppet.Advance(Loop.RealStep);

    protected override void OnDraw(Painter painter, float alpha)
    {
        var feet = Matrix3x2.CreateTranslation(LaidOut.Center.X, LaidOut.Bottom);
        Puppet.Draw(painter, new Matrix3x2(FacesLeft ? -Zoom : Zoom, 0, 0, Zoom, 0, 0) * feet * Object.World, Tint.Fade(alpha));
    }
}
