namespace Config;

/// <summary>Levels that are reached by experience. Each level uses up the experience that it needs.</summary>
public static class Levels
{
    /// <param name="needed">Experience that a level needs from the one before; null above the highest level.</param>
    /// <returns>The level that the experience leads to, and what is left of it for the next.</returns>
    public static (int Level, long Left) Climb(int level, long experience, Func<int, long?> needed)
    {
        for (; needed(level + 1) is { } step && experience >= step; level++) experience -= step;
        return (level, experience);
    }
}
