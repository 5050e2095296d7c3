/*
 * Adds a panel that makes a ring of a chosen rarity and level and hands it to OnEarnRing.
 */
namespace Ring;

public sealed class CheatRing : CheatPanel
{
    public CheatRing() : base("Rings")
    {
        var rings = PlayerService.RingService;
        var rarity = AddChoice([.. rings.RingConfigData.ringSkillRaritys.Keys]);
        var level = AddField("Level");
        AddButton("Forge", () => rings.OnEarnRing(rings.BeginRing(rarity.Value, ReadOrOne(level))));
    }
}
