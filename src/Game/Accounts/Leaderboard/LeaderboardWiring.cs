/*
 * Connects the leaderboard to the rest of the game: Register adds its table, notification, menu
 * button, windows and automatic claim, and PlayerService gives access to the one
 * LeaderboardService that they use.
 */
using Campaign;
using Leaderboard;

namespace PlayerData;

public static partial class PlayerService
{
    public static LeaderboardService LeaderboardService => Singleton.Of<LeaderboardService>();
}

static class LeaderboardWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<LeaderboardRewardConfigData>("leaderboard"));
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.leader_board);
        // Tests the same state as ClaimReward, so the notification is on only while a claim would
        // pay.
        PlayerService.NotificationService.Add(NotificationType.leaderboard, FeatureType.leader_board,
            () => PlayerService.CampaignService.GetCampaignRewardState(out _) == CampaignRewardState.CAN_CLAIM);
        MainMenuEntries.AddSideButton(SideButton.leader_board, () =>
            new MenuFeatureButton(FeatureType.leader_board, "leaderboard_short", ModalType.modal_leaderboard, NotificationType.leaderboard)
            {
                NeedsInternet = true, ReportedAs = "leaderboard",
            });
        Templates.Add<ModalLeaderboard>(nameof(ModalType.modal_leaderboard));
        // Without a CampaignDifficultLevel as its first argument, this window adds nothing to its
        // body.
        Templates.Add<ModalLeaderboardPreviewRewards>(nameof(ModalType.modal_leaderboard_preview_rewards), () => [CampaignDifficultLevel.expert]);
        Templates.Add<CheatLeaderboard>(nameof(CheatLeaderboard));
        // ClaimReward checks the state itself and returns an empty list when nothing can be
        // claimed.
        PatientPlayer.AddHabit(FeatureType.leader_board, () => PlayerService.LeaderboardService.ClaimReward());
    }
}
