namespace Shop;

/// <summary>Offers the packs of a season, or a surprise pack. Opens by itself, or from the button of the surprise pack.</summary>
public sealed class ActivityBundleSuggest : OfferActivity
{
    /// <summary>The seasons, in the order in which they are offered.</summary>
    static readonly PackType[] s_seasons =
    [
        PackType.valentine, PackType.honey_moon, PackType.halloween, PackType.mid_autumn, PackType.black_friday, PackType.christmas,
        PackType.woman_day, PackType.easter, PackType.may_day, PackType.children_day,
    ];

    PackStall[] _stalls = [];

    static ShopSection Bundles => PlayerService.ShopService.Bundles;

    public static IEnumerable<string> Keys => [.. s_seasons.Select(KeyOf), nameof(ActivityType.activity_surprise_gift_suggest)];

    /// <summary>Shows the first season that still has packs to buy.</summary>
    public static Task<bool> ShowSeason()
    {
        var packs = Bundles.Packs.Where(pack => pack.CanPurchase && s_seasons.Contains(pack.Row.packType)).ToLookup(pack => pack.Row.packType);
        var season = Array.Find(s_seasons, packs.Contains);
        return Show(KeyOf(season), packs[season]);
    }

    public static IEnumerable<ShopPack> Surprises => !PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.shop) ? []
        : Bundles.Packs.Where(pack => SurprisePacks.StartOf(pack.Row.packType) != null && pack.CanPurchase);

    public static Task<bool> ShowSurprise() => Show(nameof(ActivityType.activity_surprise_gift_suggest), Surprises);

    static string KeyOf(PackType season) => $"activity_{season}_suggest";

    static async Task<bool> Show(string key, IEnumerable<ShopPack> offers)
    {
        ShopPack[] packs = [.. offers];
        return packs.Length > 0 && await UIService.OpenActivityAsync(key, args: [packs]);
    }

    public override Task Initialize(object?[] args)
    {
        if (args is [ShopPack[] packs, ..]) AddStalls(_stalls = [.. packs.Select(pack => new PackStall(pack) { AfterChange = Look })]);
        return Task.CompletedTask;
    }

    /// <summary>Removes the stalls of packs that can no longer be bought.</summary>
    void Look()
    {
        foreach (var stall in _stalls.Where(stall => stall.Visible && !stall.Pack.CanPurchase)) Remove(stall);
    }
}

/// <summary>Button of the main screen for the surprise pack. Hidden if there is none to buy.</summary>
public sealed class UISurpriseGiftBtn : Widget, IFindable
{
    readonly RemainingButtonUI _button;

    public UISurpriseGiftBtn()
    {
        this.Sized(96, 96).Named("surprise_gift");
        _button = Add(new RemainingButtonUI(Art.Sprite("icons/gift")) { IsOfPlay = true }.Fill());
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.active_surprise_pack, Refresh);
        this.Sub(MessageId.end_surprise_gift, Refresh);
        this.Sub(MessageId.shop_bundle_purchase_success, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var surprise = ActivityBundleSuggest.Surprises.FirstOrDefault();
        Visible = surprise != null;
        if (surprise?.TimeLeft is { } left) _button.InitData(Open, left);
    }

    static void Open()
    {
        foreach (var pack in ActivityBundleSuggest.Surprises) FirebaseButtonClickTracker.LogButtonClick("main_menu", pack.Row.gameProductId);
        ActivityBundleSuggest.ShowSurprise().Forget();
    }
}
