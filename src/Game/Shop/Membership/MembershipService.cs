namespace Membership;

/// <summary>The Lamplighters' Club: a card for thirty days, and a parcel on each of them.</summary>
public sealed class MembershipService : PlayerServiceBase<PlayerMembershipCollection>
{
    public MembershipService()
    {
        CreateOrLoadPlayerCollection();
        // A clock that was ahead has left a day to come: today counts as that, and tomorrow there is a parcel again.
        if (Collection.DailyBonusReceived <= TimeService.CurrentTime) return;
        Collection.DailyBonusReceived = TimeService.CurrentTime;
        SavePlayerCollection();
    }

    public MembershipDataConfig Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<MembershipDataConfig>();

    public bool IsInActiveTime => GetTimeRemain() > TimeSpan.Zero;

    /// <summary>Negative once the card has ended.</summary>
    public TimeSpan GetTimeRemain() => Collection.MembershipActiveTime.AddSeconds(Collection.MembershipDuration) - TimeService.CurrentTime;

    public bool CanClaimDailyBonus => IsInActiveTime && TimeService.IsOnNewDay(Collection.DailyBonusReceived);

    /// <summary>A card that is still valid gets longer.</summary>
    public void OnPurchaseMembershipPack()
    {
        if (IsInActiveTime) Collection.MembershipDuration += Config.Seconds;
        else (Collection.MembershipActiveTime, Collection.MembershipDuration) = (TimeService.CurrentTime, Config.Seconds);
        SavePlayerCollection();
        this.Pub(MessageId.membership_purchase_success);
    }

    public ResultCode OnClaimDailyBonus()
    {
        if (!IsInActiveTime) return LogicCode.MEMBERSHIP_IS_NOT_ACTIVED;
        if (!CanClaimDailyBonus) return LogicCode.MEMBERSHIP_DAILY_BONUS_RECEIVED;
        Collection.DailyBonusReceived = TimeService.CurrentTime;
        SavePlayerCollection();
        ResourceService.AddAll(Config.Daily, EarnSource.membership_daily_bonus, null, ResourceFromType.iap);
        return LogicCode.SUCCESS;
    }
}
