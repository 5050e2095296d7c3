using System.Numerics;

namespace Engine;

/// <summary>The drawings of one figure, in units with y up. The figure stands on the origin.</summary>
public sealed class FigureArt
{
    const float Margin = 80;

    readonly Dictionary<string, Motion> _motions = [];

    /// <summary>The parts in drawing order.</summary>
    public required IReadOnlyList<FigurePart> Parts { get; init; }

    public required Sprite Shadow { get; init; }

    /// <summary>Indices of the <see cref="Parts"/>, parents first.</summary>
    internal int[] FromRoot => field ??= [.. Enumerable.Range(0, Parts.Count).OrderBy(Depth)];

    int Depth(int part) => Parts[part].Parent < 0 ? 0 : 1 + Depth(Parts[part].Parent);

    /// <summary>The origin, measured from the lower left corner of the drawing.</summary>
    public required Vector2 Ground { get; init; }

    /// <summary>Factors for the width and height of the part "body" and the parts that hang on it.</summary>
    public required Vector2 Stretch { get; init; }

    public required float Scale { get; init; }

    /// <summary>Name of the body plan, and of the file with the body.</summary>
    public required string Plan { get; init; }

    /// <summary>The figure's own animations, by the names of those that they replace.</summary>
    Dictionary<string, string> Own { get; init; } = [];

    internal Motion Motion(string animation)
    {
        if (_motions.TryGetValue(animation, out var known)) return known;
        var plan = FigurePlan.Of(Plan);
        return _motions[animation] = new Motion(animation, plan.Find(Own.GetValueOrDefault(animation, animation)), plan,
            Parts.Select(part => part.Name).Append("root"));
    }

    internal static FigureArt Placeholder => new()
    {
        Parts = [new FigurePart("body", -1, default,
            new Sprite("placeholder", () => Svg.Placeholder, SpriteKind.Moving), new Rect(-48, 0, 96, 96))],
        Shadow = ShadowOf(1),
        Ground = new Vector2(48, 0),
        Stretch = Vector2.One,
        Scale = 1,
        Plan = ""
    };

    // The shadow lies on the same sheet as the figure's parts, so that one call draws them all.
    static Sprite ShadowOf(float scale) => new("fx/shadow", () => Art.Sprite("fx/shadow").Svg, SpriteKind.Moving, scale);

    internal static FigureArt Build(string look, FigureRow row, Func<string, Svg> load)
    {
        var body = load(row.File);
        string[] hidden = row.Hide ?? [];
        var ids = body.Groups.Select(group => (string)group.Attribute("id")!).ToList();
        if (hidden.Concat(row.Swap?.Keys.ToArray() ?? []).Except(ids).FirstOrDefault() is { } unknown)
            throw new ArtException($"looks.json: \"{look}\" changes \"{unknown}\", but {row.File}.svg has only {string.Join(", ", ids)}");
        if (row.Own?.Values.FirstOrDefault(own => !FigurePlan.Of(row.File).Has(own)) is { } missing)
            throw new ArtException($"looks.json: \"{look}\" uses the animation \"{missing}\", which animations.json lacks for {row.File}");
        float[] ground = body.Numbers(body.Root, "data-ground", 2);
        Vector2 Place(float x, float y) => new(x - ground[0], ground[1] - y);
        var parts = new List<FigurePart>();
        foreach (var group in body.Groups)
        {
            string name = (string)group.Attribute("id")!, parent = (string?)group.Attribute("data-parent") ?? "";
            if (parent != "" && !ids.Contains(parent))
                throw new ArtException($"{row.File}.svg: \"{name}\" has an unknown data-parent \"{parent}\"");
            float[] pivot = body.Numbers(group, "data-pivot", 2);
            string[] source = row.Swap?.GetValueOrDefault(name)?.Split('#') ?? [row.File, name];
            if (source.Length != 2)
                throw new ArtException($"looks.json: \"{look}\" swaps \"{name}\" for \"{source[0]}\", which must look like FILE#PART");
            // A hidden part still moves the parts that hang on it. The margin is for the light of lanterns.
            Svg Read() => (hidden.Contains(name) ? Svg.Nothing : load(source[0]).Only(source[1]).Recoloured(row.Colours)).Widened(Margin);
            var size = Read().Size;
            parts.Add(new FigurePart(name, ids.IndexOf(parent), Place(pivot[0], pivot[1]),
                new Sprite($"{source[0]}#{source[1]}", () => Art.Try(Read) ?? Svg.Placeholder, SpriteKind.Moving, row.Scale),
                new Rect(-ground[0] - Margin, ground[1] + Margin - size.Y, size.X, size.Y)));
        }
        var shadow = ShadowOf(row.Scale);
        Sprite.Unite([.. parts.Select(part => part.Sprite), shadow]);
        Sprite.Unite([.. parts.Where(part => part.Name != "glow").Select(part => part.Sprite.White)]);
        return new FigureArt
        {
            Parts = parts,
            Shadow = shadow,
            Ground = new Vector2(ground[0], body.Size.Y - ground[1]),
            Stretch = row.Stretch is [var x, var y] ? new Vector2(x, y) : Vector2.One,
            Scale = row.Scale,
            Plan = row.File,
            Own = row.Own ?? []
        };
    }
}

/// <param name="Parent">Index of the part with which this one moves; -1 if there is none.</param>
/// <param name="Pivot">The joint about which the part turns.</param>
/// <param name="Place">Box of the drawing in the rest pose, with its empty edges.</param>
public sealed record FigurePart(string Name, int Parent, Vector2 Pivot, Sprite Sprite, Rect Place);

/// <summary>A line of figures/looks.json.</summary>
sealed record FigureRow(string File, Dictionary<string, string>? Swap = null, string[]? Hide = null,
    Dictionary<string, string>? Colours = null, float[]? Stretch = null, float Scale = 1, Dictionary<string, string>? Own = null);
