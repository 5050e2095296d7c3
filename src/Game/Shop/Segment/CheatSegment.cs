/*
 * Replaces the current offers with those picked for the entered player id; the toast counts only
 * the ones this player can still buy, because GetPacks filters them.
 */
namespace Segment;

/// <summary>The developer's panel for the personal offers.</summary>
public sealed class CheatSegment : CheatPanel
{
    public CheatSegment() : base("Offers for you")
    {
        var player = AddField("Player");
        AddButton("Load offers", () => Load(player.Text).Forget());
        AddButton("Show", ActivitySegmentSuggest.Open);
    }

    static async Task Load(string player)
    {
        await PlayerService.SegmentService.LoadPlayerSegment(player);
        UIService.ShowToastNotification($"{PlayerService.SegmentService.GetPacks.Count()} offers");
    }
}
