/*
 * Turns the text of the lesson table into yes-or-no checks on what the player has and has done.
 * Work runs in two stages: the outer function of a table entry receives the step or condition, and
 * the function it returns asks the player's services afresh at each call. Names and quest numbers
 * are parsed in the first stage, so TutorialDataConfig.Check can find bad ones by calling Read
 * without running the result. Goals tell whether a step is finished, means whether it can be done
 * now, and conditions whether a chapter may open.
 */
using Gacha;
using Gear;
using Utils;

namespace Tutorial;

/// <summary>Checks what the player has already done, so that no lesson asks for it again.</summary>
public static class TutorialGoals
{
    /// <summary>Creates the check whether a step's goal is reached.</summary>
    static readonly Dictionary<TutorialType, Func<TutorialStepCsv, Func<bool>>> s_goals = new()
    {
        [TutorialType.claim_main_quest] = step => Quest(step.Number),
        [TutorialType.enhance_stat] = Goal<StatType>((stat, level) => PlayerService.PlayerStatsService.GetStatLevel(stat) >= level),
        [TutorialType.summon] = Goal<GachaType>((kind, times) => PlayerService.GachaService.GetNumberOfGacha(kind) >= times),
        [TutorialType.equip_gear] = Goal<GearType>((kind, _) => Gear(kind).Worn != Collectibles.CollectibleKind.None),
        [TutorialType.enhance_gear] = Goal<GearType>((kind, _) => !Gear(kind).CanEnhanceAll()),
        [TutorialType.back_to_road] = Goal(() => UIService.IsInMainMenu && UIService.GetModalCountActive() == 0),
        [TutorialType.equip_skill] = step => () => PlayerService.SkillService.Skills.Places.Taken >= step.Number,
        [TutorialType.equip_pet] = step => () => PlayerService.PetService.Pets.Places.Taken >= step.Number,
        [TutorialType.enter_dungeon] = Goal<GameplayMode>((dungeon, _) => IsIn(dungeon) || PlayerService.DungeonService.IsCleared(dungeon, 1)),
        [TutorialType.use_x2_speed] = Goal(() => Ads.GameSpeed.IsUsedX2SpeedFree || PlayerService.AdsService.Speed.IsDouble || PlayerService.AdsService.CanActiveRemoveAd()),
        [TutorialType.mail] = Goal(() => !PlayerService.MailService.CanReceiveAll),
        [TutorialType.relic_find] = Goal(() => PlayerService.RelicService.Relics.OwnedIds.Count > 0),
        [TutorialType.show_torch_tutorial] = Goal(() => PlayerService.MiniGameService.GetNumberDestroyFog() > 0),
        [TutorialType.trait_change] = Goal(() =>
            Traits.TraitService.Slots.Any(slot => PlayerService.TraitService.GetTraitInSlot(slot) != null)),
        [TutorialType.world_land_look] = Goal(() => Scene.Find<WorldLand.ModalLandDetail>() != null || PlayerService.WorldLandService.HasWorkers),
        [TutorialType.world_land_equip_hero] = Goal(() => PlayerService.WorldLandService.HasWorkers),
        [TutorialType.research_learn_buff] = Goal(() => PlayerService.AlchemyService is var research
            && (research.Running != null || research.GetTotalLevel() > 0)),
        [TutorialType.buy_artifact] = Goal(() => PlayerService.ArtifactService.Artifacts.OwnedIds.Count > 0),
        [TutorialType.booster] = Goal(() => PlayerService.BoosterService.IsGetBoosterFree),
        [TutorialType.item_linking_enhance] = Goal(() => PlayerService.ItemLinkingService is var links
            && links.Links.Any(link => links.GetLinkingLevel(link) > 0)),
        [TutorialType.roll_zodiac] = Goal(() => PlayerService.ZodiacService.HaveOwnedAnyStar()),
        [TutorialType.mine_instruction] = Goal(() => PlayerService.MinerService is { MineLevel: > 1 } or { MineLevelExp: > 0 }),
        [TutorialType.angry_giant_enter_battle] = Goal(() =>
            IsIn(GameplayMode.event_angry_giant) || PlayerService.EventAngryGiantService.HasFought),
        [TutorialType.open_account] = Goal(() =>
            Scene.Find<AccountFrame>() != null || PlayerService.PlayerAuthService.IsAccountConnected(AuthBinding.google)),
    };

