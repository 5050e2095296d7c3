namespace Shop;

/// <summary>From when until when a pack of a season is on sale.</summary>
public readonly record struct SaleWindow(DateTime Start, DateTime End)
{
    public TimeSpan Left => TimeService.CurrentTime is var now && now >= Start && now < End ? End - now : TimeSpan.Zero;

    /// <summary>The last that has opened; nothing for what is always there.</summary>
    public static SaleWindow? Of(ShopIAPCsv row)
    {
        if (row.startTime is not { } first) return null;
        var now = TimeService.CurrentTime;
        var start = first.AddYears(now.Year - first.Year);
        if (start > now) start = first.AddYears(now.Year - first.Year - 1);
        return new SaleWindow(start, start + row.duration);
    }
}
