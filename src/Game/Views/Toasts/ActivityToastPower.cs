namespace UI;

/// <summary>
/// What the hero has gained or lost in power drops out of the pill with the power, in whole numbers. What comes meanwhile adds up.
/// </summary>
public sealed class ActivityToastPower : Activity
{
    const float Hold = 0.75f, DurationFade = 0.25f;
    /// <summary>Of the pill's end, and from there to where the number stays: below it, but above all titles, tabs and their locks.</summary>
    const float Right = 378, Down = 62, Way = 35;
    const int Letters = 30;

    readonly Widget _powerChangeUI;
    readonly Image _iconPower;
    readonly Label _deltaPowerTxt;
    readonly ActivityContainer _hub = ActivityContainer.Find(UiConstant.ACTIVITIES_HUB)!;
    BigNumber _lastPower, _toldPower;
    bool _hasToWait;

    public ActivityToastPower()
    {
        _powerChangeUI = new Stack { Horizontal = true, Gap = 6, FitWidth = true, Alpha = 0, Pivot = new(1, 0.5f) };
        Add(_powerChangeUI.Anchored(0.5f, 1, 0, Letters));
        _iconPower = _powerChangeUI.Add(new Image { KeepShape = true }.Sized(Letters, Letters));
        _deltaPowerTxt = _powerChangeUI.Add(new Label(Styles.OnBattle with { Size = Letters, Outline = 5 }) { FitWidth = true }.Sized(0, Letters));
    }

    public override Task Initialize(object?[] args)
    {
        _lastPower = _toldPower = PlayerService.PlayerStatsService.GetPower();
        return Task.CompletedTask;
    }

    protected override void OnUpdate(float seconds)
    {
        // What hides the pill hides its number too.
        _powerChangeUI.IsShown = _hub.IsShown;
        if (_hasToWait && !FeatureLinks.IsShowReward()) Tell();
    }

    public void ShowPower(BigNumber power)
    {
        if (power == _lastPower) return;
        _lastPower = power;
        this.Pub(MessageId.on_update_power, power);
        // In the same frame it is not known yet whether what made the difference will be shown first.
        _hasToWait = true;
    }

    void Tell()
    {
        _hasToWait = false;
        bool isUp = _lastPower > _toldPower;
        string delta = (isUp ? _lastPower - _toldPower : _toldPower - _lastPower).GetValueTextInNormal(includeNormalType: false);
        // Less than one is told together with what comes next.
        if (delta == "0") return;
        _deltaPowerTxt.Text = (isUp ? "+" : "-") + delta;
        _deltaPowerTxt.Color = isUp ? Palette.Maximum : Palette.Loss;
        _iconPower.Sprite = LoadSpriteService.LoadPowerUpIcon(isUp);
        _iconPower.Punch();

        // One that shows already stays for its full time again.
        float shown = _powerChangeUI.Alpha;
        Tween.Run(_powerChangeUI, "fade", shown > 0 ? 0 : DurationFade, t => Show(Math.Max(shown, t))).Then(FadeOut);
    }

    void Show(float part)
    {
        _powerChangeUI.Alpha = part;
        _powerChangeUI.AnchoredPosition = new Vector2(Right, -Down - Way * part);
    }

    void FadeOut() => Tween.Run(_powerChangeUI, "fade", DurationFade, t => _powerChangeUI.Alpha = 1 - t, delay: Hold)
        .Then(() => _toldPower = _lastPower);
}