    /// <summary>Creates the check whether the player can do a step now, such as pay for it. Steps that are always possible are missing.</summary>
    static readonly Dictionary<TutorialType, Func<TutorialStepCsv, Func<bool>>> s_means = new()
    {
        [TutorialType.show_dialog] = step => () => step.Says != null || TutorialStepUpdater.FindTarget(step, out _) != null,
        [TutorialType.claim_main_quest] = Goal(() => PlayerService.QuestService.GetCurrentMainQuest().IsClaimable),
        [TutorialType.enhance_stat] = Goal<StatType>((stat, _) => PlayerService.PlayerStatsService.GetCostEnhance(stat).CanPay),
        [TutorialType.summon] = Goal<GachaType>((kind, _) => PlayerService.GachaService is var summons
            && (HasFilms && summons.FilmsOf(kind).CanWatch || summons.GachaConfigData.Normal.Price.CanPay)),
        [TutorialType.equip_gear] = Goal<GearType>((kind, _) => Gear(kind).OwnedIds.Count > 0),
        [TutorialType.equip_skill] = Goal(() => PlayerService.SkillService.Skills.Places.CanFillAny),
        [TutorialType.equip_pet] = Goal(() => PlayerService.PetService.Pets.Places.CanFillAny),
        [TutorialType.enter_dungeon] = Goal<GameplayMode>((dungeon, _) => PlayerService.DungeonService.CanEnterDungeon(dungeon)),
        [TutorialType.mail] = Goal(UtilityGame.CheckInternetConnection),
        [TutorialType.relic_find] = Goal(() => PlayerService.RelicService.GetFindPrice() is { CanPay: true }),
        [TutorialType.show_torch_tutorial] = Goal(() => MiniGame.MiniGameService.PriceOf(MoneyType.mini_game_torch).CanPay),
        [TutorialType.trait_change] = Goal(() => PlayerService.TraitService.GetTraitCost().CanPay),
        [TutorialType.research_learn_buff] = Goal(() => PlayerService.AlchemyService.Affordable != null),
        [TutorialType.buy_artifact] = Goal(() => PlayerService.ArtifactService.CanBuyAny),
        [TutorialType.item_linking_enhance] = Goal(() => PlayerService.ItemLinkingService is var links && links.Links.Any(links.CanEnhance)),
        [TutorialType.roll_zodiac] = Goal(() => Zodiac.ZodiacService.GetPrice(1).CanPay || HasFilms && PlayerService.ZodiacService.CanWatchAdGetTicket),
        [TutorialType.angry_giant_enter_battle] = Goal(() => PlayerService.EventAngryGiantService.EnterBattleByKey().IsSuccess),
        [TutorialType.open_account] = Goal(UtilityGame.CheckInternetConnection),
    };

    /// <summary>Creates the check whether a condition holds.</summary>
    static readonly Dictionary<TutorialUnlockType, Func<string, Func<bool>>> s_conditions = new()
    {
        [TutorialUnlockType.main_quest_claimed] = quest => Quest(int.Parse(quest)),
        [TutorialUnlockType.feature_unlocked] = name =>
        {
            // Parsed outside the returned check, so an unknown name throws as soon as the
            // condition is read. Case counts too, so the table must spell the enum member exactly.
            var feature = Enum.Parse<FeatureType>(name);
            // Having the feature is not enough: its announcement must be over as well. The pattern
            // "is var" matches anything and only gives the service a short name for both
            // questions.
            return () => PlayerService.UnlockFeatureService is var gates && gates.Has(feature) && gates.IsAnnounced(feature);
        },
        [TutorialUnlockType.completed_tutorial] = name =>
        {
            // The value is the name of another chapter, for example "mail_tutorial", so renaming
            // an enum member also means changing the table.
            var chapter = Enum.Parse<TutorialFeatureType>(name);
            // The service is looked up inside the check, so creating the check needs no player
            // progress.
            return () => PlayerService.TutorialService.IsTutorialCompleted(chapter);
        },
    };

