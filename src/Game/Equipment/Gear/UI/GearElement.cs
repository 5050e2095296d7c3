using Collectibles;

namespace Gear;

/// <summary>The cell of a weapon or a piece of armour in a list.</summary>
public sealed class GearElement(GearKind kind) : CollectibleCell(kind, new Vector2(172, 208));
