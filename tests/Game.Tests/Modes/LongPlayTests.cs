/*
 * Plays the whole game headless for minutes, hours or days of game time and checks progress,
 * errors, memory, speed and repeatability. Start builds a game with a fixed clock and seed, Play
 * and PlayDays return a report, and the tests compare reports with limits or with each other. The
 * game keeps state in statics, so Start and Dispose reset StaticState and Loop. A test that starts
 * a second game has to quit the first and clear its saves.
 */
using Boot;
using Campaign;

namespace Modes;

public sealed class LongPlayTests : IDisposable
{
    readonly string _saves = Directory.CreateTempSubdirectory("lanternway").FullName;

    /// <summary>
    /// The game quits before its static state is reset, and the folder goes last, when no game is
    /// left to save into it.
    /// </summary>
    public void Dispose()
    {
        Boot.Application.Quit();
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_saves, recursive: true);
    }

    /// <summary>
    /// Runs `prepare` after the resets and before the game is made, so that what it registers
    /// outlives the reset and is there at the start. Seed and clock are fixed to make runs
    /// repeatable.
    /// </summary>
    HeadlessPlay Start(Rhythm? rhythm = null, Action? prepare = null)
    {
        StaticState.Reset();
        Loop.Reset();
        prepare?.Invoke();
        var clock = new LoopClock(new DateTimeOffset(2026, 4, 13, 12, 0, 0, TimeSpan.Zero));
        return new HeadlessPlay(
            new LaunchOptions { ContentFolder = LaunchOptions.FindContent(), SaveFolder = _saves, Seed = 3, Clock = clock }, rhythm);
    }

    /// <summary>The numbers in `curves.json` were chosen for a player who ends these days at the stages 60 and 117.</summary>
    [Fact]
    public void A_player_who_comes_twice_a_day_advances_and_unlocks_features_in_order()
    {
        var report = Start(Rhythm.Casual).PlayDays(2);

        Assert.Equal(0, report.errors);
        // The limits leave a quarter on either side of stage 60: 45 and 75.
        Assert.InRange(report.days[0].stage, 45, 75);
        Assert.InRange(report.days[1].stage, 94, 150);
        FeatureType[] lessons =
        [
            FeatureType.item, FeatureType.skill, FeatureType.pet, FeatureType.idle_reward, FeatureType.gem_dungeon, FeatureType.gold_dungeon,
            FeatureType.daily_quest, FeatureType.change_hero, FeatureType.relic, FeatureType.mastery, FeatureType.mini_game, FeatureType.trait,
            FeatureType.world_land, FeatureType.research, FeatureType.ring,
        ];
        var met = report.days.SelectMany(day => day.news).ToList();
        // Sorts the lessons that were met by their first place in the news. A missing lesson makes
        // the list shorter and a wrong order shuffles it, so both fail the comparison.
        Assert.Equal(lessons, lessons.Where(lesson => met.Contains($"feature {lesson}")).OrderBy(lesson => met.IndexOf($"feature {lesson}")));
        // The booster may come at any place in this order, since a stage unlocks it.
        Assert.Contains($"feature {FeatureType.booster}", met);
    }

    /// <summary>
    /// Plays 20 minutes twice, the second time with slow tables and a pause after each game minute,
    /// and compares the reports as text. Anything that follows real time instead of the game's own
    /// clock can show up as a difference.
    /// </summary>
    [Fact]
    public void A_seed_plays_the_same_evening_on_a_slow_machine()
    {
        string quick = Play(Start());
        Boot.Application.Quit();
        // Without this the second game would go on from the saves of the first and could not match
        // it.
        Directory.Delete(_saves, recursive: true);
        var game = Start(prepare: () =>
        {
            // The type argument makes each of the three a table type of its own.
            Tables.Add(() => new SlowTable<byte>());
            Tables.Add(() => new SlowTable<short>());
            Tables.Add(() => new SlowTable<int>());
        });
        game.MinutePassed += _ => Thread.Sleep(5);

        Assert.Equal(quick, Play(game));

        // Leaves out all that depends on the machine.
        static string Play(HeadlessPlay game) =>
            (game.Play(20 * 60) with { seconds = 0, timesRealTime = 0, bytesPerFrame = 0, memoryMB = 0 }).ToJson();
    }

    /// <summary>A table that takes longer than a frame to load.</summary>
    sealed class SlowTable<T>
    {
        public SlowTable() => Thread.Sleep(20);
    }

    /// <summary>
    /// The token is cancelled before the first day, so no day is reported, yet the report must
    /// exist and name the highest stage.
    /// </summary>
    [Fact]
    public void A_game_that_is_cancelled_at_once_still_writes_its_report()
    {
        var report = Start(Rhythm.Casual).PlayDays(2, new CancellationToken(canceled: true));

        Assert.Empty(report.days);
        Assert.Contains("highestStage", report.ToJson());
    }

    [Fact]
    public void Hours_of_play_advance_the_player_and_leave_nothing_behind()
    {
        const double hour = 3600;
        var game = Start();
        // Tuple elements are evaluated from left to right, so `first` is the report after one hour
        // and `second` after two. Kills add up over the game, which is why the checks below use
        // differences.
        var (first, second) = (game.Play(hour), game.Play(hour));
        // Read just before the third hour, which leaves the cost of starting and of the first two
        // hours out of the speed.
        var before = Environment.CpuUsage.TotalTime;
        var third = game.Play(hour);
        // CPU time, since the machine may have other work too.
        double timesRealTime = hour / (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        // The last report is made on the road, since the mine has other objects.
        while (ManagerModeBase.Instance is not ManagerModeCampaign) third = game.Play(60);

        Assert.Equal(0, third.errors);
        // Training alone is meant to bring a player to the 34th stage.
        Assert.True(CampaignHelper.GetOrder(third.highestStage) > 29, $"{first.highestStage} after an hour, {third.highestStage} after three");
        Assert.True(third.highestStage > first.highestStage);
        // No wave gets stuck.
        Assert.True(second.kills - first.kills > 500 && third.kills - second.kills > 500);
        // Only the pools grow, with each new kind of enemy and skill.
        Assert.True(third.objects < first.objects + 400, $"{first.objects}, then {third.objects} objects");
        Assert.True(third.memoryMB < first.memoryMB + 10, $"{first.memoryMB}, then {third.memoryMB} MB");
        Assert.True(third.bytesPerFrame < 2000);
        // 200 times as fast means that an hour of play may cost less than 3600 / 200 = 18 seconds
        // of CPU time.
        Assert.True(timesRealTime > 200, $"{timesRealTime:0} times as fast as a clock");
    }

    [Fact]
    public void Owning_everything_does_not_slow_the_game_down()
    {
        var game = Start();
        PlayerService.CampaignService.CheatState(40101);
        Workshop.RichPlayer.GetAll();
        // The report of this first minute is dropped. The limits apply to the one made after ten
        // more minutes.
        game.Play(60);
        var rich = game.Play(600);

        Assert.Equal(0, rich.errors);
        Assert.True(rich.kills > 100, $"{rich.kills} kills");
        Assert.True(rich.bytesPerFrame < 2000, $"{rich.bytesPerFrame} bytes a frame");
        var (heroes, pets) = (PlayerService.HeroService, PlayerService.PetService.Pets);
        // Makes sure that the cheat really gave everything; otherwise the limits above would prove
        // little.
        Assert.All(heroes.GetAllHeroesDetails(), hero => Assert.True(heroes.IsHeroOwned(hero.id)));
        Assert.All(pets.Table.Ids, pet => Assert.True(pets.IsMaxLevel(pet)));
    }

    /// <summary>
    /// Two rounds with all heroes come before the first measurement, so that the pools already hold
    /// what each hero and skill needs. Two more rounds may then add less than 8 percent of objects.
    /// </summary>
    [Fact]
    public void Every_hero_and_every_skill_fight_and_leave_nothing_behind()
    {
        var game = Start();
        var (heroes, skills) = (PlayerService.HeroService, PlayerService.SkillService.Skills);
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 10_000_000);
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.health, 10_000_000);
        int[] known = Enumerable.Range(101, 21).ToArray();
        foreach (int skill in known) skills.Earn(skill, 1);
        Gates.OpenAll();

        void FightWithAll()
        {
            // Runs on from hero to hero, so the skills take turns: 101 to 106 for the first, 107
            // to 112 for the second, and the fourth gets 119 to 121 and then 101 to 103.
            int next = 0;
            foreach (var hero in heroes.GetAllHeroesDetails())
            {
                // On this stage the enemies are the same each time.
                PlayerService.CampaignService.CheatState(40101);
                heroes.OnEarnNewHero(hero.id);
                heroes.CheatLevelHero(hero.id, 15);
                heroes.OnEquipHero(hero.id);
                foreach (int skill in skills.Places.Held.Values) skills.Places.UnEquip(skill);
                for (int slot = 1; slot <= 6; slot++) skills.Places.Equip(known[next++ % known.Length], slot);
                // Ticks the loop directly at 60 frames a second until 40 seconds of game time have
                // passed for this hero.
                for (double end = Loop.GameTime + 40; Loop.GameTime < end;) Loop.Tick(1 / 60.0);
            }
        }

        FightWithAll();
        FightWithAll();
        var before = game.Play(1);
        FightWithAll();
        FightWithAll();
        var after = game.Play(1);
        Assert.Equal(0, after.errors);
        Assert.True(after.kills > before.kills + 200, $"{before.kills}, then {after.kills} kills");
        Assert.True(after.objects < before.objects * 1.08, $"{before.objects}, then {after.objects} objects");
    }
}
