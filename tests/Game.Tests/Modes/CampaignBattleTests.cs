/*
 * Plays the campaign's battle in steps of a thirtieth of a second and checks the order in which
 * its messages come. The constructor turns each message into a short text in `_told` and opens the
 * campaign. Tests then wait with `Until` or `Pass`, which tick the loop and strike down foes while
 * `_isWinning` is true, and they bring about defeats with `KillHero` or `Disturb`. Progress is set
 * through `CheatState`, mostly followed by `Open`, so that the battle starts from the new stage.
 */
using Boot;
using Campaign;

namespace Modes;

/// <summary>The campaign's battle, in which the test decides who falls and when.</summary>
public sealed class CampaignBattleTests : GameTest
{
    const float Step = 1 / 30f;
    readonly List<string> _told = [];
    /// <summary>
    /// Collects what `Art.Open` reports and each log entry of level `Error`, so that a test can
    /// demand that there were none.
    /// </summary>
    readonly List<string> _errors = [];
    bool _isWinning = true;

    public CampaignBattleTests()
    {
        string content = LaunchOptions.FindContent();
        Art.Open(content, _errors.Add);
        // A fixed seed lets the draws from `Chance` repeat from run to run.
        Chance.Seed(1);
        LogHelper.Written += NoteError;
        this.Sub<int>(MessageId.campaign_wave_change, wave => _told.Add($"wave {wave}"));
        this.Sub<bool>(MessageId.campaign_stage_change, isForward => _told.Add(isForward ? "forward" : "back"));
        this.Sub<FightBossMessage>(MessageId.campaign_fight_boss, boss => _told.Add($"boss {boss.EnemyType} comes"));
        this.Sub(MessageId.boss_instance_id, () => _told.Add("boss"));
        this.Sub(MessageId.hero_die, () => _told.Add("hero falls"));
        this.Sub(MessageId.hero_respawn, () => _told.Add("hero is back"));
        UI.UIService.IsInMainMenu = false;
        // Opening comes after the subscriptions, so that the messages of the first wave are noted
        // too.
        Open();
    }

    public override void Dispose()
    {
        // The event belongs to the class, not to this test. A handler left behind would keep the
        // test object alive and go on noting the errors of later tests.
        LogHelper.Written -= NoteError;
        base.Dispose();
    }

    static CampaignService Progress => PlayerService.CampaignService;
    static ManagerModeBase Battle => ManagerModeBase.Instance!;

    void NoteError(LogLevel level, string text)
    {
        if (level == LogLevel.Error) _errors.Add(text);
    }

    static void Open() => Accounts.Installation.Run(OpenCampaign());

    static async Task<bool> OpenCampaign()
    {
        await Singleton.Of<GameplayModeController>().InitializeActive();
        return true;
    }

    /// <summary>Lets time pass. The hero can't be hurt, and defeats enemies only if `_isWinning`.</summary>
    void Pass(double seconds)
    {
        for (double end = Loop.GameTime + seconds; Loop.GameTime < end;)
        {
            Loop.Tick(Step);
            // Without a living hero time still passes, but no blows fall, so a respawn can run its
            // course.
            if (Battle.Player is not { } hero || hero.AgentStats.IsDead()) continue;
            // Repeated in each step, because `KillHero` takes the protection away.
            hero.SetImmortal(true);
            // Every 15th frame is half a second at this step, and each time one foe falls. Waves
            // therefore last long enough for tests to step in between.
            if (_isWinning && Loop.Frame % 15 == 0 && Battle.DictEnemies.Count > 0) Strike(Battle.DictEnemies.Keys.Last());
        }
    }

    /// <summary>
    /// Goes on one step at a time until the text has been noted, and fails with all the texts so
    /// far after `atMost` seconds of game time. It returns at once if the text is already in
    /// `_told`, so clear the list before waiting for a second occurrence. Whole texts are compared:
    /// "boss" isn't met by "boss 4401 comes".
    /// </summary>
    void Until(string told, double atMost = 60)
    {
        for (double end = Loop.GameTime + atMost; !_told.Contains(told); Pass(Step))
            Assert.True(Loop.GameTime < end, $"'{told}' never came, but: {string.Join(", ", _told)}");
    }

    static void Strike(int id) =>
        Battle.OnAgentTakeDamage(id, new DamageTransfer(new BigNumber(UnitType.H, 1f), false, Battle.Player!, Battle.GetAgentById(id)));

