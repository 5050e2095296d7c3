namespace Battle;

/// <summary>Direction of flight in degrees: 0 is to the right, 90 up.</summary>
public static class Heading
{
    // Not MathF.Atan2, which some systems round in another way: fights would take another course there.
    public static float Of(Vector2 way) => way.Length() <= 1e-5f ? 0 : (float)Math.Atan2(way.Y, way.X) * 180 / MathF.PI;

    public static Vector2 Way(float degrees) => new(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180));

    /// <summary>Turns an angle towards a vector, the shorter way round.</summary>
    /// <param name="most">Degrees by which the angle may change at most.</param>
    public static float Turn(float degrees, Vector2 way, float most)
    {
        float turn = (Of(way) - degrees) % 360;
        if (turn > 180) turn -= 360;
        if (turn < -180) turn += 360;
        return degrees + Math.Clamp(turn, -most, most);
    }
}
