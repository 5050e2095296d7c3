namespace Membership;

/// <summary>The player's club card.</summary>
public sealed class PlayerMembershipCollection : BasePlayerComponent
{
    [CloudField("membership_active_time")] public DateTime MembershipActiveTime { get; set; } = DateTime.UnixEpoch;
    /// <summary>In seconds.</summary>
    [CloudField("membership_duration")] public long MembershipDuration { get; set; }
    /// <summary>When the card before this one ended.</summary>
    [CloudField("membership_end_before")] public DateTime MembershipEndBefore { get; set; } = DateTime.UnixEpoch;
    [CloudField("daily_bonus_received")] public DateTime DailyBonusReceived { get; set; } = DateTime.UnixEpoch;

    protected override void Mend()
    {
        const long Century = 100L * 366 * 24 * 3600;
        MembershipDuration = Math.Clamp(MembershipDuration, 0, Century);
        if (MembershipActiveTime > DateTime.MaxValue.AddSeconds(-2 * Century)) MembershipActiveTime = DateTime.UnixEpoch;
    }
}
