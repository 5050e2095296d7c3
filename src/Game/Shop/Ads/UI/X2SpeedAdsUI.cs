namespace Ads;

/// <summary>Button below the battle that doubles the game's speed for a while. For players who need no advertisements, it is a switch.</summary>
public sealed class X2SpeedAdsUI : Widget
{
    /// <summary>Distance by which the icon and the "x2" move to the middle if nothing stands beside them.</summary>
    const float ToMiddle = 52;

    readonly BaseButtonUI _button;
    readonly Widget _speed;
    readonly Label _factor;
    readonly TimeRemainUI _time;
    readonly Image _film;

    public X2SpeedAdsUI()
    {
        this.Sized(230, 62).Named("double_speed");
        _button = Add(new BaseButtonUI("ui/pill").Fill());
        _speed = _button.Add(new Widget().Fill());
        _speed.Add(new Image("icons/speed") { KeepShape = true }.Anchored(0, 0.5f, 46, 46, 38, 1));
        _factor = _speed.Add(Pieces.Text(Styles.Value with { Size = 30 }).Fill(66, 0, 112, 2));
        _time = _button.Add(new TimeRemainUI(Styles.Value with { Size = 30 }, Align.Right) { IsOfPlay = true }.Fill(120, 0, 18, 2));
        _film = _button.Add(new Image("icons/film") { KeepShape = true }.Anchored(1, 0.5f, 54, 54, -42, 2));
        _button.OnClick += Click;
    }

    static AdsService Ads => PlayerService.AdsService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.ads_x2_speed_change, Refresh);
        this.Sub(MessageId.remove_ads_add_more, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
    }

    protected override void OnEnabled() => Refresh();

    void Refresh()
    {
        bool isFree = Ads.CanActiveRemoveAd();
        float left = isFree ? 0 : Ads.Speed.GetX2SpeedTimeRemain();
        _button.Visible = PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.x2_speed);
        // As a switch, the button shows the current speed, otherwise always the double speed.
        _factor.Text = isFree && !Ads.Speed.X2SpeedRemoveAd ? "x1" : "x2";
        bool isForFilm = !isFree && left <= 0 && GameSpeed.IsUsedX2SpeedFree, isClosed = isForFilm && !Ads.HasFilms;
        _factor.Color = left > 0 || isFree && Ads.Speed.X2SpeedRemoveAd ? Palette.Accent : isClosed ? Palette.Quiet : Palette.Text;
        _film.Visible = isForFilm && !isClosed;
        _time.Visible = left > 0;
        _speed.AnchoredPosition = new Vector2(_time.Visible || _film.Visible ? 0 : ToMiddle, 0);
        _time.SetData(TimeSpan.FromSeconds(left));
    }

    void Click()
    {
        if (Ads.CanActiveRemoveAd()) Ads.Speed.X2SpeedRemoveAd = !Ads.Speed.X2SpeedRemoveAd;
        else if (Ads.Speed.GetX2SpeedTimeRemain() > 0) UIService.ShowToastNotification(GetLocalizedString("twice_as_fast"));
        else Ads.Speed.HurryUp();
    }
}
