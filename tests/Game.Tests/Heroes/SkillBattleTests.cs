/*
 * Runs skills in a battle against motionless enemies and checks hits, effects and what is left in
 * the scene. Take or UseHero provides a skill, Fight creates the Dummies battle, and ShowBar
 * starts the bar that casts the skills in its slots. Signature skills do not need the bar: the
 * hero's HeroSkillController casts them, updated by Dummies. Installation.Pass lets game time go
 * by; SkillObjectsOut and _ended then tell what is still active and which skills have ended. Tests
 * of the bar swap real skills for Silent ones, so that only time and slots matter.
 */
using Accounts;
using Skills;

namespace Heroes;

/// <summary>Skills at work among enemies that only take blows.</summary>
public sealed class SkillBattleTests : BattleTest
{
    /// <summary>
    /// The health that each dummy starts with. CountHit compares with it, so any loss shows as a
    /// hit.
    /// </summary>
    static readonly BigNumber s_health = BigNumber.Normal(100_000);

    /// <summary>
    /// Ids of ended skills in order, from the bar and from heroes alike.
    /// </summary>
    readonly List<int> _ended = [];
    readonly SkillManager _bar;

    public SkillBattleTests()
    {
        Gates.OpenAll();
        _bar = new SkillManager();
        this.Sub<int>(MessageId.skill_exit, _ended.Add);
        this.Sub<int>(MessageId.hero_skill_exit, _ended.Add);
    }

    /// <summary>Nobody moves or strikes, so all hits come from skills.</summary>
    sealed class Dummies(float[] places) : ManagerModeBase(GameplayMode.coming_soon)
    {
        protected override void OnCreated()
        {
            base.OnCreated();
            Place(SpawnInstanceHero(), 0);
            foreach (float place in places)
            {
                var dummy = SpawnInstanceEnemy(Vector2.Zero, "401", isBoss: false);
                // The stats hold the known health, so that losses can be measured against
                // s_health.
                dummy.AgentStats.InitStatCustom(new Stats([new StatData(StatType.health, s_health)]));
                Place(dummy, place);
            }
        }

        /// <summary>
        /// Leaves out base.OnUpdate and updates only the hero's skill controller; this is what
        /// keeps hero and enemies from acting on their own.
        /// </summary>
        protected override void OnUpdate(float seconds) => (Player!.Trans.Get<HeroSkillController>() as IAgentSkills)!.OnUpdate(seconds);

        static void Place(IAgent agent, float place)
        {
            agent.Position = new Vector2(place, 0);
            // Blows and physics cannot push an agent away, so the distances chosen by a test stay
            // as they are.
            agent.Rig2D.Frozen = Freeze.All;
        }

        /// <summary>
        /// Needed where one test runs several battles: the agents go first, then the manager, so
        /// the next Fight starts with an empty field.
        /// </summary>
        public void End()
        {
            DespawnAllAgents();
            Object.Destroy();
        }

        /// <summary>
        /// Counts enemies that have lost health, not blows: an enemy hit ten times counts once.
        /// </summary>
        public int CountHit() => DictEnemies.Values.Count(enemy => enemy.AgentStats.GetCurrentHealth() < s_health);
    }

    static Dummies Fight(params float[] places)
    {
        // Otherwise the test runner would wait for ever for tasks started here.
        Loop.AttachThread();
        // Without arguments there are three enemies: two on the right at 1.2 and 3, one on the
        // left at -1.4. Hero and enemies exist as soon as this returns.
        return new SceneObject("dummies", Scene.Root).Add(new Dummies(places.Length > 0 ? places : [1.2f, -1.4f, 3]));
    }

    void ShowBar()
    {
        _bar.Object.SetParent(Scene.Root);
        _bar.Initialize();
    }

