/*
 * Lays out the club's page once in the constructor and leaves the changing parts to Show: the
 * standing, the number of days and which of the two offer buttons is visible. Show runs at the end
 * of the constructor, after a purchase, on a new day, and from OnUpdate when the card's state no
 * longer matches the visible button. The state itself lives in MembershipService; the page only
 * reads it.
 */
using IAP;

namespace Membership;

/// <summary>The Lamplighters' Club: the member's card on a cushion, the benefits, and the button that buys the card.</summary>
public sealed class ModalMembership : ModalFrame
{
    const float CellSize = 164;

    readonly Label _standing, _time;
    readonly BaseButtonUI _join, _renew;

    public ModalMembership() : base(GetLocalizedString("membership"))
    {
        var window = Body.Add(new PictureWindow("wall-wood").Sized(Width, 620));
        window.Inside.Add(new Image("club/cushion").At(78, 406, 760, 330));
        var card = window.AddBefore(new Image("club/card").At(104, 50, 720, 450));
        card.Object.Rotation = 3;
        int hero = PlayerService.HeroService.GetHeroUsing();
        card.Add(Pieces.Text(Styles.OnBattle with { Size = 44 }, GetLocalizeResourceName(ResourceType.hero, hero)).At(40, 30, 640, 56));
        card.Add(new Image("ui/cell-empty").At(54, 136, 192, 192)).Add(new Image(LoadSpriteService.LoadHeroIcon(hero)).Fill(20, 20, 20, 20));
        _standing = card.Add(Pieces.Text(Styles.Heading with { Size = 46, Color = Palette.Ink })).At(280, 158, 212, 70);
        _time = card.Add(Pieces.Text(Styles.Name with { Color = Palette.Ink }).At(280, 230, 230, 50));

        var daily = Body.Add(new Widget().Sized(Width, CellSize));
        daily.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString("every_day")).At(0, 60, 360, 50));
        for (int i = 0; i < Club.Config.Daily.Count; i++)
        {
            // Aligns the cells to the right edge, with gaps of 24. With three rewards, the last
            // cell starts at Width - 164 and ends at the edge, and the first starts at Width -
            // 540.
            var cell = daily.Add(new ModuleUiItemReward().At(Width - (Club.Config.Daily.Count - i) * (CellSize + 24) + 24, 0, CellSize, CellSize));
            cell.InitData(Club.Config.Daily[i]);
        }
        AddHelp("icons/gate", GetLocalizedString("club_sweep"));
        AddHelp("icons/tower", GetLocalizedString("club_tower", Club.Config.TowerFloor));
        AddHelp("icons/ring", GetLocalizedString("club_ring", Club.Config.RingLevel));
        AddHelp("icons/copy", GetLocalizedString("club_cards", Club.Config.RingFreeRefresh));
        _join = AddOffer(ButtonLook.Primary, "club_join");
        _renew = AddOffer(ButtonLook.Secondary, "club_longer");
        // Has to stay last, since it writes to both labels and both buttons.
        Show();
    }

    static MembershipService Club => PlayerService.MembershipService;

    protected override void OnCreated()
    {
        // Needed besides OnUpdate: extending a valid card changes the days but not which button is
        // visible, so OnUpdate would not notice it.
        this.Sub(MessageId.membership_purchase_success, Show);
        this.Sub(MessageId.new_day, Show);
    }

    /// <summary>
    /// The visible button serves as memory of the state last shown. The join button belongs to
    /// players without a card, so equal values mean that the page is out of date.
    /// </summary>
    protected override void OnUpdate(float seconds)
    {
        // The card may end while the page is open.
        if (_join.Visible == Club.IsInActiveTime) Show();
    }

    void Show()
    {
        // Rounds up, so a card with 12 hours left still shows 1 and one with 29.2 days shows 30.
        // Without a valid card, the page shows the length of a new one: 2,592,000 seconds would be
        // 30.
        int days = (int)Math.Ceiling(Club.IsInActiveTime ? Club.GetTimeRemain().TotalDays : TimeSpan.FromSeconds(Club.Config.Seconds).TotalDays);
        _standing.Text = GetLocalizedString(Club.IsInActiveTime ? "member" : "club_for_you");
        _time.Text = GetLocalizedString("x_evenings", days);
        (_join.Visible, _renew.Visible) = (!Club.IsInActiveTime, Club.IsInActiveTime);
    }

    /// <summary>
    /// Both buttons sell the same product; whether it starts or extends a card is decided on
    /// delivery. The name is the text key as well as the widget's name.
    /// </summary>
    OfferButton AddOffer(ButtonLook look, string name) =>
        Body.Add(new OfferButton(look, GetLocalizedString(name), Club.Config.ProductId).Sized(Width, 110).Named(name));

    void AddHelp(string icon, string text) => Body.Add(new StatRow(Art.Sprite(icon), text));
}
