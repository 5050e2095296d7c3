/*
 * Shows the chest of the next reward and what a tap on it does, both decided by the campaign's
 * reward state. While the reward is locked, a tap opens the preview window with the hour as its
 * argument. Otherwise the tap claims the reward through LeaderboardService, redraws the chest for
 * the next hour and shows what was paid.
 */
using Campaign;

namespace Leaderboard;

/// <summary>Chest with the next unclaimed reward for reaching an hour of the night.</summary>
public sealed class LeaderboardRewardUI : Widget
{
    readonly FeatureButton _button = new(Art.Sprite("icon_gacha_chest/summon"), "");
    readonly Image _lockObj;

    public LeaderboardRewardUI()
    {
        this.Sized(_button.SizeDelta.X, _button.SizeDelta.Y);
        Add(_button.Fill()).Named("reward");
        _lockObj = _button.Add(new Image("icons/lock") { KeepShape = true }.Anchored(1, 0, 56, 56, -6, 26));
        _button.Add(new NotificationObserver(NotificationType.leaderboard));
        _button.OnClick += OnClickedReward;
        SetRewardState();
    }

    /// <summary>
    /// Must run again after each claim, because the chest keeps no state of its own and would go on
    /// showing the hour already paid.
    /// </summary>
    void SetRewardState()
    {
        var state = PlayerService.CampaignService.GetCampaignRewardState(out var difficulty);
        Visible = state != CampaignRewardState.CLAIMED_ALL;
        _lockObj.Visible = state == CampaignRewardState.LOCK;
        // A double tap must not take a reward and open the preview of the next one.
        _button.Stake = _lockObj.Visible ? Stake.Much : Stake.None;
        _button.Name = CampaignHelper.GetLocalizeHour(difficulty);
    }

    void OnClickedReward()
    {
        // Goes by the state at the moment of the tap, not by the one last drawn.
        if (PlayerService.CampaignService.GetCampaignRewardState(out var difficulty) == CampaignRewardState.LOCK)
        {
            UIService.OpenModalAsync(ModalType.modal_leaderboard_preview_rewards, args: difficulty).Forget();
            return;
        }
        // The claim comes before the redraw, since it moves the campaign on to the next reward.
        // The list is kept because the state no longer tells what was paid.
        var paid = PlayerService.LeaderboardService.ClaimReward();
        SetRewardState();
        UIService.ShowRewards(paid);
    }
}

public sealed class ModalLeaderboardPreviewRewards() : ModalFrame(GetLocalizedString("preview_rewards"))
{
    public override Task Initialize(object?[] args)
    {
        // The hour arrives as an untyped argument. If it is missing or of another type, the window
        // opens with its title only.
        if (args is not [CampaignDifficultLevel difficulty, ..]) return Task.CompletedTask;
        Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString("leaderboard_preview_reward", CampaignHelper.GetLocalizeHour(difficulty)), Align.Center)
            .Sized(Width, 0));
        // GetRewards only looks the items up and pays nothing. An hour without an entry in the
        // table gives an empty list.
        Body.Add(new ModuleShowItemRewards { FitHeight = true }.Sized(Width, 0)).InitData(PlayerService.LeaderboardService.GetRewards(difficulty));
        Body.Add(new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")).Named("ok").Sized(400, 110)).OnClick += Close;
        return Task.CompletedTask;
    }
}