    /// <summary>
    /// Slots are numbered from 1, so Take(121, 113, 115) puts 121 into slot 1 and 115 into slot 3.
    /// </summary>
    static void Take(params int[] skills)
    {
        for (int i = 0; i < skills.Length; i++)
        {
            PlayerService.SkillService.OnEarnSkill(skills[i], 1);
            PlayerService.SkillService.Skills.Places.Equip(skills[i], i + 1);
        }
    }

    /// <summary>
    /// The hero has to be owned before it can be equipped. Level 15 is high enough for the
    /// signature skill, which a hero of level 1 does not have yet.
    /// </summary>
    static void UseHero(int heroId)
    {
        PlayerService.HeroService.OnEarnNewHero(heroId);
        PlayerService.HeroService.CheatLevelHero(heroId, 15);
        PlayerService.HeroService.OnEquipHero(heroId);
    }

    /// <summary>
    /// Names of active pool objects that belong to skills, including parts such as "skill_104_mug"
    /// and signature skills such as "hero_skill_101". An empty result means that all of them have
    /// been given back or switched off.
    /// </summary>
    static IEnumerable<string> SkillObjectsOut =>
        SingleBehaviour.Of<PoolService>().Object.Children
            .Where(child => child.Active && child.Name.Contains("skill_")).Select(child => child.Name);

    /// <summary>Hits on three enemies, as a range if the skill depends on chance or on the nearest enemy.</summary>
    [Theory]
    [InlineData(101, 11, 11)]
    [InlineData(102, 8, 8)]
    [InlineData(103, 4, 12)]
    [InlineData(104, 0, 0)]
    [InlineData(105, 10, 10)]
    [InlineData(106, 4, 4)]
    [InlineData(107, 15, 15)]
    [InlineData(108, 27, 27)]
    [InlineData(109, 3, 3)]
    [InlineData(110, 8, 24)]
    [InlineData(111, 1, 18)]
    [InlineData(112, 3, 3)]
    [InlineData(113, 1, 57)]
    [InlineData(114, 30, 90)]
    [InlineData(115, 3, 3)]
    [InlineData(116, 12, 36)]
    [InlineData(117, 45, 45)]
    [InlineData(118, 28, 32)]
    [InlineData(119, 21, 21)]
    [InlineData(120, 33, 33)]
    [InlineData(121, 33, 33)]
    public void An_active_skill_hits_as_often_as_expected_and_leaves_nothing_behind(int skillId, int least, int most)
    {
        Take(skillId);
        ShowBar();
        // Three casts in three battles with the same bar show that nothing left over from one cast
        // changes the next.
        for (int cast = 0; cast < 3; cast++) Assert.InRange(CountHits(skillId, Fight()), least, most);
    }

    [Theory]
    [InlineData(101, 11)]
    [InlineData(102, 8)]
    [InlineData(105, 10)]
    public void No_shot_is_lost_in_a_crowd(int skillId, int shots)
    {
        Take(skillId);
        ShowBar();
        // Ten enemies from -2.5 to 2.9, 0.6 apart. Each shot has to count once, as it does among
        // the usual three enemies.
        Assert.Equal(shots, CountHits(skillId, Fight([.. Enumerable.Range(0, 10).Select(foe => -2.5f + 0.6f * foe)])));
    }

