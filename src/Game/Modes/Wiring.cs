using Campaign;
using WorldLand;

namespace PlayerData;

public static partial class PlayerService
{
    public static CampaignService CampaignService => Singleton.Of<CampaignService>();
    public static WorldLandService WorldLandService => Singleton.Of<WorldLandService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerCampaignCollection> CampaignCollection => Of<PlayerCampaignCollection>();
}

public static partial class Wiring
{
    static partial void Modes()
    {
        PlayerSaveLoadService.AddCollection<PlayerCampaignCollection>(PlayerCollectionName.PLAYER_CAMPAIGN, "lamps_lit");
        PlayerService.AddToStart(StartOrder.campaign, () =>
        {
            if (Boot.Application.Options is { Stage: { } stage }) PlayerService.CampaignService.CheatState(stage);
            return PlayerService.CampaignService;
        });
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.campaign, () => PlayerService.CampaignService.GetMaxStage(),
            CampaignHelper.GetLocalizeStage, MessageId.campaign_reach_new_max_stage);
        Tables.Add(() => new CampaignConfigData(Curves.Read<CampaignNumbers>("campaign")));
        Tables.Add(() => ContentFile.Read<HourConfigData>("tables/hours.json"));

        Analytics.Describe(FirebaseUserProperty.MAX_STAGE, saves => $"{saves.CampaignCollection.GetSnapshot()?.MaxReachedStage ?? 0}");

