/*
 * Reports a collection of soul that WorldLandService has already booked: soul, experience and
 * level rewards are paid before Show gets the result. Show passes the collected message first and
 * the level rewards second, and Initialize matches them by position and type. The constructor only
 * builds empty widgets, so Initialize must run before they hold any numbers.
 */
namespace WorldLand;

/// <summary>Shows the collected soul, the world's experience from it, and the rewards of new world levels.</summary>
public sealed class ModalWorldLandReceiveReward : ModalFrame
{
    readonly Label _amount, _expReceiveTxt, _levelTxt;
    readonly ModuleShowItemRewards _levelRewards;

    public ModalWorldLandReceiveReward() : base(GetLocalizedString("soul_collected"))
    {
        var window = Body.Add(new PictureWindow("lit-lands", top: 900).Sized(Width, 420));
        var middle = window.Inside.Add(new Widget().Anchored(0.5f, 0.5f, Width, 420));
        middle.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.6f) }.Anchored(0.5f, 0.5f, 620, 620, 0, 50));
        middle.Add(new Image(Soul.Icon.Fine) { KeepShape = true }.Anchored(0.5f, 0.5f, 240, 240, 0, 56));
        _amount = window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 72, Outline = 7 }, align: Align.Center).Across(312, 90));
        _expReceiveTxt = Body.Add(Pieces.Text(Styles.Value with { Color = Palette.Experience }, align: Align.Center).Sized(Width, 44));
        _levelTxt = Body.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, align: Align.Center).Sized(Width, 46));
        _levelRewards = Body.Add(new ModuleShowItemRewards(isSmall: true) { FitHeight = true }.Sized(Width, 0));
        var take = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("ok")).Named("take");
        take.OnClick += Close;
        AddButtons((take, 1));
    }

    /// <summary>Opens this window, or says that there was no soul to collect.</summary>
    public static void Show(WorldLandClaimResultCode claim)
    {
        if (!UIService.Refuses(claim))
            UIService.OpenModalAsync(ModalType.modal_world_reward_receive, args: [claim.Collected, claim.LevelRewards]).Forget();
    }

    public override Task Initialize(object?[] args)
    {
        // Without a collected message in first place, the texts stay empty and nothing else is
        // set.
        if (args is not [WorldLandRewardMessage collected, ..]) return Task.CompletedTask;
        _amount.Text = Soul.Text(collected.reward.ResourceBigNumber);
        // Ten soul give one point and fractions are cut off, so 9 soul give 0 and hide this line.
        // A world at its highest level also gets 0.
        _expReceiveTxt.Visible = collected.expReceive > 0;
        _expReceiveTxt.Text = GetLocalizedString("world_exp_x", Soul.Text(collected.expReceive));
        // A missing or null list counts as no rewards, which hides both the level text and the
        // rewards.
        var gifts = args is [_, List<ResourceItem> reached, ..] ? reached : [];
        _levelTxt.Visible = _levelRewards.Visible = gifts.Count > 0;
        // The claim has raised the level by now, so this is the new one.
        _levelTxt.Text = GetLocalizedString("world_level_reached", PlayerService.WorldLandService.GetWorldLevel());
        _levelRewards.InitData(gifts);
        return Task.CompletedTask;
    }
}