    [Fact]
    public void Helpers_and_pet_keep_apart_in_the_air_and_no_helpers_share_a_drawing_order()
    {
        Take(101, 105, 114, 116, 117);
        PlayerService.PetService.Pets.Earn(101, 1);
        PlayerService.PetService.Pets.Places.Equip(101, 1);
        var hero = Fight().Player!;
        ShowBar();
        Installation.Pass(1.5);
        // One helper for each of the five skills.
        Assert.Equal(5, Flying<HoveringHelper>().Count);
        // The helpers come and go while the hero runs to and fro.
        for (int frame = 0; frame < 60 * 30; frame++)
        {
            // Turns the hero round every 50 frames: to the right in frames 0 to 49, to the left in
            // 50 to 99.
            int way = frame / 50 % 2 == 0 ? 1 : -1;
            hero.SetDirection(way);
            // Dummies does not move the hero, so the test does, by the distance of one frame at
            // running speed.
            hero.Position += new Vector2(way * HRunState.RUN_SPEED * (float)Installation.Frame, 0);
            Loop.Tick(Installation.Frame);
            // Read again in each frame, because helpers may have left or joined since the last
            // one.
            var helpers = Flying<HoveringHelper>();
            Assert.Distinct(helpers.Select(helper => helper.Order));
            List<FigureView> all = [.. helpers, .. Flying<Pet.PetAgent>()];
            // The pet is the one figure more; this fails if it vanishes, and then the distances
            // below would say too little.
            Assert.Equal(helpers.Count + 1, all.Count);
            // Compares each figure with each other one and skips the comparison with itself.
            Assert.All(all, one => Assert.All(all, other => Assert.True(one == other || Distance(one, other) > 1.1f)));
        }

        // Finds active pool objects by a component T and returns their drawn figures, since it is
        // the drawing that must not overlap.
        static List<FigureView> Flying<T>() where T : class => [.. SingleBehaviour.Of<PoolService>().Object.Children
            .Where(child => child.Active && child.Get<T>() != null).Select(child => child.GetInChildren<FigureView>()!)];
        static float Distance(FigureView one, FigureView other) => (one.Object.WorldPosition - other.Object.WorldPosition).Length();
    }

    [Fact]
    public void An_enemy_counts_as_dying_only_while_a_deadly_shot_can_reach_it()
    {
        var battle = Fight(1.5f, 4);
        var (hero, near, far) = (battle.Player!, battle.GetListEnemies()[0], battle.GetListEnemies()[1]);
        // The near enemy stands between the hero and the far one and catches shots without losing
        // health.
        near.SetImmortal(true);
        Shoot();
        Shoot();
        // Two shots of 0.6 of the full health make 1.2, so the far enemy counts as dying while
        // they are still in the air.
        Assert.True(far.AgentStats.IsPredictDead());
        Installation.Pass(1);
        // Both shots ended at the near enemy. Nobody is hurt, and the prediction has to be taken
        // back, or the far enemy would count as dying for ever.
        Assert.Equal((0, false), (battle.CountHit(), far.AgentStats.IsPredictDead()));
        // Moves the near enemy behind the hero, which clears the path to the far one.
        near.Position = new Vector2(-4, 0);
        Shoot();
        Installation.Pass(1);
        // One shot has arrived and left 0.4 of the health, so the enemy is hurt but not dying.
        Assert.Equal((1, false), (battle.CountHit(), far.AgentStats.IsPredictDead()));
        Shoot();
        // Another 0.6 is more than the remaining 0.4, so a single shot in the air is enough now.
        Assert.True(far.AgentStats.IsPredictDead());

        void Shoot()
        {
            var spark = PoolUtil.Rent("skill_101_bullet")!.Get<HomingBullet>()!;
            spark.SpawnAt(hero.PivotPosition, hero.SkeletonAnim.Chest);
            spark.Launch(far, new DamageTransfer(s_health * 0.6f, false, hero, far), rotateToTarget: true);
            spark.Announce(far);
        }
    }

