/*
 * Flies a lantern across the screen and trades its gift for an advertisement. A message with the
 * gift starts the flight, a tap opens a modal that offers the gift, and accepting there calls back
 * into the activity, which asks the service for the advertisement and then grants the gift. The
 * gift travels with the offer as an argument, because the activity's own field changes with each
 * new lantern.
 */
namespace Ads;

/// <summary>A lantern that flies over the battle with a gift.</summary>
public sealed class ActivityMovableAds : Activity
{
    const float Sky = 440, FromEdge = 190, _fadeDuration = 0.5f, Bobbing = 18;

    readonly Button _lantern = new() { Visible = false };
    readonly SkyLantern _picture = new();
    ResourceItem _reward = new();

    public ActivityMovableAds()
    {
        Add(_lantern.Anchored(0.5f, 1, 150, 220, 0, -Sky).Named("lantern")).OnClick += OnClickedMovableAds;
        _lantern.Add(_picture.Fill()).Object.Add(new Swing());
    }

    protected override void OnCreated() => this.Sub<MovableAdsData>(MessageId.open_movable_ads, Fly);

    void Fly(MovableAdsData gift)
    {
        const int Legs = 3;
        _reward = gift.reward;
        _picture.Show(_reward);
        _lantern.Visible = true;
        float seconds = Legs * gift.duration;
        // Runs in real time because the game's time scale can be doubled, or zero while an
        // advertisement is on screen.
        Tween.Run(_lantern, "fly", seconds, t =>
        {
            // Turns the flight into three crossings: side rises from 0 to 1 and falls back as way
            // passes 0, 1, 2 and 3. The lantern so starts at the left, turns twice and ends at the
            // right. Halfway, way is 1.5 and side 0.5, which is the middle.
            float way = t * Legs, side = 1 - Math.Abs(way % 2 - 1), half = (Canvas.Width - 2 * FromEdge) / 2;
            _lantern.AnchoredPosition = new Vector2(half * (2 * side - 1), -Sky + Bobbing * MathF.Sin(way * 7));
            // Fades by the seconds to the nearer end of the flight: a quarter of a second after
            // the start, alpha is 0.5.
            _lantern.Alpha = Math.Min(1, Math.Min(t, 1 - t) * seconds / _fadeDuration);
        }, Ease.Linear, realTime: true).Then(Hide);
    }

    void Hide() => _lantern.Visible = false;

    /// <summary>Offers the tapped lantern's gift, even if the next lantern comes meanwhile.</summary>
    void OnClickedMovableAds()
    {
        var offered = _reward;
        UIService.OpenModalAsync(ModalType.modal_confim_view_movable_ads,
            args: new ConfirmViewMoveableAdsData(offered, () => WatchAd(offered))).Forget();
    }

    void WatchAd(ResourceItem reward) => PlayerService.AdsService.WatchMovableAd(() =>
    {
        ResourceService.Add(reward, EarnSource.movable_ad, $"{reward.ResourceId}", ResourceFromType.ads);
        UIService.ShowReward(reward);
        // A lantern that has meanwhile come with another gift keeps flying.
        if (reward == _reward) Hide();
    });
}

public sealed record ConfirmViewMoveableAdsData(ResourceItem reward, Action onViewAd);

/// <summary>Offers the flying lantern's gift for an advertisement.</summary>
public sealed class ModalConfirmViewMovableAds() : FilmOffer(GetLocalizedString("sky_lantern"))
{
    public override Task Initialize(object?[] args)
    {
        // Without exactly one argument of this type, the modal gets no picture and no film button.
        if (args is not [ConfirmViewMoveableAdsData gift]) return Task.CompletedTask;
        var window = AddPicture("night-road", top: 500, height: 560);
        window.Inside.Add(new SkyLantern().Show(gift.reward).At(Width / 2 - 165, 30, 330, 484)).Object.Add(new Swing());
        // Reads the gift's id as a kind of money, so the amount is only right for money gifts.
        string amount = Price.TextOf((MoneyType)gift.reward.ResourceId, gift.reward.ResourceBigNumber);
        window.AddBefore(Pieces.Text(Styles.OnBattle with { Size = 84, Outline = 8 }, amount, Align.Right).At(440, 424, 460, 110));
        AddFilm(GetLocalizedString("sky_lantern_line"), GetLocalizedString("sky_lantern_take"), () =>
        {
            Close();
            gift.onViewAd();
        });
        return Task.CompletedTask;
    }
}

/// <summary>Picture of a paper lantern with a gift hanging below it.</summary>
sealed class SkyLantern : Widget
{
    readonly Image _gift;

    public SkyLantern()
    {
        Add(Pieces.Inside(new Image("fx/glow") { Tint = Color.Parse("#FFB868").Fade(0.6f), KeepShape = true }, 1.7f));
        Add(new Image("home/sky-lantern") { KeepShape = true }.Fill());
        _gift = Add(new Image { KeepShape = true });
        (_gift.AnchorMin, _gift.AnchorMax, _gift.SizeDelta) = (new(0.27f, 0), new(0.73f, 0.32f), default);
    }

    public SkyLantern Show(ResourceItem gift)
    {
        _gift.Sprite = LoadSpriteService.LoadIcon(gift.ResourceType, gift.ResourceId);
        return this;
    }
}
