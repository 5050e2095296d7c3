/*
 * Turns a list of resource items into one analytics event. The earn, buy and spend methods differ
 * in event name and kind of source, and meet in LogResourceChangeEvent, which writes categories,
 * ids and values as three comma-joined lists. These are built inside the lambda, so nothing is
 * computed when Analytics.Log decides not to send.
 */
using System.Globalization;

namespace Tracking;

/// <summary>Reports which resources the player earns, buys and spends.</summary>
public sealed class FirebaseResourceTracker
{
    /// <summary>Most characters in one parameter, not counting its last comma.</summary>
    const int MAX_CHARACTER = 100;

    public void LogEarnResource(IReadOnlyList<ResourceItem> items, EarnSource source, string? sourceId) =>
        LogResourceChangeEvent("earn_resource", items, source.ToString(), sourceId);

    public void LogBuyResource(IReadOnlyList<ResourceItem> items, EarnSource source, string? sourceId) =>
        LogResourceChangeEvent("buy_resource", items, source.ToString(), sourceId);

    public void LogSpendResource(ResourceItem cost, SpendSource source, string? sourceId) =>
        LogResourceChangeEvent("spend_resource", [cost], source.ToString(), sourceId);

    static void LogResourceChangeEvent(string eventName, IReadOnlyList<ResourceItem> items, string source, string? sourceId) =>
        Analytics.Log(eventName, () =>
        [
            ("source", source),
            ("source_id", sourceId),
            .. Texts("item_category", items, item => ((int)item.ResourceType).ToString(CultureInfo.InvariantCulture)),
            .. Texts("item_id", items, item => item.ResourceId.ToString(CultureInfo.InvariantCulture)),
            .. Texts("value", items, ValueOf),
        ]);

    /// <summary>
    /// Gold and gems are read from the big number; everything else, other money included, from
    /// Count.
    /// </summary>
    static string ValueOf(ResourceItem item) =>
        item is { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gold or (int)MoneyType.gem }
            ? item.ResourceBigNumber.GetValueTextInNormal(includeNormalType: false, CultureInfo.InvariantCulture)
            : item.Count.ToString(CultureInfo.InvariantCulture);

    /// <summary>Joins the texts of all items with commas, in as many numbered parameters as needed.</summary>
    static IEnumerable<(string, object?)> Texts(string parameter, IReadOnlyList<ResourceItem> items, Func<ResourceItem, string> textOf)
    {
        var chunks = new List<string>();
        foreach (string? text in items.Select(textOf))
        {
            // The new comma is not counted, so a chunk of 60 characters still takes a text of 40
            // and ends up with 101. A text longer than the limit is not cut, but gets a chunk of
            // its own.
            if (chunks.Count > 0 && chunks[^1].Length + text.Length <= MAX_CHARACTER) chunks[^1] += "," + text;
            else chunks.Add(text);
        }
        // Numbers start at 1. Each list is split by its own lengths, so item_id_2 and value_2 may
        // begin with different items.
        return chunks.Select((chunk, index) => ($"{parameter}_{index + 1}", (object?)chunk));
    }
}
