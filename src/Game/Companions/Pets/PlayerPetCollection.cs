using System.Text.Json.Serialization;
using Collectibles;

namespace Pet;

/// <summary>Names of the pets' data in the cloud.</summary>
public static class PetTag
{
    public const string PET_OWNED = "pet_owned";
    public const string PET_SLOT = "pet_slot";
    public const string TYPE = "type";
    public const string SLOT = "slot";
    public const string PET_ID = "pet_id";
}

public sealed class PlayerPet : CollectibleItem
{
    /// <summary>The pet's id, not its kind. Can't be renamed, since saved games contain the name.</summary>
    [CloudField(PetTag.TYPE), CloudKey]
    public int PetType { get; set; }

    [JsonIgnore]
    public override int Id { get => PetType; set => PetType = value; }
}

/// <summary>A slot for a pet that the player takes along.</summary>
public sealed class PlayerPetSlot
{
    [CloudField(PetTag.SLOT), CloudKey]
    public int PetSlot { get; set; }

    [CloudField(PetTag.PET_ID)]
    public int PetId { get; set; } = PetConstant.PET_NONE;
}

public sealed class PlayerPetCollection : BasePlayerComponent
{
    [CloudField(PetTag.PET_OWNED)]
    public Dictionary<int, PlayerPet> PetOwned { get; set; } = [];

    /// <summary>All slots by their numbers, even the empty ones.</summary>
    [CloudField(PetTag.PET_SLOT)]
    public Dictionary<int, PlayerPetSlot> PetSlots { get; set; } = MakeSlots();

    static IEnumerable<int> AllSlots => Enumerable.Range(1, PetConstant.PET_SLOT_NUMBER);

    static Dictionary<int, PlayerPetSlot> MakeSlots() => AllSlots.ToDictionary(slot => slot, slot => new PlayerPetSlot { PetSlot = slot });

    protected override void Mend()
    {
        Singleton.Of<LoadResourceService>().LoadCsv<PetConfigData>().Mend(PetOwned);
        if (!PetSlots.Keys.ToHashSet().SetEquals(AllSlots)) PetSlots = MakeSlots();
        foreach (var slot in PetSlots.Values.Where(slot => !PetOwned.ContainsKey(slot.PetId))) slot.PetId = PetConstant.PET_NONE;
    }
}
