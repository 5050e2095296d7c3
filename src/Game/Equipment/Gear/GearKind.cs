using Collectibles;

namespace Gear;

/// <summary>Weapons or armors: one of them is worn.</summary>
public sealed class GearKind(GearTable table, Func<Dictionary<int, PlayerGear>> owned) : CollectibleKind<PlayerGear>(owned)
{
    /// <summary>The place of what is worn.</summary>
    public const int Place = 1;

    /// <summary>None without one.</summary>
    public int Worn => Places[Place];

    public override IEnumerable<EffectData> Effects => OwnedEffects.Concat(table.GetWorn(Worn).ToEffects(GetLevel(Worn)));

    public Stats GetWornStats(int id) => table.GetWorn(id).ToStats(GetLevel(id));

    /// <summary>By what wearing them gives now; of equals the one that came first.</summary>
    public override IEnumerable<int> GetBestFirst() => OwnedIds.OrderByDescending(id => table.GetWorn(id)[0].At(GetLevel(id)));
}
