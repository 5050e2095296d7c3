namespace Roulette;

/// <summary>Static data of the wheel of fortune: the member "roulette" of curves.json.</summary>
public sealed class RouletteDataConfig : ICheckedTable
{
    /// <summary>Reward of each slot, clockwise from the top. All slots are equally likely.</summary>
    public List<List<ResourceItem>> Slots { get; init; } = [];
    /// <summary>Turns a day that advertisements pay for.</summary>
    public int MaxAds { get; init; }
    /// <summary>Seconds between two turns that advertisements pay for.</summary>
    public int AdWait { get; init; }

    public void Check(TableCheck check)
    {
        check.Require(Slots.Count == SpinWheel.SlotCount, "roulette.slots", $"there must be {SpinWheel.SlotCount} slots");
        for (int i = 0; i < Slots.Count; i++) check.Require(Slots[i].Count == 1, $"roulette.slots[{i}]", "a slot needs exactly one reward");
    }
}
