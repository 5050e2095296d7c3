/*
 * Binds a cheat for weapons and one for armour to their kinds.
 */
namespace Gear;

public sealed class CheatWeapon() : CheatCollectible("Weapons", PlayerService.GearService.Weapons);

public sealed class CheatArmor() : CheatCollectible("Armor", PlayerService.GearService.Armors);
