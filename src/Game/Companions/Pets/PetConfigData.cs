/*
 * Holds each pet's kinds and its battle stats by level. Compute builds the table from the curves,
 * and PetService reads it, multiplying the attack share by the hero's attack. Check reports pets
 * that lack a story text, kinds or a fighter template.
 */
using System.Globalization;
using Collectibles;

namespace Pet;

/// <summary>Kinds and battle stats of all pets.</summary>
public sealed class PetConfigData() : CollectibleTable(ResourceType.pet, "pet")
{
    readonly Dictionary<int, PetCsv> _pets = [];

    /// <param name="Stats">The stats in battle. The attack is a share of the hero's.</param>
    readonly record struct PetCsv(PetType[] Types, StatGrowth[] Stats);

    /// <summary>The member "pets" of curves.json.</summary>
    internal new sealed record Numbers(
        int PerRarity, Curve Owned, float OwnedPerLevel, Curve Attack, float AttackPerLevel, Curve Speed, List<Row> Rows)
        : CollectibleTable.Numbers([Rows.Min(row => row.Id), Rows.Max(row => row.Id)], PerRarity, Owned, OwnedPerLevel);

    internal sealed record Row(int Id, PetType[] Types);

    internal static PetConfigData Compute(Numbers pets, Curve copies)
    {
        var table = new PetConfigData();
        table.Fill(pets, copies, StatType.attack);
        foreach (var row in pets.Rows)
        {
            // Curves are read by place, counted from 1 at the lowest id: if that is 101, pet 105
            // has place 5. Changing the lowest id therefore shifts the stats of all pets.
            int place = row.Id - pets.Ids[0] + 1;
            float attack = (float)pets.Attack.At(place);
            // Attack grows per level by a fixed part of its base value, while attack speed has a
            // growth of 0.
            table._pets[row.Id] = new PetCsv(row.Types,
            [
                new StatGrowth(StatType.attack, attack, attack * pets.AttackPerLevel),
                new StatGrowth(StatType.attack_speed, (float)pets.Speed.At(place), 0),
            ]);
        }
        return table;
    }

    /// <summary>The kinds of a pet, the main one first.</summary>
    public IReadOnlyList<PetType> GetPetType(int petId) => _pets.TryGetValue(petId, out var pet) ? pet.Types : [PetType.none];

    /// <summary>
    /// A pet of two kinds is found under both.
    /// </summary>
    public IEnumerable<int> GetPetIdByType(PetType type) => Ids.Where(id => GetPetType(id).Contains(type));

    /// <summary>
    /// An unknown id gives empty stats instead of an exception, as GetPetType gives PetType.none.
    /// </summary>
    public Stats GetPetGameplayStat(int petId, int level) => _pets.TryGetValue(petId, out var pet) ? pet.Stats.ToStats(level) : new Stats();

    public static string StoryKey(int petId) => string.Create(CultureInfo.InvariantCulture, $"pet_info_{petId}");

    public override void Check(TableCheck check)
    {
        base.Check(check);
        foreach (int id in Ids)
        {
            check.Text("pets.rows", StoryKey(id));
            check.Require(_pets.TryGetValue(id, out var pet) && pet.Types.Length > 0, "pets.rows", $"there is no row with types for the id {id}");
            check.Require(Templates.Has(GameplayConstant.Pet(id)), "pets.rows", $"there is no fighter template for the id {id}");
        }
    }
}
