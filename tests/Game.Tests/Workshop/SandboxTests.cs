/*
 * Tests the fight behind the sandbox without its page: the constructor starts one and keeps its
 * hero and his state controller, and Installation.Pass moves time forward. Most tests first call
 * Meet, which clears the field and puts hero and enemy at a known distance, and then stop or hide
 * whoever would disturb the measurement. Damage goes through the fight's own handler or through a
 * bullet, and the outcome is read from health, state or position. The last two tests check smaller
 * parts: an area that detects fighters, and a key's memory.
 */
using Accounts;

namespace Sandbox;

public sealed class SandboxTests : BattleTest
{
    readonly GameplayManager _fight;
    readonly CharacterBridge _hero;
    readonly CharacterStateController _mind;

    public SandboxTests()
    {
        _fight = (GameplayManager)Fight(1, new GameplayManager());
        _hero = _fight.Hero;
        _mind = _hero.CharacterStateController;
    }

    static double Health(IAgent agent) => agent.AgentStats.GetCurrentHealth().GetValueInDouble();

    void Beat(IAgent fighter, IAgent by) =>
        _fight.OnAgentTakeDamage(fighter.InstanceId, new DamageTransfer(BigNumber.Normal(1e9f), false, by));

    /// <summary>Leaves the hero alone with one enemy.</summary>
    /// <param name="away">Distance from the hero to the enemy on the right.</param>
    CharacterBridge Meet(string type, float away)
    {
        foreach (var foe in _fight.GetListEnemies()) Beat(foe, _hero);
        _fight.Spawn(type);
        // Single throws unless the newcomer is the only enemy left. The hero is put at x = -6, so
        // a distance of 6 places the enemy at 0.
        var met = (CharacterBridge)_fight.GetListEnemies().Single();
        (_hero.Position, met.Position) = (new Vector2(-6, 0), new Vector2(away - 6, 0));
        return met;
    }

    [Fact]
    public void Every_hero_beats_enemies_with_bullets()
    {
        // The templates must match the configured heroes, or the loop below would pass over one
        // unnoticed.
        Assert.Equal(Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>().heroDetailConfigMap.Keys, SandboxTemplates.Heroes);
        foreach (int hero in SandboxTemplates.Heroes)
        {
            // Kills are compared with the count before the change of hero, since the same fight
            // goes on for all of them.
            int kills = _fight.Kills;
            _fight.HeroId = hero;
            Installation.Pass(30);
            Assert.True(_fight.Kills > kills, $"Hero {hero} beats nobody.");
        }
    }

    [Theory]
    [InlineData("401")]
    [InlineData("404")]
    [InlineData("405")]
    [InlineData("e_trait_dungeon")]
    public void Every_foe_finds_the_hero_and_hurts_him(string type)
    {
        var foe = Meet(type, 6);
        // Keeps the hero frozen, so the foe has to cover the distance and strike by itself without
        // being beaten first.
        _mind.characterActions.freeze.value = true;
        double health = Health(_hero);
        Installation.Pass(6);
        Assert.True(Health(_hero) < health, $"{foe.Position} {foe.CharacterStateController.CurrentState}");
    }

    [Fact]
    public void A_beaten_hero_sits_down_and_another_one_comes()
    {
        Beat(_hero, _fight.GetListEnemies()[0]);
        Assert.Equal((CharacterStateType.Die, false), (_mind.CurrentState!.CharacterStateType, _hero.Trans.Active));
        Installation.Pass(1);
        // Reads Player anew, because _hero still refers to the beaten one. The successor must be
        // missing after one second and there after three.
        Assert.True(_fight.Player!.AgentStats.IsDead());
        Installation.Pass(2);
        Assert.False(_fight.Player!.AgentStats.IsDead());
    }

