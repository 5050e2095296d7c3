namespace UI;

/// <summary>Counts down in real time, second by second. It ends by the clock, also when the game stood still meanwhile.</summary>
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

    /// <summary>Tells so many of the largest units instead of every second. 0: all of it.</summary>
    public int Units { get; init; }

    /// <summary>The last day is red.</summary>
    public bool IsPressing { get; init; }

    /// <summary>It is a time of play: the clock says nothing about it, since it stands still while the computer sleeps.</summary>
    public bool IsOfPlay { get; set; }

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
        (RemainTime, _end) = (timeRemain, TimeService.CurrentTime + timeRemain);
        Write();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public void UpdateRealTime(float deltaTime)
    {
        RemainTime -= TimeSpan.FromSeconds(deltaTime);
        // Beats and clock differ by less than one; by more when beats were missed.
        var left = IsOfPlay ? RemainTime : _end - TimeService.CurrentTime;
        if (left < RemainTime - s_beat) RemainTime = left;
        // What ends with a season or a day may not end before it.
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
