namespace Battle;

/// <summary>
/// A drawn position in the battle. By the rules fighters run through one another and leap higher than the picture reaches, so they are
/// drawn elsewhere than at their logical position. Everything that is drawn takes such a position, which the <see cref="FighterLook"/> of a
/// fighter gives.
/// </summary>
public readonly record struct SeenPlace(Vector2 Point)
{
    /// <summary>A position that stays in the picture wherever the fight goes, counted from the middle of the visible road.</summary>
    public static SeenPlace InView(float ahead, float up) => new(new Vector2(ManagerModeBase.Camera2D.Position.X + ahead, up));

    /// <summary>Position of an object that is already drawn.</summary>
    public static SeenPlace Of(SceneObject drawn) => new(drawn.WorldPosition);

    public static SeenPlace operator +(SeenPlace place, Vector2 way) => new(place.Point + way);
    public static SeenPlace operator -(SeenPlace place, Vector2 way) => new(place.Point - way);
    public static Vector2 operator -(SeenPlace place, SeenPlace from) => place.Point - from.Point;
}
