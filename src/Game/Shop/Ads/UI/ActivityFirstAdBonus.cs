/*
 * Shows how many films the player has watched for the hero, as a row of lamps above a single
 * button. The page keeps no progress of its own: ShowButtons reads it from the advertisement
 * service, once at construction and again whenever the service calls back after a film. Claiming
 * goes through the service too, and then closes the page.
 */
namespace Ads;

/// <summary>Page of the hero who joins for advertisements. Each lights a lamp, and when all are lit, the hero can join.</summary>
public sealed class ActivityFirstAdBonus : FriendPage
{
    const float LampPitch = 300;

    readonly EveningLamp[] _lamps;
    readonly AdsButtonUI _adsBtn = new AdsButtonUI().Named("watch");
    readonly BaseButtonUI _claimBtn = new BaseButtonUI(ButtonLook.Claim).Named("claim");

    public ActivityFirstAdBonus() : base(GetLocalizedString("film_friend"), Ads.FirstAdBonus.Hero,
        GetLocalizedString("film_friend_line", Ads.FirstAdBonus.Ads))
    {
        // Centres the row on the canvas. With three films the lamps stand at -300, 0 and 300 from
        // the middle, and the 120 is half a lamp's width.
        _lamps = [.. Enumerable.Range(0, Ads.FirstAdBonus.Ads).Select(film => Picture.Add(new EveningLamp().At(
            Canvas.Width / 2 - 120 + (film - (Ads.FirstAdBonus.Ads - 1) / 2f) * LampPitch, 234, 240, 480)))];
        AddButton(_adsBtn);
        AddButton(_claimBtn);
        _adsBtn.OnClick += () => Ads.WatchFirstAdBonus(_ => ShowButtons());
        _claimBtn.OnClick += Claim;
        ShowButtons();
    }

    static AdsService Ads => PlayerService.AdsService;

    public static void Open() => UIService.OpenActivityAsync(nameof(ActivityType.activity_first_ad_bonus), playAnimation: false).Forget();

    void ShowButtons()
    {
        var (seen, needed) = (Ads.FirstAdBonusCount, Ads.FirstAdBonus.Ads);
        for (int i = 0; i < _lamps.Length; i++)
        {
            _lamps[i].Gift.Show(Art.Sprite("icons/film"));
            _lamps[i].Show($"{i + 1}", i < seen ? Evening.Done : i == seen ? Evening.Today : Evening.ToCome);
        }
        bool isHere = Ads.IsClaimFirstAdBonus;
        // Both buttons take the same place, so exactly one parent is visible. Once the hero is
        // here, the claim button stays as a disabled "claimed" sign.
        _adsBtn.Parent!.Visible = !isHere && !Ads.CanClaimFirstAdBonus;
        _claimBtn.Parent!.Visible = !_adsBtn.Parent.Visible;
        _adsBtn.SetButtonName(GetLocalizedString("watch_ads_x", $"<color=#FFFF00>({seen}/{needed})</color>"));
        _claimBtn.SetNoti(Ads.CanClaimFirstAdBonus);
        _claimBtn.SetData(GetLocalizedString(isHere ? "claimed" : "claim"), interactable: !isHere);
    }

    void Claim()
    {
        Ads.ClaimFirstAdBonus();
        // The new hero is celebrated on the main screen.
        Close();
    }
}