        for (var number = 2; number <= 11; number++) AddMap(GameplayConstant.Map(number));
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.campaign), () =>
            With(new ManagerModeCampaign(), new RoadLamps(), new BossEnters(), new BossRages(), new LampIsLit(), new LandReached()));
        Templates.Add(GameplayConstant.SPEED_EFFECT, () => With(new EffectView(), new FxAttack("rush")));
        Templates.Add<GoldDropFly>(GameplayConstant.GOLD_DROP);

        Templates.Add<UIActivityGoldDrop>(nameof(ActivityType.activity_gold_drop));
        Templates.Add<ActivityBossFight>(nameof(ActivityType.activity_boss_fight), () => [101, "4401"]);
        Templates.Add<ActivityCampaignWin>(nameof(ActivityType.activity_campaign_win));
        Templates.Add<ActivityCampaignDefeated>(nameof(ActivityType.activity_campaign_defeated));
        Templates.Add<ActivityCampaignLose>(nameof(ActivityType.activity_campaign_lose));

        RoadTasks();
        DungeonWiring.Enter();

        var habits = new CampaignHabits();
        PatientPlayer.AddHabit(habits.Train);
        PatientPlayer.AddHabit(habits.ChallengeBoss);

        EnterWorldLand();
    }

    static void EnterWorldLand()
    {
        Tables.Add(() => WorldLandConfigData.Compute(
            Curves.Read<WorldLandConfigData.Numbers>("worldLand"), Curves.Read<WorldLandConfigData.Hero[]>("heroes.rows")));
        PlayerSaveLoadService.AddCollection<PlayerWorldLandCollection>(PlayerCollectionName.PLAYER_WORLD_LAND);
        PlayerService.AddToStart(StartOrder.world_land, () => PlayerService.WorldLandService);
        ResourceRegistry.Grant(ResourceType.land, item => PlayerService.WorldLandService.OnUnlockLand(item.ResourceId));
        ResourceRegistry.Name(ResourceType.land, WorldLandConfigData.NameKey);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.world_land);
        MainMenuEntries.AddHouse(ExpeditionType.world_land, new ExpeditionHouse(FeatureType.world_land, NotificationType.expedition_world_land,
            () => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.world_land)) { Fact = LandNews.Fact, News = LandNews.Tell });
        PlayerService.NotificationService.Add(NotificationType.world_land_idle_soul_max, () => IsOpen() && PlayerService.WorldLandService.IsHaveAnyLandReachMaxIdleSoul());
        PlayerService.NotificationService.Add(NotificationType.expedition_world_land, () => IsOpen() && PlayerService.WorldLandService.CanSendSomebody());
        var lands = new Way().Past(FeatureType.expedition).ToTab(SheetType.sheet_expedition).Past(FeatureType.world_land).Then(land => LandNews.Visit(land).Forget());
        QuestKinds.Add(QuestType.world_land_level_reach, QuestTarget.none, new QuestKind(quest => LoadSpriteService.LoadLandIcon(quest.targetId))
        {
            Text = (quest, amount) => GetLocalizedString(quest.LocalizeKey, amount, GetLocalizedString(WorldLandConfigData.NameKey(quest.targetId))),
            Way = lands,
        }.Follow(quest => PlayerService.WorldLandService.GetPlayerLand(quest.targetId)?.Level ?? 0, MessageId.land_enhanced_success, MessageId.land_unlocked_success));
        BackKeyHelper.AddStep(10, LeaveMode);

        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.world_land), () => With(new ManagerModeWorldLand()));
        Templates.Add<ScreenWorldLand>(nameof(ScreenType.screen_world_land));
        Templates.Add<ModalLandDetail>(nameof(ModalType.modal_land_detail), () => [WorldLandConstant.LAND_ID_UNLOCK_DEFAULT]);
        Templates.Add<ModalHeroSelect>(nameof(ModalType.modal_land_hero_binding), () => [WorldLandConstant.LAND_ID_UNLOCK_DEFAULT]);
        Templates.Add<ModalWorldLevel>(nameof(ModalType.modal_world_level));
        Templates.Add<ModalWorldX2Boost>(nameof(ModalType.modal_world_x2_boost));
        Templates.Add<ModalWorldLandReceiveReward>(nameof(ModalType.modal_world_reward_receive),
            () => [new WorldLandRewardMessage(new ResourceItem(ResourceType.money, (int)MoneyType.soul, 1240), 124)]);
        Templates.Add<CheatWorldLand>(nameof(CheatWorldLand));
        PatientPlayer.AddHabit(new WorldLandHabits().WalkRound);

        static bool IsOpen() => PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.world_land);
    }

    /// <summary>The back key leads from the map to the road, and out of no fight.</summary>
    static async Task<bool> LeaveMode()
    {
        var mode = ManagerModeBase.Instance?.gameplayMode ?? GameplayMode.campaign;
        if (mode == GameplayMode.world_land) await Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.campaign);
        return mode != GameplayMode.campaign;
    }

    static void RoadTasks()
    {
        QuestKinds.Add(QuestType.defeat_enemy, QuestTarget.enemy_campaign,
            new QuestKind("icons/sword").Count(MessageId.enemy_campaign_die));
        QuestKinds.Add(QuestType.clear_any_mode, QuestTarget.campaign_wave,
            new QuestKind("icons/lantern").Count(MessageId.campaign_wave_win));
        QuestKinds.Add(QuestType.try_any_mode, QuestTarget.campaign, Road(stage => PlayerService.CampaignService.GetMaxStage() >= stage));
        QuestKinds.Add(QuestType.clear_mode, QuestTarget.campaign, Road(stage => PlayerService.CampaignService.GetMaxStage() > stage));

        static QuestKind Road(Func<int, bool> isDone) => new QuestKind("icons/signpost")
        {
            Text = (quest, _) => GetLocalizedString(quest.LocalizeKey, CampaignHelper.GetLocalizeStage(StageOf(quest))),
            Way = new Way().ToRoad().Then(_ => Scene.Find<CampaignLevelProgressUi>()?.ShowTutorialFightBoss(timeOff: 3)),
        }.Follow(quest => isDone(StageOf(quest)) ? 1 : 0, MessageId.campaign_stage_change);

        // Tasks that go on for ever count the lamps of the road.
        static int StageOf(QuestData quest) =>
            CampaignHelper.IsStage(quest.targetId) ? quest.targetId : CampaignHelper.GetStageAt(quest.targetId);
    }

    /// <summary>A landscape: what lies behind the fighters, and the grass before them.</summary>
    internal static void AddMap(string land) => Templates.Add(land, () =>
    {
        var (camera, light) = (ManagerModeBase.Camera2D, ManagerModeBase.Light);
        return With(
            new LandView(camera) { Land = land, Light = light, Layer = DrawOrder.Land },
            new LandView(camera) { Land = land, Light = light, Layer = DrawOrder.Grass, IsFront = true });
    });

    internal static SceneObject With(params ReadOnlySpan<SceneComponent> components)
    {
        var made = new SceneObject("");
        foreach (var component in components) made.Add(component);
        return made;
    }
}
