/*
 * Keeps the end of a countdown as a point in game time and rewrites a label from the distance to
 * it on each update. SetData stores the callbacks and starts the count; TimeUpdateService then
 * drives UpdateInGameTime. Running out, being disabled and DisplayTimeOnly all end in
 * RemoveUpdateTime, which unregisters the widget, drops both callbacks and calms the text.
 */
namespace UI;

/// <summary>Counts down in game time. When little is left, it can warn with a sound and a pulsing text.</summary>
public sealed class TimeRemainUiGameTime : Widget, IUpdateInGameTime
{
    readonly Label _timeRemain;
    readonly Color _color;
    Action? _onCountDownAction, _onFinish;
    bool _showDay, _warningRunOutTime, _isWarning;
    double _endsAt;

    public TimeRemainUiGameTime(TextStyle style)
    {
        _color = style.Color;
        _timeRemain = Add(Pieces.Text(style, align: Align.Center).Fill());
    }

    public TimeSpan WarningTime { get; init; } = TimeSpan.FromSeconds(16);

    public void SetData(TimeSpan timeRemain, Action? onFinish = null, bool showDay = false, Action? onCountDown = null, bool warningRunOutTime = false)
    {
        (_onFinish, _showDay, _onCountDownAction, _warningRunOutTime, _isWarning) = (onFinish, showDay, onCountDown, warningRunOutTime, false);
        StartCountTime(timeRemain);
    }

    /// <summary>
    /// Keeps the callbacks of the last SetData. Zero also registers, so onFinish then runs in the
    /// next update, not inside this call.
    /// </summary>
    public void StartCountTime(TimeSpan timeRemain)
    {
        CalmDown();
        _endsAt = Loop.GameTime + timeRemain.TotalSeconds;
        _timeRemain.Text = timeRemain.ToStringForDisplay(_showDay);
        Singleton.Of<TimeUpdateService>().RegisterUpdateInGameTime(this);
    }

    public void AddTime(TimeSpan time) => _endsAt += time.TotalSeconds;

    public void DisplayTimeOnly(TimeSpan time, bool showDay)
    {
        _timeRemain.Text = time.ToStringForDisplay(showDay);
        RemoveUpdateTime();
    }

    public void UpdateInGameTime(float deltaTime)
    {
        var left = TimeSpan.FromSeconds(_endsAt - Loop.GameTime);
        if (left <= TimeSpan.Zero)
        {
            // RemoveUpdateTime clears the field, so the callback is copied first. It runs last so
            // that a countdown it starts isn't removed again.
            var finish = _onFinish;
            RemoveUpdateTime();
            finish?.Invoke();
            return;
        }
        if (left <= WarningTime) Warning();
        _timeRemain.Text = left.ToStringForDisplay(_showDay);
        _onCountDownAction?.Invoke();
    }

    public void RemoveUpdateTime()
    {
        Singleton.Of<TimeUpdateService>().RemoveUpdateInGameTime(this);
        (_onCountDownAction, _onFinish) = (null, null);
        CalmDown();
    }

    protected override void OnDisabled() => RemoveUpdateTime();

    void Warning()
    {
        if (!_isWarning && _warningRunOutTime)
        {
            AudioUtil.PlaySfx(AudioClipName.timer);
            HighlightText();
        }
        // Keeps later updates from starting the sound and the pulse again.
        _isWarning = true;
    }

    void HighlightText()
    {
        _timeRemain.Color = Palette.Loss;
        // Half a sine wave takes the scale from 1 to 1.12 and back, so pulses join smoothly until
        // CalmDown kills the tween.
        Tween.Run(_timeRemain, "beat", 0.5f, t => _timeRemain.Object.Scale = new Vector2(1 + 0.12f * MathF.Sin(t * MathF.PI)), Ease.Linear).Then(HighlightText);
    }

    void CalmDown()
    {
        Tween.Kill(_timeRemain);
        _timeRemain.Object.Scale = Vector2.One;
        _timeRemain.Color = _color;
    }
}
