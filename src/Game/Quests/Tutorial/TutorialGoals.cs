using Gacha;

namespace Tutorial;

/// <summary>
/// Tells what the player has done already, however he came to it. So a lesson ends when its goal is reached by any way, and is never given
/// to those who reached it long ago.
/// </summary>
public static class TutorialGoals
{
    static readonly Dictionary<TutorialType, Func<TutorialStepCsv, bool>> s_goals = new()
    {
        [TutorialType.claim_main_quest] = step => PlayerService.QuestService.IsCompletedQuest(step.Number),
        [TutorialType.enhance_stat] = step =>
            PlayerService.PlayerStatsService.GetStatLevel(Enum.Parse<StatType>(step.Target)) >= step.Number,
        [TutorialType.summon] = step => PlayerService.GachaService.GetNumberOfGacha(Enum.Parse<GachaType>(step.Target)) >= step.Number,
        [TutorialType.equip_gear] = step => PlayerService.GearService is var gear
            && (step.Target == "armor" ? gear.Armors : gear.Weapons).Worn != Collectibles.CollectibleKind.None,
        [TutorialType.equip_skill] = _ => PlayerService.SkillService.IsHaveSkillEquipped(),
        [TutorialType.equip_pet] = _ => PlayerService.PetService.GetPetEquipped().Any(),
        [TutorialType.enter_dungeon] = step => Enum.Parse<GameplayMode>(step.Target) is var dungeon
            && (ManagerModeBase.Instance?.gameplayMode == dungeon || PlayerService.DungeonService.GetCurrentDungeonLevel(dungeon) > 1),
        [TutorialType.use_x2_speed] = _ => Ads.GameSpeed.IsUsedX2SpeedFree || PlayerService.AdsService.CanActiveRemoveAd(),
        [TutorialType.mail] = _ => !PlayerService.MailService.CanReceiveAll,
        [TutorialType.relic_find] = _ => PlayerService.RelicService.Relics.OwnedIds.Count > 0,
        [TutorialType.show_torch_tutorial] = _ => PlayerService.MiniGameService.GetNumberDestroyFog() > 0,
        [TutorialType.trait_change] = _ => Traits.TraitService.Slots.Any(slot => PlayerService.TraitService.GetTraitInSlot(slot) != null),
        [TutorialType.world_land_equip_hero] = _ => PlayerService.WorldLandService.GetPlayerLand(1)?.HasHero == true,
        [TutorialType.research_learn_buff] = _ => PlayerService.AlchemyService is var research
            && (research.Running != null || research.GetTotalLevel() > 0),
        [TutorialType.buy_artifact] = _ => PlayerService.ArtifactService.Artifacts.OwnedIds.Count > 0,
        [TutorialType.booster] = _ => PlayerService.BoosterService.IsGetBoosterFree,
        [TutorialType.item_linking_enhance] = _ => PlayerService.ItemLinkingService is var links
            && links.Links.Any(link => links.GetLinkingLevel(link) > 0),
        [TutorialType.roll_zodiac] = _ => PlayerService.ZodiacService.HaveOwnedAnyStar(),
        [TutorialType.mine_instruction] = _ => PlayerService.MinerService is { MineLevel: > 1 } or { MineLevelExp: > 0 },
        [TutorialType.angry_giant_enter_battle] = _ => ManagerModeBase.Instance?.gameplayMode == GameplayMode.event_angry_giant,
    };

    static readonly Dictionary<TutorialUnlockType, Func<string, bool>> s_conditions = new()
    {
        [TutorialUnlockType.main_quest_claimed] = quest => PlayerService.QuestService.IsCompletedQuest(int.Parse(quest)),
        [TutorialUnlockType.feature_unlocked] = feature => Enum.Parse<FeatureType>(feature) is var each
            && PlayerService.UnlockFeatureService.Has(each) && PlayerService.UnlockFeatureService.IsUnlocked(each),
        [TutorialUnlockType.enough_money] = money => money.Split(' ') is [var type, var amount]
            && new Price(Enum.Parse<MoneyType>(type), int.Parse(amount)).CanPay,
        [TutorialUnlockType.completed_tutorial] = chapter =>
            PlayerService.TutorialService.IsTutorialCompleted(Enum.Parse<TutorialFeatureType>(chapter)),
    };

    public static bool Knows(TutorialType goal) => s_goals.ContainsKey(goal);

    public static bool IsReached(TutorialStepCsv step) => s_goals.TryGetValue(step.Type, out var goal) && goal(step);

    public static bool Hold(Dictionary<TutorialUnlockType, string> conditions)
    {
        foreach (var (type, value) in conditions)
            if (!s_conditions[type](value)) return false;
        return true;
    }
}
