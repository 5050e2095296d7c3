using System.Globalization;
using Boot;

namespace Localize;

/// <summary>All texts that the player reads, by key. They are in content/texts: a folder per language, with a file per feature.</summary>
public static class LocalizeService
{
    /// <summary>Name of the preference that holds the code of the chosen language.</summary>
    public const string LANGUAGE_SELECTED = "language_selected";

    static List<StringTable>? s_allTables;
    static CultureInfo? s_playerCulture;
    static Locale s_selected = Locale.Default;

    // Sorted by name. If several tables have the same key, the first one counts.
    static List<StringTable> AllTables => s_allTables ??= Load(s_selected);

    /// <summary>
    /// Number format of the player's language. Texts with placeholders use it by themselves; for other numbers that the player reads, write
    /// string.Create(PlayerCulture, $"x{factor:0.#}"). Numbers in saves, logs and analytics keep the invariant culture.
    /// </summary>
    public static CultureInfo PlayerCulture => s_playerCulture ??= new CultureInfo("")
    {
        NumberFormat =
        {
            NumberDecimalSeparator = GetLocalizedString("decimal_separator"),
            NumberGroupSeparator = GetLocalizedString("thousands_separator"),
        },
    };

    sealed record StringTable(string Name, Dictionary<string, string> Texts);

    /// <summary>Uses the language that the player chose, else that of the device, else English.</summary>
    public static void Initialize() => Initialize(GetLanguageSelected());

    /// <param name="chosen">Code of the language that the player chose, or empty.</param>
    public static void Initialize(string chosen) => Use(Match(chosen) ?? Match(CultureInfo.CurrentUICulture.Name) ?? Locale.Default);

    /// <summary>Returns the text, or # and the key if there is none.</summary>
    public static string GetLocalizedString(string localizeKey) => Find(AllTables, localizeKey) ?? $"#{localizeKey}";

    /// <summary>Returns the text with {0}, {1} and so on filled in.</summary>
    public static string GetLocalizedString(string localizeKey, params ReadOnlySpan<object?> arguments)
    {
        string text = GetLocalizedString(localizeKey);
        try
        {
            return string.Format(PlayerCulture, text, arguments);
        }
        catch (FormatException)
        {
            LogHelper.LogError("TEXTS", $"The text '{localizeKey}' in content/texts/{s_selected.Code} has a broken placeholder: \"{text}\". "
                + "It needs those of the other languages, such as {0}.");
            return text;
        }
    }

    /// <summary>Returns the reward's own name, or else that of its type.</summary>
    public static string GetLocalizeResourceName(ResourceType resourceType, int resourceId) =>
        Find(AllTables, ResourceRegistry.NameKeyOf(resourceType, resourceId)) ?? GetLocalizedString($"resource_type_{resourceType}");

    /// <summary>Returns the text from the given table, even if another table has the same key.</summary>
    public static string GetOverrideLocalize(string table, string localizeKey, Locale locale) =>
        Find(TablesNamed(table, locale), localizeKey) ?? $"#{localizeKey}";

    /// <summary>Returns a stored text in the player's language, whichever language it was stored in. Unknown texts stay unchanged.</summary>
    public static string Translate(string table, string text)
    {
        foreach (var locale in Locale.All.Prepend(s_selected))
            foreach (var (key, said) in TablesNamed(table, locale).SelectMany(each => each.Texts))
                if (said == text) return GetOverrideLocalize(table, key, s_selected);
        return text;
    }

    public static Locale GetSelectedLocale() => s_selected;

    public static string GetLanguageSelected() => Host.Preferences.Get(LANGUAGE_SELECTED) ?? "";

    /// <summary>Switches to another language, and remembers it for later starts.</summary>
    public static void SelectLocalize(Locale locale)
    {
        Use(locale);
        Host.Preferences.Set(LANGUAGE_SELECTED, locale.Code);
    }

    static void Use(Locale locale)
    {
        s_selected = locale;
        Forget();
        StaticState.OnReset(() =>
        {
            s_selected = Locale.Default;
            Forget();
        });
    }

    /// <summary>Reads the files again, and returns the old and new wording of all changed texts.</summary>
    public static List<(string Before, string Now)> ReadAnew()
    {
        var before = AllTables;
        Forget();
        return [.. from table in before from text in table.Texts
            let now = Find(AllTables, text.Key)
            where now != null && now != text.Value && Find(before, text.Key) == text.Value
            select (text.Value, now)];
    }

    static void Forget() => (s_allTables, s_playerCulture) = (null, null);

    public static bool Has(string localizeKey, Locale locale) => Find(locale == s_selected ? AllTables : Load(locale), localizeKey) != null;

    // Finds a locale of the same language. Chinese locales differ in script, so their whole code must match.
    static Locale? Match(string culture) => Locale.All.FirstOrDefault(locale => locale.Code.Contains("zh")
        ? locale.Code == culture
        : locale.Code.Split('-')[0] == culture.Split('-', '_')[0]);

    static string? Find(IEnumerable<StringTable> tables, string key)
    {
        foreach (var table in tables)
            if (table.Texts.TryGetValue(key, out string? text)) return text;
        return null;
    }

    static IEnumerable<StringTable> TablesNamed(string name, Locale locale) =>
        locale == s_selected ? AllTables.Where(each => each.Name == name) : Load(locale, name);

    /// <param name="which">Name of the only table to load; * for all.</param>
    static List<StringTable> Load(Locale locale, string which = "*")
    {
        var tables = new List<StringTable>();
        string folder = Path.Combine(ContentFile.Folder, "texts", locale.Code);
        foreach (string? name in Directory.GetFiles(folder, $"{which}.json").Select(Path.GetFileNameWithoutExtension).Order(StringComparer.Ordinal))
        {
            try
            {
                tables.Add(new StringTable(name!, ContentFile.Read<Dictionary<string, string>>($"texts/{locale.Code}/{name}.json")));
            }
            catch (InvalidDataException error)
            {
                LogHelper.LogError("TEXTS", error.Message);
            }
        }
        return tables;
    }
}
