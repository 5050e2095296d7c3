namespace Player;

/// <summary>A hero who walks about in a picture and can lift the lantern to a given place.</summary>
sealed class LampBearer : Widget
{
    const float ShadowWidth = 150, Flat = 0.22f;
    /// <summary>Seconds into the animation "light" at which the pole is up.</summary>
    public const float Lift = 0.36f;
    /// <summary>Seconds into the animation "light" at which the raised pole comes to rest.</summary>
    const float Rest = 0.5f;
    /// <summary>Offset of the flame from the lantern's joint.</summary>
    static readonly Vector2 s_flame = new(0, -34);

    readonly Image _shadow;

    public LampBearer(bool facesLeft)
    {
        this.Fill();
        _shadow = Add(new Image("fx/shadow"));
        Figure = Add(new FigureImage(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { FacesLeft = facesLeft });
    }

    public FigureImage Figure { get; }
    /// <summary>Position of the feet, from the upper left corner.</summary>
    public Vector2 Feet { get; private set; }
    public Vector2 Flame => FlameOf(Figure.Puppet);

    /// <param name="up">Height of the feet over the road.</param>
    public void Stand(Vector2 place, float zoom, float up = 0)
    {
        (Feet, Figure.Zoom) = (place - new Vector2(0, up), zoom);
        Figure.StandAt(Feet.X, Feet.Y);
        float width = ShadowWidth * zoom;
        _shadow.At(place.X - width / 2, place.Y - width * Flat / 2, width, width * Flat);
    }

    /// <summary>Offset by which the hero has to move for the lifted flame to reach a position.</summary>
    public Vector2 WayTo(Vector2 place)
    {
        var lifted = new Puppet(Figure.Puppet.Look);
        lifted.Play("light");
        lifted.Advance(Rest);
        return place - FlameOf(lifted);
    }

    Vector2 FlameOf(Puppet puppet) =>
        Feet + puppet.Joint("lantern", s_flame) * new Vector2(Figure.FacesLeft ? -1 : 1, -1) * Figure.Zoom;
}
