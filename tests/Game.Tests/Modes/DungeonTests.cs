/*
 * Checks what a dungeon battle costs and pays, how it ends, and what the service remembers about
 * levels, keys, advertisements and sweeps. The battle tests enter a mode, decide the fight with
 * Win, KillHero or a time-out message, let game time pass with Room.Run, and then read the battle,
 * the service and the purse. Whether Room.Run stands between two steps is part of what is tested:
 * without it, the second step meets the game in the very moment of the first. The other tests call
 * the service directly and need no battle.
 */
using Dungeons;
using Views;

namespace Modes;

/// <summary>The battles of the dungeons, and what they pay. The test decides who falls and when.</summary>
public sealed class DungeonTests : DungeonTest
{
    /// <summary>
    /// Takes one entry from each dungeon_clear message, so its count says how often a victory was
    /// announced. xUnit makes a new instance for each test case, so no entries carry over from
    /// another test.
    /// </summary>
    readonly List<string> _told = [];

    public DungeonTests() => this.Sub<GameplayMode>(MessageId.dungeon_clear, mode => _told.Add($"{mode}"));

    /// <summary>The dungeons whose prize is a currency.</summary>
    public static TheoryData<GameplayMode> Modes => [.. Dungeon.All.Where(dungeon => dungeon.Pays != null).Select(dungeon => dungeon.Mode)];

