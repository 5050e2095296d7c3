using Collectibles;

namespace Pet;

/// <summary>The cell of a pet in a list.</summary>
public sealed class PetElement() : CollectibleCell(PlayerService.PetService.Pets, new Vector2(172, 208));
