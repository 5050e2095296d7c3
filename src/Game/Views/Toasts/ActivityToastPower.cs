namespace UI;

/// <summary>Shows the hero's power whenever it changes, with the difference.</summary>
public sealed class ActivityToastPower : Activity
{
    const float Hold = 0.75f, DurationFade = 0.25f;

    readonly Widget _powerChangeUI;
    readonly Image _iconPower, _arrow;
    readonly Label _powerTxt, _deltaPowerTxt;
    BigNumber _lastPower;

    public ActivityToastPower()
    {
        _powerChangeUI = Add(new Image("ui/toast") { Alpha = 0 }.Anchored(0.5f, 1, 640, 100, 0, -330));
        _iconPower = _powerChangeUI.Add(new Image().Anchored(0, 0.5f, 84, 84, 84));
        _powerTxt = _powerChangeUI.Add(Pieces.Text(Styles.Heading).At(140, 0, 230, 98));
        _arrow = _powerChangeUI.Add(new Image().At(382, 26, 46, 46));
        _deltaPowerTxt = _powerChangeUI.Add(Pieces.Text(Styles.Value).At(434, 0, 170, 98));
    }

    public override Task Initialize(object?[] args)
    {
        _lastPower = PlayerService.PlayerStatsService.GetPower();
        return Task.CompletedTask;
    }

    public void ShowPower(BigNumber power)
    {
        if (power == _lastPower) return;
        this.Pub(MessageId.on_update_power, power);
        bool isUp = power > _lastPower;
        var delta = isUp ? power - _lastPower : _lastPower - power;
        _lastPower = power;

        _powerTxt.Text = power.GetValueTextInNormal(true);
        _deltaPowerTxt.Text = (isUp ? "+" : "-") + delta.GetValueTextInNormal(true);
        _deltaPowerTxt.Color = isUp ? Palette.Maximum : Palette.Loss;
        _iconPower.Sprite = LoadSpriteService.LoadPowerUpIcon(isUp);
        _arrow.Sprite = LoadSpriteService.LoadPowerArrowIcon(isUp);
        _iconPower.Object.Scale = Vector2.One;
        _iconPower.Punch();

        // One that shows already stays for its full time again.
        float shown = _powerChangeUI.Alpha;
        Tween.Run(_powerChangeUI, "fade", shown > 0 ? 0 : DurationFade, t => _powerChangeUI.Alpha = Math.Max(shown, t)).Then(FadeOut);
    }

    void FadeOut() => Tween.Run(_powerChangeUI, "fade", DurationFade, t => _powerChangeUI.Alpha = 1 - t, delay: Hold);
}
