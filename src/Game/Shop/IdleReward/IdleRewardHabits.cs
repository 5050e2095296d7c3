namespace IdleReward;

/// <summary>When the patient player looks what has come together: as soon as he may, then every few hours.</summary>
sealed class IdleRewardHabits
{
    static readonly TimeSpan s_pause = TimeSpan.FromHours(4);

    DateTime _next;

    public void ComeBack()
    {
        if (TimeService.CurrentTime < _next || !PlayerService.IdleRewardService.IsCanActiveIdleReward()) return;
        PlayerService.IdleRewardService.OnClickClaimReward();
        _next = TimeService.CurrentTime + s_pause;
    }
}
