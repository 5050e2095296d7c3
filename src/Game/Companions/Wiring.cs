/*
 * Enters pets and the systems around them into the game's registries: tables, saved data,
 * services, templates, the menu tab and directions. Companions registers the pets and then the
 * zodiac; RegisterPets ends by calling the booster, mastery and research wiring. The pet service
 * and table are handed over as lambdas, so the registries decide when they are evaluated.
 */
using Collectibles;
using Pet;

namespace PlayerData;

public static partial class PlayerService
{
    public static PetService PetService => Singleton.Of<PetService>();
}

public static partial class Wiring
{
    static partial void Companions()
    {
        RegisterPets();
        ZodiacWiring.Register();
    }

    static void RegisterPets()
    {
        Tables.Add(() => PetConfigData.Compute(Curves.Read<PetConfigData.Numbers>("pets"), Curves.Read<Curve>("copies")));
        PlayerSaveLoadService.AddCollection<PlayerPetCollection>(PlayerCollectionName.PLAYER_PETS, "tab_pet");
        PlayerService.AddToStart(StartOrder.pet, () => PlayerService.PetService);

        CollectibleWiring.Register(EffectSource.pet_items, (ResourceType.pet, () => PlayerService.PetService.Pets));
        CollectibleWiring.RegisterMarks(() => PlayerService.PetService.Pets, copies: NotificationType.pet_enhance,
            firstPlace: NotificationType.pet_slot_1, places: PetConstant.PET_SLOT_NUMBER);
        // One feature for each of the five places, in place order. The same array is registered
        // for unlocking and listed on the menu tab, so the two stay in step.
        FeatureType[] slots =
            [FeatureType.pet_slot1, FeatureType.pet_slot2, FeatureType.pet_slot3, FeatureType.pet_slot4, FeatureType.pet_slot5];
        // The spread puts the pet feature itself first and the five places after it, six features
        // in all.
        PlayerService.UnlockFeatureService.AddFeatures([FeatureType.pet, .. slots]);

        PetTemplates.Register();
        Templates.Add<CheatPet>(nameof(CheatPet));
        Templates.Add<SheetPetUI>(nameof(SheetType.sheet_pet));
        Templates.Add<ModalPetDetail>(nameof(ModalType.modal_pet_detail), () => [104]);
        Templates.Add<ModalPreviewPet>(nameof(ModalType.modal_preview_pet), () => [104]);
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_pet, 3, FeatureType.pet, NotificationType.pet)
        {
            Features = slots,
            IsOffered = () => PlayerService.PetService.IsOffered,
            Changes = [MessageId.pet_new_owned],
        });
        PlayerService.DirectionService.Add(DirectionType.pet, new Way().ToTab(SheetType.sheet_pet));
        BoosterWiring.Register();
        MasteryWiring.Register();
        ResearchWiring.Register();
    }
}
