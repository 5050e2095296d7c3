/*
 * Checks the rules for rings: their effects, wearing, stars, melting, the limit of the box, and
 * the conversion of older saves. Most tests hand a ring to the service through Earn, act on it,
 * and compare the hero's attack or the dust before and after. A ring has forged effects, which the
 * test supplies, and one gift of its own, which the service adds when the ring is earned. Only the
 * worn ring affects the hero.
 */
using Dungeons;
using Ring;

namespace Equipment;

public sealed class RingServiceTests : GameTest
{
    static RingService Rings => PlayerService.RingService;
    static RingConfigData Table => Rings.RingConfigData;
    static int Dust => PlayerService.MoneyService.GetMoney(MoneyType.ring_dust).GetValueInInteger();
    static double Attack => PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();

    /// <summary>
    /// Returns the very object that the service keeps, so a test can change it afterwards, for
    /// example its stars. If the id is already in the box, the service ignores the new ring and the
    /// returned object is not part of it.
    /// </summary>
    static PlayerRing Earn(long id, RarityEnum rarity = RarityEnum.rare, int level = 4, params ReadOnlySpan<EffectDataSave> effects)
    {
        var ring = new PlayerRing { Id = id, Rarity = rarity, Level = level, RingEffects = [.. effects] };
        Rings.OnEarnRing(ring);
        return ring;
    }

    /// <summary>
    /// The effect multiplies on its own: the default value of 0.02 gives a factor of 1.02.
    /// </summary>
    static EffectDataSave Forged(EffectType type, StatType target = StatType.none, float value = 0.02f) => new()
    {
        EffectType = type, EffectTarget = EffectTarget.hero, EffectTargetId = (int)target, EffectValue = value,
        EffectCalculation = CalculationType.multiply_each,
    };

    static void SetDust(int dust) => PlayerService.MoneyService.SetMoney(MoneyType.ring_dust, BigNumber.Normal(dust));

    [Fact]
    public void Forged_effects_are_sorted_and_do_not_include_the_rings_own_gift()
    {
        // The values 1 to 4 serve as names here, so that the order can be read from them after
        // sorting.
        var ring = Earn(1, RarityEnum.rare, level: 3,
            Forged(EffectType.stat_change, StatType.attack, 1), Forged(EffectType.regen_health, value: 2),
            Forged(EffectType.stat_change, StatType.health, 3), Forged(EffectType.stat_change, StatType.attack, 4));

        // Both attack effects come first in their given order, then health, then regeneration. The
        // gift follows as the fifth.
        Assert.Equal([1, 4, 3, 2], ring.RingEffects.Take(4).Select(effect => effect.EffectValue));
        Assert.True(Table.TryGetRingSkillEffectData(RarityEnum.rare, ring.RingSkillId, 3, out var gift));
        Assert.Equal(gift, ring.Gift!.ToEffectData());
        // Forged runs through the sorted effects from back to front and leaves out the gift.
        Assert.Equal([2, 3, 4, 1], ring.Forged.Select(effect => effect.EffectValue));

        // The ring's own gift is recognised even if the same effect was forged.
        gift.effectTarget = EffectTarget.hero;
        // The first effect is now the same as the gift except for its target, which is all that
        // tells them apart.
        ring.RingEffects[0].InitData(gift);
        Assert.Equal((EffectTarget.self, 4), (ring.Gift.EffectTarget, ring.Forged.Count()));

        // A ring is added only once.
        Rings.OnEarnRing(ring);
        Earn(1, RarityEnum.exotic);
        // The fifth effect is the gift. Five, not six, shows that earning the same ring again does
        // not add another.
        Assert.Equal((1, RarityEnum.rare, 5), (Rings.GetRingOwnedNumber(), Rings.GetRing(1)!.Rarity, ring.RingEffects.Count));
    }

    [Fact]
    public void A_ring_helps_only_while_it_is_worn_and_more_with_each_star()
    {
        // The ring gives all that its text promises, even beside a large bonus.
        EffectSources.Add(EffectSource.research, () => [Curves.Effect("attack", 8)]);
        PlayerService.EffectService.ReloadEffects();
        double before = Attack;
        Earn(1, level: 4, effects: Forged(EffectType.stat_change, StatType.attack));
        Earn(2, level: 0);
        // Both rings are owned but neither is worn, so attack is unchanged.
        Assert.Equal(before, Attack, 3);

        Rings.EquipRing(1);
        // A rare ring gives 24% at level 1 and 0.4 points more for each further level. Level 4
        // gives 1.252, times 1.02 for the forged effect.
        Assert.Equal(before * (1 + 0.24 + 3 * 0.004) * 1.02, Attack, 2);
        SetDust(20);
        Assert.Equal((LogicCode.SUCCESS, 0), (Rings.EnhanceRing(1).LogicCode, Dust));
        // A star counts like one more level: 1.256 × 1.02.
        Assert.Equal(before * (1 + 0.24 + 4 * 0.004) * 1.02, Attack, 2);
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, Rings.EnhanceRing(1).LogicCode);

