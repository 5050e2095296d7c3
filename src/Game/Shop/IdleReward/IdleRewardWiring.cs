/*
 * Hooks the idle rewards into the game: config table, save collection, start order, feature
 * unlock, views, main menu, quests and the offline reminder. Register mostly hands over lambdas
 * and method groups, so IdleRewardService is looked up when one of them runs, not during
 * registration. TimeUntilFull and GoldWhenFull supply the reminder's time and text value.
 * SampleClaim supplies arguments with which the views can be shown without a real claim.
 */
using Campaign;
using IdleReward;
using Reminders;

namespace PlayerData;

public static partial class PlayerService
{
    public static IdleRewardService IdleRewardService => Singleton.Of<IdleRewardService>();
}

/// <summary>Registers the idle rewards. Called from the wing's Wiring.cs.</summary>
static class IdleRewardWiring
{
    /// <summary>Target id of tasks that also count a claim from before they began.</summary>
    const int OnceInLife = 1;

    public static void Register()
    {
        Tables.Add(() => Curves.Read<IdleRewardConfigData>("idle"));
        PlayerSaveLoadService.AddCollection<PlayerIdleRewardCollection>(PlayerCollectionName.PLAYER_IDLE_REWARD, "idle_reward");
        PlayerService.AddToStart(StartOrder.idle_reward, () => PlayerService.IdleRewardService);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.idle_reward);
        // Progress is all or nothing: 1 when CanBeIntroduced holds, otherwise 0. The text names
        // the stage that follows the highest one reached.
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.pockets, () => PlayerService.IdleRewardService.CanBeIntroduced ? 1 : 0,
            _ => CampaignHelper.GetLocalizeStage(CampaignHelper.GetNextCampaignLevel(PlayerService.CampaignService.GetMaxStage())),
            MessageId.campaign_reach_new_max_stage);
        Templates.Add<ActivityIdleRewards>(nameof(ActivityType.activity_idle_rewards), SampleClaim);
        Templates.Add<ModalIdleRewards>(nameof(ModalType.modal_idle_rewards), SampleClaim);
        Templates.Add<ModalIdleRewardExtraRewards>(nameof(ModalType.modal_idle_rewards_extra), SampleClaim);
        MainMenuEntries.AddPopUp(EntryPopUp.idle_reward, ActivityIdleRewards.Show);
        MainMenuEntries.AddSideButton(SideButton.idle_reward, () =>
            new MenuFeatureButton(FeatureType.idle_reward, "pockets", ModalType.modal_idle_rewards)
            {
                IsOffered = () => PlayerService.IdleRewardService.IsCanActiveIdleReward(),
                HasNews = () => PlayerService.IdleRewardService.IsFull,
                Changes = [MessageId.idle_reward_obtain],
                SecondsBetweenChecks = 10,
                CheckEntry = () => PlayerService.IdleRewardService.CheckClaim(),
            });
        // Counts claim messages. A task with target id 1 starts at 1 if the player has claimed
        // before, while other target ids start at 0.
        QuestKinds.Add(QuestType.obtain_idle_reward, QuestTarget.none, new QuestKind("features/idle_reward")
        {
            Way = new Way().Then(_ =>
            {
                // Checked first because the modal claims while it initializes and destroys itself
                // if the claim holds no rewards.
                if (!UIService.Refuses(PlayerService.IdleRewardService.CheckClaim())) UIService.OpenModalAsync(ModalType.modal_idle_rewards).Forget();
            }),
        }.Count(MessageId.idle_reward_obtain).CountBefore(quest => quest.targetId == OnceInLife && PlayerService.IdleRewardService.HasClaimed ? 1 : 0));
        LocalNotificationManager.Add(NotificationOfflineType.IdleReward, new Reminder("idle_reward", TimeUntilFull, GoldWhenFull));
        Templates.Add<CheatComingBack>(nameof(CheatComingBack));
        PatientPlayer.AddHabit(new IdleRewardHabits().Claim);
    }

    static TimeSpan? TimeUntilFull()
    {
        var pockets = PlayerService.IdleRewardService;
        // Null while the feature is locked. Otherwise the rest of the time: with a maximum of 12 h
        // and 8 h 42 min gone, 3 h 18 min.
        return PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.idle_reward)
            ? TimeSpan.FromSeconds(pockets.GetIdleTimeMax() - pockets.GetCurrentIdleTime()) : null;
    }

    static string GoldWhenFull()
    {
        var pockets = PlayerService.IdleRewardService;
        // Takes the gold of the longest time, not of the time gone so far, to match the moment
        // that TimeUntilFull gives.
        return pockets.GetGoldReward(pockets.GetIdleTimeMax()).ResourceBigNumber.GetValueTextInNormal(includeNormalType: false);
    }

    /// <summary>The claim after one night, as a sample for the workshop and the tests.</summary>
    static object?[] SampleClaim()
    {
        // Night is 31,320 seconds, or 8 h 42 min. The extra rewards below are computed for half of
        // it, 4 h 21 min.
        const int Stage = 50510, Night = 522 * 60;
        var service = PlayerService.IdleRewardService;
        // The claim must stay the first element, where the views look for it. ShowClaim then shows
        // it instead of claiming from the service.
        return [new IdleRewardResultCode(LogicCode.SUCCESS, Night, service.GetIdleReward(Stage, Night), service.GetIdleReward(Stage, Night / 2))];
    }
}