    /// <summary>Counts the hits of one cast. Each must hurt as the skill's text says, and nothing of the skill may remain.</summary>
    int CountHits(int skillId, Dummies battle)
    {
        // The attack is read before the cast, so a skill that raises it does not distort the
        // shares below.
        var (hits, attack, shares) = (0, battle.Player!.AgentStats.GetCurrentAttack(), new HashSet<string>());
        // Subscribes before the skill is cast, so that the first hit counts too.
        foreach (var enemy in battle.DictEnemies.Values)
            enemy.AgentDamages!.OnTakenDamageAction += hit =>
            {
                hits++;
                // Turns a hit into the words of the description: 2.6 times the attack becomes "
                // 260% attack". The leading space keeps "60% attack" from being found inside "260%
                // attack". Critical hits count as hits but are left out here, as their damage
                // differs from the text.
                if (!hit.isCritical) shares.Add($" {100 * (hit.damageStat / attack):#,0.#}% attack");
            };
        // Forgets the end of an earlier cast, as one test calls this method three times.
        _ended.Clear();
        SetAutoSkill(true);
        Installation.Pass(0.3);
        Assert.NotEmpty(SkillObjectsOut);
        // Auto mode is on for 0.3 seconds, enough for one cast; switched off, it cannot start a
        // second one when the cooldown is over.
        SetAutoSkill(false);
        // Long enough for the skill to end and to be ready again for the next call.
        Installation.Pass(20);
        Assert.Equal([skillId], _ended);
        Assert.Empty(SkillObjectsOut);
        Assert.All(shares, share => Assert.Contains(share, PlayerService.SkillService.GetSkillDescription(skillId)));
        battle.End();
        return hits;

        void SetAutoSkill(bool isAuto)
        {
            PlayerService.SkillService.OnChangeAutoSkill(isAuto);
            // The bar takes up the changed setting when it is initialized again.
            _bar.Initialize();
        }
    }

    /// <summary>
    /// The ids 101 to 121; the second argument of Range is the count.
    /// </summary>
    public static TheoryData<int> ActiveSkills => [.. Enumerable.Range(101, 21)];

    [Theory]
    [MemberData(nameof(ActiveSkills))]
    public void The_end_of_a_battle_removes_a_skill_and_all_its_parts(int skillId)
    {
        Take(skillId);
        Fight();
        ShowBar();
        Installation.Pass(0.8);
        Assert.NotEmpty(SkillObjectsOut);
        // Switched off before the message, or the bar could cast again and fill the scene anew.
        _bar.Object.Active = false;
        this.Pub(MessageId.skill_remove_all_active_object);
        // Parts may take a moment to disappear, but after four seconds none may be left.
        Installation.Pass(4);
        Assert.Empty(SkillObjectsOut);
    }

    [Fact]
    public void Cocoa_makes_blows_harder_as_long_as_the_mug_is_there()
    {
        Take(104);
        var hero = Fight().Player!;
        var attack = hero.AgentStats.GetCurrentAttack();
        // The present attack as a share of the attack before the cast: 1 without an effect, 1.25
        // with the mug.
        float Strength() => hero.AgentStats.GetCurrentAttack() / attack;
        ShowBar();
        Installation.Pass(7.8);
        Assert.Equal(1.25f, Strength(), 0.01f);
        // The skill itself has already ended while mug and effect are still there, so the effect
        // must not hang on the end of the skill.
        Assert.Equal([104], _ended);
        Assert.Contains("skill_104_mug", SkillObjectsOut);
        // Now 8.2 seconds have passed since the bar was shown, and mug and effect must be gone
        // together.
        Installation.Pass(0.4);
        Assert.Equal(1, Strength(), 0.01f);
        Assert.DoesNotContain("skill_104_mug", SkillObjectsOut);
    }

    [Theory]
    [InlineData(101)]
    [InlineData(103)]
    [InlineData(104)]
    [InlineData(105)]
    [InlineData(106)]
    [InlineData(107)]
    [InlineData(108)]
    [InlineData(109)]
    [InlineData(110)]
    [InlineData(111)]
    [InlineData(112)]
    [InlineData(113)]
    [InlineData(115)]
    public void A_signature_skill_hits_ends_and_leaves_nothing_behind(int heroId)
    {
        UseHero(heroId);
        var battle = Fight();
        Installation.Pass(0.5);
        Assert.NotEmpty(SkillObjectsOut);
        Installation.Pass(8);
        Assert.NotEqual(0, battle.CountHit());
        // Exactly one end in 8.5 seconds, so the skill was neither cast twice nor cut off without
        // a report.
        Assert.Equal([heroId], _ended);
        Assert.Empty(SkillObjectsOut);
        // A skill may change the hero's look only for its own time.
        Assert.Equal($"hero_{heroId}", battle.Player!.SkeletonAnim.Look);
    }

