/*
 * Offers the layer ids as a choice and reopens the trunk there, with the layers above counted as
 * emptied.
 */
namespace EndlessTreasure;

public sealed class CheatEndlessTreasure : CheatPanel
{
    public CheatEndlessTreasure() : base("Bottomless trunk")
    {
        var treasure = PlayerService.EndlessTreasureService;
        var layer = AddChoice([.. treasure.Stages.Select(stage => stage.stageId)]);
        AddButton("Open there", () => treasure.CheatOpen(layer.Value));
    }
}
