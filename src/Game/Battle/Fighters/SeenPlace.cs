namespace Battle;

/// <summary>
/// A place on the picture of the battle. Fighters run through one another and leap higher than the picture reaches, so they are seen
/// elsewhere than the rules have them. Whatever is drawn takes such a place, and the <see cref="FighterLook"/> of a fighter names it.
/// </summary>
public readonly record struct SeenPlace(Vector2 Point)
{
    /// <summary>A place that stays in the picture wherever the fight goes, counted from the middle of the road that is seen.</summary>
    public static SeenPlace InView(float ahead, float up) => new(new Vector2(ManagerModeBase.Camera2D.Position.X + ahead, up));

    /// <summary>Where something stands that is drawn already.</summary>
    public static SeenPlace Of(SceneObject drawn) => new(drawn.WorldPosition);

    public static SeenPlace operator +(SeenPlace place, Vector2 way) => new(place.Point + way);
    public static SeenPlace operator -(SeenPlace place, Vector2 way) => new(place.Point - way);
    public static Vector2 operator -(SeenPlace place, SeenPlace from) => place.Point - from.Point;
}
