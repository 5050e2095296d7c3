using Collectibles;

namespace Gear;

/// <summary>All weapons or all armour of the player. The hero wears one piece of the kind.</summary>
public sealed class GearKind(Func<Dictionary<int, PlayerGear>> owned) : CollectibleKind<PlayerGear>(owned)
{
    /// <summary>Number of the kind's only place, which holds the worn piece.</summary>
    public const int Place = 1;

    public required NotificationType Mark { get; init; }

    public GearTable Gear => (GearTable)Table;

    public int Worn => Places[Place];
    public Sprite? WornPicture => Worn == None ? null : Table.GetIcon(Worn);

    /// <summary>Whether a piece can gain a level or be fused, or a better one can be worn. False while gear is locked.</summary>
    public bool HasNews => Places.IsOpen(Place) && (CanEnhanceAll() || Places.BestUnequipped.Any());

    public override IEnumerable<EffectData> Effects => OwnedEffects.Concat(Gear.GetWorn(Worn).ToEffects(GetLevel(Worn)));

    public Stats GetWornStats(int id) => Gear.GetWorn(id).ToStats(GetLevel(id));

    /// <summary>Sorts the pieces by what wearing them gives at their level. Of equal pieces, the one that was found first comes first.</summary>
    public override IEnumerable<int> GetBestFirst() => OwnedIds.OrderByDescending(id => Gear.GetWorn(id)[0].At(GetLevel(id)));
}
