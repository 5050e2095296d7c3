using Miner;
using WorldLand;

namespace Workshop;

/// <summary>
/// Plays the game up to rare moments, so that pictures can be taken of them: <c>./play --open new_land --stage 10601 --shot x.png --at 10.5,11</c>.
/// </summary>
static class JourneyScenes
{
    static readonly Dictionary<string, Func<int, Task>> s_scenes = new()
    {
        ["near_land"] = NearLand,
        ["new_land"] = _ => NewLand(),
        ["lost_dungeon"] = _ => LostDungeon(),
        ["dungeon_doors"] = _ => DungeonDoors(),
        ["giant_song"] = GiantSong,
        ["mine_run"] = MineRun,
        ["mine_moment"] = MineByClock.Run,
    };

    /// <returns>Null if there is no scene of that name.</returns>
    public static Task? Run(string key, int number) => s_scenes.GetValueOrDefault(key)?.Invoke(number);

    /// <summary>near_land:5 shows land 5 from near, above its details.</summary>
    static async Task NearLand(int land)
    {
        if (!PlayerService.WorldLandService.IsHaveLand(land)) PlayerService.WorldLandService.OnUnlockLand(land);
        await GoTo(GameplayMode.world_land);
        ModalLandDetail.Open(land);
    }

    /// <summary>A harvest raises the level of the world, and the lamps on the way to land 2 light up.</summary>
    static async Task NewLand()
    {
        const int Hero = 101, Experience = 190;
        const float Harvest = 7, Reading = 2;
        await GoTo(GameplayMode.world_land);
        PlayerService.WorldLandService.OnBindingHeroToLand(Hero, WorldLandConstant.LAND_ID_UNLOCK_DEFAULT);
        await Wait.RealSeconds(Harvest);
        PlayerService.WorldLandService.OnReceiveWorldExp(Experience);
        await ViewOpener.Open(nameof(ModalType.modal_world_reward_receive));
        await Wait.RealSeconds(Reading);
        UIService.CloseModal();
    }

    static async Task LostDungeon()
    {
        const float Fighting = 3;
        await GoTo(GameplayMode.gem_dungeon);
        await Wait.RealSeconds(Fighting);
        typeof(JourneyScenes).Pub(MessageId.dungeon_gem_run_out_of_time);
    }

    /// <summary>
    /// Shows the dungeons to a player without keys. The first one offers an advertisement, the second no longer does, and the third soon gets a key.
    /// </summary>
    static async Task DungeonDoors()
    {
        const float UntilKey = 1;
        // A new journey has no open dungeons, so every condition counts as met.
        var gates = PlayerService.UnlockFeatureService;
        foreach (var condition in Enum.GetValues<UnlockConditionType>()) gates.AddProgress(condition, () => int.MaxValue, _ => "");
        gates.Pub(MessageId.unlock_feature_has_new_unlocked, Enum.GetValues<FeatureType>().ToList());
        foreach (var dungeon in Dungeons.Dungeon.All) PlayerService.MoneyService.SetMoney(dungeon.Key, BigNumber.Zero);
        const GameplayMode watched = GameplayMode.gold_dungeon;
        await PlayerService.DungeonService.OnDungeonSweep(watched, PlayerService.DungeonService.GetNumberWatchAdRemain(watched));
        await ViewOpener.Open(nameof(SheetType.sheet_dungeon));
        await Wait.RealSeconds(UntilKey);
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_relic_key, BigNumber.One);
    }

    /// <summary>With giant_song:20 the giant falls asleep after about 20 strikes, and the player rises in the league.</summary>
    static async Task GiantSong(int strikes)
    {
        const int Strong = 100_000, Level = 40;
        const float Reading = 2;
        PlayerService.EventAngryGiantService.OnEnterEventCalculate();
        PlayerService.EventAngryGiantService.CheatSetRankAndLevel(AngryGiant.EventAngryGiantRankType.silver, Level);
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.health, Strong);
        await GoTo(GameplayMode.event_angry_giant);
        var (battle, attack) = (ManagerModeBase.Instance!, PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack));
        var giant = battle.GetListEnemies()[0].AgentStats;
        var stats = new Stats();
        stats.ReplaceStat(StatType.attack, BigNumber.One);
        stats.ReplaceStat(StatType.health, attack * strikes);
        giant.InitStatCustom(stats);
        await Wait.Until(() => Scene.Find<AngryGiant.ModalEventAngryGiantReward>() != null);
        await Wait.RealSeconds(Reading);
        UIService.CloseModal();
    }

    /// <summary><see cref="MineHand"/> plays in the mine: mine_run:3 starts in area 3, and mine_run:305 at its level 5.</summary>
    static async Task MineRun(int place)
    {
        const float Reading = 2;
        const int Areas = 100;
        var (area, level) = place < Areas ? (place, 1) : (place / Areas, place % Areas);
        PlayerService.MinerService.CheatUnlockArea(area, level - 1);
        await CheatMiner.GoDown(new MineGamePlayMessage(area, level));
        // Tools that the player would have bought on the earlier levels.
        var chance = new Random(place);
        var goods = new Dictionary<int, PlayerMineMerchantItem>();
        for (int i = 1; i < level; i++, goods.Clear())
        {
            MineMerchant.LayOut(PlayerService.MinerService.Run, area, PlayerService.MinerService.Pocket, goods, chance);
            foreach (var offer in goods.Values.Skip(1)) PlayerService.MinerService.AddItem(offer.Item, 1);
        }
        await Wait.RealSeconds(Reading);
        UIService.CloseModal();
        await Wait.RealSeconds(Reading);
        Dig(chance).Forget();
    }

    static async Task Dig(Random chance)
    {
        var hand = MineHand.Practised(PlayerService.MinerService.Run, chance);
        while (ManagerModeMine.Field is { } field)
        {
            hand.WatchHook(field, Loop.GameStep);
            await Wait.NextFrame();
        }
    }

    static Task GoTo(GameplayMode mode) => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode);
}