    static void KillHero()
    {
        // `Pass` has made the hero immortal, so this must come before the blow. The check below
        // shows that the blow kills at once, without a tick.
        Battle.Player!.SetImmortal(false);
        Strike(Battle.Player!.InstanceId);
        Assert.True(Battle.Player!.AgentStats.IsDead());
    }

    [Fact]
    public void Four_waves_and_a_boss_win_a_stage()
    {
        Until("forward");
        Until("wave 1");
        // Drops everything before the first "wave 2", so that the comparison starts at a fixed
        // point.
        _told.RemoveRange(0, _told.IndexOf("wave 2"));
        // Leaves time for the first wave of the next stage, which ends the expected list.
        Pass(4);
        Assert.Equal(["wave 2", "wave 3", "wave 4", "boss 4401 comes", "wave -1", "boss", "forward", "wave 1"], _told.Take(8));
        Assert.Equal((10102, 10102), (Progress.GetCurrentStage(), Progress.GetMaxStage()));
    }

    [Fact]
    public void A_lost_wave_costs_a_stage_and_a_lost_boss_fight_leads_into_the_loop()
    {
        // The stage before 10201 is 10110, the last of the land before, so the lost wave also
        // leads back across a border between lands.
        Progress.CheatState(10201);
        Until("wave 2");
        _told.Clear();
        KillHero();
        Until("hero is back");
        Assert.Equal(["hero falls", "back", "wave 1"], _told.Take(3));
        Assert.Equal(10110, Progress.GetCurrentStage());

        Until("boss 4401 comes");
        // From here on nobody strikes the boss, so it is still alive when the hero falls.
        _isWinning = false;
        Until("boss");
        _told.Clear();
        KillHero();
        Until("hero is back");
        Assert.Equal(["hero falls", "back", "wave -2"], _told.Take(3));
        // Unlike a lost wave, the lost boss fight costs no stage: it stays 10110, and "wave -2"
        // takes the place of "wave 1".
        Assert.Equal(10110, Progress.GetCurrentStage());

        _told.Clear();
        var hero = Battle.Player!;
        hero.Position = new(8, 0);
        Pass(0.1);
        // When the player calls the boss, "wave -1" comes before "boss 4401 comes". In a stage
        // that runs by itself the two come the other way round.
        this.Pub(MessageId.campaign_click_fight_boss, true);
        // The hero's drawn position decides where the boss lands, and must match the logical one.
        Assert.Equal(hero.Position.X, hero.SkeletonAnim.Feet.Point.X, 1f);
        Pass(3);
        Assert.Equal(["wave -1", "boss 4401 comes", "boss"], _told.Take(3));
    }

    [Fact]
    public void The_lamp_of_a_stage_burns_once_its_boss_has_fallen()
    {
        var lamps = Battle.Get<RoadLamps>()!;
        Until("boss");
        Assert.False(lamps.IsBurning);
        Until("forward");
        // The lamp lights with a delay after the victory: it is still dark after 0.8 s and burns
        // after about 1.1 s.
        Pass(0.8);
        Assert.False(lamps.IsBurning);
        Pass(0.3);
        Assert.True(lamps.IsBurning);
        // The next stage's lamp is dark, but a defeat leads back to the burning one.
        _told.Clear();
        // Without the clearing above, a "wave 1" noted earlier would end this wait at once.
        Until("wave 1");
        Assert.False(lamps.IsBurning);
        KillHero();
        Until("hero is back");
        Assert.True(lamps.IsBurning);
    }

    [Fact]
    public void Only_a_victory_leads_to_the_next_land()
    {
        this.Sub(RoadMessage.land_reached, () => _told.Add("land"));
        // 10110 is the last stage of the first land, so the next victory leads to 10201 in the
        // second.
        Progress.CheatState(10110);
        Open();
        Until("land", atMost: 90);
        Assert.Equal((2, 10201), (((ManagerModeCampaign)Battle).Land, Progress.GetCurrentStage()));
        KillHero();
        Until("hero is back");
        // The defeat moves the stage back to 10110, but the land stays 2. Winning 10110 once more
        // therefore leads to 10201 without a second "land".
        Assert.Equal((2, 10110), (((ManagerModeCampaign)Battle).Land, Progress.GetCurrentStage()));
        _told.Clear();
        Until("forward", atMost: 90);
        Pass(4);
        Assert.Equal(10201, Progress.GetCurrentStage());
        Assert.DoesNotContain("land", _told);
    }

