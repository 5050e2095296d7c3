using Dungeons;

namespace PlayerData;

public static partial class PlayerService
{
    public static DungeonService DungeonService => Singleton.Of<DungeonService>();
}

/// <summary>Enters the dungeons, for the wing's Wiring.cs.</summary>
static class DungeonWiring
{
    public static void Enter()
    {
        Tables.Add(() => Curves.Read<DungeonGoldConfigData>("dungeons.gold"));
        PlayerSaveLoadService.AddCollection<PlayerDungeonCollection>(PlayerCollectionName.PLAYER_DUNGEONS, "tab_dungeon");
        PlayerService.AddToStart(StartOrder.dungeon, () => PlayerService.DungeonService);

        EnterBattle<ManagerModeDungeonGold>(GameplayMode.gold_dungeon, () => new VaultRattles());
        FighterTemplates.AddEffects("rattle-coins", "gold-rush");
        foreach (var dungeon in Dungeon.All) Enter(dungeon);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.dungeon);
        PlayerService.NotificationService.Add(NotificationType.dungeon, () => PlayerService.DungeonService.GetDungeonNotification());
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_dungeon, 4, FeatureType.dungeon, NotificationType.dungeon)
        {
            Features = [.. Dungeon.All.Select(dungeon => dungeon.Feature)],
        });
        PlayerService.DirectionService.Add(DirectionType.dungeon, new Way().Past(FeatureType.dungeon).ToTab(SheetType.sheet_dungeon));
        BackKeyHelper.AddStep(10, () => Task.FromResult(ManagerModeDungeon.Leave()));
        Templates.Add<SheetDungeonSelectUI>(nameof(SheetType.sheet_dungeon));
        Templates.Add<ModalDungeonLevelSelect>(nameof(ModalType.modal_dungeon_level_select), () => [Dungeon.All[0].Mode]);
        Templates.Add<ModalSweepConfirm>(nameof(ModalType.modal_sweep_confirm), () =>
            [new SweepConfirmData(GetLocalizedString("sweep"), GetLocalizedString("sweep_dungeon_description"), GetLocalizedString("sweep"),
                new ResourceItem(ResourceType.money, (int)Dungeon.All[0].Key, 3), 2, _ => { })]);
        Templates.Add<CheatDungeon>(nameof(CheatDungeon));
        PatientPlayer.AddHabit(new DungeonHabits().Visit);
    }

    static void Enter(Dungeon dungeon)
    {
        Wiring.AddMap(dungeon.Land);
        Templates.Add($"{dungeon.Screen}", () => new ScreenDungeon(dungeon).Object);
        PlayerService.UnlockFeatureService.AddFeatures(dungeon.Feature);
        var way = new Way().Past(dungeon.Feature).To(DirectionType.dungeon, (int)dungeon.Mode);
        foreach (var type in new[] { QuestType.clear_any_mode, QuestType.try_any_mode })
            QuestKinds.Add(type, dungeon.Task, new QuestKind($"icon_currency/{dungeon.Key}") { Way = way }
                .Count<GameplayMode>(type == QuestType.clear_any_mode ? MessageId.dungeon_clear : MessageId.on_enter_game_mode,
                    (_, mode) => mode == dungeon.Mode ? 1 : 0));
    }

    /// <param name="shows">What is seen of it besides.</param>
    static void EnterBattle<T>(GameplayMode mode, params Func<SceneComponent>[] shows) where T : ManagerModeDungeon, new() =>
        Templates.Add(GameplayConstant.GameplayModeKey(mode), () => Wiring.With([new T(), .. shows.Select(show => show())]));
}
