/*
 * Ties the views to the services and tables that they need. Views registers a start step, the
 * table of unlock conditions, the keys of preview texts, a step for the back key and the templates
 * of screens, modals and activities. Much of this is passed as functions, which run when they are
 * called for and not during the registration. The helpers at the end build sample data for the
 * modals' templates.
 */
using Collectibles;

namespace PlayerData;

public static partial class PlayerService
{
    /// <summary>
    /// These look the singleton up at each use, so no instance is held here.
    /// </summary>
    public static DirectionService DirectionService => Singleton.Of<DirectionService>();
    public static NotificationService NotificationService => Singleton.Of<NotificationService>();
    public static UnlockFeatureService UnlockFeatureService => Singleton.Of<UnlockFeatureService>();
}

public static partial class Wiring
{
    static partial void Views()
    {
        // Even a game without a window can leave entries in UIService.Busy.
        StaticState.OnReset(UIService.Reset);
        PlayerService.AddToStart(StartOrder.unlock_feature, () =>
        {
            // The features that this unlocks aren't announced, since the announcements start only afterwards.
            if (Boot.Application.Options is { IsRich: true }) RichPlayer.GetAll();
            // Takes the progress reached by now as the baseline. Before this call AnnounceNew
            // returns early, because Announced is still null.
            PlayerService.UnlockFeatureService.StartAnnouncing();
        });
        // Compute parses the names of the conditions, so a name that UnlockConditionType lacks
        // throws while the table is built.
        Tables.Add(() => UnlockFeatureConfigData.Compute(Curves.Read<UnlockFeatureConfigData.Numbers[]>("features")));

        // The cast puts the currency's name into the key, as in preview_money_gem. An id without a
        // name would leave its bare number there.
        PreviewService.Add(ResourceType.money, id => $"preview_money_{(MoneyType)id}");
        PreviewService.Add(ResourceType.gacha_chest, id => $"preview_gacha_chest_{(GachaChestType)id}");
        // The id is ignored here, so each of these types has a single text, such as
        // preview_remove_ads.
        foreach (var type in new[] { ResourceType.remove_ads, ResourceType.auto_booster, ResourceType.all_dungeon_key })
            PreviewService.Add(type, _ => $"preview_{type}");

        // While the player chooses a place for an item, Escape only cancels the choice.
        BackKeyHelper.AddStep(15, PlacingBoard.CancelOpen);

        Templates.Add<WorkshopScreen>(WorkshopScreen.Key);
        Templates.Add<LoneSheetScreen>(LoneSheetScreen.Key);
        Templates.Add<SampleModal>("workshop_modal");
        Templates.Add<CrowdScreen>("workshop_crowd");
        Templates.Add<SampleStage>("workshop_stage");
        Templates.Add(PoolExample.Key, () => With(new EffectView(), new FxAttack("blast")));

        // Confirmation and warning are the same class under two keys; their samples differ only in
        // haveNoButton.
        Templates.Add<ModalPopUpConfirm>(nameof(ModalType.modal_pop_up_confirm), () => [Question(haveNoButton: true)]);
        Templates.Add<ModalPopUpConfirm>(nameof(ModalType.modal_pop_up_warning), () => [Question(haveNoButton: false)]);
        Templates.Add<ModalShowRewardUI>(nameof(ModalType.modal_show_rewards), () => [SomeRewards(12)]);
        Templates.Add<ModalPreviewRewardUI>(nameof(ModalType.modal_preview_rewards), () => [SomeRewards(33)]);
        Templates.Add<ModalSelectCustomizeReward>(nameof(ModalType.modal_select_customize_reward),
            () => [new SelectRewardData(ResourceService.GetCustomizeRewards(1), null)]);
        Templates.Add<ActivityPreviewItem>(nameof(ActivityType.activity_preview_item), () => [GetLocalizedString("preview_money_gem")]);
        Templates.Add<ModalShowRewardRouletteUI>(nameof(ModalType.modal_show_rewards_roulette), () => [SomeRewards(1)[0]]);
        Templates.Add<ModalFuseEnhance>(nameof(ModalType.modal_fuse_enhance), () => [Fused(3), true, Enhanced(7)]);
        Templates.Add<ModalOnUnlockFeature>(nameof(ModalType.modal_on_unlock_feature), () => [FeatureType.skill]);
        Templates.Add<LogViewer>(Logging.LogHelper.LogViewer);
        Templates.Add<ActivityToastNotification>(nameof(ActivityType.activity_toast_notification));
        Templates.Add<ActivityToastPower>(nameof(ActivityType.activity_toast_power));
        Templates.Add<ActivityToastShortReward>(nameof(ActivityType.activity_toast_short_reward));
        Templates.Add<LoadingActivity>(nameof(ActivityType.activity_loading));
        Templates.Add<ActivityTouchEffect>(nameof(ActivityType.activity_touch_effect));
    }

    static ModalConfirmData Question(bool haveNoButton) => new("A quick word", "Shall the lamp be lit?", null, null, "Yes", "No", haveNoButton);

    /// <summary>
    /// Fused(3) gives the skills 104, 105 and 106 with the last arguments 2, 3 and 4.
    /// </summary>
    static List<ResourceItem> Fused(int count) => [.. Enumerable.Range(104, count).Select(id => new ResourceItem(ResourceType.skill, id, id - 102))];

    /// <summary>
    /// Enhanced(7) gives the skills 104 to 110, whose second arguments run from 14 to 20.
    /// </summary>
    static List<EnhanceMessage> Enhanced(int count) =>
        [.. Enumerable.Range(104, count).Select(id => new EnhanceMessage(new ResourceItem(ResourceType.skill, id, 1), id - 90, 100))];

    /// <summary>
    /// Repeats the eight entries in order until there are enough: 12 gives all eight and the first
    /// four again, 33 gives four rounds and the first entry once more.
    /// </summary>
    static List<ResourceItem> SomeRewards(int count)
    {
        ResourceItem[] some =
        [
            new(ResourceType.money, 1, 1500), new(ResourceType.money, 0, 48200), new(ResourceType.gear_weapon, 101, 1), new(ResourceType.pet, 104, 2),
            new(ResourceType.skill, 107, 3), new(ResourceType.hero, 101, 1), new(ResourceType.money, 2, -1), new(ResourceType.gear_armor, 103, 1),
        ];
        return [.. Enumerable.Range(0, count).Select(i => some[i % some.Length])];
    }
}
