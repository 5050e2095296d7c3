/*
 * Connects the campaign to the rest of the game by registering factories, tables, progress sources
 * and quest kinds in shared registries. Modes runs through them in turn and hands the quests to
 * RoadTasks. Most entries are lambdas, so the services, camera and light they name are looked up
 * when an entry is used, not while it is registered. AddMap and the battle template both build
 * their scene objects through With.
 */
using Campaign;

namespace PlayerData;

public static partial class PlayerService
{
    public static CampaignService CampaignService => Singleton.Of<CampaignService>();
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
            // A stage given in the application's options is forced onto the campaign before the
            // start sequence receives the service.
            if (Boot.Application.Options is { Stage: { } stage }) PlayerService.CampaignService.CheatState(stage);
            return PlayerService.CampaignService;
        });
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.campaign, () => PlayerService.CampaignService.GetMaxStage(),
            CampaignHelper.GetLocalizeStage, MessageId.campaign_reach_new_max_stage);
        // The flag becomes a number, 1 after the first death and 0 before, because progress is
        // counted.
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.player_first_die, () => PlayerService.CampaignService.FirstDie ? 1 : 0,
            _ => "", MessageId.hero_first_die);
        Tables.Add(() => new CampaignConfigData(Curves.Read<CampaignNumbers>("campaign")));
        Tables.Add(() => ContentFile.Read<HourConfigData>("tables/hours.json"));

        // A save without a campaign snapshot reports stage 0.
        Analytics.Describe(FirebaseUserProperty.MAX_STAGE, saves => $"{saves.CampaignCollection.GetSnapshot()?.MaxReachedStage ?? 0}");

        // Both bounds count, so this registers ten landscapes, 2 to 11.
        for (int number = 2; number <= 11; number++) AddMap(GameplayConstant.Map(number));
        // The lamps and moments look up ManagerModeCampaign, and the moments also RoadLamps, so
        // these belong together. BossEnters and LampIsLit both react to campaign_wave_win: if
        // BossEnters ended second, its Clean would reset the Road.Middle that LampIsLit had just
        // set.
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.campaign), () =>
            With(new ManagerModeCampaign(), new RoadLamps(), new BossEnters(), new BossRages(), new LampIsLit(), new LandReached()));
        Templates.Add(GameplayConstant.SPEED_EFFECT, () => With(new EffectView(), new FxAttack("rush")));
        Templates.Add<GoldDropFly>(GameplayConstant.GOLD_DROP);

        Templates.Add<UIActivityGoldDrop>(nameof(ActivityType.activity_gold_drop));
        Templates.Add<ActivityBossFight>(nameof(ActivityType.activity_boss_fight), () => [101, "4401"]);
        Templates.Add<ActivityCampaignWin>(nameof(ActivityType.activity_campaign_win), () => [0f]);
        Templates.Add<ActivityCampaignDefeated>(nameof(ActivityType.activity_campaign_defeated));
        Templates.Add<ActivityCampaignLose>(nameof(ActivityType.activity_campaign_lose));
        BackKeyHelper.AddStep(21, ActivityCampaignLose.CloseOpen);

        RoadTasks();
        DungeonWiring.Register();

        var habits = new CampaignHabits();
        PatientPlayer.AddHabit(habits.Train);
        PatientPlayer.AddHabit(habits.ChallengeBoss);

        WorldLandWiring.Register();
    }

    static void RoadTasks()
    {
        var onward = new Way().ToRoad().Then(_ => Scene.Find<CampaignLevelProgressUi>()?.ShowWayPastBoss());
        QuestKinds.Add(QuestType.defeat_enemy, QuestTarget.enemy_campaign,
            new QuestKind("icons/sword") { Way = onward }.Count(MessageId.enemy_campaign_die));
        QuestKinds.Add(QuestType.clear_any_mode, QuestTarget.campaign_wave,
            new QuestKind("icons/lantern") { Way = onward }.Count(MessageId.campaign_wave_win));
        // Reaching a stage is enough to have tried it, while clearing needs a later one: with a
        // highest stage of 5, trying 5 is done, but clearing 5 needs 6.
        QuestKinds.Add(QuestType.try_any_mode, QuestTarget.campaign, Road(stage => PlayerService.CampaignService.GetMaxStage() >= stage));
        QuestKinds.Add(QuestType.clear_mode, QuestTarget.campaign, Road(stage => PlayerService.CampaignService.GetMaxStage() > stage));

        // Progress is 0 or 1, taken from the campaign's highest stage rather than counted from
        // events.
        QuestKind Road(Func<int, bool> isDone) => new QuestKind("icons/signpost")
        {
            Text = (quest, _) => GetLocalizedString(quest.LocalizeKey, CampaignHelper.GetLocalizeStage(quest.targetId)),
            Way = onward,
        }.Follow(quest => isDone(quest.targetId) ? 1 : 0, MessageId.campaign_stage_change);
    }

    /// <summary>Registers a landscape: what lies behind the fighters, and the grass in front of them.</summary>
    internal static void AddMap(string land) => Templates.Add(land, () =>
    {
        // Both views share one camera and one light, so shading the land also shades the grass in
        // front of the fighters.
        var (camera, light) = (ManagerModeBase.Camera2D, ManagerModeBase.Light);
        return With(
            new LandView(camera) { Land = land, Light = light, Layer = DrawOrder.Land },
            new LandView(camera) { Land = land, Light = light, Layer = DrawOrder.Grass, IsFront = true });
    });

    /// <summary>
    /// Components are added in argument order, to a new object on each call.
    /// </summary>
    internal static SceneObject With(params ReadOnlySpan<SceneComponent> components)
    {
        var made = new SceneObject("");
        foreach (var component in components) made.Add(component);
        return made;
    }
}
