namespace SleepMode;

/// <summary>Begins the sleep mode when nobody has touched the game for a while.</summary>
public sealed class SleepModeManager : SceneComponent, IFindable
{
    readonly float _timeSleep = Singleton.Of<LoadResourceService>().LoadCsv<SleepModeConfigData>().TimeSleep;
    /// <summary>Real time from which the seconds without a touch count, unless the last touch was later.</summary>
    double _countsSince;
    bool _autoSleepMode;

    /// <summary>Whether the player seems to be away, whatever the setting of the sleep mode.</summary>
    public bool IsAlone => IsIdle || UIService.IsAsleep;

    bool IsIdle => Loop.RealTime >= Math.Max(_countsSince, Touch.LastUsed) + _timeSleep;

    public void Initialize(bool autoSleepMode)
    {
        _autoSleepMode = autoSleepMode;
        ResetTime();
    }

    public void EnterSleepMode()
    {
        ResetTime();
        UIService.OpenActivitySleepMode().Forget();
    }

    public void ResetTime() => _countsSince = Loop.RealTime;

    protected override void OnCreated()
    {
        this.Sub(MessageId.sleep_mode_on_close, ResetTime);
        this.Sub<bool>(MessageId.on_change_setting_auto_sleep_mode, Initialize);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_autoSleepMode && IsIdle && !UIService.IsAsleep) EnterSleepMode();
    }
}
