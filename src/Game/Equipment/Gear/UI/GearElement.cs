using Collectibles;

namespace Gear;

/// <summary>A weapon or an armor among others.</summary>
public sealed class GearElement(GearKind kind) : CollectibleCell(kind, new Vector2(172, 208));
