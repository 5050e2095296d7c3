using Ads;
using Gacha;
using IdleReward;
using Roulette;
using Shop;

namespace PlayerData;

public static partial class PlayerService
{
    public static AdsService AdsService => Singleton.Of<AdsService>();
    public static GachaService GachaService => Singleton.Of<GachaService>();
    public static IdleRewardService IdleRewardService => Singleton.Of<IdleRewardService>();
    public static RouletteService RouletteService => Singleton.Of<RouletteService>();
}

public static partial class Wiring
{
    static partial void Shop()
    {
        EnterAds();
        EnterIdleReward();
        EnterRoulette();
        EnterSummons();
        Templates.Add<CheatComingBack>(nameof(CheatComingBack));
    }

    static void EnterAds()
    {
        Tables.Add(() => Curves.Read<AdsConfigData>("ads"));
        PlayerSaveLoadService.AddCollection<PlayerAdsCollection>(PlayerCollectionName.PLAYER_ADS, "film");
        PlayerService.AddToStart(StartOrder.ads, () => PlayerService.AdsService);

        ResourceRegistry.Grant(ResourceType.remove_ads, item => PlayerService.AdsService.OnAddNewRemoveAd(item.Count));
        ResourceRegistry.Remain(ResourceType.remove_ads, _ => PlayerService.AdsService.GetRemoveAdRemainTime());
        QuestKinds.Add(QuestType.watch_ad, QuestTarget.none, new QuestKind("icons/film")
        {
            Way = new Way().Past(FeatureType.roulette).ToModal(ModalType.modal_roulette),
        }.Count(MessageId.watch_ads_succeed));
        QuestKinds.Add(QuestType.watch_ad, QuestTarget.movable_ad, new QuestKind("icons/film").Count<string>(
            MessageId.watch_ads_succeed, (_, placement) => placement == nameof(AdPlacementType.moving_ad) ? 1 : 0));
        FeatureLinks.CanActiveRemoveAd = () => PlayerService.AdsService.CanActiveRemoveAd();
        FeatureLinks.ShowAd = (_, length) => ActivityAd.Show(length);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.x2_speed);
        PlayerService.NotificationService.Add(NotificationType.first_ad_bonus, () => PlayerService.AdsService.CanClaimFirstAdBonus);
        PlayerService.DirectionService.Add(DirectionType.first_ad_bonus, new Way().Then(_ => ActivityFirstAdBonus.Open()));
        MeetingPlaces.Add(HeroUnlockConditionType.first_ad_bonus, new MeetingPlace
        {
            Way = new Way().To(DirectionType.first_ad_bonus),
            IsThere = hero => hero == PlayerService.AdsService.FirstAdBonus.Hero,
        });
        MainMenuEntries.AddToHub(() => new X2SpeedAdsUI().Anchored(0.5f, 1, 230, 62, 407, -723), isOnlyInCampaign: true);
        MainMenuEntries.AddSideButton(SideButton.first_ad_bonus, () => new FirstAdBonusButton());
        Templates.Add<ActivityMovableAds>(nameof(ActivityType.activity_movable_ads));
        Templates.Add<ModalConfirmViewMovableAds>(nameof(ModalType.modal_confim_view_movable_ads),
            () => [new ConfirmViewMoveableAdsData(PlayerService.IdleRewardService.GetGoldReward(1800), () => { })]);
        Templates.Add<ActivityFirstAdBonus>(nameof(ActivityType.activity_first_ad_bonus));
        Templates.Add<ActivityAd>(ActivityAd.Key, () => [TimeSpan.FromSeconds(3)]);
        Analytics.Describe(FirebaseUserProperty.IAA_COUNT, saves => $"{saves.Of<PlayerAdsCollection>().GetSnapshot()?.AdCount ?? 0}");
    }

    static void EnterIdleReward()
    {
        Tables.Add(() => Curves.Read<IdleRewardConfigData>("idle"));
        PlayerSaveLoadService.AddCollection<PlayerIdleRewardCollection>(PlayerCollectionName.PLAYER_IDLE_REWARD, "idle_reward");
        PlayerService.AddToStart(StartOrder.idle_reward, () => PlayerService.IdleRewardService);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.idle_reward);
        Templates.Add<ActivityIdleRewards>(nameof(ActivityType.activity_idle_rewards), SampleClaim);
        Templates.Add<ModalIdleRewards>(nameof(ModalType.modal_idle_rewards), SampleClaim);
        Templates.Add<ModalIdleRewardExtraRewards>(nameof(ModalType.modal_idle_rewards_extra), SampleClaim);
        MainMenuEntries.AddPopUp(EntryPopUp.idle_reward, ActivityIdleRewards.Show);
        MainMenuEntries.AddSideButton(SideButton.idle_reward, () =>
            new MenuFeatureButton(FeatureType.idle_reward, "pockets", ModalType.modal_idle_rewards)
            {
                IsOffered = () => PlayerService.IdleRewardService.IsCanActiveIdleReward(),
                Changes = [MessageId.idle_reward_obtain],
                LooksEvery = 10,
                Enter = () => PlayerService.IdleRewardService.IsCanActiveIdleReward()
                    ? LogicCode.SUCCESS : LogicCode.IDLE_REWARD_NOT_REACH_MIN_TIME,
            });
        QuestKinds.Add(QuestType.obtain_idle_reward, QuestTarget.none, new QuestKind("features/idle_reward")
        {
            Way = new Way().Then(_ =>
            {
                if (PlayerService.IdleRewardService.IsCanActiveIdleReward()) UIService.OpenModalAsync(ModalType.modal_idle_rewards).Forget();
                else UIService.ShowLogicCodePopup(LogicCode.IDLE_REWARD_NOT_REACH_MIN_TIME);
            }),
        }.Count(MessageId.idle_reward_obtain));
        PatientPlayer.AddHabit(new IdleRewardHabits().ComeBack);
    }

    static void EnterRoulette()
    {
        Tables.Add(() => Curves.Read<RouletteDataConfig>("roulette"));
        PlayerSaveLoadService.AddCollection<PlayerRouletteCollection>(PlayerCollectionName.PLAYER_ROULETTE, "roulette");
        PlayerService.AddToStart(StartOrder.roulette, () => PlayerService.RouletteService);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.roulette);
        PlayerService.NotificationService.Add(NotificationType.roulette, () => PlayerService.RouletteService.CanShowNotification());
        Templates.Add<ModalRouletteUI>(nameof(ModalType.modal_roulette));
        MainMenuEntries.AddSideButton(SideButton.roulette, () =>
            new MenuFeatureButton(FeatureType.roulette, "wheel", ModalType.modal_roulette, NotificationType.roulette));
        PatientPlayer.AddHabit(FeatureType.roulette, () =>
        {
            if (PlayerService.RouletteService.SpinFree()) PlayerService.RouletteService.ClaimReward();
        });
    }

    static void EnterSummons()
    {
        Tables.Add(() => Curves.Read<GachaConfigData>("summons"));
        PlayerSaveLoadService.AddCollection<PlayerGachaCollection>(PlayerCollectionName.PLAYER_GACHA, "summon");
        PlayerService.AddToStart(StartOrder.gacha, () => PlayerService.GachaService);
        ResourceRegistry.Open(ResourceType.gacha_chest, GachaChestService.GetResourceItems);
        FeatureLinks.IsShowReward = () => PlayerService.GachaService.IsShowReward;

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.shop);
        PlayerService.NotificationService.Add(NotificationType.shop_summon, FeatureType.shop,
            () => PlayerService.GachaService.GetShowNotificationType());
        PlayerService.DirectionService.Add(DirectionType.summon, new Way().Past(FeatureType.shop).ToShop(SheetType.sheet_summon));
        Templates.Add<SheetShop>(nameof(SheetType.sheet_shop));
        Templates.Add<SheetSummon>(nameof(SheetType.sheet_summon));
        Templates.Add<ModalGachaRateInfoUI>(nameof(ModalType.modal_gacha_rate_info), () => [3]);
        Templates.Add<ModalGachaAdConfirm>(nameof(ModalType.modal_gacha_ad_confirm), () => [GachaKind.Offered.First(), () => { }]);
        Templates.Add<ModalGachaShowReward>(nameof(ModalType.modal_gacha_show_rewards), SampleSummon);
        Templates.Add<CheatGacha>(nameof(CheatGacha));
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_shop, 6, FeatureType.shop, NotificationType.shop));
        MainMenuEntries.AddPage(SheetType.sheet_shop, 1, SheetType.sheet_summon, "summon", NotificationType.shop_summon);
        PatientPlayer.AddHabit(GachaHabits.SpendGems);

        QuestKinds.Add(QuestType.summon_event, QuestTarget.none, Summon(null));
        foreach (var kind in GachaKind.Offered)
        {
            QuestKinds.Add(QuestType.summon_event, kind.Task, Summon(kind));
            QuestKinds.Add(QuestType.summon, kind.Task, new QuestKind(SummonLantern.PictureOf(kind).Name) { Way = WayTo(kind) }
                .Follow(_ => PlayerService.GachaService.GetNumberOfGacha(kind.Type), MessageId.on_gacha_success));
        }

        static QuestKind Summon(GachaKind? kind) => new QuestKind("icons/stall") { Way = WayTo(kind) }.Count<GachaMessage>(
            MessageId.on_gacha_success, (_, summon) => kind == null || summon.gachaType == kind.Type ? summon.numberOfGacha : 0);

        static Way WayTo(GachaKind? kind) => new Way().To(DirectionType.summon, (int?)kind?.Type ?? -1);
    }

    /// <summary>Thirty-five at once, two of them rare and new.</summary>
    static object?[] SampleSummon()
    {
        var kind = GachaKind.Offered.First();
        var pool = kind.ReadPool();
        GachaResourceData Find(int place) => place switch
        {
            11 => new(Pick(place, RarityEnum.epic), IsNew: true),
            17 => new(Pick(place, RarityEnum.legendary), IsNew: true),
            _ => new(Pick(place, place % 9 == 4 ? RarityEnum.epic : (RarityEnum)(place * 7 % 3)), IsNew: false),
        };
        return [new GachaDataReward(kind, [.. Enumerable.Range(0, PlayerService.GachaService.GachaConfigData.Premium.Items).Select(Find)])];

        // Not by chance, which is that of the fight.
        ResourceItem Pick(int place, RarityEnum rarity) => pool[rarity][place % pool[rarity].Length].Clone();
    }

    /// <summary>A night in the second week.</summary>
    static object?[] SampleClaim()
    {
        const int Stage = 50510, Night = 522 * 60;
        var service = PlayerService.IdleRewardService;
        return [new IdleRewardResultCode(LogicCode.SUCCESS, Night, service.GetIdleReward(Stage, Night), service.GetIdleReward(Stage, Night / 2))];
    }
}
