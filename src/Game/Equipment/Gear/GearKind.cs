using Collectibles;

namespace Gear;

/// <summary>Weapons or armors: one of them is worn.</summary>
public sealed class GearKind(Func<Dictionary<int, PlayerGear>> owned) : CollectibleKind<PlayerGear>(owned)
{
    /// <summary>The place of what is worn.</summary>
    public const int Place = 1;

    public required NotificationType Mark { get; init; }

    public GearTable Gear => (GearTable)Table;

    public int Worn => Places[Place];
    public Sprite? WornPicture => Worn == None ? null : Table.GetIcon(Worn);

    /// <summary>Copies can be spent, or there is something better to wear.</summary>
    public bool HasNews => Places.IsOpen(Place) && (CanEnhanceAll() || Places.Missed.Any());

    public override IEnumerable<EffectData> Effects => OwnedEffects.Concat(Gear.GetWorn(Worn).ToEffects(GetLevel(Worn)));

    public Stats GetWornStats(int id) => Gear.GetWorn(id).ToStats(GetLevel(id));

    /// <summary>By what wearing them gives now; of equals the one that came first.</summary>
    public override IEnumerable<int> GetBestFirst() => OwnedIds.OrderByDescending(id => Gear.GetWorn(id)[0].At(GetLevel(id)));
}