    [Fact]
    public void The_end_of_one_celebration_lets_nothing_open_during_the_next()
    {
        // Until the message sets the real time, this value keeps the loop below running.
        double newLand = double.MaxValue;
        this.Sub(RoadMessage.land_reached, () => newLand = Loop.GameTime);
        Progress.CheatState(10110);
        Open();
        Until("boss 4401 comes", atMost: 90);
        _told.Clear();
        Pass(0.5);
        Assert.Empty(UI.UIService.Showing);
        Until("forward");
        // Checks in every step that something is showing, through the end of the lamp's
        // celebration and up to 0.1 s before the new land's own celebration is over. A gap of a
        // single step between the two would fail.
        for (; Loop.GameTime < newLand + LandReached.Gone - 0.1; Pass(Step)) Assert.NotEmpty(UI.UIService.Showing);
        // The lamp's celebration ended when the first wave of the new land began.
        Assert.Equal("wave 1", _told[^1]);
        // Goes from 0.1 s before the end of the celebration to 0.1 s after it.
        Pass(0.2);
        Assert.Empty(UI.UIService.Showing);
    }

    [Fact]
    public void A_new_hour_of_the_night_has_no_foes_until_its_sign_was_read()
    {
        Progress.CheatState(11010);
        Open();
        _told.Clear();
        Until("forward", atMost: 90);
        // Foes are no longer struck down, so a count of 0 after eight seconds means that none
        // came, not that they fell.
        _isWinning = false;
        Pass(8);
        Assert.Equal((20101, 0), (Progress.GetCurrentStage(), Battle.DictEnemies.Count));
        Assert.NotEmpty(UI.UIService.Showing);
        _isWinning = true;
        _told.Clear();
        // The sign goes away without any input from the test, and the waves follow within 20
        // seconds.
        Until("wave 2", atMost: 20);
        Assert.Empty(UI.UIService.Showing);
    }

    /// <summary>
    /// Both a victory and a defeat have a celebration that counts as showing. Opening the mode
    /// again in the middle of it must end that at once, without a tick.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Leaving_the_road_during_a_celebration_lets_windows_open_again(bool isWon)
    {
        Until(isWon ? "forward" : "wave 2");
        if (!isWon) KillHero();
        Pass(0.2);
        Assert.NotEmpty(UI.UIService.Showing);
        Open();
        Assert.Empty(UI.UIService.Showing);
    }

    [Fact]
    public void A_player_moved_to_another_stage_begins_with_its_first_wave()
    {
        Until("boss");
        _told.Clear();
        ManagerModeCampaign.GoTo(10305);
        // Takes out the "forward" that the move itself may have noted. Otherwise the wait below
        // would end before the new stage is won.
        _told.Remove("forward");
        Until("forward", atMost: 90);
        Assert.Equal(["wave 1", "wave 2", "wave 3", "wave 4"], _told.Take(4));
        Assert.Equal((3, 10306), (((ManagerModeCampaign)Battle).Land, Progress.GetCurrentStage()));
    }

    [Theory, InlineData("hero falls"), InlineData("time is up")]
    public void The_boss_of_a_lost_fight_stands_still_until_the_hero_is_back(string end)
    {
        Until("boss 4401 comes");
        _isWinning = false;
        Until("boss");
        Pass(1);
        Disturb(end);
        // `Single` also checks that the boss is the one enemy on the field.
        var boss = Battle.DictEnemies.Values.Single();
        var place = boss.Position;
        Pass(1);
        // Even a strong hit must not push the boss from its place while the hero is gone.
        boss.TakeDamage(new DamageTransfer(BigNumber.One, false, Battle.Player!, hitLevel: HitLevel.Strong));
        Pass(0.5);
        Assert.Equal((place, false), (boss.Position, Battle.Player!.Trans.Active));
        Until("hero is back");
        Assert.True(Battle.Player!.Trans.Active);
    }