    [Fact]
    public void Spare_letters_go_to_the_nearest_enemy()
    {
        UseHero(105);
        var battle = Fight();
        Installation.Pass(1.8);
        // Each enemy gets a letter, the nearest a second. Letters to the first or third enemy hit both.
        var lost = battle.DictEnemies.Values.Select(enemy => (s_health - enemy.AgentStats.GetCurrentHealth()).GetValueInDouble()).ToList();
        // Losses are divided by the smallest one, so the result does not depend on the damage of a
        // letter. Two letters for the enemy at 1.2 and one for the enemy at 3 make three blows on
        // both; the enemy at -1.4 takes one.
        Assert.Equal([3, 1, 3], lost.Select(taken => Math.Round(taken / lost.Min(), 2)));
    }

    [Fact]
    public void Rockets_fly_backwards_when_nobody_is_ahead()
    {
        UseHero(103);
        var battle = Fight();
        var hero = battle.Player!;
        // Beyond the last enemy at 3 and facing right, so all enemies are behind the hero.
        hero.Position = new Vector2(4.5f, 0);
        hero.SetDirection(1);
        Installation.Pass(1.5);
        Assert.Equal((-1, 2), (hero.Direction, battle.CountHit()));
        Installation.Pass(2.5);
        // The turn lasts only as long as the skill; afterwards the hero looks the old way again.
        Assert.Equal(1, hero.Direction);
    }

    [Fact]
    public void The_tram_misses_no_enemy_on_a_slow_computer()
    {
        // In one long step the enemy walks 0.35, so it could pass the tram between two updates if
        // only the positions at their ends were compared.
        const float LongestStep = 0.1f, Walk = 3.5f;
        UseHero(115);
        // Ten starting places 0.1 apart make enemy and tram meet at different moments within a
        // step.
        for (float place = 2f; place < 3; place += 0.1f)
        {
            var battle = Fight(place);
            var enemy = battle.GetListEnemies().Single();
            for (float time = 0f; time < 2; time += LongestStep)
            {
                // Dummies does not move enemies, so the test walks this one towards the hero
                // before each update.
                enemy.Position -= new Vector2(Walk * LongestStep, 0);
                Loop.Tick(LongestStep);
            }
            // The place stands on both sides only to appear in the message when the check fails.
            Assert.Equal((place, 1), (place, battle.CountHit()));
            battle.End();
        }
    }

    [Fact]
    public void A_skill_that_follows_the_hero_is_drawn_where_the_hero_is_drawn()
    {
        UseHero(101);
        var hero = Fight().Player!;
        Installation.Pass(0.5);
        // The hero's logical position leaves the visible battle.
        hero.Position = new Vector2(0, 5);
        Installation.Pass(0.1);
        var ring = SingleBehaviour.Of<PoolService>().Object.Children.Single(child => child.Name == "hero_skill_101");
        // The ring has to keep to the drawn chest, although the hero's own position is at height
        // 5.
        Assert.InRange((SeenPlace.Of(ring) - hero.SkeletonAnim.Chest).Length(), 0, 0.1f);
        // Its position in the world must also stay within the visible battle.
        Assert.InRange(ring.WorldPosition.Y, 0, 3);
    }

