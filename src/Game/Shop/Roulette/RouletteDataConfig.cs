namespace Roulette;

/// <summary>The member "roulette" of the economy.</summary>
public sealed class RouletteDataConfig : ICheckedTable
{
    /// <summary>What each slot pays, clockwise from the top. Each is as likely as the others.</summary>
    public List<List<ResourceItem>> Slots { get; init; } = [];
    /// <summary>Turns a day that an advertisement pays for.</summary>
    public int MaxAds { get; init; }
    /// <summary>Seconds between two of them.</summary>
    public int AdWait { get; init; }

    public void Check(TableCheck check)
    {
        check.Require(Slots.Count == SpinWheel.SlotCount, "roulette.slots", $"the wheel has {SpinWheel.SlotCount} slots");
        for (int i = 0; i < Slots.Count; i++) check.Require(Slots[i].Count == 1, $"roulette.slots[{i}]", "a slot holds one thing");
    }
}