    [Fact]
    public void Another_boss_fight_is_advised_as_soon_as_the_hero_is_strong_enough()
    {
        var stats = PlayerService.PlayerStatsService;
        void Train(StatType stat, int level) => stats.CheatStatLevel(stat, level);
        (bool, bool) Reach((LostBoss ByTime, LostBoss ByBlows) lost) => (IsTry(lost.ByTime), IsTry(lost.ByBlows));

        static bool IsTry(LostBoss lost) => lost.Remedy == Remedy.another_try;

        // Stronger skills help as well as a trained stat.
        var close = new LostBoss("4401", 0.1f, Stood: 1);
        Assert.False(IsTry(close));
        var plans = PlayerService.AlchemyService;
        // Raises each plan that strengthens the attack of all skills to its highest level. No stat
        // is trained here, so the changed advice comes from the plans alone.
        foreach (var plan in plans.Board.Nodes.Where(plan => plan.effect.effectType == EffectType.all_skill_change_attack))
            plans.CheatLevel((Research.ResearchRequireDetail)plan, plan.levelMax);
        Assert.True(IsTry(close));

        // The two fights differ in `Stood` alone. Health at level 20 is enough for the one with
        // 0.3, while the one with 1 needs attack as well.
        var half = (new LostBoss("4401", 0.5f, Stood: 1), new LostBoss("4401", 0.5f, Stood: 0.3f));
        Assert.Equal((false, false), Reach(half));
        Train(StatType.health, 20);
        Assert.Equal((false, true), Reach(half));
        Train(StatType.attack, 20);
        Assert.Equal((true, true), Reach(half));

        // With more health the hero survives, but runs out of time.
        var slow = new LostBoss("4401", 0.7f, Stood: 0.5f);
        Train(StatType.health, 2000);
        Assert.Equal((StatType.attack, false), (slow.Missing, IsTry(slow)));
        // Once attack is expensive, another stat brings more for the same gold.
        Train(StatType.attack, 500);
        Assert.Equal(StatType.attack_speed, slow.Missing);
    }

    /// <summary>
    /// Each name must have a case in `Disturb`; one without a case would disturb nothing.
    /// </summary>
    public static TheoryData<string> Disturbances => ["hero falls", "time is up", "boss is called", "hero changes", "mode reopens", "hero falls twice"];

    [Theory, MemberData(nameof(Disturbances))]
    public void No_disturbance_stops_the_battle(string disturbance)
    {
        // Tries some 46 moments, 0.7 s apart, so that the disturbance meets waves, boss fights and
        // the changes between them.
        for (float moment = 0.1f; moment < 32; moment += 0.7f)
        {
            // Each round starts from the same stage and wave, whatever the round before has won or
            // lost.
            Progress.CheatState(10205);
            Progress.CurrentWave = CampaignConstant.WAVE_MIN;
            Open();
            Pass(moment);
            int stage = Progress.GetCurrentStage();
            _told.Clear();
            Disturb(disturbance);
            Pass(2.5);
            // Compares places on the road, not stage numbers: 10110 and 10201 are neighbours,
            // though their numbers differ by 91.
            Assert.True(CampaignHelper.GetOrder(Progress.GetCurrentStage()) - CampaignHelper.GetOrder(stage) is >= -1 and <= 1);
            Pass(3);
            // A hero left over from a respawn or a change would show up here as a second active
            // one.
            var heroes = Scene.Root.GetAllInChildren<HeroAgent>(alsoInactive: false);
            Assert.True(heroes.Count == 1 && heroes[0] == Battle.Player, $"{heroes.Count} heroes, {disturbance} at {moment}");
            Assert.Empty(_errors);
            int before = _told.Count;
            Pass(12);
            Assert.True(_told.Count > before, $"The battle stands still: {disturbance} at {moment}, {string.Join(", ", _told)}");
        }
    }

    void Disturb(string disturbance)
    {
        switch (disturbance)
        {
            case "hero falls":
                if (!Battle.Player!.AgentStats.IsDead()) KillHero();
                break;
            case "hero falls twice":
                if (!Battle.Player!.AgentStats.IsDead()) KillHero();
                Pass(1);
                // One second after the fall, a second death and the end of the time are reported
                // as well, as if several defeats had come together.
                this.Pub(MessageId.character_die, Battle.Player!.InstanceId);
                this.Pub(MessageId.campaign_boss_fight_run_out_of_time);
                break;
            case "time is up": this.Pub(MessageId.campaign_boss_fight_run_out_of_time); break;
            case "boss is called": this.Pub(MessageId.campaign_click_fight_boss, true); break;
            case "hero changes": this.Pub(MessageId.hero_change, 101); break;
            case "mode reopens": Open(); break;
        }
    }
}
