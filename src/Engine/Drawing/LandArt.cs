namespace Engine;

/// <summary>A landscape of layers, from back to front.</summary>
public sealed record LandArt(IReadOnlyList<LandLayer> Layers)
{
    /// <summary>Whether all layers are drawn. Asking starts the drawing in the background, so ask before the land comes into view.</summary>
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

    internal static LandArt Placeholder => new([new LandLayer("sky", 0, false, new Sprite("placeholder", () => Svg.Placeholder))]);

    internal static LandArt Build(string name, Func<Svg> read) => new([.. read().Groups.Select(group =>
    {
        string id = (string)group.Attribute("id")!;
        float speed = read().Numbers(group, "data-speed", 1)[0];
        Svg Layer() => Art.Try(() => read().Only(id)) ?? Svg.Placeholder;
        return new LandLayer(id, speed, Svg.IsOnce(group), new Sprite($"lands/{name}#{id}", Layer, SpriteKind.Land));
    })]);
}

/// <param name="Speed">Speed on the screen: 0 stands still, 1 moves with the ground.</param>
/// <param name="IsOnce">Whether the layer is drawn only once, however wide the view is.</param>
public sealed record LandLayer(string Name, float Speed, bool IsOnce, Sprite Sprite);
