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

    internal const string File = "tables/stalls.json";

    /// <summary>By the ids of the packs.</summary>
    internal static Dictionary<string, StallLook> ReadAll() => ContentFile.Read<Dictionary<string, StallLook>>(File);

    internal void StandBehind(Stall stall)
    {
        if (Behind.Contains('/')) stall.AddAttraction(Art.Sprite(Behind), Size, Up);
        else stall.AddAttraction(Behind, Size, Up);
    }

    /// <param name="id">Of the pack.</param>
    internal void Check(TableCheck check, string id)
    {
        check.In(File);
        check.Sprite(id, $"lands/{Awning}");
        if (Behind.Contains('/')) check.Sprite(id, Behind);
        foreach (var (name, more) in Improves)
        {
            check.Text(id, name);
            check.Text(id, more);
        }
    }
}
