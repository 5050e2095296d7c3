/*
 * Connects the tower to the game's shared systems, such as saving, unlocking, notifications,
 * menus, quests and reminders. Register hands them lambdas that fetch the service only when they
 * run. The service reads its table and its record in its constructor, so both must be registered
 * before anything asks for Tower.
 */
using MiniGame;
using Reminders;

namespace PlayerData;

public static partial class PlayerService
{
    public static MiniGameService MiniGameService => Singleton.Of<MiniGameService>();
}

/// <summary>Registers the tower. Called from the wing's Wiring.cs.</summary>
static class TowerWiring
{
    static MiniGameService Tower => PlayerService.MiniGameService;

    public static void Register()
    {
        // The floor for automatic play comes from the membership curves, not from the tower's own
        // numbers.
        Tables.Add(() => MiniGameConfigData.Compute(
            Curves.Read<MiniGameConfigData.Numbers>("tower"), Curves.Read<int>("membership.towerFloor")));
        PlayerSaveLoadService.AddCollection<PlayerMiniGameCollection>(PlayerCollectionName.PLAYER_MINI_GAME, "mini_game");
        PlayerService.AddToStart(StartOrder.mini_game, () => Tower);
        ResourceRegistry.Open(ResourceType.mini_game_chest, chests => Tower.GetChestRewards(chests.ResourceId, chests.Count));

        var gates = PlayerService.UnlockFeatureService;
        gates.AddFeatures(FeatureType.mini_game);
        gates.AddProgress(
            UnlockConditionType.mini_game_floor, () => Tower.GetFloor(), floor => $"{floor}", MessageId.mini_game_floor_unlocked);
        // Signals that the torches have reached their limit, not that a single one has grown.
        PlayerService.NotificationService.Add(NotificationType.expedition_tower, FeatureType.mini_game, () => !Tower.Torches.IsRegenKey());
        var house = new ExpeditionHouse(FeatureType.mini_game, NotificationType.expedition_tower,
            () => UIService.OpenModalAsync(ModalType.modal_mini_game))
        { Fact = TowerNews.Fact, News = TowerNews.Describe };
        MainMenuEntries.AddHouse(ExpeditionType.tower, house);
        MainMenuEntries.AddProfileLine($"{FeatureType.mini_game}", () => GetLocalizedString("floor_x", Tower.GetFloor()));
        PlayerService.DirectionService.Add(DirectionType.tower, new Way()
            .Past(FeatureType.expedition).ToTab(SheetType.sheet_expedition).Past(FeatureType.mini_game).ToModal(ModalType.modal_mini_game));
        // Follows the running total of lit squares. Automatic play raises it with each torch but
        // publishes the message only once, at its end.
        var light = new QuestKind("icons/tower") { Way = new Way().To(DirectionType.tower) };
        QuestKinds.Add(QuestType.destroy_tower_fog, QuestTarget.none,
            light.Follow(_ => Tower.GetNumberDestroyFog(), MessageId.mini_game_destroy_fog));

        Templates.Add<ModalMiniGame>(nameof(ModalType.modal_mini_game));
        Templates.Add<ModalMinigameClearFloor>(nameof(ModalType.modal_mini_game_clear_floor));
        Templates.Add<ModalMiniGameAutoRewards>(nameof(ModalType.modal_mini_game_auto_rewards),
            () => [new AutoRewardData(12, 14, [new ResourceItem(ResourceType.money, (int)MoneyType.ore, 75)])]);
        Templates.Add<ModalMiniGameInstruction>(nameof(ModalType.modal_mini_game_instruction));
        Templates.Add<ModalMiniGameInstruction2>(nameof(ModalType.modal_mini_game_instruction_2));
        // The film is offered only when not even one torch can be paid and today's films allow
        // another.
        Shortages.Add(new Shortage(ModalType.modal_not_enough_torch)
        {
            Film = new FilmHelp(() => GetLocalizedString("instruction_watch_ad_torch", Tower.TorchAdReward),
                () => Tower.Films.CanWatch && !MiniGameService.PriceOf(MoneyType.mini_game_torch).CanPay, then => Tower.HandleOnWatchAds(then)),
        }, MoneyType.mini_game_torch);
        // Null at the limit, where nothing grows. Otherwise, with 2 of 5 torches, 10 minutes each
        // and 4 already passed, the wait is 6 + 10 * (5 - 2 - 1) = 26 minutes.
        LocalNotificationManager.Add(NotificationOfflineType.Torch,
            new Reminder("torch_replenished", () => Tower.Torches.IsRegenKey() ? Tower.Torches.GetTimeUntilFull() : null));
        Templates.Add<CheatMiniGame>(nameof(CheatMiniGame));
        // By this floor, all kinds of rooms have appeared.
        RichPlayer.AddWealth(() => Tower.SetLevelMiniGame(300));
        PatientPlayer.AddHabit(FeatureType.mini_game, () =>
        {
            // Asks for a dark square anew for each tool, since the previous one may have lit it or
            // finished the floor. A tool that can't be paid is refused and changes nothing.
            foreach (var tool in TowerLight.Tools) Tower.OnUseTool(tool, Tower.GetOpenIndex());
        });
    }
}