    /// <summary>
    /// Asked before any advertisement counts as a means. Without films, summoning and the zodiac
    /// roll are within reach only if their price can be paid.
    /// </summary>
    static bool HasFilms => PlayerService.AdsService.HasFilms;

    /// <summary>
    /// Adapts a check that needs nothing from the step. Target and Number are ignored, so values
    /// given for them in the table have no effect and are not validated here.
    /// </summary>
    static Func<TutorialStepCsv, Func<bool>> Goal(Func<bool> isReached) => _ => isReached;

    /// <summary>
    /// Adapts a check about one enum member. With Number 5, for example, the goal enhance_stat
    /// holds from stat level 5 upwards; entries that take the number as "_" disregard it.
    /// </summary>
    static Func<TutorialStepCsv, Func<bool>> Goal<T>(Func<T, int, bool> isReached) where T : struct, Enum => step =>
    {
        // Runs once per Read, before the check exists, so a target that is no member name of T
        // fails there and not in the middle of play.
        var target = Enum.Parse<T>(step.Target);
        return () => isReached(target, step.Number);
    };

    /// <summary>
    /// Shared by the goal claim_main_quest and the condition main_quest_claimed. The number is
    /// compared with the quest table at once: if the last quest is 40, then 40 yields a check and
    /// 41 throws, instead of leaving a lesson to wait for a quest that does not exist.
    /// </summary>
    static Func<bool> Quest(int id) => id <= Singleton.Of<LoadResourceService>().LoadCsv<MainQuestDataConfig>().LastQuestId
        ? () => PlayerService.QuestService.IsCompletedQuest(id) : throw new FormatException($"there is no main quest {id}");

    /// <summary>
    /// Every kind other than armor yields the weapons, so a new member of GearType needs its own
    /// case here.
    /// </summary>
    static GearKind Gear(GearType kind) => kind == GearType.armor ? PlayerService.GearService.Armors : PlayerService.GearService.Weapons;

    /// <summary>
    /// Without a running mode the left side is null, which equals no mode, so the answer is false.
    /// Goals use this to count as reached on entering, before anything is won.
    /// </summary>
    static bool IsIn(GameplayMode mode) => ManagerModeBase.Instance?.gameplayMode == mode;

    /// <summary>Returns the check whether the step's goal is reached. Throws if the step is invalid.</summary>
    public static Func<bool> Read(TutorialStepCsv step) => s_goals[step.Type](step);

    /// <summary>Returns the check whether a condition holds. Throws if its value is invalid.</summary>
    public static Func<bool> Read(TutorialUnlockType type, string value) => s_conditions[type](value);

    /// <summary>
    /// HasGoal has to come first: show_dialog has no entry among the goals, so Read would throw for
    /// it. The step is read again at each call, parsing included.
    /// </summary>
    public static bool IsReached(TutorialStepCsv step) => step.HasGoal && Read(step)();

    /// <summary>Whether the player can do the step now. A lesson begins no sooner.</summary>
    public static bool IsWithinReach(TutorialStepCsv step) => !s_means.TryGetValue(step.Type, out var means) || means(step)();

    /// <summary>
    /// Joins the conditions with "and". An invalid value throws from here and does not count as a
    /// condition that fails.
    /// </summary>
    public static bool Hold(Dictionary<TutorialUnlockType, string> conditions)
    {
        // Stops at the first condition that fails, so later ones are not even parsed. An invalid
        // value behind it shows only in the table check, which reads each one.
        foreach (var (type, value) in conditions)
            if (!Read(type, value)()) return false;
        // Also reached when there are no conditions, so an empty dictionary holds from the start.
        return true;
    }
}
