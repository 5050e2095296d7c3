using Collectibles;

namespace Pet;

/// <summary>A pet among others.</summary>
public sealed class PetElement() : CollectibleCell(PlayerService.PetService.Pets, new Vector2(172, 208));
