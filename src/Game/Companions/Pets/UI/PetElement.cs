/*
 * Gives the shared collectible cell the player's pets and a fixed size.
 */
using Collectibles;

namespace Pet;

public sealed class PetElement() : CollectibleCell(PlayerService.PetService.Pets, new Vector2(172, 208));
