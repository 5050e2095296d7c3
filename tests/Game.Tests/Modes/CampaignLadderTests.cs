/*
 * Checks the numbers that depend on the player's place on the campaign's road: the order and names
 * of stages, quests, foes, music, rewards and the strength and pay of dungeons. A stage number is
 * the difficulty times 10000, plus the land times 100, plus the stage within the land, and the
 * last two run from 1 to 10. `GetOrder` and `GetStageAt` change between this number and a plain
 * count along the road. Many tests first set the place with `CheatState` and then ask the services
 * or tables what follows from it.
 */
using System.Text.Json;
using Campaign;
using Dungeons;

namespace Modes;

public sealed class CampaignLadderTests : GameTest
{
    static CampaignService Progress => PlayerService.CampaignService;

    /// <summary>
    /// After the tenth stage comes the next land (10110, 10201), and after the tenth land the next
    /// difficulty (11010, 20101). The first stage is its own predecessor, and the gap to a stage
    /// further back is 0, not negative.
    /// </summary>
    [Theory]
    [InlineData(10101, 10102, 10101)]
    [InlineData(10110, 10201, 10109)]
    [InlineData(10201, 10202, 10110)]
    [InlineData(11010, 20101, 11009)]
    [InlineData(20101, 20102, 11010)]
    public void Stages_follow_each_other(int stage, int next, int previous)
    {
        Assert.Equal(next, CampaignHelper.GetNextCampaignLevel(stage));
        Assert.Equal(previous, CampaignHelper.GetPreviousCampaignLevel(stage));
        Assert.Equal(1, CampaignHelper.GetLevelGap(stage, next));
        Assert.Equal(0, CampaignHelper.GetLevelGap(next, stage));
    }

    /// <summary>
    /// Neighbouring stages can share a quest: 11010 and 20101 both lead to 73.
    /// </summary>
    [Theory]
    [InlineData(11010, 73)]
    [InlineData(20101, 73)]
    [InlineData(30205, 77)]
    [InlineData(1060108, 2867)]
    public void A_journey_that_begins_far_along_the_road_gets_the_main_quest_for_its_stage(int stage, int quest)
    {
        Progress.CheatState(stage);
        PlayerService.QuestService.GoToWhereTheRoadLeads();
        Assert.Equal(quest, PlayerService.QuestService.GetCurrentMainQuestId());
    }

    /// <summary>
    /// From the tenth difficulty on the night has a number of its own, which starts at 1: 100305 is
    /// "Endless Night-1", land 3, stage 5.
    /// </summary>
    [Theory]
    [InlineData(10203, "Dusk 2-3")]
    [InlineData(90101, "First Light 1-1")]
    [InlineData(100305, "Endless Night-1 3-5")]
    public void Stages_are_named_after_the_hours_of_the_night(int stage, string name) =>
        Assert.Equal(name, CampaignHelper.GetLocalizeStage(stage));

    [Fact]
    public void Enemies_get_stronger_evenly_even_past_the_last_listed_stage()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();
        Assert.Equal((4, "4", "36", "5"), Describe(10101));
        Assert.Equal((10, "289", "366.96A", "294.82"), Describe(11010));
        Assert.Equal("12.24B", table.GetBossStat(11010).Health.ToString());

        const int last = 301010;
        // How many times the health of a stage's boss the next stage's boss has.
        double StepAfter(int stage) => table.GetBossStat(CampaignHelper.GetNextCampaignLevel(stage)).Health / table.GetBossStat(stage).Health;
        // The step into the last listed stage equals the step out of it to four places, so
        // strength doesn't jump where the list ends. Far beyond it, each stage adds about 0.17
        // percent.
        Assert.Equal(StepAfter(CampaignHelper.GetPreviousCampaignLevel(last)), StepAfter(last), 4);
        Assert.Equal(1.0017, StepAfter(500101), 4);
        Assert.Equal(StepAfter(500101), StepAfter(990507), 4);
        // Each land has its own foes, even past the last listed stage.
        Assert.Equal(["409", "410", "405"], table.GetEnemySpawnMessage(990507).enemies);
        Assert.Equal(["4405"], table.GetBossSpawnMessage(990507).enemies);
        Assert.Equal("bg7", CampaignConfigData.GetBackground(990507));

