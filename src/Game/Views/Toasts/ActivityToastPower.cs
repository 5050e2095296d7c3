namespace UI;

/// <summary>Shows how much power the hero has gained or lost. Changes that come while the number is shown add up.</summary>
public sealed class ActivityToastPower : Activity
{
    const float Hold = 0.75f, DurationFade = 0.25f;
    /// <summary>Distance from the window's middle to the number's right end. There it covers no title or tab.</summary>
    const float Right = 378;
    /// <summary>Distance from the window's top at which the number appears.</summary>
    const float Down = 62;
    /// <summary>Distance by which the number moves down while it appears.</summary>
    const float Way = 35;
    const int Letters = 30, Lantern = 36;

    readonly Widget _powerChangeUI;
    readonly Image _iconPower;
    readonly Label _deltaPowerTxt;
    readonly ActivityContainer _hub = ActivityContainer.Find(UiConstant.ACTIVITIES_HUB)!;
    /// <summary>The hero's power now, and the powers between which the shown number is the difference.</summary>
    BigNumber _lastPower, _shownFrom, _shownTo;
    bool _hasToWait;

    public ActivityToastPower()
    {
        _powerChangeUI = new Stack { Horizontal = true, Gap = 6, FitWidth = true, Alpha = 0, Pivot = new(1, 0.5f) };
        Add(_powerChangeUI.Anchored(0.5f, 1, 0, Letters));
        _powerChangeUI.Add(new Image("icons/lantern") { KeepShape = true }.Sized(Lantern, Lantern));
        _iconPower = _powerChangeUI.Add(new Image { KeepShape = true }.Sized(Letters, Letters));
        _deltaPowerTxt = _powerChangeUI.Add(new Label(Styles.OnBattle with { Size = Letters, Outline = 5 }) { FitWidth = true }.Sized(0, Letters));
    }

    public override Task Initialize(object?[] args)
    {
        _lastPower = _shownFrom = PlayerService.PlayerStatsService.GetPower();
        return Task.CompletedTask;
    }

    protected override void OnUpdate(float seconds)
    {
        // The number is hidden together with the hub, which shows the hero's power.
        _powerChangeUI.IsShown = _hub.IsShown;
        if (_hasToWait && !FeatureLinks.IsShowReward()) ShowChange();
    }

    public void ShowPower(BigNumber power)
    {
        if (power == _lastPower) return;
        _lastPower = power;
        this.Pub(MessageId.on_update_power, power);
        // The number appears in the next frame in which no reward is being revealed.
        _hasToWait = true;
    }

    void ShowChange()
    {
        (_hasToWait, _shownTo) = (false, _lastPower);
        bool isUp = _lastPower > _shownFrom;
        string delta = (isUp ? _lastPower - _shownFrom : _shownFrom - _lastPower).GetValueTextInNormal(includeNormalType: false);
        if (delta == "0")
        {
            // The shown change was taken back, so its number goes. If none is shown, a change that is rounded to 0 is shown with the next one.
            if (_powerChangeUI.Alpha > 0) FadeOut(delay: 0);
            return;
        }
        _deltaPowerTxt.Text = (isUp ? "+" : "-") + delta;
        _deltaPowerTxt.Color = isUp ? Palette.Maximum : Palette.Loss;
        _iconPower.Sprite = LoadSpriteService.LoadPowerUpIcon(isUp);
        _iconPower.Punch();

        // A number that is still shown stays for its full time again.
        float shown = _powerChangeUI.Alpha;
        Tween.Run(_powerChangeUI, "fade", shown > 0 ? 0 : DurationFade, t => Show(Math.Max(shown, t))).Then(() => FadeOut(Hold));
    }

    void Show(float part)
    {
        _powerChangeUI.Alpha = part;
        _powerChangeUI.AnchoredPosition = new Vector2(Right, -Down - Way * part);
    }

    void FadeOut(float delay)
    {
        float shown = _powerChangeUI.Alpha;
        Tween.Run(_powerChangeUI, "fade", DurationFade, t => _powerChangeUI.Alpha = shown * (1 - t), delay: delay)
            .Then(() => _shownFrom = _shownTo);
    }
}
