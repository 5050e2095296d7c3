namespace UI;

/// <summary>
/// The ways to the features. Each wing enters its own in its Wiring.cs, and whoever wants to lead the player there names the direction:
/// <code>
/// PlayerService.DirectionService.Add(DirectionType.pet, new Way().ToTab(SheetType.sheet_pet));
/// PlayerService.DirectionService.GotoFeature(DirectionType.pet, petId);
/// </code>
/// </summary>
public sealed class DirectionService
{
    readonly Dictionary<DirectionType, Way> _ways = [];

    public void Add(DirectionType direction, Way way) => _ways.Enter(direction, way, "way to");

    /// <summary>Some wing has the way, be it open or not: only then is it offered.</summary>
    public bool Has(DirectionType direction) => _ways.ContainsKey(direction);

    /// <param name="targetId">What to show there; -1 for nothing in particular.</param>
    public void GotoFeature(DirectionType direction, int targetId = -1) => _ways.GetValueOrDefault(direction)?.Go(targetId);
}
