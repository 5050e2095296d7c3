using Collectibles;
using Gear;

namespace PlayerData;

public static partial class PlayerService
{
    public static GearService GearService => Singleton.Of<GearService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerGearCollection> GearCollection => Of<PlayerGearCollection>();
}

public static partial class Wiring
{
    static partial void Equipment()
    {
        Tables.Add(() => GearConfigData.Compute(
            Curves.Read<GearTable.Numbers>("weapons"), Curves.Read<GearTable.Numbers>("armors"), Curves.Read<Curve>("copies")));

        PlayerSaveLoadService.AddCollection<PlayerGearCollection>(PlayerCollectionName.PLAYER_GEARS, "gear");
        PlayerService.AddToStart(StartOrder.gear, () => PlayerService.GearService);

        CollectibleWiring.Enter(EffectSource.gear_items,
            (ResourceType.gear_weapon, () => PlayerService.GearService.Weapons), (ResourceType.gear_armor, () => PlayerService.GearService.Armors));
    }
}
