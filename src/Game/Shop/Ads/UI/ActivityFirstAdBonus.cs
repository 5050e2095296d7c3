namespace Ads;

/// <summary>Somebody waits at the end of the street and comes along once a few films have lit the lamps there.</summary>
public sealed class ActivityFirstAdBonus : Activity
{
    const float ClothTop = 1366, LampPitch = 300;

    readonly EveningLamp[] _lamps;
    readonly FigureImage _hero;
    readonly AdsButtonUI _adsBtn = new AdsButtonUI().Named("watch");
    readonly BaseButtonUI _claimBtn = new BaseButtonUI(ButtonLook.Claim).Named("claim");

    public ActivityFirstAdBonus()
    {
        int hero = Ads.FirstAdBonus.Hero;
        var scenery = Add(new Scenery("street", ClothTop));
        Add(Pieces.Title(out _, GetLocalizedString("film_friend")).Anchored(0.5f, 1, 640, 104, 0, -96));
        Add(Pieces.CloseButton(Close).Anchored(1, 1, 92, 92, -62, -60));
        var picture = scenery.Picture;
        _lamps = [.. Enumerable.Range(0, Ads.FirstAdBonus.Ads).Select(film => picture.Add(new EveningLamp().At(
            Canvas.Width / 2 - 120 + (film - (Ads.FirstAdBonus.Ads - 1) / 2f) * LampPitch, 234, 240, 480)))];
        picture.Add(new Image("fx/glow") { Tint = Color.Parse("#FFD98A").Fade(0.5f) }.At(140, 740, 800, 760));
        picture.Add(new Image("fx/shadow").At(360, 1270, 360, 78));
        _hero = picture.Add(new FigureImage($"hero_{hero}") { Zoom = 1.7f }.StandAt(535, 1310));

        var grade = LoadSpriteService.LoadHeroRarityIcon(PlayerService.HeroService.GetHeroRarity(hero));
        string line = GetLocalizedString("film_friend_line", Ads.FirstAdBonus.Ads);
        string skill = PlayerService.HeroService.GetHeroSkillDescription(hero);
        scenery.Cloth.AddAll(
            new Image(grade) { KeepShape = true }.At(36, 40, 84, 84),
            Pieces.Text(Styles.Heading, GetLocalizeResourceName(ResourceType.hero, hero)).At(146, 34, 800, 56),
            Pieces.Text(Styles.Body with { Color = Palette.Quiet }, line).At(146, 88, 900, 40),
            Pieces.Paragraph(Styles.Body with { Size = 32 }, skill).At(36, 168, 1008, 0));
        scenery.AddButtons(70, (_adsBtn.Sized(0, 128), 1));
        scenery.AddButtons(70, (_claimBtn.Sized(0, 128), 1));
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
        _adsBtn.Parent!.Visible = !isHere && !Ads.CanClaimFirstAdBonus;
        _claimBtn.Parent!.Visible = !_adsBtn.Parent.Visible;
        _adsBtn.SetButtonName(GetLocalizedString("watch_ads_x", $"<color=#FFFF00>({seen}/{needed})</color>"));
        _claimBtn.SetNoti(Ads.CanClaimFirstAdBonus);
        _claimBtn.SetData(GetLocalizedString(isHere ? "claimed" : "claim"), interactable: !isHere);
    }

    void Claim()
    {
        Ads.ClaimFirstAdBonus();
        UIService.ShowReward(new ResourceItem(ResourceType.hero, Ads.FirstAdBonus.Hero, 1));
        _hero.Puppet.Cheer();
        ShowButtons();
    }

    void Close() => UIService.CloseActivityAsync(this).Forget();
}

/// <summary>The way there from the main screen, until the hero has come along.</summary>
public sealed class FirstAdBonusButton : Widget
{
    readonly FeatureButton _button;

    public FirstAdBonusButton()
    {
        this.Sized(96, 96).Named("first_ad_bonus");
        int hero = PlayerService.AdsService.FirstAdBonus.Hero;
        _button = Add(new FeatureButton(LoadSpriteService.LoadHeroIcon(hero), GetLocalizeResourceName(ResourceType.hero, hero)).Fill());
        _button.Add(new NotificationObserver(NotificationType.first_ad_bonus));
        _button.OnClick += ActivityFirstAdBonus.Open;
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_earn_hero, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        Refresh();
    }

    /// <summary>Not before the player can choose who walks in front.</summary>
    void Refresh()
    {
        Visible = !PlayerService.AdsService.IsClaimFirstAdBonus && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.change_hero);
    }
}
