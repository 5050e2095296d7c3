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
            (ResourceType.gear_weapon, () => PlayerService.GearService.Weapons),
            (ResourceType.gear_armor, () => PlayerService.GearService.Armors));
        FighterTemplates.AddToHeroes(_ => new WeaponInHand());

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.item);
        Templates.Add<ModalGearWeaponUI>(nameof(ModalType.modal_gear_weapon));
        Templates.Add<ModalGearArmorUI>(nameof(ModalType.modal_gear_armor));
        Templates.Add<ModalWeaponDetailUI>(nameof(ModalType.modal_weapon_detail), () => [118]);
        Templates.Add<ModalArmorDetailUI>(nameof(ModalType.modal_armor_detail), () => [115]);
        Templates.Add<ModalPreviewWeapon>(nameof(ModalType.modal_preview_weapon), () => [118]);
        Templates.Add<ModalPreviewArmor>(nameof(ModalType.modal_preview_armor), () => [115]);
        Templates.Add<CheatWeapon>(nameof(CheatWeapon));
        Templates.Add<CheatArmor>(nameof(CheatArmor));

        PlayerService.NotificationService.Add(NotificationType.weapon, () => PlayerService.GearService.Weapons.HasNews);
        PlayerService.NotificationService.Add(NotificationType.armor, () => PlayerService.GearService.Armors.HasNews);
    }
}
