/*
 * Shows one pack as a stall and keeps it up to date while it is on screen. PackStall is a lasting
 * wrapper around a Stall, which Rebuild can destroy and replace without the parent noticing. Build
 * puts together the price, goods, figure and timer, then Show fills in what changes later. A tap
 * on the price goes to Buy, which only starts the purchase; the result comes back as the section's
 * Sold message, and Sell then plays it and refreshes the stall. Improvements is the list that
 * Build adds for packs with lasting benefits.
 */
using IAP;

namespace Shop;

/// <summary>The stall of a pack, with its rewards, its price and its limits. The stall is dark if the pack is sold out.</summary>
public sealed class PackStall : Widget
{
    readonly ShopPack _pack;
    /// <summary>
    /// Replaced by Rebuild, so code that runs later must read this field again instead of keeping a
    /// stall.
    /// </summary>
    Stall _stall;

    public PackStall(ShopPack pack)
    {
        _pack = pack;
        // Built here, not in OnCreated, because the size is needed at once: StallPage.Lay reads it
        // to tell small stalls from large ones.
        _stall = Build();
        this.Sized(_stall.SizeDelta.X, _stall.SizeDelta.Y).Named(pack.Row.gameProductId);
    }

    public ShopPack Pack => _pack;

    /// <summary>Called after the stall has shown a purchase, and when the pack's time is over.</summary>
    public Action? AfterChange { get; init; }

    static HeroPack HeroPack => PlayerService.ShopService.HeroPack;

    bool IsHeroPack => _pack.Row.packType == PackType.hero;

    protected override void OnCreated()
    {
        this.Sub<int>(_pack.Section.Sold, pack =>
        {
            // The message carries only an id, and ids can repeat between sections, so both the
            // section's own message and this comparison are needed.
            if (pack == _pack.Row.id) Sell().Forget();
        });
        this.Sub(MessageId.new_day, Show);
        if (IsHeroPack) this.Sub(MessageId.customize_reward_selected, Rebuild);
    }

    /// <summary>
    /// Updates only the sold-out state and the note. Price, goods and timer stay as Build made
    /// them.
    /// </summary>
    public void Show()
    {
        var row = _pack.Row;
        _stall.IsSoldOut = _pack.IsSoldOut;
        // A purchase limit goes before a time limit: with a limit of 3 and 1 bought, the note says
        // 2 left, even if the pack also has days left.
        string left = row.limitNumber != ShopConstant.UNLIMIT_NUMBER ? GetLocalizedString("x_left", row.limitNumber - _pack.NumberBought)
            : _pack.DaysLeft > 0 ? GetLocalizedString("days_left_x", _pack.DaysLeft) : "";
        _stall.Note = IsHeroPack && HeroPack.CanShow ? $"{GetLocalizeResourceName(ResourceType.hero, HeroPack.Selected)}, {left}" : left;
    }

    /// <summary>
    /// AfterChange comes last, since its listener may remove this stall or rebuild the whole page,
    /// which would cut the display of the sale short.
    /// </summary>
    async Task Sell()
    {
        _stall.Sell();
        await Wait.RealSeconds(IAPService.Selling, Lifetime);
        if (IsHeroPack && _pack.IsOnOffer) Rebuild();
        else Show();
        AfterChange?.Invoke();
    }

    void Rebuild()
    {
        _stall.Object.Destroy();
        _stall = Build();
    }

    /// <summary>
    /// Sets the field itself, before returning the stall, because Show at the end already writes to
    /// it.
    /// </summary>
    Stall Build()
    {
        var row = _pack.Row;
        var price = row.isFree ? new AdsButtonUI(GetLocalizedString("daily_pack_free_name"))
            : new BaseButtonUI(ButtonLook.Primary, PlayerService.IAPService.GetPriceStringById(row.gameProductId));
        price.OnClick += Buy;
        // A factor of 2.5 gives "x2.5" and 3 gives "x3", with the decimal sign of the player's
        // culture. Zero gives no label.
        string value = row.packProfit > 0 ? string.Create(PlayerCulture, $"x{row.packProfit:0.#}") : "";
        _stall = Add(new Stall(row.look.Awning, GetLocalizedString(row.gameProductId), price, value));
        foreach (var reward in row.GetRewards())
        {
            var good = new ModuleUiItemReward();
            good.InitData(reward, showAllValues: true);
            _stall.AddGoods(good);
        }
        if (IsHeroPack && HeroPack.HasChoice) _stall.AddGoods(SwapButton());
        if (row.look.Improves.Count > 0) _stall.AddGoods(new Improvements(row.look.Improves));
        (IsHeroPack ? row.look with { Behind = GameplayConstant.Hero(HeroPack.Selected) } : row.look).StandBehind(_stall);
        // The lambda reads AfterChange when the time is over. Passing its value here would hand
        // over null on the first build, which runs in the constructor, before the initializer sets
        // it.
        if (_pack.TimeLeft is { } left) _stall.AddTime(left, () => AfterChange?.Invoke()).IsOfPlay = SurprisePacks.StartOf(row.packType) != null;
        Show();
        return _stall;
    }

    BaseButtonUI SwapButton()
    {
        var swap = new BaseButtonUI(ButtonLook.Secondary).Sized(126, 110).Named("swap");
        swap.Add(new Image("icons/cycle") { KeepShape = true }.Anchored(0.5f, 1, 52, 52, 0, -36));
        swap.Add(Pieces.Text(Styles.OnBattleSmall, GetLocalizedString("swap"), Align.Center).Anchored(0.5f, 0, 104, 36, 0, 32));
        // The choice returns as customize_reward_selected, which rebuilds the stall with the new
        // hero.
        swap.OnClick += HeroPack.Ask;
        return swap;
    }

    void Buy()
    {
        string product = _pack.Row.gameProductId;
        if (UIService.Refuses(_pack.Section.CanPurchase(product))) return;
        if (_pack.Row.isFree) ShopService.WatchFor(_pack, paid => UIService.TakeRewards(paid, _stall));
        else PlayerService.IAPService.PurchasePack(product);
    }
}

/// <summary>The lasting improvements of a pack. A tap on one shows its details.</summary>
sealed class Improvements : Stack
{
    const float Line = 39, Icon = 32;

    public Improvements(Dictionary<string, string> lines, float width = 420)
    {
        (FitHeight, Across) = (true, 0);
        this.Sized(width, 0);
        foreach (var (name, more) in lines)
        {
            // The button spans the whole line, so a tap on the icon or the text opens the
            // explanation.
            var line = Add(new Button().Sized(width, Line));
            line.Add(new Image("icons/plus") { KeepShape = true }.At(0, 3, Icon, Icon));
            line.Add(Pieces.Text(Styles.OnBattleSmall, GetLocalizedString(name)).At(Icon + 10, 0, width - Icon - 10, Line));
            line.OnClick += () => UIService.OpenActivityAsync(nameof(ActivityType.activity_preview_item), args: GetLocalizedString(more)).Forget();
        }
    }
}
