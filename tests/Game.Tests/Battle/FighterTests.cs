/*
 * Runs a small arena battle in simulated time and checks damage, effects, hit stops and the way
 * the fighters are drawn. xUnit builds a new instance for each test case, so the constructor
 * starts a fresh fight with normal enemies and a boss each time. Blows go either straight to a
 * fighter's TakeDamage or through the arena, which finds the target by its InstanceId and drops it
 * from DictEnemies when it dies. Time moves only when a test calls Installation.Pass with seconds
 * or Loop.Tick with one frame. Many tests compare the logical Position with the drawn place that
 * SkeletonAnim reports.
 */
using Accounts;
using static Effects.CalculationType;

namespace Battle;

public sealed class FighterTests : BattleTest
{
    readonly Arena _arena;

    public FighterTests() =>
        _arena = Fight(1, new Arena("401", "402", "4401") { EnemyHealth = 1000, EnemyAttack = 10, IsEndless = false });

    IAgent Hero => _arena.Player!;
    /// <summary>
    /// Searches the dictionary on each read and throws when no normal enemy is left. Tests that
    /// kill the foe or clear the dictionary therefore keep it in a local variable first.
    /// </summary>
    IAgent Foe => _arena.DictEnemies.Values.First(enemy => !enemy.IsBoss);
    IAgent Boss => _arena.DictEnemies.Values.First(enemy => enemy.IsBoss);

    /// <summary>
    /// 5000 damage is far above the 1000 health of a normal enemy, so one blow each removes them.
    /// The blows go through the arena because that path also takes the dead out of DictEnemies.
    /// </summary>
    IAgent LeaveBossAlone()
    {
        foreach (var foe in _arena.GetListEnemies().Where(enemy => !enemy.IsBoss)) _arena.OnAgentTakeDamage(foe.InstanceId, Hit(Hero, 5000));
        return Boss;
    }

    /// <summary>
    /// Rounding to one decimal lets the tests compare health with exact numbers in spite of
    /// floating-point noise.
    /// </summary>
    static double Health(IAgent agent) => Math.Round(agent.AgentStats.GetCurrentHealth().GetValueInDouble(), 1);

    static double Attack(IAgent agent) => Math.Round(agent.AgentStats.GetCurrentAttack().GetValueInDouble(), 2);

    /// <summary>
    /// Without a target the blow counts for whichever enemy of the source receives it; with one,
    /// other fighters refuse it.
    /// </summary>
    static DamageTransfer Hit(IAgent source, float damage = 100, IAgent? target = null, HitLevel level = HitLevel.None) =>
        new(BigNumber.Normal(damage), false, source, target, hitLevel: level);

    /// <summary>
    /// A duration of -1 gives an effect that stays until it is removed. The stat travels as
    /// effectTargetId and defaults to attack, so health effects must name theirs.
    /// </summary>
    static EffectData Timed(EffectType type, float value, float duration, float interval = 0,
        StatType stat = StatType.attack, CalculationType how = add) =>
        new(type, value, how, EffectTarget.self, duration, interval, (int)stat);

    [Fact]
    public void A_hit_hurts_only_its_target_and_no_ally()
    {
        var foe = Foe;
        int told = 0;
        // Three blows are refused with false: one from an ally, one from the hero to itself, and
        // one that is addressed to the boss but delivered to the foe.
        Assert.False(foe.TakeDamage(Hit(Boss)));
        Assert.False(Hero.TakeDamage(Hit(Hero)));
        Assert.False(foe.TakeDamage(Hit(Hero, target: Boss)));
        Assert.Equal(1000, Health(foe));

        // An immortal foe still accepts the blow and returns true, but loses nothing. Of the two
        // callbacks just one runs, so told ends at 1 and health at 1000 - 300 = 700.
        foe.SetImmortal(true);
        Assert.True(foe.TakeDamage(new DamageTransfer(BigNumber.One, false, Hero, null, _ => told++)));
        foe.SetImmortal(false);
        Assert.True(foe.TakeDamage(new DamageTransfer(BigNumber.Normal(300), false, Hero, foe, _ => told++)));
        Assert.Equal((700, 1), (Health(foe), told));
    }

