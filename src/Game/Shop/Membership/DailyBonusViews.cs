namespace Membership;

/// <summary>
/// Shows the daily parcel of a club member. Its rewards are granted at once, since the day or the membership may end before the view closes.
/// </summary>
public sealed class ActivityMembershipDailyBonus : Activity
{
    public ActivityMembershipDailyBonus() => Add(new DailyBonusPage(() => UIService.CloseActivityAsync(this).Forget()));

    public override bool IsOpaque => true;

    public static async Task<bool> OpenIfDue() => PlayerService.MembershipService.CanClaimDailyBonus
        && await UIService.OpenActivityAsync(nameof(ActivityType.activity_membership_daily_bonus), playAnimation: false);

    protected override void OnCreated() => PlayerService.MembershipService.OnClaimDailyBonus();
}

/// <summary>Shows the day's parcel right after the player has bought the club's card.</summary>
public sealed class ModalMembershipDailyBonus : Modal
{
    public ModalMembershipDailyBonus() => Add(new DailyBonusPage(() => UIService.CloseModal(this)));

    public override bool IsOpaque => true;

    /// <summary>Thanks the player for buying the card. Closing this message, in any way, brings the day's parcel if it is due.</summary>
    public static void Welcome() => UIService.OpenModalPopupConfirm(BringParcel, GetLocalizedString("purchase_success"), GetLocalizedString("ok"),
        onClickNo: BringParcel, haveNoButton: false).Forget();

    static void BringParcel()
    {
        if (PlayerService.MembershipService.CanClaimDailyBonus) UIService.OpenModalAsync(ModalType.modal_membership_daily_bonus).Forget();
    }

    protected override void OnCreated() => PlayerService.MembershipService.OnClaimDailyBonus();
}

sealed class DailyBonusPage : GiftPage
{
    const float ClothTop = 1450;
    const int Postwright = 105;

    /// <param name="close">Closes the view that the page fills.</param>
    public DailyBonusPage(Action close) : base(GetLocalizedString("membership"), "street", ClothTop, GetLocalizedString("take_it_all"))
    {
        var club = PlayerService.MembershipService;
        Picture.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.5f) }.At(-60, 640, 800, 860));
        Picture.Add(new Image("fx/shadow").At(130, 1360, 340, 74));
        Picture.Add(new FigureImage($"hero_{Postwright}") { Zoom = 1.6f }.StandAt(290, 1396)).Puppet.Cheer();
        Picture.Add(new Image("club/cushion").At(470, 1180, 580, 252));
        Picture.Add(new ModuleShowItemRewards().At(485, 1030, 550, 172)).InitData(club.Config.Daily);
        Cloth.Add(Pieces.Text(Styles.Heading, GetLocalizedString("club_parcel"), Align.Center).At(40, 56, 1000, 60));
        int days = (int)club.GetTimeRemain().TotalDays;
        Cloth.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("membership_period", days), Align.Center).At(40, 122, 1000, 44));
        TakeButton.OnClick += close;
    }
}
