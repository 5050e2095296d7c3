/*
 * Runs whole fights without a screen, ticking the loop by hand and reading the result from the
 * arena, its fighters and their messages. The player is prepared first, with stats, hero and
 * level, and then Fight seeds chance and adds the arena, so a fight can be repeated exactly. Many
 * tests give the enemies huge health or no attack, so that neither side dies before the counting
 * is done. The last test needs no fight and checks the animations instead.
 */
using Accounts;

namespace Battle;

public sealed class FightTests : BattleTest
{
    [Fact]
    public void A_fight_against_three_ends_the_same_way_each_time()
    {
        // A set keeps equal texts once, so ten identical fights leave one entry. The frames and
        // the hero's position are part of the text, which makes even a small difference show.
        var results = new HashSet<string>();
        for (int run = 0; run < 10; run++)
        {
            Game.Start();
            var arena = Fight(7, new Arena("401", "402", "403") { IsEndless = false });
            int frames = 0;
            for (; arena.DictEnemies.Count > 0 && !arena.Player!.AgentStats.IsDead(); frames++)
            {
                // Stops a fight that nobody can win, which would otherwise hang the test run.
                Assert.True(frames < 60 * 120, "The fight never ends.");
                Loop.Tick(Installation.Frame);
            }
            var hero = arena.Player!;
            results.Add($"{frames} frames, {arena.Kills} kills, {hero.AgentStats.GetCurrentHealth()} left at {hero.Position}");
        }
        Assert.Single(results);
        // With all three enemies killed, the fight ended by the hero's victory.
        Assert.Contains("3 kills", results.Single());
    }

