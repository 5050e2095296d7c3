/*
 * Checks how equipped pets behave in a running fight. The pet in slot 1 flies beside the hero,
 * while the others lend it their strength through the team's stats. The tests find it among the
 * active children of the pool and move time on with Installation.Pass or single Loop ticks.
 * Enemies have very high health, so they outlast a test.
 */
using Accounts;
using Collectibles;
using Pet;

namespace Companions;

public sealed class PetBattleTests : BattleTest
{
    const int ManyBlows = 1_000_000;

    public PetBattleTests() => Gates.OpenAll();

    static Places Places => PlayerService.PetService.Pets.Places;

    /// <summary>
    /// With no enemy attack the hero stays alive too, and with it the pet.
    /// </summary>
    static Arena Fight() => Fight(1, new Arena("401", "402") { EnemyHealth = ManyBlows, EnemyAttack = 0 });

    static void Take(int petId, int slot)
    {
        PlayerService.PetService.Pets.Earn(petId, 1);
        Places.Equip(petId, slot);
    }

    /// <summary>
    /// Names are joined, so two pets in flight at once would show up as two names.
    /// </summary>
    static string Flying => string.Join(' ', SingleBehaviour.Of<PoolService>().Object.Children
        .Where(child => child.Active && child.Get<PetAgent>() != null).Select(child => child.Name));

    /// <summary>
    /// Single fails when no pet or more than one is flying. The pet is looked up at each use, so it
    /// is right after a change of leader.
    /// </summary>
    static PetAgent Pet => SingleBehaviour.Of<PoolService>().Object.Children
        .Where(child => child.Active).Select(child => child.Get<PetAgent>()).OfType<PetAgent>().Single();

    [Fact]
    public void Only_the_leading_pet_fights_from_the_moment_it_is_placed()
    {
        Take(102, 2);
        var arena = Fight();
        Assert.Equal("", Flying);
        Take(101, 1);
        Assert.Equal("Pet101", Flying);
        Take(104, 1);
        Assert.Equal("Pet104", Flying);
        // Pet 102 sits in slot 2, so taking it away must not disturb the leader.
        Places.UnEquip(102);
        Assert.Equal("Pet104", Flying);
        Places.UnEquip(104);
        Assert.Equal("", Flying);
        Places.QuickEquip();
        Assert.Equal("Pet104", Flying);

        arena.Player!.DeSpawnCharacter();
        Assert.Equal("", Flying);
        // Without a hero in the field, placing a pet must not bring one out.
        Places.Equip(101, 1);
        Assert.Equal("", Flying);
    }

    [Theory]
    [InlineData(101)]
    [InlineData(102)]
    [InlineData(105)]
    [InlineData(112)]
    public void A_pet_shoots_at_enemies_with_the_strength_of_all_pets(int petId)
    {
        Take(petId, 1);
        Take(121, 2);
        var arena = Fight();
        var (hits, attack) = (0, PlayerService.PetService.GetTeamStats().Attack);
        foreach (var foe in arena.GetListEnemies())
            foe.AgentDamages!.OnTakenDamageAction += transfer =>
            {
                // Damage from the hero arrives at the same event and is left out of the count.
                if (transfer.sourceDamage.CharacterType != CharacterType.Pet) return;
                // A shot carries the attack of the whole team, pet 121 included, though that one
                // does not fly.
                Assert.Equal(attack, transfer.damageStat);
                hits++;
            };
        Installation.Pass(20);
        // The pet shoots every one to two seconds, and may miss.
        Assert.InRange(hits, 3, 14);
    }

    [Fact]
    public void Timed_effects_make_a_pet_stronger_until_they_end()
    {
        Take(116, 1);
        var hero = Fight().Player!;
        double before = Pet.AgentStats.GetCurrentAttack().GetValueInDouble();
        hero.AgentEffects!.AddEffects([Timed(EffectType.pet_stat_change, (int)StatType.attack),
            Timed(EffectType.pet_type_attack_change, (int)PetType.wolf), Timed(EffectType.pet_type_attack_change, (int)PetType.owl)], "test");
        // Pet 116 counts as a wolf but not as an owl, so two of the three effects apply. Their
        // shares add up: 1 + 1 + 1 = 3, not 2 * 2 = 4.
        Assert.Equal(before * 3, Pet.AgentStats.GetCurrentAttack().GetValueInDouble(), 3);
        // This makes the stats be worked out again, which must not count the running effects
        // twice.
        this.Pub(MessageId.pet_stat_change);
        Assert.Equal(before * 3, Pet.AgentStats.GetCurrentAttack().GetValueInDouble(), 3);
        Installation.Pass(2.1);
        Assert.Equal(before, Pet.AgentStats.GetCurrentAttack().GetValueInDouble(), 3);
    }

    /// <summary>
    /// The effect adds a share of 1, so it doubles a stat by itself, and lasts 2 seconds.
    /// </summary>
    static EffectData Timed(EffectType type, int targetId) =>
        new(type, 1, CalculationType.multiply_add, EffectTarget.self, 2, 0, targetId);

    [Fact]
    public void A_new_leading_pet_has_the_timed_effects_that_began_before_it_came()
    {
        Take(116, 1);
        Fight().Player!.AgentEffects!.AddEffects([Timed(EffectType.pet_stat_change, (int)StatType.attack)], "test");
        Take(101, 1);
        // The team's stats leave out timed effects, so the doubling has to come from the effect
        // that began under pet 116.
        Assert.Equal(2 * PlayerService.PetService.GetTeamStats().Attack.GetValueInDouble(), Pet.AgentStats.GetCurrentAttack().GetValueInDouble(), 3);
    }

    [Fact]
    public void A_pet_removed_in_the_middle_of_a_shot_shoots_again_when_it_returns()
    {
        Take(101, 1);
        Fight();
        WaitForAttack();
        Places.UnEquip(101);
        Places.Equip(101, 1);
        // The pet must come back flying. If it kept the Attack state of the broken shot, the wait
        // below would end at once and prove nothing.
        Assert.Equal(StateDefine.Fly, Pet.AgentStates.CurrentState);
        WaitForAttack();
    }

    static void WaitForAttack()
    {
        for (int frames = 0; Pet.AgentStates.CurrentState != StateDefine.Attack; frames++)
        {
            // Gives up after 1200 frames, so a pet that is stuck fails the test instead of hanging
            // it.
            Assert.True(frames < 60 * 20, "The pet never shoots.");
            Loop.Tick(Installation.Frame);
        }
    }

    [Fact]
    public void A_pet_waits_while_its_hero_lies_on_the_ground()
    {
        Take(101, 1);
        var hero = Fight(1, new Arena("401") { EnemyHealth = ManyBlows, IsEndless = false }).Player!;
        WaitForAttack();
        // The hero falls while the pet is in its attack, so the pet has to break off by the next
        // frame and then hold still.
        hero.AgentStates.ToState(StateDefine.Die);
        for (int i = 0; i < 60; i++)
        {
            Loop.Tick(Installation.Frame);
            Assert.Equal(StateDefine.Fly, Pet.AgentStates.CurrentState);
        }
    }
}
