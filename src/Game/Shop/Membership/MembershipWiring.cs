/*
 * Connects the club to the rest of the game: its table, saved data, card product, views, menu
 * entries and the bonuses that other features ask for. Register runs once through these
 * registrations and passes the club's state as lambdas, so the service is looked up when one of
 * them runs and the answers follow the card as it starts and ends.
 */
using IAP;
using Membership;
using Shop;

namespace PlayerData;

public static partial class PlayerService
{
    public static MembershipService MembershipService => Singleton.Of<MembershipService>();
}

/// <summary>Registers the Lamplighters' Club. Called from the wing's Wiring.cs.</summary>
static class MembershipWiring
{
    static MembershipService Club => PlayerService.MembershipService;

    public static void Register()
    {
        Tables.Add(() => Curves.Read<MembershipDataConfig>("membership"));
        PlayerSaveLoadService.AddCollection<PlayerMembershipCollection>(PlayerCollectionName.PLAYER_MEMBERSHIP, "membership");
        PlayerService.AddToStart(StartOrder.membership, () => Club);
        // The club's card is always on sale, since a member can extend it.
        LastingPacks.Add(IAPProductType.membership, isOwned: () => false, give: () =>
        {
            // Must come before the welcome. It throws if the table gives no duration, so no thanks
            // appear for an undelivered card, and the parcel is due only once the card is active.
            Club.OnPurchaseMembershipPack();
            ModalMembershipDailyBonus.Welcome();
        });

        // The remaining time turns negative after the card's end, so an hour past it counts as 0,
        // not -3600.
        ResourceRegistry.Remain(ResourceType.membership, _ => Math.Max(0, Club.GetTimeRemain().TotalSeconds));
        FeatureLinks.IsMember = () => Club.IsInActiveTime;
        // Levels first, then additional refreshes; without a valid card both are 0.
        FeatureLinks.GetForgeBonus = () => Club.IsInActiveTime ? (Club.Config.RingLevel, Club.Config.RingFreeRefresh) : (0, 0);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.membership);
        Templates.Add<ModalMembership>(nameof(ModalType.modal_membership));
        Templates.Add<ModalMembershipDailyBonus>(nameof(ModalType.modal_membership_daily_bonus));
        Templates.Add<ActivityMembershipDailyBonus>(nameof(ActivityType.activity_membership_daily_bonus));
        MainMenuEntries.AddSideButton(SideButton.membership, () => new MenuFeatureButton(FeatureType.membership, "club", ModalType.modal_membership)
        {
            TimeLeft = Club.GetTimeRemain, Changes = [MessageId.membership_purchase_success, MessageId.clock_set_back],
        });
        MainMenuEntries.AddPopUp(EntryPopUp.membership, new PopUp(ActivityMembershipDailyBonus.OpenIfDue) { IsAtMidnight = true });
        RichPlayer.AddWealth(() => Club.OnPurchaseMembershipPack());
    }
}
