namespace Engine;

/// <summary>The game's random numbers: the same seed gives the same game.</summary>
public static class Chance
{
    static Random s_random = new(), s_looks = new();

    public static void Seed(int seed) => (s_random, s_looks) = (new Random(seed), new Random(seed));

    /// <summary>A whole number from low to high - 1.</summary>
    public static int Next(int low, int high) => high <= low ? low : s_random.Next(low, high);
    public static int Next(int high) => Next(0, high);
    /// <summary>A random number from low to high, both included.</summary>
    public static float Range(float low, float high) => low + (high - low) * (s_random.Next(0, 1 << 24) / (float)((1 << 24) - 1));
    public static bool Happens(float probability) => s_random.NextSingle() < probability;
    public static T Pick<T>(IReadOnlyList<T> items) => items[Next(items.Count)];

    /// <summary>Picks an item by its weight; the first one if all weights are 0.</summary>
    public static T Pick<T>(IReadOnlyList<T> items, Func<T, float> weightOf)
    {
        float left = Range(0, items.Sum(weightOf));
        var last = items[0];
        foreach (var item in items)
        {
            float weight = weightOf(item);
            if (weight <= 0) continue;
            if (left <= weight) return item;
            last = item;
            left -= weight;
        }
        // Rounding may have made the sum too large.
        return last;
    }

    /// <summary>A random number for effects that are only seen, so that sparks don't change a battle.</summary>
    public static float VisualRange(float low, float high) => low + (high - low) * s_looks.NextSingle();
}