    [Fact]
    public void An_enemy_looks_weak_as_long_as_it_is_weakened()
    {
        UseHero(113);
        var battle = Fight(1.2f);
        var (hero, enemy) = (battle.Player!, battle.GetListEnemies().Single());
        var usual = enemy.AgentStats.GetCurrentAttack();
        bool IsWeaker() => enemy.AgentStats.GetCurrentAttack() < usual;

        // The skill is cast twice, while blows keep stopping the enemy's drawn figure.
        var (changes, wrong) = (0, 0);
        for (var (frame, was) = (0, false); frame < 60 * 30; frame++)
        {
            // Plays a critical hit on the drawn figure every 20 frames without dealing damage,
            // since such an animation could wipe out the weak look.
            if (frame % 20 == 0) enemy.SkeletonAnim.ShowHit(new DamageTransfer(BigNumber.One, isCritical: true, hero));
            Installation.Pass(Installation.Frame);
            if (was != IsWeaker()) changes++;
            was = IsWeaker();
            // Counts the frames in a row in which look and attack disagree. The look may lag by
            // two frames, a third fails the test.
            wrong = was == enemy.SkeletonAnim.IsWeak ? 0 : wrong + 1;
            Assert.InRange(wrong, 0, 2);
        }
        // Two casts, each with a beginning and an end of the weakness.
        Assert.Equal(4, changes);

        while (!IsWeaker()) Installation.Pass(Installation.Frame);
        // Kills the enemy while it is weakened, so the weakness has no chance to run out normally.
        battle.OnAgentTakeDamage(enemy.InstanceId, new DamageTransfer(s_health, false, hero));
        var next = GamePlayHelper.AsyncSpawnEnemy(Vector2.Zero, "401");
        next.OnSpawned(Vector2.Zero, Vector2.Zero);
        // The pool returns the same object for the next enemy, so the check below is about a
        // reused one: nothing of the old weakness may remain.
        Assert.Same(enemy, next);
        Assert.False(IsWeaker() || next.SkeletonAnim.IsWeak);
    }

    [Fact]
    public void Hot_hands_make_ordinary_blows_harder_for_a_while()
    {
        UseHero(102);
        var hero = Fight().Player!;
        var attack = (HAttackState)hero.AgentStates.GetState(StateDefine.Attack);
        // Damage of an ordinary blow divided by the present attack. A change of the attack itself
        // cancels out, so only a bonus to the blow shows.
        float Blow() => attack.GetDamage().damageStat / hero.AgentStats.GetCurrentAttack();

        Assert.Equal(1, Blow(), 0.01f);
        Installation.Pass(1);
        Assert.Equal(2.2f, Blow(), 0.01f);
        Installation.Pass(7);
        Assert.Equal(1, Blow(), 0.01f);
    }

    [Fact]
    public void A_hero_needs_a_level_for_its_signature_skill()
    {
        Fight();
        Installation.Pass(1);
        Assert.Empty(SkillObjectsOut);
        // Raised in the middle of the battle: the skill has to start without a new one.
        PlayerService.HeroService.CheatLevelHero(101, 15);
        Installation.Pass(0.5);
        Assert.NotEmpty(SkillObjectsOut);

        // The skill ends when the hero leaves the battle.
        ManagerModeBase.Instance!.Player!.DeSpawnCharacter();
        // No time passes between the hero's leaving and this check, so the end must be reported at
        // once.
        Assert.Equal([101], _ended);
        Assert.DoesNotContain("hero_skill_101", SkillObjectsOut);
    }

    /// <summary>A skill that only logs its phases and their updates.</summary>
    sealed class Counter : SkillBase
    {
        public readonly List<string> Log = [];
        /// <summary>
        /// Updates since the work began, or since the start while the skill is still entering.
        /// </summary>
        public int Ticks;

        protected override void UpdateStatus(float dt) => Ticks++;
        protected override void OnStartExecute()
        {
            base.OnStartExecute();
            // The update in progress is not yet counted here, hence the one added. After the reset
            // that same update counts as the first of the work phase.
            Log.Add($"works at {Ticks + 1}");
            Ticks = 0;
        }
        protected override void OnIntervalTrigger() => Log.Add($"triggers at {Ticks}");
        protected override void OnEnded() => Log.Add($"ends at {Ticks}");
    }

