namespace Engine;

/// <summary>A landscape of layers, back to front; each repeats at its own width.</summary>
public sealed record LandArt(string Name, IReadOnlyList<LandLayer> Layers)
{
    /// <summary>Whether all of it can be shown. Asking starts the drawing in the background, so ask before it comes into view.</summary>
    public bool IsReady
    {
        get
        {
            bool isReady = true;
            foreach (var layer in Layers) isReady &= layer.Sprite.Rasters.Prepare();
            return isReady || !Rasteriser.IsNeeded;
        }
    }

    internal static LandArt Placeholder => new("placeholder", [new LandLayer("sky", 0, new Sprite("placeholder", Svg.Placeholder))]);

    internal static LandArt Build(string name, LandRow row, Func<string, Svg> load)
    {
        var land = load(row.File);
        if (row.Tree != null) land = land.Replaced("tree", load("parts-land").Find(row.Tree));
        land = land.Recoloured(row.Colours);
        return new LandArt(name, [.. land.Groups.Select(group =>
        {
            string id = (string)group.Attribute("id")!;
            return new LandLayer(id, land.Numbers(group, "data-speed", 1)[0], new Sprite($"lands/{name}#{id}", land.Only(id), SpriteKind.Land));
        })]);
    }
}

/// <param name="Speed">0 stands still, 1 moves with the ground.</param>
public sealed record LandLayer(string Name, float Speed, Sprite Sprite);

/// <summary>A line of art/lands/lands.json.</summary>
internal sealed record LandRow(string File, string? Tree = null, Dictionary<string, string>? Colours = null);
