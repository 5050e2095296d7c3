using TimeManager;

namespace UI;

/// <summary>Counts down in real time, second by second.</summary>
public sealed class TimeRemainUI : Widget, IUpdateRealTime
{
    readonly Label _timeRemain;
    Action? _onCountDownAction, _onFinish;
    bool _showDay, _removeWhenDisable;
    string _title = "";

    public TimeRemainUI(TextStyle style, Align align = Align.Left) => _timeRemain = Add(Pieces.Text(style, align: align).Fill());

    public TimeSpan RemainTime { get; private set; }

    /// <param name="onFinish">Called once when the time is up. It may start the next count.</param>
    /// <param name="showDay">Writes whole days apart.</param>
    /// <param name="removeWhenDisable">Off: goes on counting while it is hidden.</param>
    public void SetData(TimeSpan timeRemain, Action? onFinish = null, bool showDay = false, Action? onCountDown = null, string title = "",
        bool removeWhenDisable = true)
    {
        RemoveUpdateTime();
        (_onFinish, _showDay, _onCountDownAction, _title, _removeWhenDisable) = (onFinish, showDay, onCountDown, title, removeWhenDisable);
        if (timeRemain > TimeSpan.Zero) StartCountTime(timeRemain);
    }

    public void StartCountTime(TimeSpan timeRemain)
    {
        RemainTime = timeRemain;
        Write();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public void UpdateRealTime(float deltaTime)
    {
        RemainTime -= TimeSpan.FromSeconds(deltaTime);
        if (RemainTime > TimeSpan.Zero)
        {
            Write();
            _onCountDownAction?.Invoke();
            return;
        }
        var finish = _onFinish;
        RemoveUpdateTime();
        finish?.Invoke();
    }

    public void RemoveUpdateTime()
    {
        Singleton.Of<TimeUpdateService>().RemoveUpdateRealTime(this);
        (_onCountDownAction, _onFinish) = (null, null);
    }

    protected override void OnDisabled()
    {
        if (_removeWhenDisable) RemoveUpdateTime();
    }

    protected override void OnDestroyed() => RemoveUpdateTime();

    void Write()
    {
        string time = RemainTime.ToStringForDisplay(_showDay);
        _timeRemain.Text = _title.Length == 0 ? time : $"<color=#FFFFFF>{_title}</color> {time}";
    }
}