    [Fact]
    public void The_trait_enemy_gains_levels_instead_of_dying_and_leaves_with_the_hero()
    {
        var whale = Meet("e_trait_dungeon", 2);
        var levels = new List<int>();
        this.Sub<DungeonTraitBossLevelChangeMessage>(MessageId.dungeon_trait_level_change, change => levels.Add(change.level));
        _fight.OnAgentTakeDamage(whale.InstanceId, new DamageTransfer(BigNumber.Normal(1e6f), false, _hero));
        // The pattern wants exactly one message with a level above 1, so a single blow may not
        // report its levels one by one.
        Assert.True(whale.Trans.Active && levels is [> 1]);
        Beat(_hero, whale);
        Installation.Pass(3);
        Assert.DoesNotContain(whale, _fight.GetListEnemies());
        _fight.Spawn("e_trait_dungeon");
        // A newly spawned one begins at level 1 again, whatever level the last one reached.
        Assert.Equal(1, levels[^1]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bullet_hurts_once_even_if_it_is_removed_in_flight(bool isRemoved)
    {
        var foe = Meet("401", 6);
        // With the hero out of the fight, only the bullet below can change the foe's health.
        _hero.SetActive(false);
        var bullet = PoolUtil.Rent("sandbox_bullet_101")!.Get<Bullet>()!;
        double health = Health(foe);
        bullet.SpawnAt(_hero.PivotPosition, _hero.SkeletonAnim.Chest);
        bullet.Launch(foe, new DamageTransfer(BigNumber.One, false, _hero, foe), rotateToTarget: true);
        Installation.Pass(0.1);
        // The bullet is still on its way after 0.1 seconds, so the removal that may follow catches
        // it in flight.
        Assert.Equal(health, Health(foe));
        if (isRemoved) this.Pub(MessageId.skill_remove_all_active_object);
        Installation.Pass(2);
        // Either way exactly the 1 point of damage arrives: a removed bullet still delivers it,
        // and does so only once.
        Assert.Equal((health - 1, false), (Health(foe), bullet.Object.Active));
    }

    [Fact]
    public void A_bullet_whose_target_leaves_ends_on_the_ground()
    {
        var foe = Meet("401", 6);
        foe.StopAction();
        _hero.SetActive(false);
        var bullet = PoolUtil.Rent("sandbox_bullet_101")!.Get<Bullet>()!;
        bullet.SpawnAt(foe.Position + new Vector2(-0.5f, 3), foe.SkeletonAnim.Chest);
        bullet.Launch(foe, new DamageTransfer(BigNumber.One, false, _hero, foe), rotateToTarget: true);
        // Moves the target 5 to the right after the launch, so the bullet has to come to its end
        // without reaching it.
        foe.Position += new Vector2(5, 0);
        Installation.Pass(1);
        Assert.False(bullet.Object.Active);
    }

    [Fact]
    public void The_hero_attacks_the_nearest_enemy_and_the_newest_of_two_equally_near()
    {
        Meet("401", 5);
        _fight.Spawn("401");
        var foes = _fight.GetListEnemies();
        // The foes are stopped so that they stay where the test puts them.
        foreach (var foe in foes) foe.StopAction();
        Installation.Pass(0.1);
        // Both stand at x = 4 and the later one, foes[1], is chosen. Moving foes[0] to x = 3 then
        // brings it nearer to the hero, coming from the left, and he has to change his mind.
        foes[0].Position = foes[1].Position = new Vector2(4, 0);
        Installation.Pass(0.3);
        Assert.Same(foes[1], _hero.AgentBehavior.Enemy);
        foes[0].Position -= new Vector2(1, 0);
        Installation.Pass(0.3);
        Assert.Same(foes[0], _hero.AgentBehavior.Enemy);
    }

    [Fact]
    public void The_hero_runs_to_the_goal_twice_as_fast_in_a_hurry_and_stops_when_frozen()
    {
        Meet("401", 14);
        _mind.Goal = 0;
        Installation.Pass(1);
        // The usual speed is measured first and serves as the yardstick for the doubled one.
        float usual = _hero.Rig2D.Velocity.X;
        _mind.ReloadMoveSpeed(passStage: true);
        Installation.Pass(0.1);
        Assert.Equal((CharacterStateType.Run, 2 * usual), (_mind.CurrentState!.CharacterStateType, _hero.Rig2D.Velocity.X));
        ((IAgent)_hero).StopAction();
        Installation.Pass(0.1);
        // The place is noted only after the freeze has had 0.1 seconds to take hold; from then on
        // it may not change at all.
        var place = _hero.Position;
        Installation.Pass(0.1);
        Assert.Equal((CharacterStateType.Freeze, place), (_mind.CurrentState!.CharacterStateType, _hero.Position));
    }

    [Fact]
    public void Key_1_stops_the_enemies_but_not_the_hero()
    {
        var foe = Meet("401", 14);
        Installation.Pass(0.5);
        Touch.Type('1');
        Installation.Pass(0.1);
        var (standing, running) = (foe.Position, _hero.Position);
        Installation.Pass(0.05);
        Assert.Equal(standing, foe.Position);
        Assert.NotEqual(running, _hero.Position);
        // The stop wears off by itself: half a second later the foe has moved again.
        Installation.Pass(0.5);
        Assert.NotEqual(standing, foe.Position);
    }

    [Fact]
    public void The_leading_pet_shoots_while_the_hero_stands()
    {
        Gates.OpenAll();
        PlayerService.PetService.Pets.Earn(104, 1);
        PlayerService.PetService.Pets.Places.QuickEquip();
        // The fight from the constructor began before the pet was equipped, so it is replaced by
        // one that starts with the pet.
        _fight.Object.Destroy();
        var fight = (GameplayManager)Fight(1, new GameplayManager());
        var hurt = new HashSet<CharacterType>();
        foreach (var foe in fight.GetListEnemies())
            foe.AgentDamages!.OnTakenDamageAction += transfer => hurt.Add(transfer.sourceDamage.CharacterType);
        Installation.Pass(10);
        // The set keeps one entry for each kind of attacker, however many hits there are, and
        // sorting makes the order independent of who hits first.
        Assert.Equal([CharacterType.Player, CharacterType.Pet], hurt.Order());
    }

    sealed class Area : DamageDetector
    {
        public List<string> Reported { get; } = [];

        protected override void ProcessEnterAction(IDamageable damageable) => Reported.Add("enters");
        /// <summary>
        /// Staying is reported again and again, so repeats are folded into one entry. Reading the
        /// last entry relies on an enter having come before, as the list would otherwise be empty.
        /// </summary>
        protected override void ProcessStayAction(IDamageable damageable)
        {
            if (Reported[^1] != "stays") Reported.Add("stays");
        }
        protected override void ProcessExitAction(IDamageable damageable) => Reported.Add("leaves");
    }

    [Fact]
    public void A_fighter_with_two_colliders_enters_and_leaves_an_area_once()
    {
        Meet("401", 14);
        // A stopped hero moves only when the loop below places him.
        _hero.StopAction();
        _hero.Trans.Add(new Collider { Layer = LayerConstant.Player, Radius = 1 });
        var place = new SceneObject("area", Scene.Root) { Position = new Vector2(4, 0) };
        place.Add(new Collider { Radius = 1, TriggerMask = LayerConstant.PlayerLayer });
        var area = place.Add(new Area());
        // The area reaches 1 around x = 4 and the added collider 1 around the hero, so 0 is
        // outside and 4 inside. Were colliders counted singly, entering and leaving would appear
        // twice.
        foreach (float x in (float[])[0, 4, 0])
        {
            _hero.Position = new Vector2(x, 0);
            Installation.Pass(0.1);
        }
        Assert.Equal(["enters", "stays", "leaves"], area.Reported);
    }

    [Fact]
    public void A_key_remembers_that_it_was_pressed_and_released_until_it_is_reset()
    {
        var key = new BoolAction();
        key.Initialize();
        foreach (bool value in (bool[])[false, true, true, false])
        {
            key.value = value;
            key.Update(0.5f);
        }
        // Four steps of 0.5 seconds: the two pressed ones give a LastActiveTime of 1, and only the
        // final released one counts towards InactiveTime. Started and Canceled are both still
        // true, though the press began and ended in earlier updates or the last one.
        Assert.Equal((true, true, 0f, 0.5f, 1f), (key.Started, key.Canceled, key.ActiveTime, key.InactiveTime, key.LastActiveTime));
        key.Reset();
        Assert.False(key.Started || key.Canceled);
    }
}
