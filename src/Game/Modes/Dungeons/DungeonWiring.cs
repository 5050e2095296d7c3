/*
 * Connects the dungeons to the rest of the game: save data, battles, screens, quests, menus and
 * automatic players. Register hands over mostly delegates, so the service, tables, battles and
 * screens behind them are looked up or built when a delegate runs, not while the dungeons are
 * being registered. Four dungeons share one pattern through RegisterBattle, while the forge has
 * its own screen and dialogs in RegisterForge. Every dungeon, the forge included, then passes
 * through the overload of Register that adds its map, feature and quests.
 */
using Dungeons;

namespace PlayerData;

public static partial class PlayerService
{
    public static DungeonService DungeonService => Singleton.Of<DungeonService>();
}

/// <summary>Registers the dungeons. Called from the wing's Wiring.cs.</summary>
static class DungeonWiring
{
    public static void Register()
    {
        // Tables are looked up by their type, as LoadCsv does for the trait dungeon below, so each
        // dungeon needs a config type of its own.
        Tables.Add(() => Curves.Read<DungeonGemConfigData>("dungeons.gem"));
        Tables.Add(() => Curves.Read<DungeonGoldConfigData>("dungeons.gold"));
        Tables.Add(() => Curves.Read<DungeonRelicConfigData>("dungeons.relic"));
        Tables.Add(() => Curves.Read<DungeonTraitConfigData>("dungeons.trait"));
        Tables.Add(() => Curves.Read<DungeonRingConfigData>("dungeons.ring"));
        // The table is looked up at each call, so this can be set before the table has been read.
        ETraitBehavior.GetSpawnStat = level => Singleton.Of<LoadResourceService>().LoadCsv<DungeonTraitConfigData>().GetSpawnStat(level);
        PlayerSaveLoadService.AddCollection<PlayerDungeonCollection>(PlayerCollectionName.PLAYER_DUNGEONS, "tab_dungeon");
        // Reading the property is enough to start the service: its constructor loads the
        // collection added above and prepares an advertisement counter for each dungeon.
        PlayerService.AddToStart(StartOrder.dungeon, () => PlayerService.DungeonService);

        RegisterBattle<ManagerModeDungeonGem, GeodeRolls>(GameplayMode.gem_dungeon);
        RegisterBattle<ManagerModeDungeonGold, VaultRattles>(GameplayMode.gold_dungeon);
        RegisterBattle<ManagerModeDungeonRelic, CuriosFly>(GameplayMode.relic_dungeon);
        RegisterBattle<ManagerModeDungeonTrait, TaleGrows>(GameplayMode.trait_dungeon);
        RegisterForge();
        FighterTemplates.AddEffects("geode", "rattle-coins", "gold-rush", "curio-breaks", "curios-out", "tale-grows");
        foreach (var dungeon in Dungeon.All) Register(dungeon);

        // Shows the highest level reached. Without a record this is DEFAULT_LEVEL, so a new player
        // sees 1.
        MainMenuEntries.AddProfileLine($"{FeatureType.trait_dungeon}", () =>
            GetLocalizedString("best_x", PlayerService.DungeonService.GetCurrentDungeonLevel(GameplayMode.trait_dungeon)));
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.dungeon);
        PlayerService.NotificationService.Add(NotificationType.dungeon, () => PlayerService.DungeonService.GetDungeonNotification());
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_dungeon, 4, FeatureType.dungeon, NotificationType.dungeon)
        {
            Features = [.. Dungeon.All.Select(dungeon => dungeon.Feature)],
        });
        PlayerService.DirectionService.Add(DirectionType.dungeon, new Way().Past(FeatureType.dungeon).ToTab(SheetType.sheet_dungeon));
        BackKeyHelper.AddStep(10, ManagerModeAway.Leave);
        Templates.Add<SheetDungeonSelectUI>(nameof(SheetType.sheet_dungeon));
        Templates.Add<ModalDungeonLevelSelect>(nameof(ModalType.modal_dungeon_level_select), () => [GameplayMode.gem_dungeon]);
        Templates.Add<ModalDungeonLevelSelect>(nameof(ModalType.modal_dungeon_trait_level_select), () => [GameplayMode.trait_dungeon]);
        Templates.Add<ModalSweepConfirm>(nameof(ModalType.modal_sweep_confirm), () =>
            [new SweepConfirmData(GetLocalizedString("sweep"), GetLocalizedString("sweep_dungeon_description"), GetLocalizedString("sweep"),
                new ResourceItem(ResourceType.money, (int)Dungeon.All[0].Key, 3), 2, _ => { })]);
        Templates.Add<CheatDungeon>(nameof(CheatDungeon));
        Shortages.Add(new Shortage(ModalType.modal_not_enough_dungeon_key), [.. MoneyService.DungeonKeys]);
        // GetWorthOfKey reads the first reward of a level, so a dungeon listed here must have one,
        // and its Pays must not be null. The forge could not join: its GetRewards returns an empty
        // list.
        foreach (var mode in new[] { GameplayMode.relic_dungeon, GameplayMode.trait_dungeon })
            ResourceRegistry.Gift(Dungeon.Of(mode).Pays!.Value, () => PlayerService.DungeonService.GetWorthOfKey(mode));
        // The delegate keeps this one object alive, which must remember the last dungeon and its
        // result between visits.
        PatientPlayer.AddHabit(new DungeonHabits().Visit);
        RichPlayer.AddWealth(DungeonHabits.FillRingBox);
    }

    static void Register(Dungeon dungeon)
    {
        Wiring.AddMap(dungeon.Land);
        PlayerService.UnlockFeatureService.AddFeatures(dungeon.Feature);
        var way = new Way().Past(dungeon.Feature).To(DirectionType.dungeon, (int)dungeon.Mode);
        // Both quests count messages and ignore those of other dungeons. A sweep publishes
        // dungeon_clear once per clearing, so sweeping 3 times adds 3 to clear_any_mode.
        foreach (var type in new[] { QuestType.clear_any_mode, QuestType.try_any_mode })
            QuestKinds.Add(type, dungeon.Task, new QuestKind($"icon_currency/{dungeon.Key}") { Way = way }
                .Count<GameplayMode>(type == QuestType.clear_any_mode ? MessageId.dungeon_clear : MessageId.on_enter_game_mode,
                    (_, mode) => mode == dungeon.Mode ? 1 : 0));
        // No task asks for a certain level of the forge.
        if (dungeon.Mode == GameplayMode.ring_dungeon) return;
        // This quest checks progress instead of counting; the message only prompts a new look, and
        // the service updates the level before publishing it. With level 5 open, target 4 gives 1
        // and target 5 gives 0. The trait dungeon ignores the target and only needs a record.
        QuestKinds.Add(QuestType.clear_mode, dungeon.Task, new QuestKind($"icon_currency/{dungeon.Key}")
        {
            Way = way,
            Text = (quest, _) => GetLocalizedString(quest.LocalizeKey, quest.targetId),
        }.Follow(quest => PlayerService.DungeonService.IsCleared(dungeon.Mode, quest.targetId) ? 1 : 0, MessageId.dungeon_clear));
    }

    /// <typeparam name="TShow">Component that adds this battle's own animations.</typeparam>
    static void RegisterBattle<TBattle, TShow>(GameplayMode mode) where TBattle : ManagerModeDungeon, new() where TShow : SceneComponent, new()
    {
        // Battle and animations are created inside the delegate, so each call gets a fresh pair
        // with no state from an earlier battle.
        Templates.Add(GameplayConstant.GameplayModeKey(mode), () => Wiring.With(new TBattle(), new TShow()));
        Templates.Add($"{Dungeon.Of(mode).Screen}", () => new ScreenDungeon(Dungeon.Of(mode)).Object);
    }

    static void RegisterForge()
    {
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.ring_dungeon), () =>
            Wiring.With(new ManagerModeDungeonRing(), new RingRises()));
        Templates.Add($"{ScreenType.screen_dungeon_ring}", () => new ScreenDungeonRing().Object);
        Templates.Add<ModalDungeonRingLevelSelect>(nameof(ModalType.modal_dungeon_ring_level_select), () => [GameplayMode.ring_dungeon]);
        Templates.Add<ModalDungeonRingSelectHero>(nameof(ModalType.modal_dungeon_ring_select_hero));
        Templates.Add<ModalDungeonRingCreating>(nameof(ModalType.modal_dungeon_ring_creating_detail));
        EffectSources.Add(EffectSource.ring_run, () => PlayerService.DungeonService.GetLastingRingEffects());
        MainMenuEntries.AddPopUp(EntryPopUp.ring_dungeon, UnfinishedRunPopUp.Ask);
    }
}
