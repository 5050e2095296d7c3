/*
 * Registers the main menu's part of the game with shared registries: saved settings, tables,
 * screen templates, the expedition tab, cheat panels, stat quests and the back key. MainMenu
 * implements a private partial method, so it does nothing until another part of Wiring calls it.
 * Tables, quest texts and scene lookups are handed over as delegates, so their bodies run when a
 * registry calls them and not during registration. The two properties at the top give the rest of
 * the game access to the settings service and its saved collection.
 */
using Setting;
using SleepMode;
using Story;

namespace PlayerData;

public static partial class PlayerService
{
    public static SettingService SettingService => Singleton.Of<SettingService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerSettingCollection> SettingCollection => Of<PlayerSettingCollection>();
}

public static partial class Wiring
{
    static partial void MainMenu()
    {
        PlayerSaveLoadService.AddCollection<PlayerSettingCollection>(PlayerCollectionName.PLAYER_SETTING, "settings");

        Tables.Add(() => ContentFile.Read<BannedWordConfigData>("tables/banned_words.json"));

        Tables.Add(() => new SleepModeConfigData { TimeSleep = Curves.Read<int>("misc.sleepSeconds") });

        // Keys come from the names of enum members, so renaming a member also changes the string
        // under which its template is registered.
        Templates.Add<ActivityStartGame>(nameof(ActivityType.activity_start_game));
        Templates.Add<ActivitySelectDataConflict>(nameof(ActivityType.activity_data_conflict_select));
        // Unlike the other templates here, this one also gets a delegate that builds its
        // arguments, a list with one ForceUpdateData.
        Templates.Add<ActivityForceUpdate>(nameof(ActivityType.activity_force_update), () => [new ForceUpdateData("1.1.1", "1.2.0")]);
        Templates.Add<ActivitySleepMode>(nameof(ActivityType.activity_sleep_mode));
        Templates.Add<UiScreenLogIn>(nameof(ScreenType.screen_start_game));
        Templates.Add<ActivityStory>(nameof(ActivityType.activity_story));
        Templates.Add<ScreenMainMenu>(nameof(ScreenType.screen_main_menu));
        Templates.Add<ActivityHubMainMenu>(nameof(ActivityType.activity_hub_main_menu));
        Templates.Add<ActivityBag>(ActivityBag.Key);
        Templates.Add<ModalSetting>(nameof(ModalType.modal_setting));
        Templates.Add<SheetSetting>(nameof(SheetType.sheet_setting));
        Templates.Add<SheetMyInfo>(nameof(SheetType.sheet_my_info));
        Templates.Add<ModalRename>(nameof(ModalType.modal_rename));
        Templates.Add<ModalSelectLanguage>(nameof(ModalType.modal_select_language));

        Templates.Add<SheetExpedition>(nameof(SheetType.sheet_expedition));
        // Of the features listed for this tab, the mine is added to the unlock service in
        // MineWiring; only expedition itself is added here.
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_expedition, 5, FeatureType.expedition, NotificationType.expedition)
        {
            Features = [FeatureType.mini_game, FeatureType.research, FeatureType.mine, FeatureType.world_land, FeatureType.artifact, FeatureType.zodiac],
        });
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.expedition);

        Templates.Add<ModalCheat>(nameof(ModalType.modal_cheat));
        Templates.Add<CheatMoney>(nameof(CheatMoney));
        Templates.Add<CheatCampaign>(nameof(CheatCampaign));
        Templates.Add<CheatHero>(nameof(CheatHero));
        Templates.Add<CheatStat>(nameof(CheatStat));
        Templates.Add<CheatTime>(nameof(CheatTime));
        Templates.Add<CheatSkill>(nameof(CheatSkill));
        Templates.Add<CheatLog>(nameof(CheatLog));
        MainMenuEntries.AddSideButton(SideButton.cheat, () => new CheatButton());

        // targetId has to be the number of a StatType, because the icon, the text and the followed
        // stat level all cast it.
        QuestKinds.Add(QuestType.enhance, QuestTarget.stat, new QuestKind(quest => LoadSpriteService.LoadStatIcon((StatType)quest.targetId))
        {
            // The stat's name becomes part of the text key, so each stat used in a quest needs its
            // own text. A number without a StatType member would appear in the key as bare digits.
            Text = (quest, amount) => GetLocalizedString($"{quest.LocalizeKey}_{(StatType)quest.targetId}", amount),
            Way = new Way().To(DirectionType.enhance_stat),
        }.Follow(quest => PlayerService.PlayerStatsService.GetStatLevel((StatType)quest.targetId), MessageId.player_stat_enhance_success));

        // The stat quests above lead here through DirectionType.enhance_stat. If no TrainingPanel
        // is found, the last step does nothing.
        PlayerService.DirectionService.Add(DirectionType.enhance_stat, new Way().ToRoad()
            .Then(stat => Scene.Find<TrainingPanel>()?.ShowTutorialEnhanceStat((StatType)stat)));

        // The steps that leave a mode, such as a dungeon, come first.
        BackKeyHelper.AddStep(20, () => Scene.Find<ScreenMainMenu>()?.CloseAllSheet() == true);
    }
}
