/*
 * Checks how owned and worn weapons and armour change the hero's stats, how the best piece is
 * chosen, and how gear is stored and replaced. Most tests read a stat, act through a GearKind and
 * compare the new value as a ratio to the old one. Weapons and Armors are looked up anew at each
 * use, from the same player state that the save service holds. Own writes straight into that state
 * where a test needs a certain level.
 */
using System.Text.Json;
using Gear;
using VelFirebase.VelFirebaseFirestore;

namespace Equipment;

public sealed class GearServiceTests : GameTest
{
    public GearServiceTests() => Gates.OpenAll();

    static GearKind Weapons => PlayerService.GearService.Weapons;
    static GearKind Armors => PlayerService.GearService.Armors;

    static double Stat(StatType type) => PlayerService.PlayerStatsService.GetPlayerStat(type).GetValueInDouble();

    /// <summary>
    /// Earning zero copies creates the entry that the next line looks up. Level and number are then
    /// set directly, without a message, so a test that compares stats must publish one itself.
    /// </summary>
    static void Own(int weaponId, int level, int copies)
    {
        Weapons.Earn(weaponId, 0);
        var owned = Singleton.Of<PlayerSaveLoadService>().GearCollection.GetSnapshot()!.WeaponOwned[weaponId];
        (owned.Level, owned.Number) = (level, copies);
    }

    [Fact]
    public void Owned_and_worn_gear_makes_the_hero_stronger_at_once()
    {
        var (attack, health) = (Stat(StatType.attack), Stat(StatType.health));
        ResourceService.Add(new ResourceItem(ResourceType.gear_weapon, 102, 3), EarnSource.mail, null, ResourceFromType.normal);
        // The share for owning and the share for wearing are separate factors: 1.0146 × 1.2912 is
        // about 1.310.
        Assert.Equal(attack * 1.0146, Stat(StatType.attack), 3);
        Weapons.Places.Equip(102, GearKind.Place);
        Assert.Equal(attack * 1.0146 * 1.2912, Stat(StatType.attack), 3);
        Weapons.Enhance(102);
        // One enhancement raises the owned share by 2% and the worn share by 3.5%, which gives
        // about 1.0149 × 1.3014 = 1.3208.
        Assert.Equal(attack * (1 + 0.0146 * 1.02) * (1 + 0.2912 * 1.035), Stat(StatType.attack), 3);

        Armors.Earn(101, 1);
        Armors.Places.QuickEquip();
        Assert.Equal(health * 1.004 * 1.45, Stat(StatType.health), 3);
    }

    [Fact]
    public void Gear_gives_all_it_promises_even_beside_large_bonuses()
    {
        // This bonus is large so that gear shares merely added to it would give a far smaller
        // ratio than the gear promises.
        EffectData[] much = [.. new[] { StatType.attack, StatType.health }.Select(stat =>
            new EffectData(EffectType.stat_change, 30, CalculationType.multiply_add, EffectTarget.hero, effectTargetId: (int)stat))];
        EffectSources.Add(EffectSource.mastery, () => much);
        PlayerService.EffectService.ReloadEffects();
        foreach (var kind in new[] { Weapons, Armors })
        {
            double before = Stat(kind.Gear.Stat);
            for (int id = 101; id <= 120; id++) kind.Earn(id, 1);
            Assert.Equal(1 + kind.GetAllOwnedStats().GetStat(kind.Gear.Stat).GetValueInDouble(), Stat(kind.Gear.Stat) / before, 3);
            // Measured again after earning, so that the worn share is tested apart from the owned
            // one.
            before = Stat(kind.Gear.Stat);
            kind.Places.QuickEquip();
            // Quick equip is expected to pick 120, the last piece earned.
            Assert.Equal(1 + kind.GetWornStats(120).GetStat(kind.Gear.Stat).GetValueInDouble(), Stat(kind.Gear.Stat) / before, 3);
        }
    }

    [Fact]
    public void A_fused_piece_counts_at_once()
    {
        Own(101, 100, 5);
        // Makes the stats take in level 100 before they are read; otherwise the later rise could
        // come from that level instead of the new piece.
        this.Pub(MessageId.gear_weapon_enhanced);
        double before = Stat(StatType.attack);
        Assert.Equal("gear_weapon_102", Weapons.Fuse(101).Reward!.GetKeyCheckSame());
        Assert.True(Stat(StatType.attack) > before);
        // The fused weapon stays owned, and at level 100 it still ranks before the new 102.
        Assert.Equal([101, 102], Weapons.GetBestFirst());
    }

    [Fact]
    public void The_best_weapon_is_the_one_that_helps_most_now_not_the_rarest()
    {
        Own(105, 1, 0);
        Own(101, 60, 0);
        Own(109, 1, 0);
        // At level 60, weapon 101 beats 105 and 109 at level 1. Once 109 is also at level 60, it
        // wins.
        Assert.Equal([101], Weapons.Places.BestUnequipped);
        Weapons.Places.QuickEquip();
        Assert.Equal(101, Weapons.Worn);
        Own(109, 60, 0);
        Assert.Equal([109], Weapons.Places.BestUnequipped);
    }

    [Fact]
    public void Gear_keeps_its_stored_names_and_another_record_replaces_all_of_it_at_once()
    {
        foreach (var kind in new[] { Weapons, Armors })
        {
            kind.Earn(101, 1);
            kind.Places.QuickEquip();
            // One effect comes from owning and one from wearing.
            Assert.Equal(2, kind.Effects.Count());
        }
        const string owned = """{"103":{"GearType":103,"Number":7,"Level":5}}""";
        var stored = JsonSerializer.Deserialize<PlayerGearCollection>(
            $$"""{"WeaponOwned":{{owned}},"WeaponEquipped":103}""", SaveJson.Options)!;
        var document = FirestoreUtils.ToDocument(stored);
        // The stored names differ from the property names, and existing records can be read only
        // while they stay the same.
        Assert.Equal("""{"103":{"type":103,"number":7,"level":5}}""", JsonSerializer.Serialize(document["weapon_owned"], SaveJson.Options));
        Assert.Equal("103", $"{document["weapon_equipped"]}");

        // At the first message, weapons and armour are already those of the new record.
        var heard = new List<string>();
        // Distinct avoids subscribing twice to a message that both kinds share. The highest
        // priority lets Hear look before listeners of lower priority have run.
        foreach (var message in Weapons.Changes.Concat(Armors.Changes).Distinct())
            this.Sub(message, Hear, MessagePriority.HIGHEST);
        Singleton.Of<PlayerSaveLoadService>().GearCollection.SaveData(stored);
        this.Pub(MessageId.select_snapshot_finish, true);
        // Weapon 103 is worn with two effects, while armour has nothing worn (-1) and no effects.
        // Distinct allows several messages, but all must have met this same state.
        Assert.Equal(["103 2, -1 0"], heard.Distinct());

        void Hear() => heard.Add($"{Weapons.Worn} {Weapons.Effects.Count()}, {Armors.Worn} {Armors.Effects.Count()}");
    }
}
