namespace Localize;

/// <summary>A language of the game: a folder of content/texts.</summary>
public sealed record Locale(string Code)
{
    /// <summary>Language for players whose own language the game does not have.</summary>
    public static readonly Locale Default = new("en");

    /// <summary>All languages, in the order in which they are offered.</summary>
    public static IReadOnlyList<Locale> All => field ??=
    [
        Default,
        .. Directory.GetDirectories(Path.Combine(ContentFile.Folder, "texts")).Select(folder => new Locale(Path.GetFileName(folder)))
            .Where(locale => locale != Default).OrderBy(locale => locale.Code, StringComparer.Ordinal),
    ];

    /// <summary>Name of the language, in that language.</summary>
    public string NativeName => GetOverrideLocalize("core", "language_name", this);
}
