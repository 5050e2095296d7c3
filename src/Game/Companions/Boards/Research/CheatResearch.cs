/*
 * Offers a panel that sets a chosen plan's level, which CheatLevel clamps between 0 and the plan's
 * maximum, or clears the count of watched advertisements.
 */
namespace Research;

public sealed class CheatResearch : CheatPanel
{
    public CheatResearch() : base("Research")
    {
        var service = PlayerService.AlchemyService;
        var plan = AddChoice([.. service.Board.Nodes.Select(plan => plan.id)]);
        var level = AddField("Level");
        AddButton("Set level", () =>
            service.CheatLevel((ResearchRequireDetail)service.Board.Nodes.First(each => each.id == plan.Value), ReadOrOne(level)));
        AddButton("New films", service.RefreshAds);
    }
}
