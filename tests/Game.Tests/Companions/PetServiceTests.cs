/*
 * Checks the rules behind pets: their strength, the effects on them, the slots and the stored
 * form. Strength is measured as a share of the hero's attack, so the numbers hold whatever that
 * attack is. The constructor opens the gates and writes the pet messages into _heard, from which
 * tests read what was announced and in which order. Tests clear that list after their setup when
 * earlier messages would blur the result.
 */
using System.Text.Json;
using Collectibles;
using Pet;
using VelFirebase.VelFirebaseFirestore;
using static Effects.CalculationType;

namespace Companions;

public sealed class PetServiceTests : GameTest
{
    readonly List<string> _heard = [];

    public PetServiceTests()
    {
        Gates.OpenAll();
        this.Sub<int>(MessageId.pet_equipped, slot => _heard.Add($"{slot} taken"));
        this.Sub<int>(MessageId.pet_un_equipped, slot => _heard.Add($"{slot} left"));
        this.Sub(MessageId.pet_stat_change, () => _heard.Add("stats"));
    }

    static PetService Service => PlayerService.PetService;
    static CollectibleKind Pets => Service.Pets;
    static double HeroAttack => PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();

    static void Own(int petId, int level)
    {
        ResourceService.Add(new ResourceItem(ResourceType.pet, petId, 1), EarnSource.mail, null, ResourceFromType.normal);
        // The level is written straight into the save, which works only after the line above has
        // created the entry.
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerPetCollection>().GetSnapshot()!.PetOwned[petId].Level = level;
    }

    static void SetEffects(params EffectData[] effects)
    {
        // The effects are read through the delegate on a reload, so without the next line the
        // stats would stay as they were.
        EffectSources.Add(EffectSource.booster, () => effects);
        PlayerService.EffectService.ReloadEffects();
    }

    static EffectData Change(EffectType type, float value, int targetId) =>
        new(type, value, multiply_add, EffectTarget.hero, effectTargetId: targetId);

    /// <summary>Attack as a share of the hero's, and attack speed.</summary>
    static (double Attack, double Speed) Strength(int petId)
    {
        var stats = Service.GetPetGameplayStat(petId);
        return (Math.Round(stats.GetStat(StatType.attack).GetValueInDouble() / HeroAttack, 4), Math.Round(stats.GetAttackSpeed(), 4));
    }

