namespace Engine;

/// <summary>A landscape of layers, back to front; each repeats at its own width.</summary>
public sealed record LandArt(string Name, IReadOnlyList<LandLayer> Layers)
{
    /// <summary>Whether all of it can be shown. Asking starts the drawing in the background, so ask before it comes into view.</summary>
    public bool IsReady
    {
        get
        {
            if (!Rasteriser.IsNeeded) return true;
            bool isReady = true;
            foreach (var layer in Layers) isReady &= layer.Sprite.Rasters.Prepare();
            return isReady;
        }
    }

    internal static LandArt Placeholder => new("placeholder", [new LandLayer("sky", 0, new Sprite("placeholder", () => Svg.Placeholder))]);

    internal static LandArt Build(string name, Svg land) => new(name, [.. land.Groups.Select(group =>
    {
        string id = (string)group.Attribute("id")!;
        var layer = land.Only(id);
        return new LandLayer(id, land.Numbers(group, "data-speed", 1)[0], new Sprite($"lands/{name}#{id}", () => layer, SpriteKind.Land));
    })]);
}

/// <param name="Speed">0 stands still, 1 moves with the ground.</param>
public sealed record LandLayer(string Name, float Speed, Sprite Sprite);
