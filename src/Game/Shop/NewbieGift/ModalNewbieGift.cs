/*
 * Shows one gift per tab, with its giver, its seven parcels and one button that fits the state of
 * the gift. The constructor builds all widgets once, and Show then refreshes them from
 * NewbieGiftService for the selected tab. Show runs again after a tab is tapped, a gift is bought,
 * a new day begins or a parcel is claimed. The view keeps no state of its own except the selected
 * tab.
 */
using IAP;

namespace NewbieGift;

/// <summary>The parcels of each gift on a shelf. A parcel that is not unwrapped yet has a bow.</summary>
public sealed class ModalNewbieGift : ModalFrame
{
    /// <summary>Number of parcels on the shelf.</summary>
    public const int Places = 7;
    /// <summary>The heroes who bring the gifts, in the order of the tabs.</summary>
    public static readonly int[] Givers = [105, 103, 102];

    const float Height = 1170, ButtonHeight = 110, Cell = 178, Great = 270, Pitch = 280, ShelfHeight = 66;
    /// <summary>Distance from the top to the two shelves and the ground, where the parcels stand.</summary>
    static readonly float[] s_shelves = [322, 700, 1124];

    readonly Segments _tabs = new([.. Service.GetNewbieGifts().Select(gift => GetLocalizedString(gift.productId))]);
    readonly Mark[] _marks;
    readonly NewbieGiftDayItem[] _days;
    readonly FigureImage[] _givers;
    readonly OfferButton _buy = new(ButtonLook.Primary, GetLocalizedString("all_seven_parcels"));
    readonly BaseButtonUI _untie = new(ButtonLook.Claim, GetLocalizedString("untie_parcel"));
    readonly BaseButtonUI _later = new(ButtonLook.Secondary) { Stake = Stake.Words };

    public ModalNewbieGift() : base(GetLocalizedString("newbie_gift"))
    {
        Body.Add(_tabs.Sized(Width, 68));
        _marks = [.. Service.GetNewbieGifts().Select((_, tab) => _tabs[tab].Add(new Mark()))];
        var window = Body.Add(new PictureWindow("wall-wood").Sized(Width, Height));
        window.Inside.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.6f) }.At(-40, -60, 1000, 1100));
        foreach (float shelf in s_shelves.AsSpan(0, 2)) window.Inside.Add(new Plank().Across(shelf, ShelfHeight));
        window.Inside.Add(new Image("fx/shadow").At(70, 1076, 260, 60));
        _givers = [.. Givers.Select(hero => window.AddBefore(new FigureImage($"hero_{hero}") { Zoom = 1.15f }.StandAt(210, 1114)))];
        _days = [.. Enumerable.Range(0, Places).Select(day => window.AddBefore(MakeDay(day)))];

        AddButton(_buy.Named("buy"));
        AddButton(_untie.Named("claim")).OnClick += Claim;
        AddButton(_later.Named("later")).OnClick += Close;
        _tabs.Tapped += _ => Show();
        // The tab must be selected before the first Show, because Gift looks up the selected
        // index.
        _tabs.Select(Service.GetIndexGift());
        Show();
    }

    static NewbieGiftService Service => PlayerService.NewbieGiftService;
    NewbieGiftCsv Gift => Service.GetNewbieGifts()[_tabs.Selected];

    protected override void OnCreated()
    {
        this.Sub(MessageId.newbie_gift_purchased, Show);
        this.Sub(MessageId.new_day, Show);
    }

    NewbieGiftDayItem MakeDay(int day)
    {
        // The first six parcels stand in two rows of three, and the last one is larger and stands
        // alone on the ground. For day 4 the middle is 182 + 1 * 280 = 462, so the left edge is
        // 462 - 89 = 373 and the top is 700 - 178 - 8 = 514.
        float size = day == Places - 1 ? Great : Cell, middle = day == Places - 1 ? 718 : 182 + day % 3 * Pitch;
        return new NewbieGiftDayItem(day + 1, size, Claim).At(middle - size / 2, s_shelves[day / 3] - size - 8, size, size);
    }

    T AddButton<T>(T button) where T : BaseButtonUI => Body.Add(button.Sized(Width, ButtonHeight));

    void Show()
    {
        var gift = Gift;
        bool isBought = Service.IsPurchaseNewbieGift(gift.productId), canClaim = Service.CanClaim(gift);
        int current = Service.GetCurrentDay(gift.productId);
        // With current day 3 and a claim open, parcels 1 and 2 are taken and 3 can be claimed;
        // after the claim 3 is taken too. Before the purchase the current day is 0, so no parcel
        // matches.
        for (int i = 0; i < Places; i++)
            _days[i].Show(gift.dayRewards[i][0], isTaken: i + 1 < current || i + 1 == current && !canClaim, canClaim: i + 1 == current && canClaim);
        // Givers, marks and gifts share one index, which relies on the table check that there are
        // as many gifts as givers.
        for (int i = 0; i < _givers.Length; i++)
        {
            _givers[i].Visible = i == _tabs.Selected;
            _marks[i].Show(Service.CanClaim(Service.GetNewbieGifts()[i]) ? ShowNotificationType.dot : ShowNotificationType.none);
        }

        // Setting the id also updates the price on the button. Of the three buttons just one is
        // visible, since a gift that is not bought cannot be claimed.
        _buy.ProductId = gift.productId;
        (_buy.Visible, _untie.Visible, _later.Visible) = (!isBought, canClaim, isBought && !canClaim);
        _later.SetButtonName(GetLocalizedString(Service.IsFinished(gift) ? "all_parcels_untied" : "tomorrow"));
    }

    void Claim()
    {
        var paid = Service.ClaimNewbieGift(Gift);
        // An empty list comes back when the gift has nothing to claim, and then the view stays as
        // it is.
        if (paid.Count == 0) return;
        _givers[_tabs.Selected].Puppet.Cheer();
        Show();
        // A claim leaves the current day unchanged until the next day begins, so this is the
        // parcel just unwrapped. It must follow Show, which stops the animation and hides the bow.
        _days[Service.GetCurrentDay(Gift.productId) - 1].SlipOff();
        UIService.ShowRewards(paid);
    }
}
