/*
 * Lets relics and artifacts work in a fight in which the enemies deal no damage and hardly lose
 * health, so that only the treasures change anything. Tests hang a treasure up, start the fight,
 * let simulated time pass and compare moments just before and after something is due. `_ended`
 * records the skills that have run out, while `Strength` and `Health` show the help the hero has
 * right now. Waves change only when `NextWave` says so.
 */
using Accounts;
using Relics;
using Skills;
using Treasures;

namespace Equipment;

/// <summary>How relics and artifacts help a hero whose enemies survive everything.</summary>
public sealed class TreasuresAtWorkTests : BattleTest
{
    /// <summary>
    /// Relic 103 calls skill 101, and relic 106 helps while skill 104 is at work.
    /// </summary>
    const int Moth = 101, Cocoa = 104;

    readonly List<int> _ended = [];

    public TreasuresAtWorkTests()
    {
        Gates.OpenAll();
        // The list is never emptied, so the assertions compare all the skills ended since the
        // start of the test, in order.
        this.Sub<int>(MessageId.skill_exit, _ended.Add);
    }

    static TreasureKind Relics => PlayerService.RelicService.Relics;
    static TreasureKind Artifacts => PlayerService.ArtifactService.Artifacts;
    static IAgent Hero => ManagerModeBase.Instance!.Player!;
    static float Health => Hero.AgentStats.GetCurrentHealthPercent();
    /// <summary>
    /// The attack in the fight divided by the attack outside it. 1 means no temporary help, and
    /// 1.15 means 15% more; what ownership adds is in both and cancels out.
    /// </summary>
    static float Strength => Hero.AgentStats.GetCurrentAttack() / PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack);

    static void Fight() => Fight(1, new Arena("401", "402", "403") { EnemyHealth = 1_000_000_000, EnemyAttack = 0 });

    static void HangUp(TreasureKind kind, int id)
    {
        kind.Earn(id);
        kind.Equip(id);
    }

    /// <summary>
    /// Another treasure of the same type pushes this one out of its place before it returns. Tests
    /// use this to show that hanging a relic up again does not renew what it may do once a wave.
    /// </summary>
    static void TakeDownAndHangUpAgain(int id)
    {
        HangUp(Relics, Relics.Table.GetIds(Relics.Table.GetType(id)).First(other => other != id));
        HangUp(Relics, id);
    }

    [Theory]
    [InlineData(true, 103, 101, 30)]
    [InlineData(true, 104, 102, 30)]
    [InlineData(true, 105, 103, 28)]
    [InlineData(true, 112, 111, 30)]
    [InlineData(true, 126, 117, 40)]
    [InlineData(false, 119, 115, 40)]
    public void Some_treasures_call_a_skill_repeatedly_and_each_one_runs_to_its_end(bool isRelic, int id, int skill, float pause)
    {
        HangUp(isRelic ? Relics : Artifacts, id);
        Fight();
        // With a pause of 30 the checks fall at 29.5, 60 and 90 seconds. The skill called at 30
        // has ended by 60, and the one called at 60 has ended by 90.
        Installation.Pass(pause - 0.5);
        Assert.Empty(_ended);
        Installation.Pass(pause + 0.5);
        Assert.Equal([skill], _ended);
        Installation.Pass(pause);
        Assert.Equal([skill, skill], _ended);
    }

    [Fact]
    public void Lasting_effects_count_while_their_treasure_hangs_in_its_place()
    {
        var effects = PlayerService.EffectService;
        foreach (var kind in new[] { Relics, Artifacts })
        {
            foreach (int id in kind.Table.Ids)
            {
                var skill = kind.Table.GetSkill(id)!;
                HangUp(kind, id);
                // A treasure that waits for a skill does not work by being hung up alone. Passive
                // ones must also reach the effect service, and the others must stay out of it.
                Assert.Equal(!skill.WaitsForSkill, kind.Runner.IsWorking(id));
                Assert.Equal(skill.IsPassive, kind.Runner.Effects.Contains(skill.GetEffect(1)));
                Assert.Equal(skill.IsPassive, effects.GetEffectData(skill.Effect.effect.effectType).Contains(skill.GetEffect(1)));
                PlayerService.MoneyService.SetMoney(kind.Money, BigNumber.Normal(1e9f));
                Assert.True(kind.Enhance(id).IsSuccess);
                // Raising a treasure that already hangs must put its new strength into force
                // without hanging it up again.
                Assert.Equal(skill.IsPassive, effects.GetEffectData(skill.Effect.effect.effectType).Contains(skill.GetEffect(2)));
            }
            // One treasure of each type helps.
            Assert.Equal(kind.Table.Types.Count, kind.EquippedIds.Count(kind.Runner.IsWorking));
        }
    }

    [Fact]
    public void The_bottle_calls_its_skill_once_a_wave()
    {
        HangUp(Relics, 118);
        Fight();
        Installation.Pass(20);
        Assert.Equal([109], _ended);
        // Hanging the bottle up again in the same wave must not bring a second call, so the list
        // stays the same.
        TakeDownAndHangUpAgain(118);
        Installation.Pass(20);
        Assert.Equal([109], _ended);
        // Skills that the bottle calls in these short waves must not appear later.
        for (int wave = 0; wave < 10; wave++)
        {
            NextWave();
            // Each wave ends at 80% of the delay, before its called skill can start. If the calls
            // were kept, up to ten more would show up in the last wave, where only one is allowed.
            Installation.Pass(CalledSkills.Delay * 0.8);
        }
        NextWave();
        Installation.Pass(20);
        Assert.Equal([109, 109], _ended);
    }

    [Fact]
    public void The_mug_helps_for_as_long_as_the_effect_of_its_skill()
    {
        HangUp(Relics, 106);
        PlayerService.SkillService.OnEarnSkill(Cocoa, 1);
        PlayerService.SkillService.Skills.Places.Equip(Cocoa, 1);
        Fight();
        var bar = new SkillManager();
        bar.Object.SetParent(Scene.Root);
        bar.Initialize();
        Installation.Pass(2);
        // The skill gives 25% more attack and the mug 15% on top: 1.25 * 1.15 = 1.4375. Both still
        // hold after 7.5 seconds and both are gone after 11.
        Assert.Equal(1.25f * 1.15f, Strength, 0.01f);
        Installation.Pass(5.5);
        Assert.Equal(1.25f * 1.15f, Strength, 0.01f);
        Installation.Pass(3.5);
        Assert.Equal(1, Strength, 0.01f);
    }

    [Fact]
    public void A_running_skill_stays_lit_in_the_bar_when_a_called_one_ends()
    {
        PlayerService.SkillService.OnEarnSkill(Moth, 1);
        PlayerService.SkillService.Skills.Places.Equip(Moth, 1);
        Fight();
        while (SingleBehaviour.Of<CalledSkills>().Call(Moth) == null) Installation.Pass(0.1);
        // The called skill gets a lead of 3 seconds over the one in the bar. Both have the same
        // id, so the first exit belongs to the called one and must not darken the bar; the second
        // exit must.
        Installation.Pass(3);
        var bar = new SkillManager();
        bar.Object.SetParent(Scene.Root);
        bar.Initialize();
        while (_ended.Count == 0) Installation.Pass(0.1);
        Assert.True(IsLit());
        while (_ended.Count == 1) Installation.Pass(0.1);
        Assert.False(IsLit());

        // The light is the last child of the element at place 1.
        bool IsLit() => bar.GetElement(1)!.Object.Children[^1].Active;
    }

    [Theory]
    [InlineData(1, 1.15f)]
    [InlineData(51, 1.3f)]
    public void The_second_wind_helps_in_each_wave_and_ends_with_it(int level, float strength)
    {
        HangUp(Relics, 114);
        PlayerService.MoneyService.SetMoney(MoneyType.relic, BigNumber.Normal(1e9f));
        while (Relics.GetLevel(114) < level) Relics.Enhance(114);
        Fight();
        for (int wave = 0; wave < 2; wave++)
        {
            // Help starts about 3 seconds into a wave: none at 2.8, full at 3.4.
            Installation.Pass(2.8);
            Assert.Equal(1, Strength, 0.01f);
            Installation.Pass(0.6);
            Assert.Equal(strength, Strength, 0.01f);
            // The first wave passes no more time and is cut off while the help lasts, so the check
            // at 2.8 in the next wave shows that it ended with the wave. The second wave runs 10
            // seconds longer, and the help ends by itself.
            Installation.Pass(wave * 10);
            Assert.Equal(wave == 0 ? strength : 1, Strength, 0.01f);
            NextWave();
        }
    }

    [Fact]
    public void The_biscuit_heals_once_a_wave_at_low_health()
    {
        HangUp(Relics, 107);
        Fight();
        // 31% lies just above the 30% at which the biscuit acts.
        Hurt(0.31f);
        Assert.Equal(0.31f, Health, 0.005f);
        for (int wave = 0; wave < 2; wave++)
        {
            Hurt(0.2f);
            Installation.Pass(6);
            // 3% a second for 5 seconds adds 15 points, from 20% to about 35%.
            Assert.InRange(Health, 0.3f, 0.5f);
            TakeDownAndHangUpAgain(107);
            Hurt(0.2f);
            Installation.Pass(6);
            // No second healing in this wave. The range leaves room for small gains but ends below
            // the 35% that the biscuit would reach.
            Assert.InRange(Health, 0.2f, 0.3f);
            NextWave();
        }
    }

    [Fact]
    public void Some_treasures_help_only_beside_the_right_pets()
    {
        // The table has to be replaced after the boot and before the load, so the game that is
        // already running is ended first.
        Installation.Quit();
        Game.Boot();
        Tables.Add(() => RelicConfigData.Compute(Curves.Read<RelicConfigData.Numbers>("relics") with
        {
            Rows =
            [
                new(101, (int)RelicType.R1, StatType.attack, "with_pets wolf 1 gold 0.5 0"),
                new(105, (int)RelicType.R2, StatType.attack, "with_pet 102 gold 0.5 0"),
            ],
        }));
        Installation.Run(Game.Load());
        Gates.OpenAll();
        HangUp(Relics, 101);
        HangUp(Relics, 105);
        Assert.Empty(Relics.Runner.Effects);
        var pets = PlayerService.PetService.Pets;
        for (int pet = 101; pet <= 102; pet++)
        {
            pets.Earn(pet, 1);
            pets.Places.Equip(pet, 1);
            // Both pets go to place 1, so the second pushes out the first. Help moves from relic
            // 101, which wants a wolf, to relic 105, which wants pet 102.
            Assert.Equal((pet == 101, pet == 102), (Relics.Runner.IsWorking(101), Relics.Runner.IsWorking(105)));
        }
    }

    [Fact]
    public void Another_journey_ends_all_help_of_the_old_treasures()
    {
        // These relics give different sorts of help, among them repeated calls (103), healing at
        // low health (107) and a boost some seconds into the wave (114).
        foreach (int id in new[] { 101, 103, 107, 114 }) HangUp(Relics, id);
        Fight();
        Hurt(0.2f);
        Installation.Pass(4);
        Assert.Equal(1.15f, Strength, 0.01f);
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerRelicCollection>().SaveData(new PlayerRelicCollection());
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Equal(1, Strength, 0.01f);
        float health = Health;
        Installation.Pass(2);
        // Continued healing would add 6 points in these 2 seconds, twice the tolerance.
        Assert.Equal(health, Health, 0.03f);
        // Now 36 seconds have passed, more than the 30 after which relic 103 would call its skill.
        Installation.Pass(30);
        Assert.Empty(_ended);
        Assert.Empty(Relics.Runner.Effects);
    }

    [Fact]
    public void Another_hero_starts_without_the_old_help_and_is_helped_in_his_first_wave()
    {
        HangUp(Relics, 114);
        PlayerService.HeroService.OnEarnNewHero(102);
        Installation.Run(OpenRoad());
        WaitFor(1.15f);
        PlayerService.HeroService.OnEquipHero(102);
        // No time passes between the change of hero and this check, so the new one must start
        // without the boost at once.
        Assert.Equal((102, 1f), (Hero.HeroId, Strength));
        NextWave();
        WaitFor(1.15f);

        static async Task<bool> OpenRoad()
        {
            await Singleton.Of<GameplayModeController>().InitializeActive();
            return true;
        }

        static void WaitFor(float strength)
        {
            // Looks every 0.1 seconds and fails after 20 seconds of game time, since the moment at
            // which help starts is not fixed in this mode.
            for (double end = Loop.GameTime + 20; Math.Abs(Strength - strength) > 0.01f; Installation.Pass(0.1))
                Assert.True(Loop.GameTime < end);
        }
    }

    void NextWave() => this.Pub(MessageId.campaign_wave_change, 1);

    /// <summary>
    /// The argument is the share of health that is left, not the share lost.
    /// </summary>
    static void Hurt(float left) => Hero.AgentStats.ChangeHealthByPercent(left);
}
