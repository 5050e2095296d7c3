using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>All drawings by name. Knows files and sizes without any graphics device.</summary>
public static class Art
{
    static readonly JsonSerializerOptions strict = new(JsonSerializerDefaults.Web) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };
    static readonly ConcurrentDictionary<string, Sprite> sprites = [];
    static readonly ConcurrentDictionary<string, Svg> files = [];   // those that several drawings are made from
    static readonly ConcurrentDictionary<string, Dictionary<string, SpriteRow>> lists = [];
    static readonly Dictionary<string, FigureArt> figures = [];
    static readonly Dictionary<string, LandArt> lands = [];
    static Dictionary<string, FigureRow>? looks;
    static string folder = "content";
    static Action<string> log = Console.Error.WriteLine;

    /// <summary>A line of sprites.json: another drawing in other colours.</summary>
    sealed record SpriteRow(string Glyph, Dictionary<string, string>? Colours = null);

    /// <summary>Says where the drawings are. Called again, it reads them anew, and sprites in use change with their files.</summary>
    public static void Open(string contentFolder, Action<string> log)
    {
        if (contentFolder != folder) sprites.Clear();
        (folder, Art.log, looks) = (contentFolder, log, null);
        files.Clear();
        lists.Clear();
        figures.Clear();
        lands.Clear();
        foreach (var (path, sprite) in sprites) sprite.Become(Load(path));
        Rasteriser.Restart(Rasteriser.PixelsPerUnit);
    }

    /// <summary>"ui/btn-primary" is art/ui/btn-primary.svg. What is missing or broken is logged and shown as a pink box.</summary>
    public static Sprite Sprite(string path) =>
        sprites.TryGetValue(path, out var sprite) ? sprite : sprites.GetOrAdd(path, static path => new Sprite(path, Load(path)));

    public static bool Has(string path) => File.Exists(FileOf(path)) || Try(() => Row(path)) != null;

    /// <summary>The figure of this name in figures/looks.json.</summary>
    public static FigureArt Figure(string look)
    {
        if (figures.TryGetValue(look, out var figure)) return figure;
        return figures[look] = Try(() =>
        {
            looks ??= ReadTable<Dictionary<string, FigureRow>>("figures/looks.json").Values.SelectMany(group => group).ToDictionary();
            var row = looks.GetValueOrDefault(look) ?? throw new ArtException($"{folder}/figures/looks.json has no figure \"{look}\"");
            return FigureArt.Build(look, row, name => Shared($"figures/{name}.svg"));
        }) ?? FigureArt.Placeholder;
    }

    /// <summary>The landscape art/lands/NAME.svg, or the one of this name in lands.json.</summary>
    public static LandArt Land(string name)
    {
        if (lands.TryGetValue(name, out var land)) return land;
        return lands[name] = Try(() =>
        {
            var row = File.Exists(FileOf($"lands/{name}")) ? new LandRow(name) : ReadTable<LandRow>("art/lands/lands.json").GetValueOrDefault(name)
                ?? throw new ArtException($"{folder}/art/lands has neither {name}.svg nor \"{name}\" in lands.json");
            return LandArt.Build(name, row, file => Shared($"art/lands/{file}.svg"));
        }) ?? LandArt.Placeholder;
    }

    /// <summary>Draws the pictures for a window of this scale. Waits for those of the screens; figures and lands follow when they are shown.</summary>
    public static void Rasterise(float pixelsPerUnit)
    {
        Rasteriser.Restart(pixelsPerUnit);
        string art = Path.Combine(folder, "art");
        if (!Directory.Exists(art)) return;
        var paths = Directory.GetDirectories(art).Select(atlas => Path.GetFileName(atlas)!).Where(atlas => atlas != "lands").SelectMany(atlas =>
            Directory.GetFiles(Path.Combine(art, atlas), "*.svg").Select(file => Path.GetFileNameWithoutExtension(file)!)
                .Concat(Try(() => List(atlas))?.Keys.ToArray() ?? []).Select(name => $"{atlas}/{name}"));
        Rasteriser.DrawAll(paths.ToArray(), Sprite);
    }

    internal static void Log(string message)
    {
        lock (sprites) log(message);
    }

    static Svg Load(string path) => Try(() => Row(path) is { } row && !File.Exists(FileOf(path))
        ? Shared($"art/{row.Glyph}.svg").Recoloured(row.Colours)
        : Svg.Load(FileOf(path))) ?? Svg.Placeholder;

    static Svg Shared(string file) => files.GetOrAdd(file, static file => Svg.Load(Path.Combine(folder, file)));

    static string FileOf(string path) => Path.Combine(folder, "art", path + ".svg");

    static SpriteRow? Row(string path) => List(Path.GetDirectoryName(path)!).GetValueOrDefault(Path.GetFileName(path));

    static Dictionary<string, SpriteRow> List(string atlas) => lists.GetOrAdd(atlas, static atlas =>
        File.Exists(Path.Combine(folder, "art", atlas, "sprites.json")) ? ReadTable<SpriteRow>($"art/{atlas}/sprites.json") : []);

    // A table of named rows. Texts between them are remarks.
    static Dictionary<string, T> ReadTable<T>(string name)
    {
        string file = Path.Combine(folder, name), text = File.ReadAllText(file), row = "";
        try
        {
            var table = new Dictionary<string, T>();
            foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text)!)
            {
                row = key;
                if (value.ValueKind != JsonValueKind.String) table.Add(key, value.Deserialize<T>(strict)!);
            }
            return table;
        }
        catch (JsonException error)
        {
            int line = row == "" ? (int)(error.LineNumber ?? 0) : text.AsSpan(0, text.IndexOf($"\"{row}\"", StringComparison.Ordinal)).Count('\n');
            throw new ArtException($"{file}, row {line + 1}, column {error.BytePositionInLine + 1}: {error.Message}");
        }
    }

    static T? Try<T>(Func<T> read) where T : class?
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is ArtException or IOException or UnauthorizedAccessException)
        {
            Log(error.Message);
            return null;
        }
    }
}
