namespace Engine;

/// <summary>A landscape of layers, back to front, each repeated at its width.</summary>
public sealed record LandArt(string Name, IReadOnlyList<LandLayer> Layers);

/// <param name="Speed">0 stands still, 1 moves with the ground.</param>
public sealed record LandLayer(string Name, float Speed, Sprite Sprite);
