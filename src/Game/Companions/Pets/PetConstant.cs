using Collectibles;

namespace Pet;

public static class PetConstant
{
    /// <summary>The pet of an empty slot.</summary>
    public const int PET_NONE = CollectibleKind.None;
    public const int PET_SLOT_NUMBER = 5;
    /// <summary>Who is here fights; the others lend their strength.</summary>
    public const int PET_SLOT_LEADER = 1;
}
