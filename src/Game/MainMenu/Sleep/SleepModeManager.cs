namespace SleepMode;

/// <summary>Opens the lock screen when nobody has touched the game for a while.</summary>
public sealed class SleepModeManager : SceneComponent, IFindable
{
    readonly float _timeSleep = Singleton.Of<LoadResourceService>().LoadCsv<SleepModeConfigData>().TimeSleep;
    float _timeCount;
    double _touchedAt;
    bool _isSleeping, _autoSleepMode;

    /// <summary>Nobody sees what happens, whether the lock screen may open or not.</summary>
    public bool IsAlone => _isSleeping || _timeCount >= _timeSleep;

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
        if (_isSleeping) return;
        _timeCount = Touch.LastUsed == _touchedAt ? _timeCount + Loop.RealStep : 0;
        _touchedAt = Touch.LastUsed;
        if (_autoSleepMode && IsAlone) EnterSleepMode();
    }
}
