namespace UI;

/// <summary>A bar that runs out with the time of the battle.</summary>
public sealed class UIInGameTimeCount : Widget, IUpdateInGameTime
{
    readonly Bar _timeFill;
    float _totalTime, _remainTime;
    Action? _onFinish;

    public UIInGameTimeCount()
    {
        _timeFill = Add(new Bar(Palette.Accent).Fill(22));
        Add(new Image("icons/hourglass") { KeepShape = true }.Anchored(0, 0.5f, 52, 52, 2, 0));
    }

    public void InitData(float totalTime, Action? onFinish)
    {
        Stop();
        (_totalTime, _remainTime, _onFinish) = (totalTime, totalTime, onFinish);
        _timeFill.Amount = 1;
        Singleton.Of<TimeUpdateService>().RegisterUpdateInGameTime(this);
    }

    public void UpdateInGameTime(float deltaTime)
    {
        // The beat may come once more after it was left.
        if (_totalTime <= 0) return;
        _remainTime -= deltaTime;
        _timeFill.Amount = _remainTime / _totalTime;
        if (_remainTime >= 0) return;
        var onFinish = _onFinish;
        Stop();
        onFinish?.Invoke();
    }

    /// <summary>The bar stays as it stands.</summary>
    public void Stop()
    {
        _totalTime = 0;
        _onFinish = null;
        Singleton.Of<TimeUpdateService>().RemoveUpdateInGameTime(this);
    }

    protected override void OnDisabled() => Stop();
}
