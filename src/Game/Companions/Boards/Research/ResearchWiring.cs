/*
 * Connects the workbench to the game's shared registries, such as tables, saves, effects, menus,
 * quests and reminders. Register passes most of them lambdas that reach the service through the
 * Service property when they run, so registering does not itself ask for the service. Fact and
 * News supply the texts of the menu entry from the service's current state.
 */
using Reminders;
using Research;

namespace PlayerData;

public static partial class PlayerService
{
    public static AlchemyService AlchemyService => Singleton.Of<AlchemyService>();
}

/// <summary>Called from the wing's Wiring.cs.</summary>
static class ResearchWiring
{
    static AlchemyService Service => PlayerService.AlchemyService;

    static IEnumerable<ResearchRequireDetail> Plans => Service.Board.Nodes.Cast<ResearchRequireDetail>();

    public static void Register()
    {
        Tables.Add(() => ResearchConfigData.Compute(Curves.Read<ResearchConfigData.Numbers>("research")));
        PlayerSaveLoadService.AddCollection<PlayerResearchCollection>(PlayerCollectionName.PLAYER_RESEARCH, "research");
        PlayerService.AddToStart(StartOrder.alchemy, () => Service);
        // AlchemyService publishes this message wherever levels change, which tells listeners that
        // the board's effects are different.
        EffectSources.Add(EffectSource.research, () => Service.Board.Effects, MessageId.research_buff_learned);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.research);
        PlayerService.NotificationService.Add(NotificationType.expedition_alchemy, FeatureType.research, () => Service.Affordable != null);
        MainMenuEntries.AddHouse(ExpeditionType.alchemy, new ExpeditionHouse(FeatureType.research, NotificationType.expedition_alchemy,
            () => UIService.OpenModalAsync(ModalType.modal_alchemy))
        { Fact = Fact, News = News });
        PlayerService.DirectionService.Add(DirectionType.alchemy, new Way()
            .Past(FeatureType.expedition).ToTab(SheetType.sheet_expedition).Past(FeatureType.research).ToModal(ModalType.modal_alchemy));
        // Counts levels, not plans: two plans at levels 3 and 2 give 5.
        QuestKinds.Add(QuestType.complete, QuestTarget.research, new QuestKind("icons/hammer") { Way = new Way().To(DirectionType.alchemy) }
            .Follow(_ => Service.GetTotalLevel(), MessageId.research_buff_learned));

        Templates.Add<ModalAlchemyUI>(nameof(ModalType.modal_alchemy));
        Templates.Add<ModalAlchemyCompleted>(nameof(ModalType.modal_alchemy_completed), () => [3]);
        Shortages.Add(new Shortage(ModalType.modal_not_enough_ore, DirectionType.tower), MoneyType.ore);
        // Null while no plan runs, as there is no end to remind the player of.
        LocalNotificationManager.Add(NotificationOfflineType.Alchemy, new Reminder("alchemy", () => Service.Running == null ? null : Service.TimeLeft));
        Templates.Add<CheatResearch>(nameof(CheatResearch));
        PatientPlayer.AddHabit(FeatureType.research, () =>
        {
            // Begins the quickest plan that can be paid for. While one is running CanEnhance is
            // false for all, so MinBy finds null and nothing happens.
            if (Plans.Where(Service.CanEnhance).MinBy(Service.GetTime) is { } plan) Service.EnhanceResearch(plan);
        });
        RichPlayer.AddWealth(() =>
        {
            // CheatLevel also clears IsUpdate, so a running plan is stopped at its last level.
            foreach (var plan in Plans) Service.CheatLevel(plan, plan.levelMax);
        });
    }

    /// <summary>
    /// Shows the ore in hand while the workbench is free, and the time left while a plan runs.
    /// </summary>
    static (Sprite Icon, string Text) Fact() => Service.Running == null
        ? (LoadSpriteService.LoadCurrencyIcon(MoneyType.ore), Price.TextOf(MoneyType.ore, PlayerService.MoneyService.GetMoney(MoneyType.ore)))
        : (LoadSpriteService.LoadSprite("hourglass"), Service.TimeLeft.ToUnits(2));

    static string News() => Service.Running != null ? GetLocalizedString("research_news_later", Service.TimeLeft.ToUnits(2))
        : GetLocalizedString(Service.Affordable != null ? "research_news_free" : "research_news_ore");
}
