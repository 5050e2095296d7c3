/*
 * Checks the rules of skills directly on the service, with no taps: growth by level, effects,
 * enhancing, fusing, slots and the stored form. Own puts a skill into a chosen state, Pass adds an
 * effect, and the calls under test go to the service, to Kind for copies and levels, or to Slots
 * for equipping. Messages published on the way are collected in _heard, so a test can check their
 * order and number as well as the resulting state.
 */
using System.Text.Json;
using Collectibles;
using Skills;
using VelFirebase.VelFirebaseFirestore;

namespace Heroes;

public sealed class SkillServiceTests : GameTest
{
    /// <summary>
    /// Holds one line for each message heard, in order, "6: 104" being slot and skill. The handlers
    /// listen from the constructor on, so tests that compare the list after a setup clear it first.
    /// </summary>
    readonly List<string> _heard = [];
    static SkillService Skills => PlayerService.SkillService;
    static CollectibleKind Kind => Skills.Skills;
    static Places Slots => Kind.Places;

    public SkillServiceTests()
    {
        Gates.OpenAll();
        this.Sub<EquipSkillMessage>(MessageId.skill_equipped, message => _heard.Add($"{message.slotId}: {message.skillId}"));
        this.Sub(MessageId.skill_new_owned, () => _heard.Add("new skill"));
        this.Sub(MessageId.skill_enhanced, () => _heard.Add("enhanced"));
    }

    /// <summary>
    /// The source is only registered by Add; the effects have to be reloaded afterwards for the
    /// service to count it in.
    /// </summary>
    static void Pass(EffectType type, CalculationType calculation, float value, int targetId = 0)
    {
        var effect = new EffectData(type, value, calculation, EffectTarget.hero, effectTargetId: targetId);
        EffectSources.Add(EffectSource.booster, () => [effect]);
        PlayerService.EffectService.ReloadEffects();
    }

    /// <summary>
    /// The earning of zero copies creates the entry, and the direct write then sets its state.
    /// Tests call this repeatedly to move one skill from case to case.
    /// </summary>
    void Own(int skillId, int level, int copies)
    {
        Skills.OnEarnSkill(skillId, 0);
        var owned = Singleton.Of<PlayerSaveLoadService>().SkillCollection.GetSnapshot()!.SkillOwned[skillId];
        (owned.Level, owned.Number) = (level, copies);
    }

    [Fact]
    public void Skills_grow_in_battle_with_their_level()
    {
        // The test has not given the player this skill yet, but its data can already be read, with
        // the starting values.
        Assert.True(Skills.TryGetSkillEffectDataMessage(104, out var cocoa));
        var effect = cocoa.effects[0];
        Assert.Equal((0.25f, 8f, EffectTarget.self), (effect.effectValue, effect.effectDuration, effect.effectTarget));
        Assert.Contains("25% more attack for 8\u00a0s", Skills.GetSkillDescription(104));

        Own(104, 11, 0);
        Own(112, 11, 0);
        Skills.TryGetSkillEffectDataMessage(104, out cocoa);
        Skills.TryGetSkillEffectDataMessage(112, out var pumpkin);
        // Ten levels above the first, the effect of 104 has grown from 0.25 to 0.3, a fifth more,
        // and the damage of 112 from 9 to 9.9, a tenth more.
        Assert.Equal((0.3f, 9.9f), (cocoa.effects[0].effectValue, pumpkin.skillDamage), new Near());
        Assert.False(Skills.TryGetSkillEffectDataMessage(999, out _));
    }

    /// <summary>
    /// Float results are compared by the sum of both differences. Pairs that count as equal can
    /// differ in their bits, so the hash is the same for all of them.
    /// </summary>
    sealed class Near : IEqualityComparer<(float, float)>
    {
        public bool Equals((float, float) a, (float, float) b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.0001f;
        public int GetHashCode((float, float) _) => 0;
    }

    /// <summary>
    /// The cooldown starts at 10, so a fifth is 2. Taking off 0.9 of it would leave 1, and
    /// subtracting 12 would leave -2, so both are raised to 2. Taking off 0.7 leaves 3, above the
    /// limit, and adding 1 gives 11.
    /// </summary>
    [Theory]
    [InlineData(CalculationType.multiply_sub, 0.9f, 2)]
    [InlineData(CalculationType.multiply_sub, 0.7f, 3)]
    [InlineData(CalculationType.sub, 12f, 2)]
    [InlineData(CalculationType.add, 1f, 11)]
    public void At_least_a_fifth_of_a_cooldown_remains(CalculationType calculation, float value, float expected)
    {
        Pass(EffectType.all_skills_cooldown_change, calculation, value);
        Assert.Equal(expected, Skills.GetCooldownTime(112), 0.0001f);
    }

