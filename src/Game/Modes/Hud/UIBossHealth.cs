using VelBase.PubSub;

namespace UI;

/// <summary>The health bar of one enemy. A blow shortens it at once, and a paler bar behind it follows.</summary>
public sealed class UIBossHealth : Widget
{
    const float TrailTime = 0.5f, FillTime = 0.35f;

    readonly Image _healthFakeFill, _healthFill;
    readonly Label _name;
    int _characterInstanceId;
    float _currentPercent, _fakePercent;
    /// <summary>Share of the bar that has filled up since the enemy appeared.</summary>
    float _filled;
    ISubscription? _healthSubscription;

    /// <param name="sign">The picture at the left end of the bar.</param>
    public UIBossHealth(string sign = "ui/wave-boss", float signSize = 72)
    {
        IsInGameTime = true;
        // The bar begins where the sign ends, so that the last of the health can be seen.
        var track = Add(new Image("ui/track").Fill(signSize - 38));
        var room = track.Add(new Widget().Fill(4, 4, 4, 4));
        _healthFakeFill = room.Add(new Image("ui/fill") { Tint = Palette.Text }.Fill());
        _healthFill = room.Add(new Image("ui/fill") { Tint = Palette.FoeLife }.Fill());
        _name = track.Add(Pieces.Text(Styles.OnBattleSmall, "", Align.Center).Fill(12, -4, 12, -2));
        Add(new Image(sign) { KeepShape = true }.Anchored(0, 0.5f, signSize, signSize, signSize / 2 - 32, 6));
    }

    /// <summary>Whether the bar shows the remaining health instead of a name.</summary>
    public bool ShowsNumber { get; init; }

    /// <param name="delay">Seconds until the bar begins to fill.</param>
    public void InitData(int characterInstanceId, string name = "", float delay = 0)
    {
        Stop();
        _characterInstanceId = characterInstanceId;
        _name.Text = name;
        _filled = 0;
        Show(1, 1);
        Tween.Run(this, "fill", FillTime, t =>
        {
            _filled = t;
            Show(_currentPercent, _fakePercent);
        }, delay: delay);
        _healthSubscription = this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, OnHealthChange);
    }

    public void Stop()
    {
        _healthSubscription?.Dispose();
        _healthSubscription = null;
        Tween.Kill(this);
    }

    protected override void OnDisabled() => Stop();

    void OnHealthChange(HealthBarChangeMessage message)
    {
        if (message.InstanceId != _characterInstanceId) return;
        if (ShowsNumber) _name.Text = message.CurrentHealthValueValue;
        float percent = message.CurrentHealthPercent;
        if (percent > _currentPercent)
        {
            Tween.Kill(this, "trail");
            Show(percent, percent);
            return;
        }
        float from = _fakePercent;
        Tween.Run(this, "trail", TrailTime, t => Show(percent, from + (percent - from) * t));
    }

    void Show(float percent, float fakePercent)
    {
        (_currentPercent, _fakePercent) = (percent, fakePercent);
        _healthFill.AnchorMax = new Vector2(Math.Min(percent, _filled), 1);
        _healthFakeFill.AnchorMax = new Vector2(Math.Min(fakePercent, _filled), 1);
        _healthFill.Visible = percent > 0;
        _healthFakeFill.Visible = fakePercent > 0;
    }
}
