namespace Engine;

/// <summary>All drawings by name. Knows files and sizes without any graphics device.</summary>
public static class Art
{
    const string Placeholder = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect x="4" y="4" width="88" height="88" rx="16" fill="#FF3DD2"/>
        <path d="M28 28L68 68M68 28L28 68" stroke="#FFF" stroke-width="12" stroke-linecap="round"/></svg>
        """;

    static readonly Dictionary<string, Sprite> sprites = [];
    static string folder = "content";
    static Action<string> log = Console.Error.WriteLine;

    /// <summary>Says where the drawings are. Calling it again reads them from disk again.</summary>
    public static void Open(string contentFolder, Action<string> log)
    {
        (folder, Art.log) = (contentFolder, log);
        sprites.Clear();
    }

    /// <summary>"ui/btn-primary" is art/ui/btn-primary.svg. What is missing or broken is logged and shown as a pink box.</summary>
    public static Sprite Sprite(string path)
    {
        if (sprites.TryGetValue(path, out var sprite)) return sprite;
        string file = Path.Combine(folder, "art", path + ".svg");
        try
        {
            return sprites[path] = new Sprite(path, Svg.Parse(file, File.ReadAllText(file)));
        }
        catch (Exception error) when (error is ArtException or IOException or UnauthorizedAccessException)
        {
            Log(error.Message);
            return sprites[path] = new Sprite(path, Svg.Parse("placeholder", Placeholder));
        }
    }

    public static bool Has(string path) => File.Exists(Path.Combine(folder, "art", path + ".svg"));

    public static FigureArt Figure(string look) => throw new NotImplementedException(look);

    public static LandArt Land(string name) => throw new NotImplementedException(name);

    /// <summary>Draws the pictures anew for a window of this scale.</summary>
    public static void Rasterise(float pixelsPerUnit) { }

    internal static void Log(string message) => log(message);
}
