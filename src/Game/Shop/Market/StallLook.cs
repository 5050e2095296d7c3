namespace Shop;

/// <summary>Look of a pack's stall in the market, from content/tables/stalls.json.</summary>
/// <param name="Awning">Drawing of the stall in art/lands, such as "stall-hero", or "booth-daily" for a small one.</param>
/// <param name="Behind">What stands behind the counter: a figure such as "Pet112", or a picture such as "icons/gift".</param>
/// <param name="Size">Factor for the size of <paramref name="Behind"/>.</param>
/// <param name="Up">Distance of <paramref name="Behind"/> above the counter.</param>
public sealed record StallLook(string Awning, string Behind = "", float Size = 1, float Up = 0)
{
    /// <summary>The pack's lasting improvements: the text key of each name, with that of its explanation.</summary>
    public Dictionary<string, string> Improves { get; init; } = [];

    internal const string File = "tables/stalls.json";

    /// <summary>Reads all looks, by the ids of their packs.</summary>
    internal static Dictionary<string, StallLook> ReadAll() => ContentFile.Read<Dictionary<string, StallLook>>(File);

    internal void StandBehind(Stall stall)
    {
        if (Behind.Contains('/')) stall.AddAttraction(Art.Sprite(Behind), Size, Up);
        else stall.AddAttraction(Behind, Size, Up);
    }

    /// <param name="id">Id of the pack.</param>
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
