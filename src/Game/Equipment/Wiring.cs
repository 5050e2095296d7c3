/*
 * Registers gear and rings with the game's shared registries for tables, saves, start-up, effects,
 * quests, notifications and views. Equipment is the entry point: it runs the gear part, the ring
 * part and then the linking part, and the gear part ends by registering relics and artifacts. Gear
 * and ring services are handed over inside lambdas and looked up on use. UnlockFeatureService and
 * NotificationService are called directly, so they must be available while this runs.
 */
using Collectibles;
using Gear;
using Ring;

namespace PlayerData;

public static partial class PlayerService
{
    public static GearService GearService => Singleton.Of<GearService>();
    public static RingService RingService => Singleton.Of<RingService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerGearCollection> GearCollection => Of<PlayerGearCollection>();
}

public static partial class Wiring
{
    static partial void Equipment()
    {
        RegisterGear();
        RegisterRings();
        LinkingWiring.Register();
    }

    static void RegisterGear()
    {
        // Weapons and armors have the same type of numbers, so the compiler would not notice if
        // the two were swapped.
        Tables.Add(() => GearConfigData.Compute(
            Curves.Read<GearTable.Numbers>("weapons"), Curves.Read<GearTable.Numbers>("armors"), Curves.Read<Curve>("copies")));

        PlayerSaveLoadService.AddCollection<PlayerGearCollection>(PlayerCollectionName.PLAYER_GEARS, "gear");
        PlayerService.AddToStart(StartOrder.gear, () => PlayerService.GearService);

        // Both item types feed a single effect source, each with a function that finds its own
        // collection.
        CollectibleWiring.Register(EffectSource.gear_items,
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

        TreasureWiring.Register();
    }

    static void RegisterRings()
    {
        Tables.Add(() => RingConfigData.Compute(Curves.Read<RingConfigData.Numbers>("rings")));
        PlayerSaveLoadService.AddCollection<PlayerRingCollection>(PlayerCollectionName.PLAYER_RINGS, "ring");
        PlayerService.AddToStart(StartOrder.ring, () => PlayerService.RingService);
        // The argument is ignored: the answer is the number from GetRingOwnedNumber, whichever
        // ring is asked about.
        ResourceRegistry.Remain(ResourceType.ring, _ => PlayerService.RingService.GetRingOwnedNumber());
        // The messages announce that the ring effects have changed. An action that changes them in
        // another way has to send one of these two, or its own message must be added here.
        EffectSources.Add(EffectSource.ring, () => PlayerService.RingService.GetAllActiveEffects(),
            MessageId.ring_equipped_change, MessageId.ring_equipped_enhanced);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.ring);
        PlayerService.NotificationService.Add(NotificationType.ring, FeatureType.ring, () => PlayerService.RingService.HasNews);
        Templates.Add<ModalRing>(nameof(ModalType.modal_ring));
        Templates.Add<RingModalConfirmDismental>(nameof(ModalType.modal_ring_confirm_dismental),
            () => [Question(haveNoButton: true), "44"]);
        Templates.Add<CheatRing>(nameof(CheatRing));

        // Both ring quests share this route: past the ring feature's gate, to the hero tab and its
        // information sheet, then to the ring window. A change here moves both.
        var way = new Way().Past(FeatureType.ring).ToTab(SheetType.sheet_hero, SheetType.sheet_hero_infor).ToModal(ModalType.modal_ring);
        // Progress is read from the service's Stars and looked at again on ring_enhanced, so it
        // follows a total that the service keeps.
        QuestKinds.Add(QuestType.enhance, QuestTarget.ring,
            new QuestKind("icons/ring") { Way = way }
                .Follow(_ => PlayerService.RingService.Stars, MessageId.ring_enhanced));
        // This quest has no total to read; it counts the ring_dismantle messages instead.
        QuestKinds.Add(QuestType.dismantle_item, QuestTarget.ring,
            new QuestKind("icons/ring") { Way = way }.Count(MessageId.ring_dismantle));
        PatientPlayer.AddHabit(FeatureType.ring, RingHabit.LookAfterRings);
    }
}
