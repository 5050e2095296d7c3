namespace Shop;

/// <summary>Packs that belong together, with a common heading.</summary>
/// <param name="Name">Key of the heading, or empty.</param>
/// <param name="Until">Time until the packs can be bought again, or null.</param>
public sealed record StallRow(IEnumerable<ShopPack> Packs, string Name = "", TimeSpan? Until = null);

/// <summary>A page of the market, with the stalls of its packs.</summary>
public abstract class StallPage : RoomFrame
{
    const float Top = 206, StarRoom = 26, HeadHeight = 64;

    readonly ScrollView _scroll;
    readonly Widget _stalls;
    readonly List<PackStall> _shown = [];

    protected StallPage() : base("market")
    {
        _scroll = Add(new ScrollView().Fill(0, Top));
        _stalls = _scroll.SetContent(new Stack { Gap = Stall.Gap, Padding = new Insets(0, StarRoom, 0, Stall.Gap) });
    }

    protected static ShopService Shop => PlayerService.ShopService;

    /// <summary>All packs of the page, even if they are not on sale now.</summary>
    protected abstract IEnumerable<StallRow> Rows { get; }

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
    }

    /// <summary>Rebuilds the page only if a pack is no longer on sale, since the player may be about to tap another pack.</summary>
    void LookForGone()
    {
        if (_shown.Exists(stall => !stall.Pack.IsOnOffer)) Reload();
    }

    /// <summary>A hidden page is rebuilt when the player enters it.</summary>
    void Refresh()
    {
        if (IsEnabled) Reload();
    }

    /// <param name="args">Id of the pack to scroll to. Usually empty.</param>
    public override Task WillEnter(object?[] args)
    {
        Reload();
        if (args is [int pack, ..]) ShowPack(pack).Forget();
        else _scroll.Offset = 0;
        return Task.CompletedTask;
    }

    async Task ShowPack(int pack)
    {
        const float Settling = 0.5f;
        await Wait.RealSeconds(Settling, Lifetime);
        // A daily pack can have the same id as the wanted gem pack. Gem packs come last.
        if (_shown.FindLast(stall => stall.Pack.Row.id == pack) is { } wanted) _scroll.ScrollToCenter(wanted);
    }

    void Reload()
    {
        _stalls.Object.DestroyChildren();
        _shown.Clear();
        foreach (var row in Rows)
        {
            PackStall[] stalls = [.. row.Packs.Where(pack => pack.IsOnOffer).Select(pack => new PackStall(pack) { AfterChange = LookForGone })];
            if (stalls.Length == 0) continue;
            if (row.Name != "") _stalls.Add(Head(row));
            if (_shown.Count == 0) _stalls.Add(new Crier());
            Lay(_stalls, stalls);
            _shown.AddRange(stalls);
        }
        if (_shown.Count == 0) _stalls.Add(new EmptyNote(Art.Sprite("icons/stall"), GetLocalizedString("market_empty")));
    }

    /// <summary>Puts the small stalls side by side in pairs, and the others below.</summary>
    /// <returns>Height of all stalls.</returns>
    internal static float Lay(Widget column, PackStall[] stalls)
    {
        PackStall[] small = [.. stalls.Where(IsSmall)], large = [.. stalls.Where(stall => !IsSmall(stall))];
        int rows = (small.Length + 1) / 2;
        if (rows > 0)
        {
            var grid = new Grid { Columns = Math.Min(2, small.Length), Cell = new(Stall.SmallWidth, Stall.SmallHeight), Gap = new(Stall.Gap), FitHeight = true };
            column.Add(grid.Sized(Stall.Width, 0)).AddAll(small);
        }
        foreach (var stall in large) column.Add(stall);
        return rows * (Stall.SmallHeight + Stall.Gap) + large.Length * (Stall.Height + Stall.Gap) - Stall.Gap;

        static bool IsSmall(PackStall stall) => stall.SizeDelta.X < Stall.Width;
    }

    Widget Head(StallRow row)
    {
        var head = new Widget().Sized(Stall.Width, HeadHeight);
        head.Add(Pieces.Text(Styles.OnBattle with { Size = 42 }, GetLocalizedString(row.Name)).At(8, 4, 600, 56));
        if (row.Until is { } left) head.Add(new TimePill(isPressing: false).Anchored(1, 0.5f, 230, 56, -119)).Start(left);
        return head;
    }
}

/// <summary>A hero on the roof of the first stall, who says that the market takes no real money.</summary>
sealed class Crier : Widget
{
    const float High = 132;

    public Crier()
    {
        this.Sized(Stall.Width, High);
        Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.5f) }.At(-70, -100, 380, 380));
        Add(new FigureImage("hero_104") { Zoom = 0.62f }.StandAt(120, High + Stall.Gap));
        Add(new Bubble(GetLocalizedString("play_money"), 38).At(226, 4, 780, 96));
    }
}

/// <summary>The bundles. Those with a limited time come first.</summary>
public sealed class SheetShopBundle : StallPage
{
    protected override IEnumerable<StallRow> Rows => [new(Shop.Bundles.Packs.OrderByDescending(pack => pack.TimeLeft != null))];
}

/// <summary>The daily packs, the weekly packs and the gems.</summary>
public sealed class SheetShopLimited : StallPage
{
    protected override IEnumerable<StallRow> Rows =>
    [
        new(Limited(ShopResetType.daily), "daily", TimeService.GetTimeRemainEndOfDay()),
        new(Limited(ShopResetType.weekly), "weekly", Shop.GetRemainTimeToWeeklyRefresh()),
        new(Shop.Gems.Packs, "gems"),
    ];

    static IEnumerable<ShopPack> Limited(ShopResetType reset) => Shop.Limited.Packs.Where(pack => pack.Row.resetType == reset);
}

/// <summary>The special packs, most of which have a lasting improvement.</summary>
public sealed class SheetShopSpecial : StallPage
{
    protected override IEnumerable<StallRow> Rows => [new(Shop.Special.Packs)];
}
