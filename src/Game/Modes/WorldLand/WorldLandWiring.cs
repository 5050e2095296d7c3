/*
 * Registers the land mode with the game's shared registries: tables, saves, resources, marks,
 * menu, quests, shop, templates and test players. Register is the single entry point. It hands
 * over mostly lambdas, which reach the land service through Lands at the moment they run, so
 * registering doesn't itself ask for that service. Feature and notification types tie the entries
 * together, so a type changed in one call must be changed in the calls that share it.
 */
using IAP;
using Shop;
using WorldLand;

namespace PlayerData;

public static partial class PlayerService
{
    public static WorldLandService WorldLandService => Singleton.Of<WorldLandService>();
}

/// <summary>Registers the lit lands. Called from the wing's Wiring.cs.</summary>
static class WorldLandWiring
{
    static WorldLandService Lands => PlayerService.WorldLandService;

    public static void Register()
    {
        // Computed from two tables, the lands' own numbers and the hero rows, so a change to the
        // heroes can alter the result here too.
        Tables.Add(() => WorldLandConfigData.Compute(
            Curves.Read<WorldLandConfigData.Numbers>("worldLand"), Curves.Read<HeroNumbers>("heroes").Rows));
        PlayerSaveLoadService.AddCollection<PlayerWorldLandCollection>(PlayerCollectionName.PLAYER_WORLD_LAND, "world_land");
        PlayerService.AddToStart(StartOrder.world_land, () => Lands);
        // Passes on only the id and ignores the amount: an item of land 2 calls OnUnlockLand(2),
        // whatever its count.
        ResourceRegistry.Grant(ResourceType.land, item => Lands.OnUnlockLand(item.ResourceId));
        ResourceRegistry.Gift(MoneyType.soul, () => Lands.GetRoomForSoul());
        ResourceRegistry.Name(ResourceType.land, WorldLandConfigData.NameKey);
        // The description key is the name key with "_des" added, so a new land needs both texts.
        PreviewService.Add(ResourceType.land, land => $"{WorldLandConfigData.NameKey(land)}_des");

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.world_land);
        var marks = PlayerService.NotificationService;
        marks.Add(NotificationType.world_land_idle_soul_max, FeatureType.world_land, () => Lands.IsHaveAnyLandReachMaxIdleSoul());
        marks.Add(NotificationType.expedition_world_land, FeatureType.world_land, () => Lands.CanSendHero());
        // Takes the same notification type as the CanSendHero mark above, so the two calls must
        // keep naming the same one.
        var house = new ExpeditionHouse(FeatureType.world_land, NotificationType.expedition_world_land, () => LandNews.Visit())
        { Fact = LandNews.Fact, News = LandNews.Describe };
        MainMenuEntries.AddHouse(ExpeditionType.world_land, house);
        BackKeyHelper.AddStep(11, ManagerModeWorldLand.Leave);
        var raise = new QuestKind(quest => LoadSpriteService.LoadLandIcon(quest.targetId))
        {
            Text = (quest, amount) => GetLocalizedString(quest.LocalizeKey, amount, WorldLandConfigData.NameOf(quest.targetId)),
            Way = new Way().Past(FeatureType.expedition).ToTab(SheetType.sheet_expedition).Past(FeatureType.world_land)
                .Then(land => LandNews.Visit(land).Forget()),
        };
        // A land for which GetPlayerLand returns null counts as level 0.
        QuestKinds.Add(QuestType.world_land_level_reach, QuestTarget.none,
            raise.Follow(quest => Lands.GetPlayerLand(quest.targetId)?.Level ?? 0, MessageId.land_enhanced_success));
        Shortages.Add(new Shortage(ModalType.modal_not_enough_soul), MoneyType.soul);
        LastingPacks.Add(IAPProductType.world_land_pack, () => Lands.IsBuffPackBought(), () => Lands.OnPurchasePackBuff());

        // Builds a new manager each time the lambda runs, so no state passes from one to the next
        // through this entry.
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.world_land), () => Wiring.With(new ManagerModeWorldLand()));
        Templates.Add<ScreenWorldLand>(nameof(ScreenType.screen_world_land));
        Templates.Add<ModalLandDetail>(nameof(ModalType.modal_land_detail), () => [WorldLandConstant.LAND_ID_UNLOCK_DEFAULT]);
        Templates.Add<ModalHeroSelect>(nameof(ModalType.modal_land_hero_binding), () => [WorldLandConstant.LAND_ID_UNLOCK_DEFAULT]);
        Templates.Add<ModalWorldLevel>(nameof(ModalType.modal_world_level));
        Templates.Add<ModalWorldX2Boost>(nameof(ModalType.modal_world_x2_boost));
        Templates.Add<ModalWorldLandReceiveReward>(nameof(ModalType.modal_world_reward_receive),
            () => [new WorldLandRewardMessage(new ResourceItem(ResourceType.money, (int)MoneyType.soul, 1240), 124),
                new List<ResourceItem> { new(ResourceType.money, (int)MoneyType.gem, 50), new(ResourceType.land, 2, 1) }]);
        Templates.Add<CheatWorldLand>(nameof(CheatWorldLand));
        RichPlayer.AddWealth(() =>
        {
            Lands.CheatUnlockAllLands();
            Lands.OnReceiveWorldExp(long.MaxValue);
        });
        PatientPlayer.AddHabit(FeatureType.world_land, new WorldLandHabits().WalkRound);
    }
}
