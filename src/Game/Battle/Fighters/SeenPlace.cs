namespace Battle;

/// <summary>
/// A drawn position in the battle. The logical positions of fighters run through one another and leap higher than the picture reaches, so
/// fighters are drawn elsewhere. Everything that is drawn takes such a position, and <see cref="FighterLook"/> returns those of a fighter.
/// </summary>
public readonly record struct SeenPlace(Vector2 Point)
{
    /// <summary>A position in the current picture, counted from the middle of the visible road.</summary>
    public static SeenPlace InView(float ahead, float up) => new(new Vector2(ManagerModeBase.Camera2D.Position.X + ahead, up));

    /// <summary>Position of an object that is already drawn.</summary>
    public static SeenPlace Of(SceneObject drawn) => new(drawn.WorldPosition);

    public static SeenPlace operator +(SeenPlace place, Vector2 way) => new(place.Point + way);
    public static SeenPlace operator -(SeenPlace place, Vector2 way) => new(place.Point - way);
    public static Vector2 operator -(SeenPlace place, SeenPlace from) => place.Point - from.Point;
}
