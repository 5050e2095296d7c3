namespace UI;

/// <summary>
/// A bar that runs out with the time of the battle. For the last five seconds an hourglass and a number take its place, and frost creeps
/// over the battle.
/// </summary>
public sealed class UIInGameTimeCount : Widget, IUpdateInGameTime
{
    const int Last = 5, Warning = 3;
    const float Glass = 92, Jump = 0.35f, Settling = 0.3f, Turning = 0.25f, Melting = 0.2f;
    static readonly Color s_frozen = Color.Parse("#88B4D8");
    static readonly TextStyle s_style = new(62, Weight.Bold, Palette.Loss, 6, null, 4);

    readonly Bar _timeFill;
    readonly Image _glass;
    readonly Label _number;
    float _totalTime;
    double _endsAt;
    Action? _onFinish;
    BattleWindow? _battle;
    /// <summary>Seconds left, as shown by the number; 0 while the bar is shown instead.</summary>
    int _second;

    public UIInGameTimeCount()
    {
        IsInGameTime = true;
        _timeFill = Add(new Bar(Palette.Accent).Fill(22));
        _timeFill.Add(new Image("icons/hourglass") { KeepShape = true }.Anchored(0, 0.5f, 52, 52, -20, 0));
        _glass = Add(new Image("icons/hourglass") { KeepShape = true, Visible = false }.Anchored(0.5f, 0, Glass, Glass, -42, -22));
        _number = Add(Pieces.Text(s_style, "", Align.Center).Anchored(0.5f, 0, 80, 80, 34, -22));
    }

    float Left => Math.Max(0, (float)(_endsAt - Loop.GameTime));

    public void InitData(float totalTime, Action? onFinish)
    {
        Stop();
        Thaw(0);
        (_totalTime, _endsAt, _onFinish) = (totalTime, Loop.GameTime + totalTime, onFinish);
        _timeFill.Amount = 1;
        Singleton.Of<TimeUpdateService>().RegisterUpdateInGameTime(this);
    }

    public void UpdateInGameTime(float deltaTime)
    {
        // The update may come once more after this listener was removed.
        if (_totalTime <= 0) return;
        _timeFill.Amount = Left / _totalTime;
        if (Left > 0) return;
        if (_second > 0) LieDown();
        var onFinish = _onFinish;
        Stop();
        onFinish?.Invoke();
    }

    /// <summary>Stops the countdown, and leaves the display as it is.</summary>
    public void Stop()
    {
        _totalTime = 0;
        _onFinish = null;
        Singleton.Of<TimeUpdateService>().RemoveUpdateInGameTime(this);
    }

    /// <summary>Melts the frost, and brings the bar back.</summary>
    public void Thaw(float seconds = Melting)
    {
        if (_second == 0) return;
        ShowLast(0);
        ManagerModeBase.Light.Shade(null, seconds);
        _battle?.Thaw(seconds);
    }

    protected override void OnDisabled()
    {
        Stop();
        Thaw(0);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_totalTime > 0 && Left <= Last) CountDown(Left);
    }

    void CountDown(float left)
    {
        int second = Math.Max(1, (int)MathF.Ceiling(left));
        if (_second == 0)
        {
            _battle = Scene.Find<BattleWindow>();
            ManagerModeBase.Light.Shade(s_frozen, left);
        }
        if (_second != second)
        {
            ShowLast(second);
            if (second == Warning) AudioUtil.PlaySfx($"{AudioClipName.timer}", volume: 0.5f);
        }
        float passed = second - left;
        _glass.Object.Scale = _number.Object.Scale = new Vector2(1 + Jump * (1 - Ease.QuadOut.At(passed / Settling)));
        _glass.Object.Rotation = -180 * Ease.SineInOut.At(passed / Turning);
        _battle?.Freeze(1 - left / Last);
    }

    void ShowLast(int second)
    {
        _second = second;
        _timeFill.Visible = second == 0;
        _glass.Visible = _number.Visible = second > 0;
        _number.Text = $"{second}";
    }

    void LieDown()
    {
        _number.Visible = false;
        _glass.Object.Scale = Vector2.One;
        _glass.Object.Rotation = 90;
    }
}