    /// <summary>
    /// Four disturbances, the first of them doing nothing, come half a second after the victory. By
    /// then the result must be settled: the keys go from 2 to 1 and a single message is sent,
    /// whether the hero dies, the player goes back or the time runs out.
    /// </summary>
    [Theory, MemberData(nameof(Modes))]
    public void A_victory_takes_one_key_and_pays_once_whatever_happens_afterwards(GameplayMode mode)
    {
        foreach (var disturbance in new Action[] { () => { }, KillHero, Touch.GoBack, () => this.Pub(Dungeon.Of(mode).OutOfTime) })
        {
            // The rounds share one game, so keys, messages and modals are put back for each.
            // Otherwise the second round would begin with 1 key and end with 0.
            PlayerService.MoneyService.SetMoney(Dungeon.Of(mode).Key, BigNumber.Normal(2));
            _told.Clear();
            Enter(mode);
            Win();
            Room.Run(0.5);
            disturbance();
            Room.Run(4);
            Assert.Equal((GameplayMode.campaign, 1), (Battle.gameplayMode, Service.GetKeys(mode)));
            Assert.Equal([$"{mode}"], _told);
            UIService.CloseAllModals();
        }
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// Restart follows Win with no Room.Run in between, so key and reward must be booked and saved
    /// with the victory itself, not when the result has been shown. The purse is read through
    /// PlayerService again after the restart.
    /// </summary>
    [Theory, MemberData(nameof(Modes))]
    public void A_player_who_quits_at_the_moment_of_victory_keeps_the_reward(GameplayMode mode)
    {
        var (money, before) = (Dungeon.Of(mode).Pays!.Value, PlayerService.MoneyService.GetMoney(Dungeon.Of(mode).Pays!.Value));
        Enter(mode);
        Win();
        Restart();
        Assert.Equal((true, 1), (PlayerService.MoneyService.GetMoney(money) > before, Service.GetKeys(mode)));
    }

    /// <summary>
    /// The break must be on the scene 1 second after the time-out, and the campaign must be back
    /// after 4, so the defeat has a phase of its own before the road returns.
    /// </summary>
    [Theory]
    [InlineData(GameplayMode.gem_dungeon, MessageId.dungeon_gem_run_out_of_time)]
    [InlineData(GameplayMode.event_angry_giant, MessageId.event_angry_giant_battle_run_out_of_time)]
    public void A_hero_who_runs_out_of_time_rests_as_after_any_defeat(GameplayMode mode, MessageId outOfTime)
    {
        Enter(mode);
        this.Pub(outOfTime);
        Room.Run(1);
        Assert.Single(Scene.Root.GetAllInChildren<CocoaBreak>(alsoInactive: false));
        Room.Run(3);
        Assert.Equal(GameplayMode.campaign, Battle.gameplayMode);
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData(GameplayMode.trait_dungeon, ModalType.modal_show_rewards)]
    [InlineData(GameplayMode.event_angry_giant, ModalType.modal_event_angry_giant_reward)]
    public void Repeated_escape_does_not_close_the_result_of_a_battle(GameplayMode mode, ModalType result)
    {
        Enter(mode);
        KillHero();
        // The check comes before the press, so pressing stops as soon as the result is shown. At
        // 0.05 seconds a press, 200 presses give it 10 seconds to come before the test fails
        // instead of looping forever.
        for (int presses = 0; !IsThere(); presses++)
        {
            Assert.True(presses < 200, $"{result} never came.");
            Touch.GoBack();
            Room.Run(0.05);
        }
        for (int presses = 0; presses < 4; presses++)
        {
            Touch.GoBack();
            Room.Run(0.05);
        }
        Room.Run(0.5);
        Assert.True(IsThere());

        // The path of the view equals the name of the modal type. IsShown rules out a view that
        // exists but is hidden.
        bool IsThere() => Scene.FindAll<View>().Any(view => view.ResourcePath == $"{result}" && view.IsShown);
    }

    [Theory, MemberData(nameof(Modes))]
    public void A_bar_shows_the_health_of_each_dungeons_boss(GameplayMode mode)
    {
        Enter(mode);
        Room.Run(1);
        var boss = Battle.Boss!;
        // Takes 40 percent of the health the boss has now. From full health that leaves 0.6, and
        // further hits may leave less, hence the range of 0.1 to 0.6 below.
        Battle.OnAgentTakeDamage(boss.InstanceId, new DamageTransfer(boss.AgentStats.GetCurrentHealth() * 0.4f, false, Battle.Player!, boss));
        Room.Run(0.1);
        // The bar is recognised by its tint, and Single fails if another active image shares it.
        // Its width divided by that of its parent is the drawn share of health.
        var health = Scene.Find<ScreenDungeon>()!.Object.GetAllInChildren<Image>(alsoInactive: false).Single(image => image.Tint == Palette.FoeLife);
        Assert.Equal(boss.AgentStats.GetCurrentHealthPercent(), health.CanvasRect.Width / health.Parent!.CanvasRect.Width, 0.01f);
        Assert.InRange(boss.AgentStats.GetCurrentHealthPercent(), 0.1f, 0.6f);
    }

    [Fact]
    public void The_boss_of_the_relic_dungeon_comes_in_every_wave_even_if_all_foes_fall_at_once()
    {
        int bosses = 0;
        // The enemy is looked up while the message is handled, so it must still be known by its id
        // at its death. An id that is not found counts as 0.
        this.Sub<int>(MessageId.character_die, id => bosses += Battle.GetEnemyById(id) is { IsBoss: true } ? 1 : 0, order: 1);
        Enter(GameplayMode.relic_dungeon);
        // One Win has to go through all the waves, because the count is compared straight
        // afterwards without Room.Run.
        Win();
        Assert.Equal(DungeonConstant.WAVES, bosses);
    }

    [Fact]
    public void Numbers_and_effects_of_a_battle_are_gone_in_the_next()
    {
        GamePlayHelper.ShowHpTextInGame(Battle.Player!, BigNumber.One, isCritical: false);
        FxAttack.Show("fx_dust", Battle.Player!.SkeletonAnim.Feet);
        Assert.InRange(InAir(), 2, 9);
        // No count can be -1, so the test fails if the message never comes, instead of passing
        // with a 0 that nobody measured.
        int left = -1;
        // Counts inside the message, at the moment the mode is entered. A count after Enter could
        // miss leftovers that had ended by themselves, or include effects of the new battle.
        this.Sub(MessageId.on_enter_game_mode, () => left = InAir());
        Enter(GameplayMode.event_angry_giant);
        Assert.Equal(0, left);

        static int InAir() => Scene.Root.GetAllInChildren<SceneComponent>(alsoInactive: false).Count(each => each is TextHpInGame or FxAttack);
    }

    /// <summary>
    /// Entering alone takes no key for good: 2 remain here, where a victory leaves 1. The single
    /// view in the container shows that the dungeon's screen does not stay behind.
    /// </summary>
    [Theory, MemberData(nameof(Modes))]
    public void Leaving_a_battle_costs_nothing(GameplayMode mode)
    {
        var gold = PlayerService.MoneyService.GetMoney(Dungeon.Of(mode).Pays!.Value);
        Enter(mode);
        Touch.GoBack();
        Touch.GoBack();
        Room.Run(1);
        Assert.Equal((GameplayMode.campaign, 2), (Battle.gameplayMode, Service.GetKeys(mode)));
        Assert.Single(ScreenContainer.Find(UiConstant.SCREENS)!.Views);
        Assert.Equal((gold, 0), (PlayerService.MoneyService.GetMoney(Dungeon.Of(mode).Pays!.Value), _told.Count));
    }

    /// <summary>
    /// Once the time is up the battle is lost, and the later fall of the foes cannot turn it into a
    /// victory. If it did, one key would be gone and the level would be 2.
    /// </summary>
    [Fact]
    public void A_lost_battle_leads_back_to_the_road_with_all_keys()
    {
        const GameplayMode vault = GameplayMode.gold_dungeon;
        Enter(vault);
        this.Pub(MessageId.dungeon_gold_run_out_of_time);
        Room.Run(1);
        Assert.False(Room.Named(Scene.Find<ScreenDungeon>()!, "close").Object.ActiveInHierarchy);
        KillHero();
        foreach (var foe in Battle.GetListEnemies()) Strike(foe);
        Room.Run(2);
        Assert.Equal((GameplayMode.campaign, 2, 1), (Battle.gameplayMode, Service.GetKeys(vault), Service.GetCurrentDungeonLevel(vault)));
        // Assert.Single returns the matching event, so the battle must be reported exactly once.
        var end = Assert.Single(Heard.Events, told => told.Parameters.Contains(("battle_type", "GOLD DUNGEON")));
        Assert.Contains(("max_wave", 1L), end.Parameters);
    }

    [Theory, InlineData("hero falls"), InlineData("time is up"), InlineData("both")]
    public void The_trait_dungeon_pays_for_the_reached_level_and_remembers_the_highest(string end)
    {
        const GameplayMode tale = GameplayMode.trait_dungeon;
        Enter(tale);
        var boss = Battle.GetListEnemies().Single();
        var health = boss.AgentStats.GetCurrentHealth();
        // Each blow deals the health the boss had at first. The loop watches the level and does
        // not count blows, since a boss with more health could need several of them for one level.
        while (((EAgentStats)boss.AgentStats).Level < 5)
            Battle.OnAgentTakeDamage(boss.InstanceId, new DamageTransfer(health, false, Battle.Player!, boss));
        // The case "both" meets this condition and the next, so two endings come in the same
        // moment. Key and payment must still be booked once: 1 key left and a balance of 23, as in
        // the other cases.
        if (end != "time is up") KillHero();
        if (end != "hero falls") this.Pub(MessageId.dungeon_trait_run_out_of_time);
        Room.Run(4);
        Assert.Equal((GameplayMode.campaign, 1, 5), (Battle.gameplayMode, Service.GetKeys(tale), Service.GetCurrentDungeonLevel(tale)));
        Assert.Equal(23, PlayerService.MoneyService.GetMoney(MoneyType.trait_key).GetValueInInteger());
        // A later run that reaches just level 2 must not lower the record of 5.
        Service.OnDungeonTraitFinish(2, out _);
        Assert.Equal(5, Service.GetCurrentDungeonLevel(tale));
    }

    [Fact]
    public void The_sea_jumps_once_when_the_boss_of_the_trait_dungeon_gains_a_level()
    {
        Enter(GameplayMode.trait_dungeon);
        Room.Run(1);
        var (sea, boss) = (Scene.Find<LandView>()!, Battle.GetListEnemies().Single());
        Assert.Equal((false, 0f), (sea.IsFront, MathF.Round(sea.Hop, 4)));
        // A blow as large as all the remaining health gives this boss a level. The hop is under
        // way after 0.2 seconds and over after 1.2.
        Battle.OnAgentTakeDamage(boss.InstanceId, new DamageTransfer(boss.AgentStats.GetCurrentHealth(), false, Battle.Player!, boss));
        Room.Run(0.2);
        Assert.True(sea.Hop > 0);
        Room.Run(1);
        Assert.Equal(0, sea.Hop, 4);
    }

    [Theory]
    [InlineData(GameplayMode.relic_dungeon, 1, 200)]
    [InlineData(GameplayMode.relic_dungeon, 61, 421)]
    [InlineData(GameplayMode.relic_dungeon, 121, 4427)]
    [InlineData(GameplayMode.trait_dungeon, 1, 60)]
    [InlineData(GameplayMode.trait_dungeon, 129, 163)]
    public void The_wheels_rewards_grow_with_the_reward_for_a_key_and_never_shrink(GameplayMode mode, int level, double expected)
    {
        PlayerService.MoneyService.SetMoney(Dungeon.Of(mode).Key, BigNumber.Normal(level));
        // Each victory on the highest level opens one more, so level 61 takes 60 victories. A
        // dungeon without such levels is told the reached level directly.
        if (Dungeon.Of(mode).HasLevels) for (int win = 1; win < level; win++) Service.OnDungeonWin(mode);
        else Service.OnDungeonTraitFinish(level, out _);
        // The reward of level 1 serves to find the matching slot. The amount that is checked is
        // the slot's own, after the level has been raised.
        var key = Service.GetDungeonClearReward(mode, 1)[0];
        Assert.Equal(expected, PlayerService.RouletteService.Slots.Single(slot => slot.Equals(key)).ResourceBigNumber.GetValueInDouble());
    }

    [Fact]
    public void Dungeon_levels_have_no_end()
    {
        static double Pays(GameplayMode mode, int level) =>
            Service.GetDungeonClearReward(mode, level)[0].ResourceBigNumber.GetValueInDouble();
        static double Grows(GameplayMode mode, int level) =>
            Dungeon.Of(mode).Table().GetSpawnStat(level + 1).Health / Dungeon.Of(mode).Table().GetSpawnStat(level).Health;

        // The gem reward fits five more per level: 120 + 999 × 5 = 5115. The relic reward is
        // checked as a factor, 1.04 from level 40 to 41.
        Assert.Equal((120, 5115), (Pays(GameplayMode.gem_dungeon, 1), Pays(GameplayMode.gem_dungeon, 1000)));
        Assert.Equal(1.04, Pays(GameplayMode.relic_dungeon, 41) / Pays(GameplayMode.relic_dungeon, 40), 3);
        // If a table simply ended, the health would stop growing or the lookup would fail. The
        // same growth at levels 1000 and 5000 rules out both.
        foreach (var dungeon in Dungeon.All) Assert.Equal(Grows(dungeon.Mode, 1000), Grows(dungeon.Mode, 5000), 3);
    }

    [Fact]
    public void The_automatic_player_lowers_the_level_after_a_defeat_and_raises_it_after_a_victory()
    {
        const GameplayMode den = GameplayMode.gem_dungeon;
        for (int level = 1; level < 5; level++) Service.OnDungeonWin(den);
        UIService.CloseAllModals();
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gem_key, BigNumber.Normal(3));
        // Each fight yields the level it started with: 5, then 4 and 3 after the two defeats, then
        // 4 after a victory. Select is lazy, so the fights run while Assert.Equal walks through
        // the sequence.
        Assert.Equal([5, 4, 3, 4], new[] { KillHero, KillHero, Win, Win }.Select(fight =>
        {
            GoTo(den);
            int level = Service.GetSelectedDungeonLevel(den);
            fight();
            Room.Run(4);
            UIService.CloseAllModals();
            Room.Run(1);
            return level;
        }));

        static void GoTo(GameplayMode mode)
        {
            // Gives the automatic player ten acts, a second apart, to reach the dungeon by itself.
            for (int left = 10; Battle.gameplayMode != mode; left--)
            {
                Assert.True(left > 0, "It does not go there.");
                Workshop.PatientPlayer.Act();
                Room.Run(1);
            }
        }
    }

