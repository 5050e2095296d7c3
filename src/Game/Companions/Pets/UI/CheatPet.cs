/*
 * Binds the shared collectible cheat panel to the player's pets.
 */
namespace Pet;

public sealed class CheatPet() : CheatCollectible("Pets", PlayerService.PetService.Pets);
