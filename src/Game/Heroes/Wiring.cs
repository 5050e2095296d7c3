/*
 * Connects heroes, skills and traits to the rest of the game: tables, saved records, services,
 * effects, views, menu entries and quests. Heroes is the entry point. It registers the shared and
 * skill parts itself and calls RegisterTraits and RegisterCompany for the others. Most
 * registrations hand over a function instead of a value, so that services and tables are reached
 * only when the function runs. Keep it that way when adding one, because a service read directly
 * here could be created before its table and record are registered.
 */
using Collectibles;
using Skills;
using Traits;

namespace PlayerData;

public static partial class PlayerService
{
    public static HeroService HeroService => Singleton.Of<HeroService>();
    public static SkillService SkillService => Singleton.Of<SkillService>();
    public static TraitService TraitService => Singleton.Of<TraitService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerHeroCollection> HeroCollection => Of<PlayerHeroCollection>();
    public SaveLoadService<PlayerSkillCollection> SkillCollection => Of<PlayerSkillCollection>();
}

public static partial class Wiring
{
    static partial void Heroes()
    {
        // The curves are read inside the function, when the table is computed, and not during
        // registration.
        Tables.Add(() => HeroConfigData.Compute(Curves.Read<HeroNumbers>("heroes"), Training.All));
        Tables.Add(() => SkillConfigData.Compute(Curves.Read<SkillConfigData.Numbers>("skills"), Curves.Read<Curve>("copies")));

        PlayerSaveLoadService.AddCollection<PlayerHeroCollection>(PlayerCollectionName.PLAYER_HEROES, "tab_hero");
        PlayerSaveLoadService.AddCollection<PlayerSkillCollection>(PlayerCollectionName.PLAYER_SKILLS, "tab_skill");

        PlayerService.AddToStart(StartOrder.hero, () => PlayerService.HeroService);
        PlayerService.AddToStart(StartOrder.skill, () => PlayerService.SkillService);

        ResourceRegistry.Grant(ResourceType.hero, item => PlayerService.HeroService.OnEarnNewHero(item.ResourceId));
        // Builds a text key from the id: hero 104 gives "hero_name_104".
        ResourceRegistry.Name(ResourceType.hero, id => $"hero_name_{id}");
        CollectibleWiring.Register(EffectSource.skill_items, (ResourceType.skill, () => PlayerService.SkillService.Skills));

        // Pairs a way to read the effects with the message that tells of a change in them. A new
        // way of gaining hero effects has to publish this message too.
        EffectSources.Add(EffectSource.hero, () => PlayerService.HeroService.GetAllActiveHeroOwnedEffects(),
            MessageId.hero_owned_effect_unlock);

        RegisterTraits();
        SkillTemplates.Register();
        Templates.Add<SheetHeroUI>(nameof(SheetType.sheet_hero));
        Templates.Add<SheetHeroInforUI>(nameof(SheetType.sheet_hero_infor));
        Templates.Add<SheetSkillUI>(nameof(SheetType.sheet_skill));
        Templates.Add<ModalSkillDetail>(nameof(ModalType.modal_skill_detail), () => [104]);
        Templates.Add<ModalPreviewSkill>(nameof(ModalType.modal_preview_skill), () => [104]);
        // Passes the method itself, so the bar is built when the hub asks for it.
        MainMenuEntries.AddToHub(SkillBar);
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_hero, 1, Mark: NotificationType.hero) { Features = [FeatureType.item] });
        MainMenuEntries.AddPage(SheetType.sheet_hero, 1, SheetType.sheet_hero_infor, "hero_page", NotificationType.hero_info);
        // IsOffered is a function, so each call gives the current answer of SkillService, and
        // Changes names the message after which that answer may differ.
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_skill, 2, FeatureType.skill, NotificationType.skill)
        {
            IsOffered = () => PlayerService.SkillService.IsOffered,
            Changes = [MessageId.skill_new_owned],
        });
        PlayerService.DirectionService.Add(DirectionType.skill, new Way().ToTab(SheetType.sheet_skill));
        CollectibleWiring.RegisterMarks(() => PlayerService.SkillService.Skills, copies: NotificationType.skill_enhance,
            firstPlace: NotificationType.skill_slot_1, places: SkillConstant.SKILL_SLOT_MAX);
        PlayerService.UnlockFeatureService.AddFeatures(
            FeatureType.skill, FeatureType.auto_skill, FeatureType.skill_slot1, FeatureType.skill_slot2, FeatureType.skill_slot3,
            FeatureType.skill_slot4, FeatureType.skill_slot5, FeatureType.skill_slot6);

        RegisterCompany();
    }

    static void RegisterCompany()
    {
        Templates.Add<SheetHeroChangeUI>(nameof(SheetType.sheet_character));
        Templates.Add<ModalAscension>(nameof(ModalType.modal_ascension), () => [HeroConstant.HERO_DEFAULT, 110]);
        // The film is an extra way out of a shortage of shards. It is offered only while films are
        // left to watch and the price of an enhancement cannot be paid, so a player with enough
        // shards does not see it.
        Shortages.Add(new Shortage(ModalType.modal_not_enough_exp_shard, DirectionType.tower)
        {
            Film = new FilmHelp(() => GetLocalizedString("instruction_watch_ad_exp_shard", PlayerService.HeroService.GetExpShardReward()),
                () => PlayerService.HeroService.ShardFilms.CanWatch && !HeroService.EnhancePrice.CanPay,
                then => PlayerService.HeroService.HandleOnWatchAd(() =>
                {
                    // Runs once HandleOnWatchAd calls back. The reload message goes out before the
                    // continuation, so whatever follows finds the page already told about the new
                    // shards.
                    typeof(Wiring).Pub(MessageId.on_reload_sheet_charater);
                    then();
                })),
        }, MoneyType.exp_shard);
        Shortages.Add(new Shortage(ModalType.modal_not_enough_elder_stone, DirectionType.mine), MoneyType.elder_stone);
        Templates.Add<ModalHeroJoins>(nameof(ModalType.modal_hero_joins), () => [103]);
        // The pattern also fails when Options is null, and then no modal opens.
        typeof(Wiring).Sub<int>(MessageId.on_earn_hero, hero =>
        {
            // With --rich, the modal would open for every hero. With --open, nothing may cover the requested view.
            if (Boot.Application.Options is { IsRich: false, OpenView: null }) UIService.OpenModalOverPage(ModalType.modal_hero_joins, hero).Forget();
        });
        Templates.Add<ModalSwapHero>(nameof(ModalType.modal_swap_hero), () => [new ModalSwapHeroData(108, [108, 110, 111], null)]);
        Templates.Add<ModalPreviewHeroBattlePass>(nameof(ModalType.modal_preview_hero_battle_pass), () => [111]);
        // Hands the previewed hero's id to the modal as its argument.
        PreviewService.Add(ResourceType.hero, id => UIService.OpenModalAsync(ModalType.modal_preview_hero_battle_pass, args: id).Forget());

        MainMenuEntries.AddPage(SheetType.sheet_hero, 2, SheetType.sheet_character, "company_page", NotificationType.hero_change,
            FeatureType.change_hero);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.change_hero);
        PlayerService.NotificationService.Add(NotificationType.enhance_hero_notification, FeatureType.change_hero,
            () => PlayerService.HeroService.GetNoti());
        // Progress is the sum of all hero levels, read afresh from HeroService. It follows two
        // messages, because the sum can change both when a hero gains a level and when a new one
        // joins.
        QuestKinds.Add(QuestType.enhance, QuestTarget.hero_level, new QuestKind("icons/hood")
        { Way = new Way().Past(FeatureType.change_hero).ToTab(SheetType.sheet_hero, SheetType.sheet_character) }
            .Follow(_ => PlayerService.HeroService.GetTotalHeroLevel(), MessageId.hero_enhance_level_success, MessageId.on_earn_hero));
        PatientPlayer.AddHabit(FeatureType.change_hero, HeroHabits.BuyNextHero);
        PatientPlayer.AddHabit(FeatureType.change_hero, HeroHabits.TrainHeroes);
        RichPlayer.AddWealth(() =>
        {
            var heroes = PlayerService.HeroService;
            // Goes through every hero in the details, owned or not. Each is earned first, so that
            // the level is set on a hero the player has.
            foreach (var hero in heroes.GetAllHeroesDetails())
            {
                heroes.OnEarnNewHero(hero.id);
                heroes.CheatLevelHero(hero.id, HeroConstant.HERO_LEVEL_MAX);
            }
        });
    }

    static SkillManager SkillBar()
    {
        // Every call creates and initializes a separate bar.
        var bar = new SkillManager().Anchored(0.5f, 1, 1080, 890, 0, -445);
        bar.Initialize();
        return bar;
    }

    /// <summary>
    /// Registers the traits as a whole: table, record, service, effects, page and modals. The
    /// constructor of TraitService reads both the table and the record, so these two have to be
    /// registered before the service is first used.
    /// </summary>
    static void RegisterTraits()
    {
        Tables.Add(() => TraitConfigData.Compute(Curves.Read<TraitConfigData.Numbers>("traits")));
        PlayerSaveLoadService.AddCollection<PlayerTraitCollection>(PlayerCollectionName.PLAYER_TRAITS, "trait");
        PlayerService.AddToStart(StartOrder.trait, () => PlayerService.TraitService);
        // TraitService publishes this message after rebuilding its list of effects, so a listener
        // that reads them in response gets the new ones. It receives a copy of the list, which it
        // may change without touching the service.
        EffectSources.Add(EffectSource.trait, () => PlayerService.TraitService.GetAllActiveTraitEffects(), MessageId.trait_buff_change);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.trait);
        Templates.Add<SheetTraitUI>(nameof(SheetType.sheet_trait));
        Templates.Add<ModalTraitSynergyUI>(nameof(ModalType.modal_trait_synergy));
        Templates.Add<ModalTraitInfoUI>(nameof(ModalType.modal_trait_info));
        Templates.Add<CheatTrait>(nameof(CheatTrait));
        // The same feature opens the page here and the habit below, so PatientPlayer changes
        // traits only under the gate that applies to the player.
        MainMenuEntries.AddPage(SheetType.sheet_hero, 5, SheetType.sheet_trait, "trait", gate: FeatureType.trait);
        PatientPlayer.AddHabit(FeatureType.trait, TraitHabits.ChangeTraits);
        RichPlayer.AddWealth(() =>
        {
            var traits = PlayerService.TraitService;
            // Pairs slots 1 to 5 with the first five ids of the table and stops early if there are
            // fewer. With all five set to Dragon, that family counts 5 and the others 0. Each call
            // saves the record and announces the change by itself.
            foreach (var (slot, id) in TraitService.Slots.Zip(traits.TraitConfigData.traitBuffMap.Keys))
                traits.CheatTrait(slot, id, TraitRarity.SS, TraitSynergy.Dragon);
        });
    }
}
