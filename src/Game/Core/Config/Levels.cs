namespace Config;

/// <summary>Levels that are reached by experience, each of which uses up its own.</summary>
public static class Levels
{
    /// <param name="needed">To reach this level from the one before; nothing where the way ends.</param>
    /// <returns>The level that the experience leads to, and what is left of it for the next.</returns>
    public static (int Level, long Left) Climb(int level, long experience, Func<int, long?> needed)
    {
        for (; needed(level + 1) is { } step && experience >= step; level++) experience -= step;
        return (level, experience);
    }
}