    [Fact]
    public void Scene_objects_do_not_pile_up_in_an_hour_of_fighting()
    {
        // Counts the object itself and all that is below it.
        static int Count(SceneObject place) => 1 + place.Children.Sum(Count);
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 20);
        var arena = Fight(3, new Arena("401", "402", "403", "404", "405", "406", "407", "408", "4401", "4405"));
        Installation.Pass(600);
        // Measured after ten minutes, when the arena has filled up, so the comparison shows growth
        // and not the start.
        var (objects, kills) = (Count(Scene.Root), arena.Kills);
        Installation.Pass(3000);
        // Fifty more minutes should bring about five times as many kills again. Without this
        // check, a fight that had stopped would pass as one that leaves nothing behind.
        Assert.True(arena.Kills > kills * 3, $"{kills} kills in ten minutes, {arena.Kills} in an hour.");
        Assert.InRange(Count(Scene.Root), 1, objects * 1.1);
    }

    /// <summary>Wick strikes three times. Bodd's third blow sends a wave, Tally's is a dash that hits twice.</summary>
    [Theory]
    [InlineData(101, 3)]
    [InlineData(104, 3)]
    [InlineData(105, 4)]
    public void A_double_strike_lands_twice_and_a_triple_one_three_times(int heroId, int strikes)
    {
        PlayerService.HeroService.OnEarnNewHero(heroId);
        PlayerService.HeroService.OnEquipHero(heroId);
        var arena = Fight(1, new Arena("4401") { EnemyHealth = 1_000_000, EnemyAttack = 0 });
        var (hero, boss, landed) = (arena.Player!, arena.GetListEnemies().Single(), new List<int>());
        // Counts into the last entry of the list, so adding a zero starts the next round.
        boss.AgentDamages!.OnTakenDamageAction += _ => landed[^1]++;
        boss.OnHitStopHandler(HitStop.All);
        hero.Position = Vector2.Zero;
        // The first combo does not count: the hero may have to turn first.
        foreach (var trained in new StatType?[] { null, null, StatType.double_shot, StatType.triple_shot })
        {
            if (trained is { } stat) PlayerService.PlayerStatsService.CheatStatLevel(stat, 1001);
            landed.Add(0);
            // One combo and the pause after it.
            for (int i = 0; i < 243; i++)
            {
                // Puts the boss back in front of the hero before each frame, because blows and
                // dashes would otherwise carry the two out of reach.
                boss.Position = hero.Position + new Vector2(1.2f * hero.Direction, 0);
                Loop.Tick(Installation.Frame);
            }
        }
        Assert.Equal([strikes, 2 * strikes, 3 * strikes], landed.Skip(1));
    }

    [Fact]
    public void Fizz_runs_on_after_rockets_at_an_enemy_beside_her_first_place()
    {
        PlayerService.HeroService.OnEarnNewHero(103);
        PlayerService.HeroService.CheatLevelHero(103, 15);
        PlayerService.HeroService.OnEquipHero(103);
        // One weak enemy and no successors, so Fizz has nobody left to fight once the rockets have
        // landed.
        var arena = Fight(1, new Arena("401") { IsEndless = false, EnemyHealth = 1 });
        var fizz = arena.Player!;
        arena.GetListEnemies().Single().Position = fizz.Position + new Vector2(1, 0);
        Installation.Pass(0.1);
        Assert.Equal(StateDefine.Skill, fizz.AgentStates.CurrentState);
        Installation.Pass(5);
        float place = fizz.Position.X;
        Installation.Pass(1);
        // At least 1 shows that she is running again, and at most 5 that she did not leap.
        Assert.InRange(Math.Abs(fizz.Position.X - place), 1, 5);
    }

    /// <summary>The hero keeps throwing the boss back. A low frame rate must not miss the boss's chances to strike.</summary>
    [Theory, InlineData(15), InlineData(30), InlineData(60), InlineData(72), InlineData(144)]
    public void A_boss_strikes_equally_often_at_any_frame_rate(int framesPerSecond)
    {
        const int Seconds = 120;
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack_speed, 200);
        var arena = Fight(1, new Arena("4401") { EnemyHealth = 1_000_000, EnemyAttack = 0 });
        int blows = 0;
        // Blows are counted even though they do no harm, since the boss's attack is 0.
        arena.Player!.AgentDamages!.OnTakenDamageAction += _ => blows++;
        for (int i = 0; i < Seconds * framesPerSecond; i++) Loop.Tick(1.0 / framesPerSecond);
        // Between 60 and 70 blows in the two minutes. No blow at all makes the quotient infinite,
        // which fails too.
        Assert.InRange((double)Seconds / blows, 1.7, 2);
    }

    /// <summary>
    /// Level n has 100 * n health, and damage left over goes on to the next level. 350 takes 100
    /// and 200, and the last 50 leave 250 of 300. 1e7 uses up 446 levels, 9,968,100 in all, and the
    /// remaining 31,900 leave 12,800 of 44,700. At level 1000 the climb ends with nothing left.
    /// </summary>
    [Theory]
    [InlineData(99, 1, 1, "")]
    [InlineData(100, 2, 200, "level 2: 200 of 200")]
    [InlineData(350, 3, 250, "level 3: 250 of 300")]
    [InlineData(1e7, 447, 12_800, "level 447: 12800 of 44700, won")]
    [InlineData(1e30, 1000, 0, "level 1000: 0 of 100000, won")]
    public void The_boss_of_the_trait_dungeon_gains_levels_instead_of_dying(double damage, int level, double left, string expected)
    {
        // Set before the arena is made, because the boss takes its health and attack from here.
        ETraitBehavior.GetSpawnStat = level => (BigNumber.Normal(100 * level), BigNumber.Normal(level));
        var arena = Fight(1, new Arena("e_trait_dungeon") { IsEndless = false });
        var (boss, told, shown) = (arena.GetListEnemies().Single(), new List<string>(), 0f);
        boss.ReloadData();
        // One blow may pass many levels but sends a single message, with the level finally
        // reached.
        this.Sub<DungeonTraitBossLevelChangeMessage>(MessageId.dungeon_trait_level_change, change =>
            told.Add($"level {change.level}: {change.currentHealth.GetValueInDouble():0} of {change.maxHealth.GetValueInDouble():0}"));
        this.Sub(MessageId.dungeon_trait_win, () => told.Add("won"));
        this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, bar => shown = bar.CurrentHealthPercent);
        arena.OnAgentTakeDamage(boss.InstanceId, new DamageTransfer(new BigNumber(UnitType.normal, damage), false, arena.Player!));
        Assert.Equal((expected, level), (string.Join(", ", told), boss.Trans.Get<EAgentStats>()!.Level));
        // The bar has to show the share of the new level's health, for example 250 / 300, and not
        // that of the first level.
        Assert.Equal(left / (100 * level), shown, 0.01);
        Assert.True(arena.DictEnemies.ContainsKey(boss.InstanceId) && boss.Trans.Active);
        Assert.NotEqual(StateDefine.Die, boss.AgentStates.CurrentState);
    }

    [Fact]
    public void The_enemy_of_the_gold_dungeon_flinches_and_stays_where_it_is()
    {
        var arena = Fight(1, new Arena("e_gold_dungeon") { IsEndless = false, EnemyHealth = 10_000 });
        var rock = arena.GetListEnemies().Single();
        var place = rock.Position = new Vector2(3, 0);
        rock.TakeDamage(new DamageTransfer(BigNumber.One, false, arena.Player!, hitLevel: HitLevel.Strong));
        Assert.Equal(StateDefine.Hit, rock.AgentStates.CurrentState);
        // The hero is taken out, so that no further blow interrupts the return to idle.
        arena.Player!.SetActive(false);
        Installation.Pass(0.4);
        Assert.Equal((StateDefine.Idle, place), (rock.AgentStates.CurrentState, rock.Position));
    }

    [Fact]
    public void Every_fighter_has_the_movements_that_its_states_play()
    {
        string[] all = ["idle", "run", "guard", "jump_up", "jump_down", "hit", "fall"];
        string[] hero = ["attack_1", "attack_2", "attack_3", "landing", "skill"], enemy = ["attack", "hit2", "hit3"];
        string[] dungeons = ["e_gem_dungeon", "e_gold_dungeon", "e_relic_dungeon", "e_trait_dungeon", "e_angry_event"];
        var heroes = Enumerable.Range(101, 15).Except([114]).Select(id => $"hero_{id}");
        // The second number of Range is a count: types 401 to 420 and 4401 to 4410.
        var enemies = Enumerable.Range(401, 20).Concat(Enumerable.Range(4401, 10)).Select(type => $"{type}").Concat(dungeons).Select(type => $"Enemy{type}");
        // A fighter without a template has no puppet and is listed with all its movements instead
        // of throwing, so one run names everything that is missing.
        var missing =
            from fighter in heroes.Select(key => (Key: key, Own: hero)).Concat(enemies.Select(key => (Key: key, Own: enemy)))
            let puppet = Templates.Has(fighter.Key) ? new Puppet(fighter.Key) : null
            from movement in all.Concat(fighter.Own)
            where puppet?.Has(movement) != true
            select $"{fighter.Key} {movement}";
        Assert.Empty(missing);
    }
}
