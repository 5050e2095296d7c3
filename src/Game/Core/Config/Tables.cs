namespace Config;

/// <summary>
/// Registry of the game's tables, which are read through <see cref="LoadResourceService"/>. Each wing registers its own in its Wiring.cs:
/// <code>
/// Tables.Add(() => TraitConfigData.Compute(Curves.Read&lt;TraitConfigData.Numbers&gt;("traits")));
/// Tables.Add(() => ContentFile.Read&lt;HourConfigData&gt;("tables/hours.json"));
/// </code>
/// </summary>
public static class Tables
{
    static readonly Dictionary<Type, Func<object>> s_makers = [];

    public static void Add<T>(Func<T> make) where T : class, new() => s_makers.Register(typeof(T), make, "table");

    internal static Type[] Types => [.. s_makers.Keys];

    internal static Func<object>? MakerOf(Type type) => s_makers.GetValueOrDefault(type);

    /// <summary>The message of a faulty file already says where; other errors need their stack trace.</summary>
    internal static string Describe(Exception error) => error is InvalidDataException ? error.Message : $"{error}";

    /// <summary>Makes all tables again, and returns their faults.</summary>
    public static List<string> Check()
    {
        var faults = new List<string>();
        // All tables are loaded first: once rewards are checked, a missing picture or text would leave a table empty.
        foreach (var type in Types) Singleton.Of<LoadResourceService>().Load(type);
        RewardsJson.ChecksRewards = true;
        foreach (var (type, make) in s_makers)
        {
            try
            {
                if (make() is ICheckedTable table) table.Check(new TableCheck(type, faults));
            }
            catch (Exception error)
            {
                faults.Add($"{type}: {Describe(error)}");
            }
        }
        faults.AddRange(Curves.FindUnread());
        RewardsJson.ChecksRewards = false;
        return faults;
    }
}
