using Collectibles;

namespace Pet;

public static class PetConstant
{
    /// <summary>Pet id of an empty slot.</summary>
    public const int PET_NONE = CollectibleKind.None;
    public const int PET_SLOT_NUMBER = 5;
    /// <summary>Slot of the pet that fights. The pets in the other slots lend it their strength.</summary>
    public const int PET_SLOT_LEADER = 1;
}
