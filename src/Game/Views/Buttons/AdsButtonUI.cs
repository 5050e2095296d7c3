namespace UI;

/// <summary>
/// A button that offers a reward for an advertisement. Players who get the reward without watching see no film icon. While no advertisement
/// is available, the button is grey but still takes clicks, to say why.
/// </summary>
public class AdsButtonUI : BaseButtonUI, IPriced
{
    bool _isOffered = true;

    public AdsButtonUI(string name = "") : base(ButtonLook.Ad, name)
    {
        Stake = Stake.Much;
        this.Sized(400, 96);
    }

    /// <inheritdoc cref="FeatureLinks.HasFilms"/>
    public virtual bool IsPayable => FeatureLinks.HasFilms();

    protected override void OnCreated() => this.Sub(MessageId.remove_ads_add_more, ShowFilm);

    protected override void OnEnabled() => ShowFilm();

    void ShowFilm()
    {
        Film!.Visible = !FeatureLinks.CanActiveRemoveAd();
        PlaceFilm();
        SetSprite(_isOffered);
    }

    public override void SetSprite(bool interactable)
    {
        _isOffered = interactable;
        base.SetSprite(interactable && FeatureLinks.HasFilms());
    }

    /// <summary>Shows how many more advertisements the player may watch, such as 2/5.</summary>
    public void SetData(int currentWatchAd, int maxWatchAd, bool canWatchAd) => SetData($"{maxWatchAd - currentWatchAd}/{maxWatchAd}", canWatchAd);
}

/// <summary>A button for an advertisement, with a countdown until the next one.</summary>
public sealed class AdsButtonRemainUI : AdsButtonUI
{
    readonly TimeRemainUI _timeRemainUI;
    bool _canWatch;

    public AdsButtonRemainUI() => _timeRemainUI = Add(new TimeRemainUI(ButtonLook.Disabled.Text, Align.Center) { Visible = false }.Fill(92, 0, 20, 9));

    public override bool IsPayable => _canWatch && base.IsPayable;

    /// <param name="name">Text of the button when there is nothing to wait for.</param>
    public void SetData(string name, bool canWatchAd, TimeSpan wait, Action? onFinish)
    {
        _canWatch = canWatchAd;
        bool hasToWait = wait > TimeSpan.Zero;
        SetData(hasToWait ? "" : name, canWatchAd);
        _timeRemainUI.Visible = hasToWait;
        if (hasToWait) _timeRemainUI.SetData(wait, onFinish);
    }
}