        (int, string, string, string) Describe(int stage)
        {
            var wave = table.GetEnemySpawnMessage(stage);
            return (wave.enemyNumber, $"{wave.attackStat}", $"{wave.healthStat}", $"{table.GetEnemyGoldDrop(stage)}");
        }
    }

    [Fact]
    public void The_last_boss_of_a_land_is_stronger_than_the_others()
    {
        var road = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();
        // 60310 is the tenth stage of its land and 60401 the first of the next, so without the
        // extra strength the later boss would be the stronger one.
        CampaignSpawnMessage last = road.GetBossSpawnMessage(60310), next = road.GetBossSpawnMessage(60401);

        Assert.True(last.healthStat > next.healthStat * 1.3f);
        Assert.True(last.attackStat > next.attackStat * 1.5f);
        // The giant and the Vault (the gold dungeon) use `GetBossStat`, which leaves out the extra strength of a land's last boss.
        Assert.True(road.GetBossStat(60310).Health < road.GetBossStat(60401).Health);
    }

    [Fact]
    public void Each_land_has_other_music_than_the_one_before()
    {
        string last = "";
        // Ten places further is the same stage of the next land. The loop visits 10101, 10201 and
        // so on to 11001, and then 20101, so the change to a new difficulty is covered too.
        for (int stage = 10101; stage <= 20101; stage = CampaignHelper.GetStageAt(CampaignHelper.GetOrder(stage) + 10))
        {
            string music = CampaignConfigData.GetMusic(stage);
            Assert.NotEqual(last, music);
            Assert.True(File.Exists(Path.Combine(ContentFile.Folder, "music", $"{music}.json")));
            last = music;
        }
    }

    /// <summary>
    /// A reward can be claimed as soon as its difficulty is reached, not when it is finished: 10101
    /// already opens the first. With nine claimed, the tenth stays locked at 91010 and opens at
    /// 100101.
    /// </summary>
    [Theory]
    [InlineData(10101, 0, CampaignRewardState.CAN_CLAIM, CampaignDifficultLevel.normal)]
    [InlineData(20510, 2, CampaignRewardState.LOCK, CampaignDifficultLevel.expert)]
    [InlineData(91010, 9, CampaignRewardState.LOCK, CampaignDifficultLevel.endless)]
    [InlineData(100101, 9, CampaignRewardState.CAN_CLAIM, CampaignDifficultLevel.endless)]
    public void Each_difficulty_has_one_reward(int farthest, int claimed, CampaignRewardState state, CampaignDifficultLevel next)
    {
        Progress.CheatState(farthest);
        for (int level = 1; level <= claimed; level++) Progress.ClaimReward(level);
        Assert.Equal((state, next), (Progress.GetCampaignRewardState(out var level1), level1));
    }

    /// <summary>If foes depended on the dungeon's level alone, some players would always win and others never.</summary>
    [Theory]
    [InlineData(GameplayMode.gold_dungeon, 5, 300, 0.7)]
    [InlineData(GameplayMode.gem_dungeon, 5, 2400, 0.6)]
    [InlineData(GameplayMode.ring_dungeon, 5, 20000, 0.8)]
    [InlineData(GameplayMode.gold_dungeon, 100, 600, 1.4)]
    [InlineData(GameplayMode.relic_dungeon, 120, 500, 1.4)]
    [InlineData(GameplayMode.gold_dungeon, 2000, 20000, 1.3)]
    public void The_highest_dungeon_level_matches_the_player_and_lower_ones_are_easier(GameplayMode mode, int highest, int reached, double times)
    {
        var (stage, table) = (CampaignHelper.GetStageAt(reached), Dungeon.Of(mode).Table());
        var road = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();
        // The gold dungeon is measured against the road's boss, the others against its ordinary
        // enemies.
        var there = mode == GameplayMode.gold_dungeon ? road.GetBossStat(stage).Health : road.GetEnemyStat(stage).Health;

        Progress.CheatState(stage);
        // One win fewer than `highest` makes that level the highest one open.
        for (int won = 1; won < highest; won++) PlayerService.DungeonService.OnDungeonWin(mode);
        BigNumber here = table.GetSpawnStat(highest).Health, below = table.GetSpawnStat(highest - 1).Health;
        // Dividing by `table.Health` takes out the dungeon's own factor, so that `times` compares
        // the bare strengths, rounded to one decimal.
        Assert.Equal(times, here / (there * table.Health), 1);
        Assert.True(below < here);
    }

    [Theory, InlineData(GameplayMode.gem_dungeon), InlineData(GameplayMode.gold_dungeon), InlineData(GameplayMode.relic_dungeon)]
    public void The_first_dungeon_level_never_gets_stronger(GameplayMode mode)
    {
        // Asks the table anew at each call, so that a change in the player's progress would show.
        double Stands() => Dungeon.Of(mode).Table().GetSpawnStat(1).Health.GetValueInDouble();

        double first = Stands();
        Progress.CheatState(10404);
        Assert.Equal(first, Stands());
        // Even after more dungeon wins than road stages, level 2 is no easier than level 1.
        for (int won = 0; won < 60; won++) PlayerService.DungeonService.OnDungeonWin(mode);
        Assert.True(Dungeon.Of(mode).Table().GetSpawnStat(2).Health.GetValueInDouble() >= first);
    }

    /// <summary>Effects that raise the road's gold are left out, since they raise the Vault's as well.</summary>
    [Theory, InlineData(10, 490), InlineData(10, 920), InlineData(60, 2500), InlineData(60, 5000)]
    public void A_key_of_the_Vault_pays_some_minutes_of_gold_and_most_on_the_highest_level(int day, int reached)
    {
        const GameplayMode vault = GameplayMode.gold_dungeon;
        static double Pays(int level) => PlayerService.DungeonService.GetDungeonClearReward(vault, level)[0].ResourceBigNumber.GetValueInDouble();

        int stage = CampaignHelper.GetStageAt(reached);
        Progress.CheatState(stage);
        // Counts two wins a day: on day 10, 19 wins make level 20 the highest.
        for (int won = 1; won < 2 * day; won++) PlayerService.DungeonService.OnDungeonWin(vault);
        double perMinute = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>().GetGoldPerMinute(stage).GetValueInDouble();
        // The highest level pays 8 to 13 minutes of the road's gold. The level below pays at least
        // 99 percent of that, and the one below that 70 to 92 percent.
        Assert.InRange(Pays(2 * day) / perMinute, 8, 13);
        Assert.InRange(Pays(2 * day - 1) / Pays(2 * day), 0.99, 1);
        Assert.InRange(Pays(2 * day - 2) / Pays(2 * day), 0.7, 0.92);
    }

    [Fact]
    public void The_player_is_not_moved_to_a_stage_that_does_not_exist()
    {
        Progress.CheatState(30303);
        // Each number breaks a rule of stage numbers: 10100 has stage 0, 10111 stage 11 and 11101
        // land 11. The player stays at 30303.
        foreach (int stage in new[] { 0, -10101, 10100, 10111, 11101, 30399 }) Progress.CheatState(stage);
        Assert.Equal((30303, 30303), (Progress.GetCurrentStage(), Progress.GetMaxStage()));
    }

    [Fact]
    public void A_feature_can_wait_for_the_first_defeat()
    {
        Game.Boot();
        // Gives `auto_skill` the first defeat as its one condition, before the game loads, so that
        // both answers below depend on `SetFirstDie` alone.
        Tables.Add(() => UnlockFeatureConfigData.Compute([new(FeatureType.auto_skill, [[JsonSerializer.SerializeToElement("player_first_die")]], 0)]));
        Accounts.Installation.Run(Game.Load());
        Assert.Equal(new UnlockFeatureMessage(false, "Opens after your first cocoa"), PlayerService.UnlockFeatureService.GetUnlockFeatureData(FeatureType.auto_skill));
        PlayerService.CampaignService.SetFirstDie();
        Assert.True(PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.auto_skill));
    }
}
