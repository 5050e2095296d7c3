namespace Membership;

/// <summary>The Lamplighters' Club: a card for thirty days, and a parcel on each of them.</summary>
public sealed class MembershipService : PlayerServiceBase<PlayerMembershipCollection>
{
    public MembershipService() => CreateOrLoadPlayerCollection();

    public MembershipDataConfig Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<MembershipDataConfig>();

    public bool IsInActiveTime => GetTimeRemain() > TimeSpan.Zero;

    /// <summary>Negative after the card's end.</summary>
    public TimeSpan GetTimeRemain() => Collection.Card.TimeLeft;

    public bool CanClaimDailyBonus => IsInActiveTime && TimeService.IsOnNewDay(Collection.DailyBonusReceived);

    /// <summary>Starts a card, or extends one that is still valid.</summary>
    public void OnPurchaseMembershipPack()
    {
        // The store keeps a purchase that can't be delivered.
        if (Config.Seconds <= 0) throw new InvalidDataException("The club's table could not be read, so the card will be delivered later.");
        Collection.Card = Collection.Card.Longer(Config.Seconds);
        SavePlayerCollection();
        this.Pub(MessageId.membership_purchase_success);
    }

    protected override void KeepDates(StoredDates dates) => Collection.DailyBonusReceived = dates.NotInFuture(Collection.DailyBonusReceived);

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
