namespace Shop;

/// <summary>How the stall of a pack looks. All of them stand in content/tables/stalls.json.</summary>
/// <param name="Awning">The drawing of art/lands: "stall-hero", or one of the small ones: "booth-daily".</param>
/// <param name="Behind">Who stands behind the counter, a figure such as "Pet112", or what, a picture such as "icons/chest".</param>
/// <param name="Size">Of that.</param>
/// <param name="Up">How far it stands above the counter.</param>
public sealed record StallLook(string Awning, string Behind = "", float Size = 1, float Up = 0)
{
    /// <summary>What the pack makes better for good, each with the key of the text that tells more.</summary>
    public Dictionary<string, string> Improves { get; init; } = [];
}
