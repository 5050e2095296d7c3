using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>Finds all drawings by name. Needs no graphics device.</summary>
public static class Art
{
    static readonly ConcurrentDictionary<string, Sprite> s_sprites = [];
    static readonly ConcurrentDictionary<string, Svg> s_files = [];   // files that several drawings are made from
    static readonly ConcurrentDictionary<string, Dictionary<string, SpriteRow>> s_lists = [];
    static readonly Dictionary<string, FigureArt> s_figures = [];
    static readonly Dictionary<string, LandArt> s_lands = [];
    static Dictionary<string, FigureRow>? s_looks;
    static string s_folder = "content";
    static Action<string> s_log = Console.Error.WriteLine;

    /// <summary>A line of sprites.json: a sprite that shows another drawing, perhaps in other colours.</summary>
    sealed record SpriteRow(string Glyph, Dictionary<string, string>? Colours = null);

    /// <summary>Number of times that the drawings have been opened.</summary>
    internal static int Edition { get; private set; }

    /// <summary>Sets the drawings' folder. Another call reads the files again.</summary>
    public static void Open(string contentFolder, Action<string> log) => OpenAhead(contentFolder, log).GetAwaiter().GetResult();

    /// <summary>
    /// Like <see cref="Open"/>, but reads animations and effects in the background. Await the task before you create a figure or an effect.
    /// </summary>
    public static Task OpenAhead(string contentFolder, Action<string> log)
    {
        (s_folder, s_log, s_looks) = (contentFolder, log, null);
        s_files.Clear();
        s_lists.Clear();
        s_figures.Clear();
        s_lands.Clear();
        Edition++;
        string figures = Path.Combine(contentFolder, "figures");
        Rasteriser.Restart();
        return Task.WhenAll(Task.Run(() => FigurePlan.Open(figures, Log)), Task.Run(() => Effect.Open(figures, Log)));
    }

    /// <summary>
    /// The sprite "ui/btn-primary" is art/ui/btn-primary.svg, or else the line "btn-primary" of art/ui/sprites.json. A missing or broken drawing is
    /// logged and shown as a pink box.
    /// </summary>
    public static Sprite Sprite(string path)
    {
        if (!s_sprites.TryGetValue(path, out var sprite)) sprite = AddSprite(path);
        _ = sprite.Svg;   // reports mistakes now, and not only when the sprite is drawn
        return sprite;
    }

    public static bool Has(string path) => File.Exists(FileOf(path)) || Row(path) != null;

    /// <summary>The figure of this name in figures/looks.json.</summary>
    public static FigureArt Figure(string look) =>
        s_figures.TryGetValue(look, out var figure) ? figure : s_figures[look] = LoadFigure(look);

    /// <summary>The landscape art/lands/NAME.svg.</summary>
    public static LandArt Land(string name) => s_lands.TryGetValue(name, out var land) ? land : s_lands[name] = LoadLand(name);

    /// <summary>A sprite as a square bitmap, for example for the window's icon.</summary>
    public static SKBitmap Bitmap(string path, int size)
    {
        var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        var svg = Sprite(path).Svg;
        canvas.Scale(size / Math.Max(svg.Size.X, svg.Size.Y));
        svg.Draw(canvas, null);
        return bitmap;
    }

    /// <summary>Sets the window's scale. From then on, each picture is drawn when it is first needed.</summary>
    public static void Rasterise(float pixelsPerUnit)
    {
        if (Rasteriser.IsNeeded && pixelsPerUnit == Rasteriser.PixelsPerUnit) return;
        Rasteriser.IsNeeded = true;
        Rasteriser.PixelsPerUnit = pixelsPerUnit;
    }

    internal static void Log(string message)
    {
        lock (s_sprites) s_log(message);
    }

    static Sprite AddSprite(string path)
    {
        bool isMoving = path.StartsWith("fx/") || path.StartsWith("fights/");
        return s_sprites.GetOrAdd(path, new Sprite(path, () => Load(path), isMoving ? SpriteKind.Moving : SpriteKind.Screen));
    }

    static Svg Load(string path) => Try(() => !File.Exists(FileOf(path)) && Row(path) is { } row
        ? Shared($"art/{row.Glyph}.svg").Recoloured(row.Colours)
        : Svg.Load(FileOf(path))) ?? Svg.Placeholder;

    static FigureArt LoadFigure(string look)
    {
        var figure = Try(() =>
        {
            s_looks ??= JsonFile.ReadRows<Dictionary<string, FigureRow>>(Path.Combine(s_folder, "figures", "looks.json")).Values.SelectMany(group => group).ToDictionary();
            var row = s_looks.GetValueOrDefault(look) ?? throw new ArtException($"{s_folder}/figures/looks.json has no figure \"{look}\"");
            return FigureArt.Build(look, row, name => Shared($"figures/{name}.svg"));
        }) ?? FigureArt.Placeholder;
        foreach (var part in figure.Parts) part.Sprite.Prepare();
        return figure;
    }

    static LandArt LoadLand(string name)
    {
        var land = Try(() => LandArt.Build(name, () => Shared($"art/lands/{name}.svg"))) ?? LandArt.Placeholder;
        _ = land.IsReady;   // starts drawing the land, since it will be shown soon
        return land;
    }

    static Svg Shared(string file) => s_files.GetOrAdd(file, static file => Svg.Load(Path.Combine(s_folder, file)));

    static string FileOf(string path) => Path.Combine(s_folder, "art", path + ".svg");

    static SpriteRow? Row(string path) => List(Path.GetDirectoryName(path)!).GetValueOrDefault(Path.GetFileName(path));

    static Dictionary<string, SpriteRow> List(string atlas) => s_lists.GetOrAdd(atlas, static atlas =>
        Try(() => JsonFile.ReadRows<SpriteRow>(Path.Combine(s_folder, "art", atlas, "sprites.json"))) ?? []);

    internal static T? Try<T>(Func<T> read) where T : class?
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is ArtException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log(error.Message);
            return null;
        }
    }
}