        Assert.Equal(LogicCode.RING_NOT_OWNED, Rings.EquipRing(3).LogicCode);
        // The refused ring must not push out the one that is worn.
        Assert.True(Rings.IsEquipping(1));
        Rings.EquipRing(2);
        // Ring 2 replaces ring 1 along with its forged effect. Its level 0 gives the same 24% as
        // level 1.
        Assert.Equal(before * 1.24, Attack, 2);
        Rings.UnEquipRing();
        Assert.Equal(before, Attack, 3);
    }

    [Fact]
    public void Effects_of_older_rings_are_converted_once_to_what_is_forged_today()
    {
        const int Level = 27;
        // An older version's save, with an unfinished run in the forge.
        var run = new PlayerDungeonRing { RingCreating = Old(), SelectingRingDungeonCard = Card(Attack()), RingDungeonCards = [Card(Boss())] };
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerRingCollection>().SaveData(new PlayerRingCollection { RingOwned = { [1] = Old() } });
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerDungeonCollection>().SaveData(new PlayerDungeonCollection { DungeonRingDetail = run });
        // The second round must change nothing more. Values converted twice would drift away from
        // those of today.
        for (int times = 0; times < 2; times++)
        {
            this.Pub(MessageId.select_snapshot_finish, true);
            PlayerService.DungeonService.OnEnterRingDungeon(heroPoint: 0, isSweep: false);
        }
        var cards = PlayerService.DungeonService.DungeonRingConfigData.Cards.Where(card => card.cardType == RingDungeonEnhanceType.enhance_reward);
        Assert.True(Table.TryGetRingSkillEffectData(RarityEnum.common, 1, Level, out var gift));
        // Keyed by type, target and target id, just as GetKey describes a saved effect, so that
        // each one finds its counterpart of today.
        var today = cards.Select(card => card.GetEffect(Level, 1)).Append(gift)
            .ToDictionary(effect => (effect.effectType, effect.effectTarget, effect.effectTargetId));
        EffectDataSave[] renewed = [.. run.ForRing, .. Rings.GetRing(1)!.RingEffects];
        // Three effects come from the ring in the box, three from the ring in the forge, and one
        // from each of the two cards.
        Assert.Equal(8, renewed.Length);
        Assert.All(renewed, share =>
        {
            Assert.Equal(today[share.GetKey()].effectCalculation, share.EffectCalculation);
            // Shares may differ from today's value, but only between four fifths and five fourths
            // of it.
            Assert.InRange(share.EffectValue / today[share.GetKey()].effectValue, 0.8, 1.25);
        });

        // Each call creates new effect objects, so converting the ring in the box cannot also
        // change the one in the forge.
        static PlayerRing Old() => new() { Id = 1, RingSkillId = 1, Level = Level, RingEffects = [Attack(), Boss(), Gift()] };
        static EffectDataSave Attack() => Share(EffectType.stat_change, EffectTarget.hero, 0.072f, (int)StatType.attack);
        static EffectDataSave Boss() => Share(EffectType.boss_damaged_change, EffectTarget.hero, 0.023f);
        static EffectDataSave Gift() => Share(EffectType.campaign_gold_earn, EffectTarget.self, 0.063f);
        static EffectDataSave Share(EffectType type, EffectTarget target, float value, int targetId = 0) => new()
        {
            EffectType = type, EffectTarget = target, EffectTargetId = targetId, EffectValue = value,
            EffectCalculation = CalculationType.multiply_add,
        };
        static RingDungeonCardData Card(EffectDataSave share) => new() { CardType = RingDungeonEnhanceType.enhance_reward, CardEffect = share };
    }

    [Fact]
    public void A_rings_own_gift_helps_although_its_target_is_not_the_hero()
    {
        var ring = Earn(1, RarityEnum.legendary);
        // The gift is drawn at random, so rings are earned until one has the wanted gift. Each
        // needs a new id, or the service would ignore it.
        while (!ring.RingEffects.Exists(effect => effect.EffectType == EffectType.all_skills_cooldown_change))
            ring = Earn(ring.Id + 1, RarityEnum.legendary);
        Rings.EquipRing(ring.Id);
        // A cooldown of 10 must become 7 to 10 percent shorter.
        Assert.InRange(PlayerService.EffectService.GetAllSkillsCooldownChange(10), 9, 9.3);
    }

    [Theory]
    [InlineData(RarityEnum.common, "gold", 0.03)]
    [InlineData(RarityEnum.common, "pet_attack", 0.06)]
    [InlineData(RarityEnum.rare, "skill_damage", 0.0845)]
    [InlineData(RarityEnum.epic, "boss_damage", 0.1099)]
    public void A_rings_own_gift_gives_all_it_promises_even_beside_large_bonuses(RarityEnum rarity, string what, double share)
    {
        // The large bonus has the same type as the gift, so a gift that was only added to it would
        // miss the expected ratio.
        var helps = Curves.Effect(what, 8);
        EffectSources.Add(EffectSource.research, () => [helps]);
        PlayerService.EffectService.ReloadEffects();
        double before = Value();
        var ring = Earn(1, rarity, level: 1);
        while (ring.Gift!.EffectType != helps.effectType) ring = Earn(ring.Id + 1, rarity, level: 1);
        Rings.EquipRing(ring.Id);
        Assert.Equal(1 + share, Value() / before, tolerance: 0.0005);

        // Applies all current effects of this type to a base of 1.
        double Value() => EffectHelper.CalculateEffectValue(1, PlayerService.EffectService.GetEffectData(helps.effectType));
    }

    /// <summary>
    /// A star costs 20 dust plus 10 for each star already there, so the fourth costs 50. Melting
    /// returns 20 plus 8 for each star: 20 + 3 × 8 = 44.
    /// </summary>
    [Theory]
    [InlineData(0, 20, 20)]
    [InlineData(3, 50, 44)]
    [InlineData(40, 420, 340)]
    public void Each_star_costs_more_dust_and_melting_gives_some_back(int stars, int cost, int left)
    {
        Earn(1).Star = stars;
        SetDust(cost);
        Assert.Equal(LogicCode.SUCCESS, Rings.EnhanceRing(1).LogicCode);
        // The dust is used up exactly, so what is counted below comes from melting alone.
        Assert.Equal(0, Dust);
        Earn(2).Star = stars;
        Rings.DismantleRing(2);
        Assert.Equal((left, 1), (Dust, Rings.GetRingOwnedNumber()));
    }

    [Fact]
    public void Melting_the_worn_ring_takes_it_off()
    {
        double before = Attack;
        // The ids are out of order so that the last check can tell order of arrival from order of
        // id.
        foreach (long id in new[] { 5, 3, 4 }) Earn(id);
        Rings.EquipRing(5);
        Assert.Equal(LogicCode.SUCCESS, Rings.DismantleRing(5).LogicCode);
        Assert.Equal((RingConstant.EQUIP_NONE, LogicCode.RING_NOT_OWNED), (Rings.GetEquippingRingId(), Rings.DismantleRing(5).LogicCode));
        // The second, refused melting gave no dust.
        Assert.Equal((before, 20), (Attack, Dust));
        // Rings stay in the order in which they came.
        Earn(1);
        Assert.Equal([3, 4, 1], Rings.GetAllRingsId());
    }

    [Fact]
    public void Rings_begun_in_the_same_second_have_different_ids()
    {
        // Both rings are begun within moments. If their ids were equal, the second would be
        // ignored and the count would stay at 1.
        for (int ring = 0; ring < 2; ring++) Rings.OnEarnRing(Rings.BeginRing(RarityEnum.rare, 1));
        Assert.Equal(2, Rings.GetRingOwnedNumber());
    }

    [Fact]
    public void The_box_is_full_with_thirty_rings()
    {
        for (int id = 1; id <= 30; id++)
        {
            // Checked before each ring, so the box must still have room with 29.
            Assert.False(Rings.IsRingReachedMaxNumber());
            Earn(id);
        }
        Assert.True(Rings.IsRingReachedMaxNumber());
        Assert.Equal(30, ResourceService.GetRemainValue(ResourceType.ring, 0));
    }

    /// <summary>
    /// The gift is random, so 200 draws are made, and exactly the two listed ids may turn up. A
    /// rarity above exotic falls back to the gifts of exotic.
    /// </summary>
    [Theory]
    [InlineData(RarityEnum.common, new[] { 1, 2 })]
    [InlineData(RarityEnum.exotic, new[] { 13, 14 })]
    [InlineData(RarityEnum.exotic + 1, new[] { 13, 14 })]
    public void Each_rarity_has_its_own_gifts_and_an_unknown_rarity_gets_the_best(RarityEnum rarity, int[] gifts) =>
        Assert.Equal(gifts, Enumerable.Range(0, 200).Select(_ => Table.GetRingSkillId(rarity)).Distinct().Order());

    [Fact]
    public void The_automatic_player_wears_the_best_ring_and_spends_the_dust_of_the_others_on_it()
    {
        // The second ring's forged effect makes up for its low level.
        Earn(1, RarityEnum.common, level: 5);
        Earn(2, RarityEnum.common, level: 2, Forged(EffectType.boss_damaged_change, value: 0.5f));
        Earn(3, RarityEnum.common, level: 7);
        RingHabit.LookAfterRings();
        Assert.Equal([2], Rings.GetAllRingsId());
        // Melting two rings without stars gives 40 dust. The first star costs 20, and the
        // remaining 20 do not pay for the second, which costs 30.
        Assert.Equal((true, 1, 20, false), (Rings.IsEquipping(2), Rings.GetRing(2)!.Star, Dust, Rings.HasNews));
    }

    [Fact]
    public void Another_journey_has_another_ring()
    {
        double before = Attack;
        Earn(1);
        Rings.EquipRing(1);
        // The new record is empty, so both the worn ring's effect and the ring itself must be gone
        // after the message.
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerRingCollection>().SaveData(new PlayerRingCollection());
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Equal((before, 0), (Attack, Rings.GetRingOwnedNumber()));
    }
}
