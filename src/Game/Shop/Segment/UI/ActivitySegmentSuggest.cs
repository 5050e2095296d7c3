/*
 * Opens the page of personal offers, either with all current packs or with a single unseen one.
 * Both ways hand the packs to the UI service as the first activity argument, from which Initialize
 * builds one stall per pack.
 */
using Shop;

namespace Segment;

/// <summary>Shows personal offers, each as a stall.</summary>
public sealed class ActivitySegmentSuggest : OfferActivity
{
    static SegmentService Offers => PlayerService.SegmentService;

    public static void Open()
    {
        ComboSegmentPackCsv[] packs = [.. Offers.GetPacks];
        foreach (var pack in packs) FirebaseButtonClickTracker.LogButtonClick("main_menu", pack.Id);
        Open(packs).Forget();
    }

    /// <summary>Shows an offer that has not opened by itself yet.</summary>
    public static async Task<bool> OpenNews() => Offers.TakeUnseenOffer() is { } news && await Open(news);

    /// <summary>
    /// Without packs nothing opens, and the result is false.
    /// </summary>
    static async Task<bool> Open(params ComboSegmentPackCsv[] packs) =>
        packs.Length > 0 && await UIService.OpenActivityAsync(nameof(ActivityType.activity_segment_suggest), args: [packs]);

    public override Task Initialize(object?[] args)
    {
        // Only an array of packs in first place matches; otherwise the page stays without stalls.
        if (args is [ComboSegmentPackCsv[] packs, ..]) AddStalls(packs.Select(pack => new SegmentStall(pack, Remove)));
        return Task.CompletedTask;
    }
}
