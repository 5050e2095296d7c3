namespace UI;

/// <summary>
/// The ways to the features. Each wing registers its own in its Wiring.cs, and any code can then lead the player there:
/// <code>
/// PlayerService.DirectionService.Add(DirectionType.pet, new Way().ToTab(SheetType.sheet_pet));
/// PlayerService.DirectionService.GotoFeature(DirectionType.pet, petId);
/// </code>
/// </summary>
public sealed class DirectionService
{
    readonly Dictionary<DirectionType, Way> _ways = [];

    public void Add(DirectionType direction, Way way) => _ways.Register(direction, way, "way to");

    /// <summary>Whether a wing has registered this way, even if its feature is still locked.</summary>
    public bool Has(DirectionType direction) => _ways.ContainsKey(direction);

    /// <inheritdoc cref="Way.IsOpen"/>
    public bool IsOpen(DirectionType direction) => _ways.GetValueOrDefault(direction) is { IsOpen: true };

    /// <param name="targetId">Id of the item to show; -1 for none.</param>
    public void GotoFeature(DirectionType direction, int targetId = -1) => _ways.GetValueOrDefault(direction)?.Go(targetId);
}
