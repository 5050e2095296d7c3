namespace UI;

/// <summary>Counts down second by second, and ends on time even if the game stood still.</summary>
public sealed class TimeRemainUI : Widget, IUpdateRealTime
{
    static readonly TimeSpan s_lastDay = TimeSpan.FromDays(1), s_beat = TimeSpan.FromSeconds(1);

    readonly Label _timeRemain;
    readonly TextStyle _style;
    Action? _onCountDownAction, _onFinish;
    bool _showDay, _removeWhenDisable;
    string _title = "";
    DateTime _end;

    public TimeRemainUI(TextStyle style, Align align = Align.Left)
    {
        _style = style;
        _timeRemain = Add(Pieces.Text(style, align: align).Fill());
    }

    /// <summary>Number of units to show, such as 2 for "6 d 4 h"; 0 for a time such as "02:03:04".</summary>
    public int Units { get; init; }

    /// <summary>Whether the text turns red on the last day.</summary>
    public bool IsPressing { get; init; }

    /// <summary>Whether the countdown measures time of play, which stands still while the computer sleeps.</summary>
    public bool IsOfPlay { get; set; }

    public TimeSpan RemainTime { get; private set; }

    /// <param name="onFinish">Called when the time runs out, but not if it is zero from the start. It may start the next countdown.</param>
    /// <param name="showDay">Whether to write "1d 02:03:04" instead of "26:03:04".</param>
    /// <param name="removeWhenDisable">If false, the countdown goes on while the widget is hidden.</param>
    public void SetData(TimeSpan timeRemain, Action? onFinish = null, bool showDay = false, Action? onCountDown = null, string title = "",
        bool removeWhenDisable = true)
    {
        RemoveUpdateTime();
        (_onFinish, _showDay, _onCountDownAction, _title, _removeWhenDisable) = (onFinish, showDay, onCountDown, title, removeWhenDisable);
        if (timeRemain > TimeSpan.Zero) StartCountTime(timeRemain);
    }

    public void StartCountTime(TimeSpan timeRemain)
    {
        (RemainTime, _end) = (timeRemain, TimeService.CurrentTime + timeRemain);
        Write();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public void UpdateRealTime(float deltaTime)
    {
        RemainTime -= TimeSpan.FromSeconds(deltaTime);
        // After missed updates, the counted time lags behind the clock.
        var left = IsOfPlay ? RemainTime : _end - TimeService.CurrentTime;
        if (left < RemainTime - s_beat) RemainTime = left;
        // A countdown to the end of a day must not end before the day does.
        if (RemainTime <= TimeSpan.Zero && left > TimeSpan.Zero && left < s_beat) RemainTime = left;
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
        string time = Units > 0 ? RemainTime.ToUnits(Units) : RemainTime.ToStringForDisplay(_showDay);
        if (IsPressing) _timeRemain.Color = RemainTime < s_lastDay ? Palette.Loss : _style.Color;
        _timeRemain.Text = _title.Length == 0 ? time : $"<color=#FFFFFF>{_title}</color> {time}";
    }
}
