namespace SleepMode;

/// <summary>Opens the lock screen when nobody has touched the game for a while.</summary>
public sealed class SleepModeManager : SceneComponent, IFindable
{
    readonly float _timeSleep = Singleton.Of<LoadResourceService>().LoadCsv<SleepModeConfigData>().TimeSleep;
    float _timeCount;
    double _touchedAt;
    bool _isSleeping, _autoSleepMode;

    /// <param name="autoSleepMode">Off: it opens only when asked for.</param>
    public void Initialize(bool autoSleepMode)
    {
        _autoSleepMode = autoSleepMode;
        ResetTime();
    }

    public void EnterSleepMode()
    {
        (_timeCount, _isSleeping) = (0, true);
        UIService.OpenActivitySleepMode().Forget();
    }

    public void ResetTime() => (_timeCount, _isSleeping) = (0, false);

    protected override void OnCreated()
    {
        this.Sub(MessageId.sleep_mode_on_close, ResetTime);
        this.Sub<bool>(MessageId.on_change_setting_auto_sleep_mode, Initialize);
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_autoSleepMode || _isSleeping) return;
        _timeCount += Loop.RealStep;
        if (_timeSleep <= _timeCount) EnterSleepMode();
        if (_touchedAt == Touch.LastUsed) return;
        (_touchedAt, _timeCount) = (Touch.LastUsed, 0);
    }
}
