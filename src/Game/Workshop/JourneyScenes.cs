using Miner;
using WorldLand;

namespace Workshop;

/// <summary>
/// What the journeys show only on occasion, played up to there, so that it can be filmed:
/// <c>./play --open new_land --stage 10601 --shot x.png --at 12,13,14</c>.
/// </summary>
static class JourneyScenes
{
    static readonly Dictionary<string, Func<int, Task>> s_scenes = new()
    {
        ["near_land"] = NearLand,
        ["new_land"] = _ => NewLand(),
        ["lost_dungeon"] = _ => LostDungeon(),
        ["dungeon_doors"] = _ => DungeonDoors(),
        ["giant_song"] = seconds => GiantSong(seconds),
        ["mine_run"] = MineRun,
        ["mine_moment"] = MineByClock.Run,
    };

    /// <returns>Nothing if there is none of that name.</returns>
    public static Task? Run(string key, int number) => s_scenes.GetValueOrDefault(key)?.Invoke(number);

    /// <summary>One island, which is lit, fills the window: near_land:5.</summary>
    static async Task NearLand(int land)
    {
        if (!PlayerService.WorldLandService.IsHaveLand(land)) PlayerService.WorldLandService.OnUnlockLand(land);
        await GoTo(GameplayMode.world_land);
        ModalLandDetail.Open(land);
    }

    /// <summary>The harvest makes the world grow; when it has been told, the lamps to the second land go on.</summary>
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

    /// <summary>The time of a fight is up.</summary>
    static async Task LostDungeon()
    {
        const float Fighting = 3;
        await GoTo(GameplayMode.gem_dungeon);
        await Wait.RealSeconds(Fighting);
        typeof(JourneyScenes).Pub(MessageId.dungeon_gem_run_out_of_time);
    }

    /// <summary>No key is left: films pay one for the first door, none any more for the second, and a key drops before the third.</summary>
    static async Task DungeonDoors()
    {
        const float UntilKey = 1;
        // They open with the tasks, and stay so until the game ends.
        var gates = PlayerService.UnlockFeatureService;
        gates.AddProgress(UnlockConditionType.quest, () => int.MaxValue, quest => $"{quest}");
        gates.Pub(MessageId.unlock_feature_has_new_unlocked, Enum.GetValues<FeatureType>().ToList());
        foreach (var dungeon in Dungeons.Dungeon.All) PlayerService.MoneyService.SetMoney(dungeon.Key, BigNumber.Zero);
        const GameplayMode watched = GameplayMode.gold_dungeon;
        await PlayerService.DungeonService.OnDungeonSweep(watched, PlayerService.DungeonService.GetNumberWatchAdRemain(watched));
        await ViewOpener.Open(nameof(SheetType.sheet_dungeon));
        await Wait.RealSeconds(UntilKey);
        PlayerService.MoneyService.SetMoney(MoneyType.dungeon_relic_key, BigNumber.One);
    }

    /// <summary>The giant sleeps after about so many seconds, and the player climbs in his league: giant_song:20.</summary>
    static async Task GiantSong(int seconds)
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
        stats.ReplaceStat(StatType.health, attack * seconds);
        giant.InitStatCustom(stats);
        await Wait.Until(() => Scene.Find<AngryGiant.ModalEventAngryGiantReward>() != null);
        await Wait.RealSeconds(Reading);
        UIService.CloseModal();
    }

    /// <summary>Down to an area, where a practised hand digs: mine_run:3, or mine_run:305 for its fifth level.</summary>
    static async Task MineRun(int place)
    {
        const float Reading = 2;
        const int Areas = 100;
        var (area, level) = place < Areas ? (place, 1) : (place / Areas, place % Areas);
        PlayerService.MinerService.CheatUnlockArea(area, level - 1);
        await CheatMiner.GoDown(new MineGamePlayMessage(area, level));
        // What he has bought on the way.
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
            hand.Look(field, Loop.GameStep);
            await Wait.NextFrame();
        }
    }

    static Task GoTo(GameplayMode mode) => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode);
}
