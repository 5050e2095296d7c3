using Tutorial;

namespace IdleReward;

/// <summary>Claims and shows the idle rewards. Opens by itself when the player comes back.</summary>
public sealed class ActivityIdleRewards : Activity
{
    public override bool IsOpaque => true;

    public static async Task<bool> Show() => PlayerService.IdleRewardService.IsCanActiveIdleReward()
        && await UIService.OpenActivityAsync(nameof(ActivityType.activity_idle_rewards), playAnimation: false);

    public override Task Initialize(object?[] args) => this.ShowClaim(args, isReturn: true, () => UIService.CloseActivityAsync(this).Forget());
}

/// <summary>Claims and shows the idle rewards. Opened by the player.</summary>
public sealed class ModalIdleRewards : Modal
{
    public override bool IsOpaque => true;

    public override Task Initialize(object?[] args) => this.ShowClaim(args, isReturn: false, () => UIService.CloseModal(this));
}

static class ClaimingView
{
    /// <param name="args">Usually empty. The workshop passes a sample, which is shown instead of a new claim.</param>
    public static Task ShowClaim(this View view, object?[] args, bool isReturn, Action close)
    {
        var claim = args is [IdleRewardResultCode made, ..] ? made : PlayerService.IdleRewardService.OnClickClaimReward();
        if (claim.Rewards.Count > 0) view.Add(new IdleRewardPage(claim, isReturn, close));
        else view.Object.Destroy();
        view.Pub(TutorialMessageId.main_menu_function_opened, FeatureType.idle_reward);
        return Task.CompletedTask;
    }
}
