namespace Config;

/// <summary>Levels that are reached by experience. Each level uses up the experience that it needs.</summary>
public static class Levels
{
    /// <param name="needed">Returns the experience that a level costs from the one before, or null above the highest level.</param>
    /// <returns>The level that is reached, and the experience that is left for the next one.</returns>
    public static (int Level, long Left) Climb(int level, long experience, Func<int, long?> needed)
    {
        for (; needed(level + 1) is { } step && experience >= step; level++) experience -= step;
        return (level, experience);
    }
}
