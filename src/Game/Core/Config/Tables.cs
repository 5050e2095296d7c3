namespace Config;

/// <summary>
/// The registry of the game's tables, which are read through <see cref="LoadResourceService"/>. A wing registers in its file Wiring.cs how each
/// of its tables is made:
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

    /// <summary>Describes an error. If a file is faulty, the message already says where; any other error needs its stack trace.</summary>
    internal static string Describe(Exception error) => error is InvalidDataException ? error.Message : $"{error}";

    /// <summary>Makes every table again and returns all faults in them.</summary>
    public static List<string> Check()
    {
        var faults = new List<string>();
        // The tables that the game keeps are made first. If they were made during the check, a missing picture or text would leave them empty.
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
