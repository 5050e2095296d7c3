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
            if (Boot.Application.Options is { Stage: { } stage }) PlayerService.CampaignService.CheatState(stage);
            return PlayerService.CampaignService;
        });
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.campaign, () => PlayerService.CampaignService.GetMaxStage(),
            stage => GetLocalizedString("unlock_at_campaign", CampaignHelper.GetLocalizeStage(stage)),
            MessageId.campaign_reach_new_max_stage);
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

        var habits = new CampaignHabits();
        PatientPlayer.AddHabit(habits.Train);
        PatientPlayer.AddHabit(habits.ChallengeBoss);
    }

    /// <summary>A landscape: what lies behind the fighters, and the grass before them.</summary>
    static void AddMap(string land) => Templates.Add(land, () =>
    {
        var (camera, light) = (ManagerModeBase.Camera2D, ManagerModeBase.Light);
        return With(
            new LandView(camera) { Land = land, Light = light, Layer = DrawOrder.Land },
            new LandView(camera) { Land = land, Light = light, Layer = DrawOrder.Grass, IsFront = true });
    });

    static SceneObject With(params ReadOnlySpan<SceneComponent> components)
    {
        var made = new SceneObject("");
        foreach (var component in components) made.Add(component);
        return made;
    }
}
