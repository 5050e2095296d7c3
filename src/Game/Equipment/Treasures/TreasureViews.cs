/*
 * Hooks relics and artifacts into the menus, modals, quests and notifications by handing names and
 * callbacks to shared registries. Register runs the relic half, then the artifact half, and
 * neither keeps state of its own. PlayerService must already offer its unlock and notification
 * services by then, since both are used at once. Owned treasures, levels and words are read only
 * inside the lambdas, when these are called.
 */
using Artifacts;
using Relics;

namespace Treasures;

/// <summary>Registers the views of relics and artifacts, and the tasks about relics.</summary>
static class TreasureViews
{
    static RelicService Relics => PlayerService.RelicService;
    static ArtifactService Artifacts => PlayerService.ArtifactService;

    public static void Register()
    {
        RegisterRelics();
        RegisterArtifacts();
    }

    static void RegisterRelics()
    {
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.relic);
        MainMenuEntries.AddPage(SheetType.sheet_hero, 4, SheetType.sheet_relic, "relics_page", gate: FeatureType.relic);
        Templates.Add<SheetRelicUI>(nameof(SheetType.sheet_relic));
        Templates.Add<ModalRelicDetail>(nameof(ModalType.modal_relic_detail), () => [(int)RelicType.R1]);
        Templates.Add<ModalRelicCollectionUI>(nameof(ModalType.modal_relic_collection));
        // Link 1 asks for the word of the effect's target, not of the trigger; GetWord returns
        // null if the treasure has none.
        Templates.Add<ModalRelicDescriptionDetail>(nameof(ModalType.modal_relic_description_detail), () => [Relics.Relics.GetWord(103, 1)]);
        Templates.Add<ModalRelicNewUnlock>(nameof(ModalType.modal_reic_new_unlocked), () => [103]);

        MainMenuEntries.AddProfileLine("relics_found", () => $"{Relics.Relics.OwnedIds.Count}/{Relics.Relics.Table.Ids.Count}");

        var way = new Way().Past(FeatureType.relic).ToTab(SheetType.sheet_hero, SheetType.sheet_relic);
        string icon = LoadSpriteService.LoadCurrencyIcon(MoneyType.relic).Name;
        // Progress is the number of relics owned, not an amount of currency.
        QuestKinds.Add(QuestType.earn_currency, QuestTarget.relic, new QuestKind(icon) { Way = way }
            .Follow(_ => Relics.Relics.OwnedIds.Count, MessageId.relic_unlock_new));
        // Counts levels gained beyond the first: relics at levels 1, 4 and 6 give 0 + 3 + 5 = 8,
        // so a new relic adds nothing.
        QuestKinds.Add(QuestType.enhance, QuestTarget.relic, new QuestKind(icon) { Way = way }
            .Follow(_ => Relics.Relics.OwnedIds.Sum(id => Relics.Relics.GetLevel(id) - TreasureKind.FirstLevel), MessageId.relic_enhance_success));

        Templates.Add<CheatRelic>(nameof(CheatRelic));
    }

    static void RegisterArtifacts()
    {
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.artifact);
        // Progress is all or nothing: 1 once any artifact is unlocked, else 0.
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.artifact, () => Artifacts.IsAnyArtifactUnlocked() ? 1 : 0, _ => "",
            MessageId.land_enhanced_success);
        Templates.Add<ModalArtifactMain>(nameof(ModalType.modal_artifact_main));
        Templates.Add<ModalArtifactDetail>(nameof(ModalType.modal_artifact_detail), () => [(int)ArtifactType.hephaestus]);
        Templates.Add<ModalArtifactCollectionUI>(nameof(ModalType.modal_artifact_collection));
        Templates.Add<ModalArtifactDescriptionDetail>(
            nameof(ModalType.modal_artifact_description_detail), () => [Artifacts.Artifacts.GetWord(119, 1)]);
        // True only while an owned artifact's type has an empty place; a stronger artifact for a
        // filled place does not count.
        PlayerService.NotificationService.Add(NotificationType.artifact_can_equip, FeatureType.artifact, () => Artifacts.Artifacts.CanFill);
        Templates.Add<CheatArtifact>(nameof(CheatArtifact));
    }
}
