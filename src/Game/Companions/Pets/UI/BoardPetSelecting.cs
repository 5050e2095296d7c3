using Collectibles;

namespace Pet;

/// <summary>Shows the pet for which the player is choosing a place.</summary>
public sealed class BoardPetSelecting : PlacingBoard
{
    public BoardPetSelecting() : this(new FigureImage(GameplayConstant.Pet(101)) { Zoom = 1.4f }.Sized(10, 10)) { }

    BoardPetSelecting(FigureImage pet) : base(PlayerService.PetService.Pets, pet, id => pet.Puppet.Look = GameplayConstant.Pet(id)) { }
}
