namespace Miner;

/// <summary>The watch of a level. It counts exact game time, since half a second may be worth a diamond.</summary>
public sealed class MineTimeUI : Widget
{
    const float Zoom = 0.86f, WarningTime = 5, Ring = 108, Swing = 2, Beat = 1;
    static readonly Color s_time = Color.Parse("#F2622E"), s_last = Color.Parse("#E2304A");

    readonly Image _ring;
    readonly Label _timeRemain;
    float _left, _whole, _held;
    int _shown = -1;
    Action? _onFinish;

    public MineTimeUI()
    {
        // The watch swings from its upper end.
        Pivot = new Vector2(0.5f, 1 - 8 / 206f);
        this.Sized(170 * Zoom, 206 * Zoom);
        Add(new Image("mine_run/watch").Fill());
        // The middle of the face is 122 below the top of the drawing.
        float up = (206 / 2 - 122) * Zoom;
        _ring = Add(new Image("mine_run/watch_ring") { Filling = Filling.Pie }.Anchored(0.5f, 0.5f, Ring * Zoom, Ring * Zoom, 0, up));
        _timeRemain = Add(Pieces.Text(new TextStyle(46, Weight.Bold, Palette.OnGold), align: Align.Center).Anchored(0.5f, 0.5f, 120, 60, 0, up));
    }

    public bool IsRunning => _onFinish != null;

    public void StartCountDown(float seconds, Action onFinish) => (_left, _whole, _onFinish) = (seconds, seconds, onFinish);

    public void DisplayTimeOnly(float seconds)
    {
        RemoveUpdateTime();
        (_left, _whole, _held) = (seconds, seconds, 0);
        Show();
    }

    /// <summary>Keeps the watch still for some seconds, even if it is started meanwhile.</summary>
    public void Hold(float seconds) => _held = seconds;

    public void RemoveUpdateTime()
    {
        _onFinish = null;
        Object.Rotation = 0;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_held > 0) _held -= seconds;
        else if (IsRunning) CountDown(seconds);
    }

    void CountDown(float seconds)
    {
        _left = Math.Max(0, _left - seconds);
        Object.Rotation = Swing * MathF.Sin(_left * MathF.Tau / Beat);
        Show();
        if (_left > 0) return;
        var finish = _onFinish;
        RemoveUpdateTime();
        finish!();
    }

    void Show()
    {
        _ring.Amount = _whole > 0 ? _left / _whole : 0;
        int seconds = (int)MathF.Ceiling(_left);
        if (seconds == _shown) return;
        bool isLast = seconds <= WarningTime;
        if (IsRunning && isLast && _shown > WarningTime) AudioUtil.PlaySfx(AudioClipName.timer);
        if (IsRunning && isLast) _timeRemain.Punch(0.2f);
        (_shown, _timeRemain.Text) = (seconds, $"{seconds}");
        (_ring.Tint, _timeRemain.Color) = isLast ? (s_last, s_last) : (s_time, Palette.OnGold);
    }
}
