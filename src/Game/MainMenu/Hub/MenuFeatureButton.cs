using Tutorial;
using Utils;

namespace UI;

/// <summary>The usual button beside the battle. It opens a feature's modal, and is hidden until the feature is unlocked.</summary>
public sealed class MenuFeatureButton : Widget, IFeaturePlace
{
    readonly FeatureType _featureType;
    readonly ModalType _modalType;
    readonly FeatureButton _button;

    /// <param name="name">Key of the short text below the button. The picture in features/ has the feature's name.</param>
    public MenuFeatureButton(FeatureType featureType, string name, ModalType modalType, NotificationType mark = NotificationType.none)
    {
        (_featureType, _modalType, ReportedAs) = (featureType, modalType, $"{featureType}");
        this.Sized(96, 96).Named(featureType.ToString());
        _button = Add(new FeatureButton(Art.Sprite($"features/{featureType}"), GetLocalizedString(name)).Fill());
        _button.OnClick += Open;
        if (mark != NotificationType.none) _button.Add(new NotificationObserver(() =>
            IsReachable ? PlayerService.NotificationService.CheckCanShowNotification(mark) : ShowNotificationType.none));
    }

    public bool Holds(FeatureType feature) => feature == _featureType || Features.Contains(feature);

    /// <summary>Other features that the player reaches through the modal.</summary>
    public FeatureType[] Features { private get; init; } = [];

    public bool NeedsInternet { private get; init; }

    bool IsReachable => !NeedsInternet || UtilityGame.CheckInternetConnection();

    /// <summary>Name of the button in the analytics.</summary>
    public string ReportedAs { get; init; }

    /// <summary>Whether there is anything to open. Otherwise the button is hidden.</summary>
    public Func<bool> IsOffered { get; init; } = () => true;

    /// <summary>Time left of the feature's benefit. If above zero, it is shown instead of the button's name.</summary>
    public Func<TimeSpan> TimeLeft { get; init; } = () => TimeSpan.Zero;

    /// <summary>Whether the button shows a badge, for features without a <see cref="NotificationType"/>.</summary>
    public Func<bool> HasNews { init => _button.Add(new NotificationObserver(() => NotificationService.DotIf(value()))); }

    /// <summary>The messages after which <see cref="IsOffered"/> or <see cref="TimeLeft"/> may have changed.</summary>
    public MessageId[] Changes { get; init; } = [];

    /// <summary>Seconds between two checks of <see cref="IsOffered"/>, if it can change without a message; otherwise 0.</summary>
    public float SecondsBetweenChecks { get; init; }

    /// <summary>Returns success, or the reason why the modal may not open.</summary>
    public Func<ResultCode> CheckEntry { get; init; } = () => LogicCode.SUCCESS;

    protected override void OnCreated()
    {
        foreach (var change in Changes) this.Sub(change, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        Refresh();
        if (SecondsBetweenChecks > 0) KeepChecking().Forget();
    }

    async Task KeepChecking()
    {
        while (true)
        {
            await Wait.Seconds(SecondsBetweenChecks, Lifetime);
            Refresh();
        }
    }

    void Refresh()
    {
        Visible = PlayerService.UnlockFeatureService.IsUnlocked(_featureType) && IsOffered();
        if (TimeLeft() is { Ticks: > 0 } left) _button.ShowLeft(left, Refresh);
    }

    void Open()
    {
        if (UIService.Refuses(IsReachable ? CheckEntry() : LogicCode.NEED_CONNECT_INTERNET))
        {
            Refresh();
            return;
        }
        UIService.OpenModalAsync(_modalType).Forget();
        FirebaseButtonClickTracker.LogButtonClick("main_menu", ReportedAs);
        this.Pub(TutorialMessageId.main_menu_function_opened, _featureType);
    }
}
