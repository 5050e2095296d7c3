namespace Ring;

public sealed class CheatRing : CheatPanel
{
    public CheatRing() : base("Rings")
    {
        var rings = PlayerService.RingService;
        var rarity = AddChoice([.. rings.RingConfigData.ringSkillRaritys.Keys]);
        var level = AddField("Level");
        AddButton("Forge", () => rings.OnEarnRing(new PlayerRing
        {
            // Several may come within a second.
            Id = rings.GetAllRingsId().Append(new DateTimeOffset(TimeService.CurrentTime).ToUnixTimeSeconds()).Max() + 1,
            Rarity = rarity.Value,
            Level = ReadOrOne(level),
        }));
    }
}
