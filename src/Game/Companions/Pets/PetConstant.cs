using Collectibles;

namespace Pet;

public static class PetConstant
{
    public const int PET_NONE = CollectibleKind.None;
    public const int PET_SLOT_NUMBER = 5;
    /// <summary>Slot of the pet that fights. Pets in the other slots lend it their strength.</summary>
    public const int PET_SLOT_LEADER = 1;
}