    /// <summary>
    /// A multiply_add of 1 doubles the damage of 9 to 18. An effect aimed at 111 must leave 112 at
    /// 9.
    /// </summary>
    [Theory]
    [InlineData(EffectType.all_skill_change_attack, 0, 18)]
    [InlineData(EffectType.skill_damage_change, 112, 18)]
    [InlineData(EffectType.skill_damage_change, 111, 9)]
    public void Effects_on_skills_change_their_damage(EffectType type, int targetId, float expected)
    {
        Pass(type, CalculationType.multiply_add, 1, targetId);
        Skills.TryGetSkillEffectDataMessage(112, out var pumpkin);
        Assert.Equal(expected, pumpkin.skillDamage, 0.0001f);
    }

    /// <summary>
    /// Levels get dearer as they rise. From level 1, two levels cost one copy each and the third
    /// copy is too few for another. From 98, the two last levels cost 25 and 26, so 3 of 54 copies
    /// stay. At level 100 nothing is spent.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 0)]
    [InlineData(1, 1, 1, 1)]
    [InlineData(1, 3, 2, 2)]
    [InlineData(98, 54, 2, 51)]
    [InlineData(100, 4, 0, 0)]
    public void Copies_are_spent_level_by_level(int level, int copies, int levels, int spent)
    {
        Own(112, level, copies);
        Kind.SpendAll();
        Assert.Equal((level + levels, copies - spent), (Skills.GetSkillLevel(112), Skills.GetSkillFragmentOwned(112)));
    }

    [Fact]
    public void Five_copies_of_the_highest_level_fuse_into_the_next_skill()
    {
        // The level is checked before the copies: here both are too low, and the answer names the
        // level.
        Own(105, 99, 0);
        Assert.Equal(LogicCode.FUSE_ITEM_NOT_GET_MAX_LEVEL_YET, Kind.Fuse(105).LogicCode);
        Own(105, 100, 4);
        Assert.Equal(LogicCode.FUSE_ITEM_NOT_HAVE_ENOUGH_FRAGMENT, Kind.Fuse(105).LogicCode);
        Own(121, 100, 5);
        Assert.Equal(LogicCode.FUSE_ITEM_IS_MAX_ITEM, Kind.Fuse(121).LogicCode);

        // Twelve copies make two fusions of five and leave 2. Skill 106 was not owned, so it
        // starts at level 1 and keeps both made copies unspent.
        Own(105, 100, 12);
        var made = Kind.Fuse(105).Reward!;
        Assert.Equal(("skill_106", 2), (made.GetKeyCheckSame(), made.Count));
        Assert.Equal((2, 2, 1), (Skills.GetSkillFragmentOwned(105), Skills.GetSkillFragmentOwned(106), Skills.GetSkillLevel(106)));
    }

    [Fact]
    public void One_press_spends_all_copies_from_the_lowest_skill_up()
    {
        // Skill 101 needs 26 copies for its last level, and the other 15 fuse into three of 102.
        // Going upwards, 102 then spends two of them to reach level 3 and keeps one. In the other
        // order, those three copies would come too late to be spent.
        Own(101, 99, 26 + 5 * 3);
        Own(102, 1, 0);
        Own(121, 100, 1000);
        _heard.Clear();
        Kind.EnhanceAll();
        // The highest skill cannot be fused, so its copies stay.
        Assert.Equal((100, 1000), (Skills.GetSkillLevel(121), Skills.GetSkillFragmentOwned(121)));
        Assert.Equal((100, 0), (Skills.GetSkillLevel(101), Skills.GetSkillFragmentOwned(101)));
        Assert.Equal((3, 1), (Skills.GetSkillLevel(102), Skills.GetSkillFragmentOwned(102)));
        Assert.Equal(["enhanced"], _heard);
        Assert.False(Kind.CanEnhanceAll());
    }