    [Fact]
    public void Only_the_highest_level_opens_the_next()
    {
        const GameplayMode vault = GameplayMode.gold_dungeon;
        Service.OnDungeonWin(vault);
        Service.OnDungeonWin(vault);
        Assert.Equal((3, 3), (Service.GetCurrentDungeonLevel(vault), Service.GetSelectedDungeonLevel(vault)));
        Service.SetSelectedDungeonLevel(vault, 1);
        // Level 1 is won again while 3 is the highest, so neither the highest nor the selected
        // level moves.
        Service.OnDungeonWin(vault);
        Assert.Equal((3, 1), (Service.GetCurrentDungeonLevel(vault), Service.GetSelectedDungeonLevel(vault)));
        // A selection above the highest level is cut down to it, here from 99 to 3.
        Service.SetSelectedDungeonLevel(vault, 99);
        Assert.Equal(3, Service.GetSelectedDungeonLevel(vault));
    }

    /// <summary>
    /// A new day fills the keys up to 2 but takes none away: 0 and 1 become 2, while 5 stays 5. The
    /// advertisements left go back to 2.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 2)]
    [InlineData(5, 5)]
    public void A_new_day_refills_keys_and_advertisements(int left, int expected)
    {
        const GameplayMode vault = GameplayMode.gold_dungeon;
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gold_key, BigNumber.Normal(left));
        // Returns a finished task, so the advertisement counts as watched at once and the key can
        // be checked without running frames.
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        Service.WatchAdForKey(vault, () => { });
        Assert.Equal((left + 1, 1), (Service.GetKeys(vault), Service.GetNumberWatchAdRemain(vault)));
        // Takes back the key from the advertisement, so that the refill starts from the number
        // given by the case.
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gold_key, BigNumber.Normal(left));
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        Assert.Equal((expected, 2), (Service.GetKeys(vault), Service.GetNumberWatchAdRemain(vault)));
    }

    /// <summary>
    /// Three sweeps with one key use that key and both advertisements. Their rewards come back as
    /// one entry of three times the amount, not as three entries.
    /// </summary>
    [Fact]
    public void Sweeping_takes_keys_first_and_then_advertisements()
    {
        const GameplayMode vault = GameplayMode.gold_dungeon;
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gold_key, BigNumber.One);
        var one = Assert.Single(Service.GetDungeonClearReward(vault, 1)).ResourceBigNumber;
        var swept = Accounts.Installation.Run(Service.OnDungeonSweep(vault, 3));
        Assert.Equal((3, 0, 0), (_told.Count, Service.GetKeys(vault), Service.GetNumberWatchAdRemain(vault)));
        Assert.Equal(3 * one.GetValueInDouble(), Assert.Single(swept).ResourceBigNumber.GetValueInDouble(), 1f);
    }

    /// <summary>
    /// All three entries carry the same dungeon_mode, whatever key they are stored under. The
    /// highest level stands in the middle, so taking the first would give 4 and taking the last 2.
    /// </summary>
    [Fact]
    public void Of_two_records_of_a_dungeon_the_one_with_the_higher_level_counts()
    {
        Dictionary<string, object?> Entry(long level) => new() { ["dungeon_mode"] = 1L, ["level"] = level, ["watch_ad_number"] = 0L };
        var entries = new Dictionary<string, object?> { ["gem_dungeon"] = Entry(4), ["gold_dungeon"] = Entry(9), ["again"] = Entry(2) };
        var document = new Dictionary<string, object?> { ["dungeon_mode"] = entries };
        var record = VelFirebase.VelFirebaseFirestore.FirestoreUtils.FromDocument<PlayerDungeonCollection>(document);
        Assert.Equal(9, record.GetDungeonLevel(GameplayMode.gold_dungeon));
    }
}
