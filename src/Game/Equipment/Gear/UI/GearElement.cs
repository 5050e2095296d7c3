/*
 * The general collectible cell, tied to a gear kind and sized 172 by 208.
 */
using Collectibles;

namespace Gear;

public sealed class GearElement(GearKind kind) : CollectibleCell(kind, new Vector2(172, 208));