    /// <summary>
    /// With steps of 0.25, entering for 0.5 takes two updates, so work begins at the third, and a
    /// duration of 3 ends after 12. An interval of 1 triggers at every fifth update, with steps of
    /// 0.5 at every third. An interval of 0 never triggers, and a duration of -1 never ends.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1, 3, 0.25f, "works at 3, triggers at 5, triggers at 10, ends at 12")]
    [InlineData(0, 0, 1, 0.25f, "works at 1, ends at 4")]
    [InlineData(0, 1, -1, 0.5f, "works at 1, triggers at 3, triggers at 6, triggers at 9")]
    public void A_skill_enters_triggers_and_ends_on_time(float enter, float interval, float duration, float step, string expected)
    {
        Fight();
        var skill = new SceneObject("", Scene.Root).Add(new Counter { skillId = 1, enterDuration = enter });
        skill.InitData(new SkillEffectDataMessage { skillInterval = interval, skillDuration = duration, effects = [] });
        Assert.True(skill.CanActiveSkill());
        skill.OnEnter();
        // Just enough updates for entering plus 12 of work, 14 in the first row. A skill without
        // an end is stopped after nine.
        for (int i = 0; i < 12 + enter / step && (duration > 0 || i < 9); i++) skill.Tick(step);
        Assert.Equal(expected, string.Join(", ", skill.Log));
    }

    // --- The skill bar. Skill 113 runs for 8 seconds and cools down for 8, skill 115 for 1 and 10. ---

    readonly List<SkillEffectDataMessage> _casts = [];

    /// <summary>
    /// Stands in for a real skill and does nothing but note the data of each cast, which show the
    /// id and the level's values.
    /// </summary>
    sealed class Silent(List<SkillEffectDataMessage> casts) : SkillBase
    {
        public override void OnEnter()
        {
            casts.Add(skillData);
            base.OnEnter();
        }
    }

    /// <summary>
    /// Replaces the templates by name. Tests call it before ShowBar, so that the bar gets the
    /// silent skills from the beginning.
    /// </summary>
    void Silence(params int[] skills)
    {
        foreach (int skill in skills)
            Templates.Add($"skill_{skill}", () => new SceneObject("").Add(new Silent(_casts) { skillId = skill }).Object);
    }

    [Fact]
    public void A_cooldown_begins_at_the_skills_end_and_the_next_cast_uses_the_new_level()
    {
        Silence(113);
        Take(113);
        Fight();
        ShowBar();
        Installation.Pass(0.1);
        PlayerService.SkillService.OnEarnSkill(113, 5);
        // The level rises while the first cast is running; that cast keeps its values, and only
        // the next one may use the new level.
        PlayerService.SkillService.Skills.Enhance(113);
        Installation.Pass(15.7);
        // After 15.8 seconds: 8 of work and 8 of cooldown make 16, so the second cast is not due
        // yet.
        Assert.Single(_casts);
        Installation.Pass(0.5);
        Assert.Equal([2.6f, 2.626f], _casts.Select(cast => cast.skillDamage));
    }

    [Fact]
    public void A_skill_that_waits_for_enemies_is_not_lost_when_another_of_its_kind_ends()
    {
        Silence(113);
        Take(113);
        var battle = Fight();
        // The nearest enemy is now 6.6 away, too far for the skill, so it waits in the scene
        // without being cast.
        battle.Player!.Position = new Vector2(-8, 0);
        ShowBar();
        for (int i = 0; i < 20; i++)
        {
            Installation.Pass(0.1);
            // Announces again and again that a skill with the same id has ended; the waiting one
            // must not take this for its own end.
            this.Pub(MessageId.skill_exit, 113);
        }
        Assert.Empty(_casts);
        // Exactly one object: the waiting skill was neither dropped nor made a second time.
        Assert.Single(SingleBehaviour.Of<PoolService>().Object.Children, child => child.Name == "skill_113");
    }

    [Fact]
    public void A_skill_that_cannot_be_made_does_not_stop_the_others()
    {
        Silence(113, 115);
        // An object without a skill component, which the bar cannot use.
        Templates.Add("skill_121", () => new SceneObject(""));
        // The broken skill has the first slot, so a failure there would come before the other two
        // are made.
        Take(121, 113, 115);
        Fight();
        ShowBar();
        Installation.Pass(0.1);
        Assert.Equal([113, 115], _casts.Select(cast => cast.id));
    }

