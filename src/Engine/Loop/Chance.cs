namespace Engine;

/// <summary>The one source of random numbers, so that the same seed gives the same game again.</summary>
public static class Chance
{
    static Random s_random = new(), s_looks = new();

    public static void Seed(int seed) => (s_random, s_looks) = (new Random(seed), new Random(seed));

    /// <summary>A random whole number from low to high, without high itself.</summary>
    public static int Next(int low, int high) => high <= low ? low : s_random.Next(low, high);
    public static int Next(int high) => Next(0, high);
    /// <summary>A random number from low to high, both included.</summary>
    public static float Range(float low, float high) => low + (high - low) * (s_random.Next(0, 1 << 24) / (float)((1 << 24) - 1));
    public static bool Happens(float probability) => s_random.NextSingle() < probability;
    public static T Pick<T>(IReadOnlyList<T> items) => items[Next(items.Count)];

    /// <summary>
    /// Picks an item by its weight. The weights may add up to anything. An item without weight is never picked, unless no item has any: then the
    /// first one is.
    /// </summary>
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
        // Reached only if rounding has made the sum too large, or if no item has a weight.
        return last;
    }

    /// <summary>A random number for effects that are only seen: one spark more or less must not change how a battle goes.</summary>
    public static float VisualRange(float low, float high) => low + (high - low) * s_looks.NextSingle();
}