    [Fact]
    public void A_pet_strikes_with_a_share_of_the_heros_attack_that_grows_with_its_level()
    {
        // Pet 101 is not owned yet and still has the strength of level 1. Two more levels raise
        // its share from 0.25 to 0.255.
        Assert.Equal((0.25, 1), Strength(101));
        Own(101, 3);
        Own(103, 1);
        Assert.Equal((0.255, 1), Strength(101));
        Assert.Equal((0.35, 1.06), Strength(103));

        _heard.Clear();
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 50);
        Assert.Contains("stats", _heard);
        // The pet's attack grew along with the hero's, so the share is unchanged.
        Assert.Equal((0.35, 1.06), Strength(103));
    }

    [Fact]
    public void Effects_for_a_kind_of_pet_change_only_that_kind()
    {
        // Shares for one stat are added before they multiply. Pet 116 gets 1 + 1 + 0.5 = 2.5 on
        // attack and 1.1 on speed: 1.45 * 1.1 = 1.595.
        SetEffects(Change(EffectType.pet_type_attack_change, 1, (int)PetType.fox), Change(EffectType.pet_type_attack_change, 0.5f, (int)PetType.wolf),
            Change(EffectType.pet_type_attack_speed_change, 1, (int)PetType.owl), Change(EffectType.pet_stat_change, 0.1f, (int)StatType.attack_speed));
        Assert.Contains("stats", _heard);
        // Aurora Fox counts as a fox and as a wolf, Velvet Owl as an owl.
        Assert.Equal((2.5, 1.595), Strength(116));
        // The fox and wolf effects pass the owl by, so its attack stays at 0.9. Its speed is 1.39
        // * (1 + 1 + 0.1) = 2.919.
        Assert.Equal((0.9, 2.919), Strength(114));
    }

    [Fact]
    public void The_teams_attack_is_the_sum_and_its_speed_the_average_weighted_by_attack()
    {
        // An empty team has to give zeros, although the average would divide by an attack of zero.
        Assert.Equal((BigNumber.Zero, 0), Service.GetTeamStats());
        foreach (int id in new[] { 101, 111, 120 }) Own(id, 1);
        Pets.Places.Equip(101, 2);
        Pets.Places.Equip(111, 4);
        var (attack, speed) = Service.GetTeamStats();
        Assert.Equal(0.25 + 0.75, attack.GetValueInDouble() / HeroAttack, 3);
        // Pet 120 is owned but not placed, so it counts for nothing. The weights 0.25 and 0.75 add
        // up to 1, so the sum is already the average: 1.225.
        Assert.Equal(0.25 * 1 + 0.75 * 1.3, speed, 3);
        // Two pets give three kinds because a pet can belong to more than one. Sorting makes the
        // check independent of the dictionary's order.
        Assert.Equal([(PetType.owl, 1), (PetType.crow, 1), (PetType.wolf, 1)],
            Service.GetEquippedPetTypeByNumber().Select(type => (type.Key, type.Value)).Order());
    }

    [Fact]
    public void The_best_pets_fill_the_open_places_and_each_change_is_announced()
    {
        foreach (int id in new[] { 101, 111, 120 }) Own(id, 1);
        Pets.Places.Equip(101, 5);
        _heard.Clear();
        Pets.Places.QuickEquip();
        Pets.Places.UnEquip(111);
        Assert.Equal([120, -1, 101, -1, -1], Pets.Places.Held.Values);
        // Pet 101 first leaves slot 5, then the slots fill from the first with 120, 111 and 101.
        // Removing 111 leaves a gap; the pets behind it do not move up.
        Assert.Equal(["5 left", "1 taken", "2 taken", "3 taken", "2 left"], _heard.Where(message => message != "stats"));
    }

    [Theory]
    [InlineData("""{"1":{"PetSlot":1,"PetId":-1},"2":{"PetSlot":2,"PetId":103},"3":{"PetSlot":3,"PetId":101},"4":{"PetSlot":4,"PetId":-1},"5":{"PetSlot":5,"PetId":-1}}""", -1, 103, -1, -1, -1)]
    [InlineData("""{"1":{"PetSlot":1,"PetId":103},"2":{"PetSlot":2,"PetId":-1}}""", -1, -1, -1, -1, -1)]
    public void Pets_keep_their_stored_names(string slots, params int[] expected)
    {
        const string owned = """{"103":{"PetType":103,"Number":7,"Level":5}}""";
        var stored = JsonSerializer.Deserialize<PlayerPetCollection>($$"""{"PetOwned":{{owned}},"PetSlots":{{slots}}}""", SaveJson.Options)!;
        // In the first case 101 is not owned and loses its slot, while 103 keeps its own. In the
        // second the stored slots are incomplete, so five free ones replace them, even though 103
        // is owned.
        Mending.Mend(stored);
        Assert.Equal(owned, Write(stored.PetOwned));
        Assert.Equal(expected, stored.PetSlots.Values.Select(slot => slot.PetId));
        var document = FirestoreUtils.ToDocument(stored);
        // The cloud document uses other names than the local save for the same fields, and both
        // must stay readable.
        Assert.Equal("""{"103":{"type":103,"number":7,"level":5}}""", Write(document["pet_owned"]));
        // Only the start is compared, because slot 2 differs between the two cases.
        Assert.StartsWith("""{"1":{"slot":1,"pet_id":-1},"2":{""", Write(document["pet_slot"]));

        static string Write(object? part) => JsonSerializer.Serialize(part, SaveJson.Options);
    }
}