    /// <summary>
    /// The skill with the longest cooldown is 113, so the second row makes it ready. The third row
    /// spares 113, and 115 becomes ready in its place.
    /// </summary>
    [Theory]
    [InlineData(EffectType.cooldown_all_skills, 0, 0.5f, true, true)]
    [InlineData(EffectType.cooldown_longest_skill, 0, 1f, true, false)]
    [InlineData(EffectType.cooldown_longest_skill, 113, 1f, false, true)]
    public void Effects_shorten_cooldowns(EffectType type, int spared, float share, bool isFirstReady, bool isSecondReady)
    {
        Silence(113, 115);
        Take(115, 113);
        Fight();
        ShowBar();
        Installation.Pass(0.1);
        // Without auto mode a skill that becomes ready is not cast at once, so the check below can
        // still see that it is ready.
        PlayerService.SkillService.OnChangeAutoSkill(false);
        _bar.Initialize();
        Installation.Pass(7.9);
        // Skill 115 has 3 seconds of its cooldown left, skill 113 all 8.
        bool all = type == EffectType.cooldown_all_skills;
        this.Pub(MessageId.effect_cooldown_skill_effect_active,
            new EffectData(type, all ? 1 : share, CalculationType.multiply_sub, EffectTarget.hero, effectTargetId: spared));
        // In spite of its name, IsSkillCooldown is true when the cooldown is over and the skill
        // can be cast. The order of the two skills changes with the kind of effect, to match the
        // rows above.
        Assert.Equal((isFirstReady, isSecondReady), (_bar.IsSkillCooldown(all ? 115 : 113), _bar.IsSkillCooldown(all ? 113 : 115)));
    }

    [Fact]
    public void A_new_battle_finds_all_skills_ready()
    {
        Silence(113, 115);
        Take(113, 115);
        Fight();
        ShowBar();
        Installation.Pass(2);
        // After two seconds skill 113 is still at work and skill 115 has 9 seconds of its cooldown
        // left.
        Assert.False(_bar.IsSkillCooldown(113) || _bar.IsSkillCooldown(115));
        this.Pub(MessageId.skill_remove_all_active_object);
        this.Pub(MessageId.skill_refresh_cool_down_new_mode);
        // No time passes after the messages, so both must be ready at once.
        Assert.True(_bar.IsSkillCooldown(113) && _bar.IsSkillCooldown(115));
        Assert.Empty(SkillObjectsOut);
    }

    [Fact]
    public void A_cooldown_goes_on_in_another_slot_and_empty_slots_cast_nothing()
    {
        Silence(113, 115);
        Take(115, 113);
        Fight();
        ShowBar();
        // Skill 115 has worked for 1 second and cooled down for 4 of its 10.
        Installation.Pass(5);
        var slots = PlayerService.SkillService.Skills.Places;
        slots.UnEquip(115);
        Assert.Equal(SkillConstant.SKILL_NONE, _bar.GetElement(1)!.SkillId);
        // These two seconds must not count, as the skill is in no slot.
        Installation.Pass(2);
        slots.Equip(115, 4);
        // The unequipped skill has kept the 6 seconds left of its cooldown.
        for (int press = 0; press < 3; press++)
        {
            Installation.Pass(1);
            slots.QuickEquip();
        }
        // With the three seconds of the loop this makes 5.8 of the remaining 6, so the skill is
        // just not ready.
        Installation.Pass(2.8);
        Assert.False(_bar.IsSkillCooldown(115));
        Installation.Pass(0.4);
        // The missing 0.2 seconds have passed, and auto mode has cast the skill a second time.
        Assert.Equal(2, _casts.Count(cast => cast.id == 115));
        // Quick equipping has brought the skill from slot 4 back to slot 1; empty slots show -1.
        Assert.Equal([115, 113, -1, -1, -1, -1], Enumerable.Range(1, 6).Select(slot => _bar.GetElement(slot)!.SkillId));
    }
}
