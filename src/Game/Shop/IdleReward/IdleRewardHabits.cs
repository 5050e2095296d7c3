namespace IdleReward;

/// <summary>Lets <see cref="PatientPlayer"/> claim the idle rewards as soon as possible, and then every few hours.</summary>
sealed class IdleRewardHabits
{
    static readonly TimeSpan s_pause = TimeSpan.FromHours(4);

    DateTime _next;

    public void Claim()
    {
        if (TimeService.CurrentTime < _next || !PlayerService.IdleRewardService.IsCanActiveIdleReward()) return;
        PlayerService.IdleRewardService.OnClickClaimReward();
        _next = TimeService.CurrentTime + s_pause;
    }
}
