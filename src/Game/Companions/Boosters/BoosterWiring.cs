/*
 * Hooks the boosters and the advertisement bonus into the game's tables, saves, effects, quests,
 * menus and automatic players. Register hands over lambdas that look the booster services up only
 * when they run. This matters because BoosterService loads its table and its saved collection
 * while it is being built, so both must be registered by then.
 */
using Booster;
using Campaign;

namespace PlayerData;

public static partial class PlayerService
{
    public static BoosterService BoosterService => Singleton.Of<BoosterService>();
    public static BoosterVipService BoosterVipService => Singleton.Of<BoosterVipService>();
}

/// <summary>Called from the wing's Wiring.cs.</summary>
static class BoosterWiring
{
    static BoosterService Boosters => PlayerService.BoosterService;

    public static void Register()
    {
        Tables.Add(() => BoosterConfigData.Compute(Curves.Read<BoosterConfigData.Numbers>("boosters")));
        Tables.Add(() => Curves.Read<BoosterVipConfigData>("vip"));
        PlayerSaveLoadService.AddCollection<PlayerBoosterCollection>(PlayerCollectionName.PLAYER_BOOSTER, "booster");
        PlayerService.AddToStart(StartOrder.booster, () => Boosters);
        PlayerService.AddToStart(StartOrder.booster_vip, () => PlayerService.BoosterVipService);

        ResourceRegistry.Grant(ResourceType.auto_booster, _ => Boosters.OnUnlockAutoBooster());
        ResourceRegistry.Remain(ResourceType.auto_booster, _ => Boosters.GetAutoBoosterRemainTime());
        // Each source names the message that tells of a change in its effects: boosters change
        // when one is lit or burns out, the permanent bonus only when a level is reached.
        EffectSources.Add(EffectSource.booster, () => Boosters.GetBoosterEffectSummary(), MessageId.booster_trigger_change);
        EffectSources.Add(EffectSource.booster_vip, () => PlayerService.BoosterVipService.GetEffects(), MessageId.booster_vip_level_up);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.booster);
        PlayerService.NotificationService.Add(NotificationType.booster, FeatureType.booster, () => Boosters.GetShowNotificationType());
        var counter = new Way().Past(FeatureType.booster).ToModal(ModalType.modal_booster);
        PlayerService.DirectionService.Add(DirectionType.booster, counter);
        // Counts the different kinds ever taken, so taking gold twice counts as 1.
        QuestKinds.Add(QuestType.receive_booster, QuestTarget.none, new QuestKind("features/booster") { Way = counter }
            .Follow(_ => Boosters.KindsTaken, MessageId.booster_receive));
        MainMenuEntries.AddToHub(() => new BossterIconController().Anchored(0.5f, 1, 208, 62, 170, -723), isOnlyInCampaign: true);
        Templates.Add<ModalBooster>(nameof(ModalType.modal_booster));
        Templates.Add<ModalBoosterVip>(nameof(ModalType.modal_booster_vip));
        Templates.Add<CheatBooster>(nameof(CheatBooster));

        PatientPlayer.AddHabit(FeatureType.booster, () =>
        {
            // A free booster that is still burning is refused and stays free for a later round.
            foreach (var booster in Enum.GetValues<BoosterType>())
                if (Boosters.CanGetFree(booster)) Boosters.GetBoosterFree(booster);
            if (PlayerService.CampaignService.LostBoss is not { Remedy: Remedy.boosters }) return;
            // Boosters lit just above are burning and so no longer listed here. The others are
            // taken directly, without showing or counting an advertisement.
            foreach (var booster in Boosters.UsefulAgainstBoss) Boosters.OnReceiveBooster(booster);
        });
        // Only sets the flag; the boosters are lit by the next UpdateRealTime.
        RichPlayer.AddWealth(() => Boosters.OnUnlockAutoBooster());
    }
}