    [Fact]
    public void A_series_of_blows_ends_when_its_target_dies()
    {
        var (foe, blows) = (Foe, 0);
        foe.AgentDamages!.OnTakenDamageAction += _ => blows++;
        // The first blow lands at once and leaves 1000 - 600 = 400. The second follows within 0.1
        // seconds and kills, so the last two of the series must be dropped and the count stays at
        // 2.
        _arena.OnAgentTakeDamage(foe.InstanceId, Hit(Hero, 600) with { moreBlows = 3 });
        Assert.Equal((400, 1), (Health(foe), blows));
        Installation.Pass(0.1);
        Assert.Equal((false, 2), (_arena.DictEnemies.ContainsKey(foe.InstanceId), blows));
        // Spawning the same type brings back the same fighter under the same id, with full health.
        // Blows left over from its former life would now show in the count. The 16 units between
        // the two keep the hero's own attacks out of it.
        _arena.Spawn(foe.EnemyType);
        (Hero.Position, foe.Position) = (new Vector2(-8, 0), new Vector2(8, 0));
        Installation.Pass(0.3);
        Assert.Equal((true, 1000, 2), (_arena.DictEnemies.ContainsKey(foe.InstanceId), Health(foe), blows));
    }

    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.5f)]
    public void The_hero_dodges_as_often_as_its_chance_says(float chance)
    {
        const int Blows = 20_000;
        // A registered source takes effect only after ReloadEffects.
        EffectSources.Add(EffectSource.relic, () => [new(EffectType.hero_dodge, chance, add, EffectTarget.hero)]);
        PlayerService.EffectService.ReloadEffects();
        var (foe, missed) = (Foe, 0);
        for (int i = 0; i < Blows; i++)
        {
            // Full health before each blow means that exactly 1 afterwards is a miss. It also
            // keeps the hero alive through 20,000 blows.
            Hero.AgentStats.ChangeHealthByPercent(1);
            Hero.TakeDamage(Hit(foe, 10));
            if (Hero.AgentStats.GetCurrentHealthPercent() == 1) missed++;
        }
        // The spread of a random share grows with the root of its chance, so the tolerance does
        // too: 0.001 for a chance of 0.01 and about 0.007 for 0.5.
        Assert.Equal(chance, (float)missed / Blows, 0.01f * MathF.Sqrt(chance));
    }

    [Fact]
    public void Features_change_the_damage_that_enemies_take_and_deal()
    {
        EffectSources.Add(EffectSource.relic, () =>
        [
            new(EffectType.boss_damaged_change, 0.2f, multiply_add, EffectTarget.hero),
            new(EffectType.stat_change, 0.5f, multiply_sub, EffectTarget.enemy, effectTargetId: (int)StatType.attack),
            new(EffectType.hero_dodge, 0.9f, add, EffectTarget.hero),
        ]);
        // Level 51 is 50 steps above the first and adds 50 % against normal enemies.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.damage_bonus_enemy, 51);
        PlayerService.EffectService.ReloadEffects();
        Foe.TakeDamage(Hit(Hero));
        Boss.TakeDamage(Hit(Hero));
        // The foe loses 100 x 1.5 = 150. The boss loses 100 x 1.2 = 120, which fits a boss of
        // 10000 health that the bonus against normal enemies does not touch.
        Assert.Equal((850, 9880), (Health(Foe), Health(Boss)));
        // The granted 0.9 is cut to the highest dodge chance of 0.75.
        Assert.Equal(0.75f, Hero.Trans.Get<PAgentDamages>()!.DodgePercent);

        Assert.Equal(5, Attack(Foe));
        // The relic still weakens the enemy after another debuff has ended.
        Foe.AgentEffects!.ActiveEffect(Timed(EffectType.stat_change, 0.2f, 0.1f, how: multiply_sub), 1);
        // Reductions multiply: 10 x 0.5 x 0.8 = 4. Adding them up first would give 10 x 0.3 = 3.
        Assert.Equal(4, Attack(Foe));
        Foe.AgentEffects!.RemoveAllEffect();
        Assert.Equal(5, Attack(Foe));
    }

    [Fact]
    public void A_death_empties_the_health_bar_and_is_published_once_while_the_enemy_is_still_known()
    {
        var (foe, told) = (Foe, new List<string>());
        // Both subscriptions write into one list, so the assertion also proves the order: the bar
        // empties first, then the death is told.
        this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, bar => told.Add($"{bar.CurrentHealthPercent:0.##}"));
        this.Sub<int>(MessageId.character_die, id => told.Add(_arena.DictEnemies.ContainsKey(id) ? "known" : "gone"));
        // Leaves 3 of 1000 health. That share of 0.003 would print as 0, yet the bar reports 0.01,
        // so a living fighter never shows an empty bar here.
        _arena.OnAgentTakeDamage(foe.InstanceId, Hit(Hero, 997));
        _arena.OnAgentTakeDamage(foe.InstanceId, Hit(Hero, 1500));
        // The id is no longer known by now. The arena must ignore the blow without an exception
        // and without a second message.
        _arena.OnAgentTakeDamage(foe.InstanceId, Hit(Hero, 1500));
        Assert.Equal(["0.01", "0", "known"], told);
        Assert.False(_arena.DictEnemies.ContainsKey(foe.InstanceId));
    }

    [Fact]
    public void Quick_blows_share_one_damage_number()
    {
        int Numbers() => Scene.Root.GetAllInChildren<TextHpInGame>(alsoInactive: false).Count;
        var (foe, other) = (Foe, Boss);
        // The blow on the boss comes between those on the foe, and still the foe's three blows
        // share one number. Two numbers stand for four blows.
        foreach (var target in (IAgent[])[foe, foe, other, foe]) _arena.OnAgentTakeDamage(target.InstanceId, Hit(Hero, 10));
        Assert.Equal(2, Numbers());
        Installation.Pass(0.4);
        // After 0.4 seconds the shared number takes no more blows, so a new one joins the two that
        // are still visible.
        _arena.OnAgentTakeDamage(foe.InstanceId, Hit(Hero, 10));
        Assert.Equal(3, Numbers());
        Installation.Pass(1);
        Assert.Equal(0, Numbers());
    }

    [Fact]
    public void A_beaten_hero_keeps_its_weapon()
    {
        var scythe = LoadSpriteService.LoadWeaponIcon(118);
        // The weapon has to be in the hand before the deadly blow, because the figure found below
        // CocoaBreak after the death must hold the very same sprite object.
        Hero.SkeletonAnim.Held = scythe;
        _arena.OnAgentTakeDamage(Hero.InstanceId, Hit(Foe, 5000));
        Assert.Same(scythe, Scene.Root.GetInChildren<CocoaBreak>()!.Get<FigureView>()!.Puppet.Held);
    }

    [Theory]
    [InlineData(EffectType.stat_change)]
    [InlineData(EffectType.base_stat_change)]
    [InlineData(EffectType.hero_dodge)]
    [InlineData(EffectType.attack_range)]
    public void A_timed_effect_that_is_started_again_and_again_leaves_nothing_behind(EffectType type)
    {
        (double, float, float) Sum() => (Attack(Hero), Hero.Trans.Get<PAgentDamages>()!.DodgePercent, Hero.AgentBehavior.AttackDistance);
        // The enemies go on fighting for the 12.5 seconds of the loop, and a dead hero would lose
        // its effects.
        Hero.SetImmortal(true);
        var before = Sum();
        for (int i = 0; i < 50; i++)
        {
            // The effect lasts 0.5 seconds and is started again after 0.25, so each new start
            // meets one that is still running. A start that forgot the old change would leave a
            // rest in one of the three summed values.
            Hero.AgentEffects!.ActiveEffect(Timed(type, 0.1f, 0.5f, 0.1f), Hero.InstanceId);
            Installation.Pass(0.25);
            Assert.NotEqual(before, Sum());
        }
        // Longer than the 0.5 seconds of the last start, so by now everything must have ended.
        Installation.Pass(0.6);
        Assert.Equal(before, Sum());
    }

    [Fact]
    public void Effects_that_are_added_together_all_run_and_restart_together()
    {
        EffectData[] cards =
        [
            Timed(EffectType.stat_change, 3, 60), Timed(EffectType.stat_change, 4, 60),
            Timed(EffectType.stat_change, 50, 60, stat: StatType.health), Timed(EffectType.attack_range, 1, 60),
        ];
        var (attack, health, range) = (Attack(Hero), Health(Hero), Hero.AgentBehavior.AttackDistance);
        // The second round adds the same cards under the same key. The sums must stay at +7, +50
        // and +1, so the effects restart instead of piling up, and the 3 and 4 of one type do not
        // replace each other.
        for (int i = 0; i < 2; i++)
        {
            Hero.AgentEffects!.AddEffects(cards, "cards");
            Assert.Equal((attack + 7, health + 50, range + 1), (Attack(Hero), Health(Hero), Hero.AgentBehavior.AttackDistance));
        }
        Hero.AgentEffects!.RemoveAllEffect();
        Assert.Equal((attack, health, range), (Attack(Hero), Health(Hero), Hero.AgentBehavior.AttackDistance));
    }

    [Fact]
    public void A_short_buff_leaves_the_buffs_of_other_sources_alone()
    {
        double attack = Attack(Hero);
        Hero.AgentEffects!.AddEffects([Timed(EffectType.stat_change, 3, -1), Timed(EffectType.stat_change, 4, -1)], "cards");
        Hero.AgentEffects.AddEffects([Timed(EffectType.stat_change, 50, 2)], "skill");
        // All three run side by side: 3 + 4 + 50 = 57.
        Assert.Equal(attack + 57, Attack(Hero));
        // Just past the two seconds of the skill, so 50 goes and the 7 of the cards stays.
        Installation.Pass(2.1);
        Assert.Equal(attack + 7, Attack(Hero));
        // The first effect of a type has the fighter's own id as its key.
        Hero.AgentEffects.RemoveEffect(EffectType.stat_change, Hero.InstanceId);
        // Only the card worth 3 is removed under that key; the 4 has a key of its own.
        Assert.Equal(attack + 4, Attack(Hero));
    }

    [Fact]
    public void The_gold_buff_of_a_hero_ends_when_the_hero_leaves()
    {
        float gold = 0f;
        // Counts starts against ends, so any value but 0 at the close means that a listener would
        // keep the bonus.
        this.Sub<EffectCampaignGoldEarnMessage>(MessageId.effect_campaign_gold_earn_active, change => gold += change.isActive ? 1 : -1);
        Hero.AgentEffects!.ActiveEffect(Timed(EffectType.campaign_gold_earn, 0.1f, 60), 1);
        Assert.Equal(1, gold);
        // The buff has 60 seconds to run, so the end can come only from the despawn.
        Hero.DeSpawnCharacter();
        Assert.Equal(0, gold);
    }

    [Fact]
    public void A_buff_lasts_through_a_training_and_keeps_the_share_of_health()
    {
        Hero.TakeDamage(Hit(Foe, 150));
        Hero.AgentEffects!.ActiveEffect(Timed(EffectType.stat_change, 0.5f, -1, stat: StatType.health, how: multiply_add), 1);
        // The hero has 150 of 300 left. The buff raises the maximum to 450, and half of that is
        // 225.
        Assert.Equal(225, Health(Hero));
        PlayerService.MoneyService.AddMoney(Money.MoneyType.gold, 1000);
        // One level lifts the unbuffed maximum from 300 to 340. With the buff it is 510, and half
        // of that is 255. The gold must be added first to pay for the level.
        PlayerService.PlayerStatsService.OnStatEnhance(StatType.health, 1, out _);
        Assert.Equal(255, Health(Hero));
        Hero.AgentEffects.RemoveEffect(EffectType.stat_change, 1);
        // Without the buff the maximum is 340, and the share of one half gives 170.
        Assert.Equal(170, Health(Hero));
    }

    [Fact]
    public void Granted_regeneration_runs_as_long_as_it_is_granted()
    {
        // The lambda below reads this variable anew on each reload, so assigning another list
        // takes the grant away or gives it back.
        List<EffectData> granted = [new(EffectType.regen_health, 0.1f, add, EffectTarget.hero, -1, 1)];
        EffectSources.Add(EffectSource.relic, () => granted);
        PlayerService.EffectService.ReloadEffects();
        Hero.OnSpawned(Vector2.Zero, Vector2.Zero);
        var foe = Foe;
        // No enemy may disturb the health figures. The foe was read before, since the property
        // would throw on the empty dictionary.
        _arena.DictEnemies.Clear();
        Hero.TakeDamage(Hit(foe, 200));
        Installation.Pass(1.5);
        // 100 health left, 30 granted (a tenth of 300), and the usual 3.
        Assert.Equal(133, Health(Hero), 0.1);

        // Changes of other effects do not restart the regeneration.
        PlayerService.EffectService.ReloadEffects();
        Assert.Equal(133, Health(Hero), 0.1);
        var healers = granted;
        granted = [];
        PlayerService.EffectService.ReloadEffects();
        Installation.Pass(1);
        // One second without the grant brings only the usual 3.
        Assert.Equal(136, Health(Hero), 0.1);
        granted = healers;
        PlayerService.EffectService.ReloadEffects();
        Installation.Pass(0.9);
        // These 0.9 seconds hold one granted dose and one usual one: 136 + 30 + 3 = 169.
        Assert.Equal(169, Health(Hero), 0.1);

        // Taking the grant away and giving it back starts the regeneration anew, which must not
        // raise a dead hero.
        Hero.TakeDamage(Hit(foe, 5000));
        granted = [];
        PlayerService.EffectService.ReloadEffects();
        granted = healers;
        PlayerService.EffectService.ReloadEffects();
        Assert.True(Hero.AgentStats.IsDead());
    }

    [Theory]
    [InlineData(HitLevel.Light, 0.5f)]
    [InlineData(HitLevel.Medium, 0.75f)]
    [InlineData(HitLevel.Strong, 2)]
    public void A_blow_turns_its_target_and_throws_it_back(HitLevel level, float distance)
    {
        var foe = Foe;
        (Hero.Position, foe.Position) = (new Vector2(0, 0), new Vector2(3, 0));
        // The foe starts with its back to the hero, so the -1 below shows that the blow turned it
        // round.
        foe.SetDirection(1);
        foe.TakeDamage(Hit(Hero, 1, level: level));
        Assert.Equal((StateDefine.Hit, -1), (foe.AgentStates.CurrentState, foe.Direction));
        Installation.Pass(0.25);
        // The throw leads away from the hero, along positive X. After 0.25 seconds the whole
        // distance is covered, and 0.1 seconds later the foe must have left the state Hit.
        Assert.Equal(3 + distance, foe.Position.X, 0.01f);
        Installation.Pass(0.1);
        Assert.NotEqual(StateDefine.Hit, foe.AgentStates.CurrentState);
    }

    /// <summary>Attack speed shortens a combo (three seconds), but not the pause after it (one).</summary>
    [Theory]
    [InlineData(1, "Light Light Strong Light")]
    [InlineData(200, "Light Light Strong Light Light Strong Light Light Strong")]
    public void The_blows_of_a_combo_follow_one_another_and_then_the_hero_rests(int speedLevel, string blowsOfFiveSeconds)
    {
        // At level 1, three seconds of combo and one of rest leave room for just the first blow of
        // a second combo. At level 200 three combos fit: two rests take two of the five seconds,
        // so each combo needs about one second at most.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack_speed, speedLevel);
        var (boss, blows) = (LeaveBossAlone(), new List<HitLevel>());
        boss.AgentDamages!.OnTakenDamageAction += hit => blows.Add(hit.hitLevel);
        boss.OnHitStopHandler(HitStop.All);
        Hero.Position = Vector2.Zero;
        for (int i = 0; i < 300; i++)
        {
            // Keeps the boss 1.2 units in front of the hero on each frame, so that no walking
            // delays a blow and only the combo sets the rhythm.
            boss.Position = Hero.Position + new Vector2(1.2f * Hero.Direction, 0);
            Loop.Tick(Installation.Frame);
        }
        Assert.Equal(blowsOfFiveSeconds, string.Join(" ", blows));
    }

    [Fact]
    public void A_hero_keeps_its_gait_in_every_costume()
    {
        string[] heroes = [.. PlayerService.HeroService.GetAllHeroesDetails().Select(hero => $"hero_{hero.id}")];
        // As many different gaits as heroes, so no two heroes share one.
        Assert.Equal(heroes.Length, heroes.Select(Gait).Distinct().Count());
        Assert.Equal(Gait("hero_103"), Gait("hero_103_empty"));
        Assert.Equal(Gait("hero_106"), Gait("hero_106_alone"));

        // Position of a foot in the middle of a step.
        static string Gait(string look)
        {
            var puppet = new Puppet(look);
            puppet.Play(AnimName.Run, loop: true);
            puppet.Advance(0.1f);
            puppet.Advance(0.05f);
            // Dividing by the scale takes out the size of the figure, so the text reflects the
            // pose alone.
            return $"{puppet.Joint("leg-front", new(0, -10)) / puppet.Scale:0.0}";
        }
    }

    [Theory]
    [InlineData(HitStop.ExclusePlayer)]
    [InlineData(HitStop.All)]
    public void After_a_hit_stop_nobody_stays_frozen(HitStop stop)
    {
        // Hit stops come whatever the fighters are doing.
        for (int i = 0; i < 40; i++)
        {
            Installation.Pass(Chance.Range(0.1f, 0.7f));
            Hero.AgentStats.ChangeHealthByPercent(1);
            // The stop lasts 0.1 seconds. Places are read after 0.05 and again after 0.08, both
            // inside it, so with HitStop.All no enemy may have moved in between.
            _arena.InvokeHitStopEffect(0.1f, stop);
            Installation.Pass(0.05);
            var places = _arena.GetListEnemies().ConvertAll(enemy => enemy.Position);
            Installation.Pass(0.03);
            if (stop == HitStop.All) Assert.Equal(places, _arena.GetListEnemies().ConvertAll(enemy => enemy.Position));
            // Odd rounds free the hero 0.02 seconds before the stop ends; even rounds let it run
            // out. The end of the stop must cope with both.
            if (i % 2 == 0) continue;
            // A skill that ends early lets the hero move again before the others.
            Hero.RevertVelocity(autoState: true);
            Assert.NotEqual(0, Hero.SkeletonAnim.Speed);
        }
        foreach (var fighter in _arena.GetListEnemies().Append(Hero))
        {
            float moved = 0f;
            for (int i = 0; i < 20; i++)
            {
                var from = fighter.Position;
                Installation.Pass(0.1);
                // Adds up the path in steps of 0.1 seconds, because a fighter that runs to and fro
                // may end two seconds close to where it began.
                moved += Vector2.Distance(from, fighter.Position);
            }
            Assert.True(moved > 0.5f && fighter.SkeletonAnim.Speed > 0,
                $"{fighter.Trans} stands in state {fighter.AgentStates.CurrentState}.");
        }
    }

    /// <summary>The fighters' logical positions pass through one another, and rise far above the visible space.</summary>
    [Fact]
    public void The_drawn_fight_stays_readable()
    {
        var boss = Boss;
        Installation.Pass(2);
        for (int i = 0; i < 1200; i++)
        {
            Loop.Tick(Installation.Frame);
            // Healing both on each frame keeps the fight going for the full 20 seconds.
            Hero.AgentStats.ChangeHealthByPercent(1);
            boss.AgentStats.ChangeHealthByPercent(1);
            var (hero, rival) = (Seen(Hero), Seen(boss));
            // The hero has to face the boss only when they are less than 4 units apart.
            if (Math.Abs(rival.X - hero.X) < 4) Assert.Equal(Math.Sign(rival.X - hero.X), Hero.SkeletonAnim.Facing);
            Assert.True(Math.Abs(rival.X - hero.X) > 1, $"The hero stands inside the boss after {i} frames.");
            Assert.All(_arena.GetListEnemies().Append(Hero), fighter => Assert.InRange(Seen(fighter).Y, -0.5f, 1.6f));
        }

        // The drawn place of the feet, not the logical Position.
        static Vector2 Seen(IAgent fighter) => fighter.SkeletonAnim.Feet.Point;
    }

    /// <summary>A blow briefly stops the drawn target, while its logical position already flies.</summary>
    [Fact]
    public void A_thrown_enemy_is_drawn_flying()
    {
        var foe = Foe;
        Installation.Pass(3);
        _arena.OnAgentTakeDamage(foe.InstanceId, new DamageTransfer(BigNumber.One, true, Hero, foe, hitLevel: HitLevel.Strong));
        float farthest = 0f;
        for (int i = 0; i < 20; i++)
        {
            var before = foe.SkeletonAnim.Feet;
            Loop.Tick(Installation.Frame);
            // Keeps the longest drawn step of a single frame. Above 0.2 the foe visibly flies;
            // below 0.7 it does not jump to its logical position at once after the stop.
            farthest = Math.Max(farthest, Math.Abs((foe.SkeletonAnim.Feet - before).X));
        }
        Assert.InRange(farthest, 0.2f, 0.7f);
    }

    [Fact]
    public void A_boss_flashes_at_most_three_times_a_second()
    {
        var boss = LeaveBossAlone();
        var figure = boss.SkeletonAnim.Figure.Get<FigureView>()!.Puppet;
        Installation.Pass(1);
        var flashes = new List<double>();
        for (int i = 0; i < 180; i++)
        {
            // A blow on each frame asks for far more flashes than allowed, while 180 x 0.1 = 18
            // damage does not kill the boss.
            _arena.OnAgentTakeDamage(boss.InstanceId, Hit(Hero, 0.1f));
            if (figure.Flash > 0.9f) flashes.Add(Loop.RealTime);
            Loop.Tick(Installation.Frame);
        }
        // Three seconds allow 3 x 3 = 9 flashes. The lower bound of 6 shows that flashing is
        // limited and not switched off.
        Assert.InRange(flashes.Count, 6, 9);
        // Opens a window of one second at each flash, since counting by fixed seconds would miss a
        // cluster across a border.
        Assert.All(flashes, first => Assert.InRange(flashes.Count(time => time >= first && time < first + 1), 0, 3));
    }

    /// <summary>The logical positions of hero and boss run to and fro through each other.</summary>
    [Fact]
    public void In_a_duel_no_fighter_is_drawn_running_backwards()
    {
        var boss = LeaveBossAlone();
        Installation.Pass(3);
        // Twelve frames are 0.2 seconds, long enough to average out the jitter of single frames.
        const int Moment = 12;
        for (int i = 0; i < 300; i++)
        {
            var before = (Hero.SkeletonAnim.Feet, boss.SkeletonAnim.Feet);
            bool isThrown = false;
            for (int frame = 0; frame < Moment; frame++)
            {
                Hero.AgentStats.ChangeHealthByPercent(1);
                boss.AgentStats.ChangeHealthByPercent(1);
                Loop.Tick(Installation.Frame);
                // A blow throws the boss backwards rightly, so a moment in which it was hit on any
                // frame is not judged.
                isThrown |= boss.AgentStates.CurrentState == StateDefine.Hit;
            }
            Assert.True(Retreat(Hero, before.Item1) < 1, $"The hero runs backwards after {i * Moment} frames.");
            Assert.True(isThrown || Retreat(boss, before.Item2) < 2.5f, $"The boss runs backwards after {i * Moment} frames.");
        }

        // Speed of running backwards, in units per second.
        static float Retreat(IAgent fighter, SeenPlace before) =>
            (before - fighter.SkeletonAnim.Feet).X * fighter.SkeletonAnim.Facing / (float)(Moment * Installation.Frame);
    }

    [Fact]
    public void A_bullet_flies_from_one_drawn_fighter_to_the_other()
    {
        // The template must be registered before the pool can rent a pebble by this name.
        Templates.Add("pebble", () => new SceneObject("").Add(new BulletLinear { layerTarget = LayerConstant.PlayerLayer }).Object);
        var (boss, health) = (Boss, Health(Hero));
        boss.OnHitStopHandler(HitStop.All);
        // The hero's logical position is far above the drawn one.
        Hero.Rig2D.Frozen = Freeze.All;
        (Hero.Position, boss.Position) = (new Vector2(0, 3), new Vector2(3, 0));
        Installation.Pass(0.5);
        // Stops the arena, so that from here on only the bullet can change the hero's health.
        _arena.Object.Active = false;
        var pebble = PoolUtil.Rent("pebble")!;
        var bullet = pebble.Get<BulletLinear>()!;
        // Gets both the logical start and the drawn one; the pebble must first be seen at the
        // drawn chest.
        bullet.SpawnAt(boss.PivotPosition, boss.SkeletonAnim.Chest);
        bullet.Launch(Hero, Hit(boss, 10), rotateToTarget: true);
        Assert.Equal(boss.SkeletonAnim.Chest, SeenPlace.Of(pebble));
        while (Health(Hero) == health) Loop.Tick(Installation.Frame);
        // The loop ended on the frame of the hit. The pebble must then be seen within 1 unit of
        // the drawn chest, although the hero's logical position was set 3 units up.
        Assert.InRange((SeenPlace.Of(pebble) - Hero.SkeletonAnim.Chest).Length(), 0, 1);
    }

    [Fact]
    public void A_pet_hovers_behind_the_hero_whatever_its_logical_position()
    {
        var pet = new SceneObject("pet", _arena.Object);
        foreach (var part in new SceneComponent[]
        {
            new Body { GravityScale = 0 }, new Collider(), new FighterLook("Pet101", Role.Pet), new EAgentStats(), new EAgentBehavior(),
            new AgentStates(new EIdleState()), new EGoldDungeonAgent("401"),
        }) pet.Add(part);
        var look = pet.Get<FighterLook>()!;
        for (int i = 0; i < 100; i++)
        {
            // Throws the logical position anywhere in the arena, while the drawn feet must stay
            // near the hero.
            pet.Position = new Vector2(Chance.Range(-8, 8), Chance.Range(0, 8));
            Installation.Pass(0.2);
            Hero.AgentStats.ChangeHealthByPercent(1);
            var away = look.Feet - Hero.SkeletonAnim.Ground;
            // Checks the distance but not the side. The height is measured from the hero's ground,
            // so a jump of the hero does not matter.
            Assert.InRange(Math.Abs(away.X), 0, 2.5f);
            Assert.InRange(away.Y, 1.5f, 2.5f);
        }
    }
}
