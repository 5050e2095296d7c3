using Collectibles;

namespace Gear;

/// <summary>All weapons or all armour of the player. One piece is worn.</summary>
public sealed class GearKind(Func<Dictionary<int, PlayerGear>> owned) : CollectibleKind<PlayerGear>(owned)
{
    /// <summary>The kind's only place, which holds the worn piece.</summary>
    public const int Place = 1;

    public required NotificationType Mark { get; init; }

    public GearTable Gear => (GearTable)Table;

    public int Worn => Places[Place];
    public Sprite? WornPicture => Worn == None ? null : Table.GetIcon(Worn);

    public bool HasNews => Places.IsOpen(Place) && (CanEnhanceAll() || Places.BestUnequipped.Any());

    public override IEnumerable<EffectData> Effects => OwnedEffects.Concat(Gear.GetWorn(Worn).ToEffects(GetLevel(Worn)));

    public Stats GetWornStats(int id) => Gear.GetWorn(id).ToStats(GetLevel(id));

    /// <summary>Sorts the pieces by the bonus for wearing them.</summary>
    public override IEnumerable<int> GetBestFirst() => OwnedIds.OrderByDescending(id => Gear.GetWorn(id)[0].At(GetLevel(id)));
}
