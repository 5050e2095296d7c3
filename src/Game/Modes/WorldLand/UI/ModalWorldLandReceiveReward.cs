namespace WorldLand;

/// <summary>An armful of soul, and what the world has from it.</summary>
public sealed class ModalWorldLandReceiveReward : ModalFrame
{
    readonly Label _amount, _expReceiveTxt;

    public ModalWorldLandReceiveReward() : base(GetLocalizedString("soul_collected"))
    {
        var window = Body.Add(new PictureWindow("lit-lands", top: 900).Sized(Width, 420));
        var middle = window.Inside.Add(new Widget().Anchored(0.5f, 0.5f, Width, 420));
        middle.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.6f) }.Anchored(0.5f, 0.5f, 620, 620, 0, 50));
        middle.Add(new Image(Soul.Icon.Fine) { KeepShape = true }.Anchored(0.5f, 0.5f, 240, 240, 0, 56));
        _amount = window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 72, Outline = 7 }, align: Align.Center).Across(312, 90));
        _expReceiveTxt = Body.Add(Pieces.Text(Styles.Value with { Color = Palette.Experience }, align: Align.Center).Sized(Width, 44));
        var take = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")).Named("take");
        take.OnClick += Close;
        AddButtons((take, 1));
    }

    /// <summary>What was just collected, and over it what new levels have brought; or why there was nothing.</summary>
    public static void Show(WorldLandClaimResultCode claim)
    {
        if (!UIService.Refuses(claim)) ShowRewards(claim.Collected!, claim.LevelRewards ?? []).Forget();
    }

    static async Task ShowRewards(WorldLandRewardMessage collected, List<ResourceItem> levelRewards)
    {
        await UIService.OpenModalAsync(ModalType.modal_world_reward_receive, args: collected);
        UIService.ShowRewards(levelRewards, checkCondition: true, useActivity: true);
    }

    public override Task Initialize(object?[] args)
    {
        if (args is not [WorldLandRewardMessage collected, ..]) return Task.CompletedTask;
        _amount.Text = Soul.Text(collected.reward.ResourceBigNumber);
        _expReceiveTxt.Visible = collected.expReceive > 0;
        _expReceiveTxt.Text = GetLocalizedString("world_exp_x", collected.expReceive);
        return Task.CompletedTask;
    }
}
