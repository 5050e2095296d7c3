/*
 * Connects AdsService with the shop, tasks, profile, menus, notifications and hero meetings.
 * Register hands over lambdas that fetch the service when they run, so other code can ask about
 * advertisements without holding the service itself. Rewards flow back through AdsService.ShowAd,
 * whose watch_ads_succeed message drives the two task kinds registered here. IsFriendWaiting is
 * shared by the hero's menu button and its notification, so both follow the same condition.
 */
using Ads;

namespace PlayerData;

public static partial class PlayerService
{
    public static AdsService AdsService => Singleton.Of<AdsService>();
}

/// <summary>Registers the advertisements. Called from the wing's Wiring.cs.</summary>
static class AdsWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<AdsConfigData>("ads"));
        PlayerSaveLoadService.AddCollection<PlayerAdsCollection>(PlayerCollectionName.PLAYER_ADS, "film");
        // Creating the service has effects of its own: the constructor loads the save, sets the
        // game speed, starts loading the first advertisement and registers for real-time updates.
        PlayerService.AddToStart(StartOrder.ads, () => PlayerService.AdsService);

        // The item's count is a number of days, and -1 means for ever. The remaining amount on the
        // next line is in seconds, so one day granted to a player with none left reads as about
        // 86400.
        ResourceRegistry.Grant(ResourceType.remove_ads, item => PlayerService.AdsService.OnAddNewRemoveAd(item.Count));
        ResourceRegistry.Remain(ResourceType.remove_ads, _ => PlayerService.AdsService.GetRemoveAdRemainTime());
        // The two special values must be matched before the general case, or -1 would be formatted
        // as a time span. Remaining time is cut to whole seconds, so 0.9 seconds left already
        // shows as not active.
        MainMenuEntries.AddProfileLine("without_films", () => PlayerService.AdsService.GetRemoveAdRemainTime() switch
        {
            PlayerAdsCollection.INFINITY_DURATION => GetLocalizedString("infinite"),
            0 => GetLocalizedString("no_active"),
            var left => TimeSpan.FromSeconds(left).ToUnits(2),
        });
        // AdsService publishes this message for each paid reward, so the task also advances for a
        // player who needs no advertisements and has watched none.
        QuestKinds.Add(QuestType.watch_ad, QuestTarget.none, new QuestKind("icons/film")
        {
            Way = new Way().Past(FeatureType.roulette).ToModal(ModalType.modal_roulette),
        }.Count(MessageId.watch_ads_succeed));
        // The message carries the placement's enum name as text, which is why it is compared with
        // nameof. Renaming the member changes both sides together.
        QuestKinds.Add(QuestType.watch_ad, QuestTarget.movable_ad, new QuestKind("icons/film").Count<string>(
            MessageId.watch_ads_succeed, (_, placement) => placement == nameof(AdPlacementType.moving_ad) ? 1 : 0));
        FeatureLinks.CanActiveRemoveAd = () => PlayerService.AdsService.CanActiveRemoveAd();
        FeatureLinks.HasFilms = () => PlayerService.AdsService.HasFilms;
        FeatureLinks.ShowAd = (_, length) => ActivityAd.Show(length);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.x2_speed);
        // The "or" joins the two patterns, not the whole condition, so IsFriendWaiting is required
        // in both cases. The mark shows when the hero can be claimed or when an advertisement can
        // be offered.
        PlayerService.NotificationService.Add(NotificationType.first_ad_bonus,
            () => IsFriendWaiting() && PlayerService.AdsService is { CanClaimFirstAdBonus: true } or { HasFilms: true });
        PlayerService.DirectionService.Add(DirectionType.first_ad_bonus, new Way().Then(_ => ActivityFirstAdBonus.Open()));
        MeetingPlaces.Add(HeroUnlockConditionType.first_ad_bonus, new MeetingPlace
        {
            Way = new Way().To(DirectionType.first_ad_bonus),
            HasHero = hero => hero == PlayerService.AdsService.FirstAdBonus.Hero,
        });
        MainMenuEntries.AddToHub(() => new X2SpeedAdsUI().Anchored(0.5f, 1, 230, 62, 407, -723), isOnlyInCampaign: true);
        MainMenuEntries.AddSideButton(SideButton.first_ad_bonus, () => new FriendButton("first_ad_bonus",
            PlayerService.AdsService.FirstAdBonus.Hero, ActivityFirstAdBonus.Open, IsFriendWaiting, NotificationType.first_ad_bonus, MessageId.on_earn_hero));
        // Calls the success handler directly, without going through ShowAd. The check for
        // remaining time keeps it from being called again while double speed is still running.
        PatientPlayer.AddHabit(FeatureType.x2_speed, () =>
        {
            var speed = PlayerService.AdsService.Speed;
            if (Boot.Application.Options.IsInHurry && speed.GetX2SpeedTimeRemain() <= 0) speed.OnWatchAdsX2SpeedSuccess();
        });
        Templates.Add<ActivityMovableAds>(nameof(ActivityType.activity_movable_ads));
        // Sample data for the template: the gold of 1800 seconds, or half an hour, of idle
        // rewards, and a pay action that does nothing.
        Templates.Add<ModalConfirmViewMovableAds>(nameof(ModalType.modal_confim_view_movable_ads),
            () => [new ConfirmViewMoveableAdsData(PlayerService.IdleRewardService.GetGoldReward(1800), () => { })]);
        Templates.Add<ActivityFirstAdBonus>(nameof(ActivityType.activity_first_ad_bonus));
        Templates.Add<CheatAds>(nameof(CheatAds));
        Templates.Add<ActivityAd>(ActivityAd.Key, () => [TimeSpan.FromSeconds(3)]);
        // AdCount rises with each paid reward, including those given without an advertisement, and
        // a player without a record is reported as 0.
        Analytics.Describe(FirebaseUserProperty.IAA_COUNT, saves => $"{saves.Of<PlayerAdsCollection>().GetSnapshot()?.AdCount ?? 0}");
    }
    /// <summary>Whether the hero who joins for advertisements is still waiting.</summary>
    static bool IsFriendWaiting() =>
        !PlayerService.AdsService.IsClaimFirstAdBonus && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.change_hero);
}