    [Fact]
    public void Owned_skills_make_the_hero_stronger()
    {
        ResourceService.Add(new ResourceItem(ResourceType.skill, 101, 3), EarnSource.mail, null, ResourceFromType.normal);
        ResourceService.Add(new ResourceItem(ResourceType.skill, 101, 1), EarnSource.mail, null, ResourceFromType.normal);
        // Only the first reward announces a new skill; the second just adds its copy, giving 3 + 1
        // = 4.
        Assert.Equal(["new skill"], _heard);
        Assert.Equal((4, 1), (Skills.GetSkillFragmentOwned(101), Skills.GetSkillLevel(101)));
        // The bonus comes from owning the skill, without a slot. One level raises it by a
        // twentieth, from 0.03 to 0.0315.
        Assert.Equal(0.03f, Assert.Single(EffectSources.Read(EffectSource.skill_items)).effectValue, 0.0001f);
        Kind.Enhance(101);
        Assert.Equal(0.0315f, Kind.GetAllOwnedStats().GetStat(StatType.attack).GetUnit(UnitType.normal), 0.0001f);
    }

    [Fact]
    public void Skills_are_put_into_slots_and_the_best_ones_by_one_press()
    {
        foreach (int id in new[] { 101, 110, 104, 107 }) Own(id, 1, 0);
        _heard.Clear();
        Assert.Equal(LogicCode.SKILL_NOT_OWNED_YET, Slots.Equip(121, 1).LogicCode);
        Assert.Equal(LogicCode.SUCCESS, Slots.Equip(104, 6).LogicCode);
        Assert.Equal(LogicCode.SKILL_ALREADY_EQUIPPED, Slots.Equip(104, 1).LogicCode);
        // Quick equipping takes the first free slot, which is 1, as 104 sits in slot 6.
        Assert.Equal(LogicCode.SUCCESS, Slots.TryQuickEquip(101).LogicCode);
        Assert.Equal(["6: 104", "1: 101"], _heard);

        _heard.Clear();
        Slots.QuickEquip();
        Assert.Equal([110, 107, 104, 101, -1, -1], Slots.Held.Values);
        // The emptied slot is announced first, with its old skill.
        Assert.Equal(["6: 104", "1: 110", "2: 107", "3: 104", "4: 101"], _heard);

        _heard.Clear();
        Slots.UnEquip(107);
        // The second call finds nothing to remove and must stay silent.
        Slots.UnEquip(107);
        Assert.Equal(["2: 107"], _heard);

        Game.Reopen();
        Gates.OpenAll();
        // Success here also shows that the removal was stored, since a skill still in a slot would
        // be refused. Slot 2 is the first free one, so 107 returns to its old place.
        Assert.True(Slots.TryQuickEquip(107).IsSuccess);
        Game.Reopen();
        Assert.Equal([110, 107, 104, 101, -1, -1], Slots.Held.Values);
    }

    [Fact]
    public void The_last_slot_is_locked_for_a_new_player()
    {
        // Starts over after the constructor has opened the gates, so that this player has them
        // closed.
        Game.Start();
        Own(104, 1, 0);
        Assert.Equal(LogicCode.SKILL_SLOT_IS_NOT_UNLOCKED, Slots.Equip(104, 6).LogicCode);
    }

    [Fact]
    public void Skills_keep_their_stored_names()
    {
        // The texts are compared character by character, so a renamed, added or reordered property
        // fails here before it can make stored progress unreadable.
        const string owned = """{"103":{"SkillId":103,"Number":7,"Level":5}}""", slots = """{"2":{"SkillSlot":2,"SkillId":103}}""";
        // With two dollar signs, single braces are plain text and only double ones insert a value.
        const string record = $$"""{"SkillOwned":{{owned}},"SkillSlots":{{slots}}}""";
        var stored = JsonSerializer.Deserialize<PlayerSkillCollection>(record, SaveJson.Options)!;
        Assert.Equal((owned, slots), (Write(stored.SkillOwned), Write(stored.SkillSlots)));
        // The Firestore document uses other names than the local save, in lower case with
        // underscores, so both forms are pinned.
        Assert.Equal("""{"103":{"skill_id":103,"number":7,"level":5}}""", Write(FirestoreUtils.ToDocument(stored)["skill_owned"]));

        Singleton.Of<PlayerSaveLoadService>().SkillCollection.SaveData(stored);
        // Saving the record is followed by this message, on which the slots and owned effects are
        // taken from it. The list was not cleared, so these two lines are all that was heard since
        // the test began.
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Equal([-1, 103, -1, -1, -1, -1], Slots.Held.Values);
        Assert.Equal(["2: 103", "enhanced"], _heard);
        Assert.Single(Kind.OwnedEffects);

        static string Write(object? part) => JsonSerializer.Serialize(part, SaveJson.Options);
    }
}
