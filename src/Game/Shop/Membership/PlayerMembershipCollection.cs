/*
 * Keeps the start, duration and end by visits of a membership in separate cloud fields and handles
 * them together as one LastingTime, through which Mend repairs them after reading.
 */
namespace Membership;

/// <summary>The player's club card.</summary>
public sealed class PlayerMembershipCollection : BasePlayerComponent
{
    [CloudField("membership_active_time")] public DateTime MembershipActiveTime { get; set; } = DateTime.UnixEpoch;
    /// <summary>Seconds for which the card is valid.</summary>
    [CloudField("membership_duration")] public long MembershipDuration { get; set; }
    [CloudField("membership_end_by_visits")] public DateTime MembershipEndByVisits { get; set; }
    [CloudField("daily_bonus_received")] public DateTime DailyBonusReceived { get; set; } = DateTime.UnixEpoch;

    /// <summary>
    /// The getter builds a new value from the fields, so a changed card must be assigned back to be
    /// stored, as Mend does.
    /// </summary>
    internal LastingTime Card
    {
        get => new(MembershipActiveTime, MembershipDuration, MembershipEndByVisits);
        set => (MembershipActiveTime, MembershipDuration, MembershipEndByVisits) = value;
    }

    protected override void Mend() => Card = Card.Mend();
}
