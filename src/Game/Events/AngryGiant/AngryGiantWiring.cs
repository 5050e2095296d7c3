/*
 * Plugs the giant's league into the game: its table, save, live event, battle mode, shop, windows
 * and automatic play. Register is the entry point and leaves the shop to RegisterShelf. Most of
 * what they hand over are functions that ask the league service when they are called, so the
 * event's news and standing are current. Sing and Trade are the two habits of automatic play, one
 * for fights and one for candy.
 */
using AngryGiant;
using Events;
using IAP;
using Shop;

namespace PlayerData;

public static partial class PlayerService
{
    public static EventAngryGiantService EventAngryGiantService => Singleton.Of<EventAngryGiantService>();
}

/// <summary>Registers the giant's league. Called in Events/Wiring.cs.</summary>
static class AngryGiantWiring
{
    /// <summary>
    /// Looked up anew at each use. Register and RegisterShelf mention it only inside lambdas, so
    /// registering does not need the service yet.
    /// </summary>
    static EventAngryGiantService League => PlayerService.EventAngryGiantService;

    public static void Register()
    {
        Tables.Add(() => Curves.Read<EventAngryGiantConfigData>("league"));
        PlayerSaveLoadService.AddCollection<PlayerEventAngryGiantCollection>(PlayerCollectionName.PLAYER_EVENT_ANGRY_GIANT, "event_angry_giant");
        // Standing is passed as a method and worked out on demand. It is also empty once the
        // season is over, and when the ranking has fewer than two entries; otherwise it expects
        // the player to be among them.
        EventService.Add(new LiveEvent(EventType.event_angry_giant, FeatureType.event_angry_giant, NotificationType.event_angry_giant)
        {
            Open = () => ModalEventAngryGiantMain.Visit().Forget(),
            News = () => League.GetShowNotificationType(),
            Standing = Standing,
            Guest = ($"Enemy{EventAngryGiantConstant.GIANT}", 0.57f),
            HasValidTable = () => League.HasValidTable,
            TimeLeft = EventAngryGiantService.GetRemainTimeToEndSeason,
        });

        Templates.Add(ManagerModeEventAngryGiant.Land, () => Wiring.With());
        // The manager and its listener are made inside the function, so each call gets new ones
        // and no state is carried from one battle to the next.
        Templates.Add(GameplayConstant.GameplayModeKey(GameplayMode.event_angry_giant), () =>
            Wiring.With(new ManagerModeEventAngryGiant(), new GiantListens()));
        FighterTemplates.AddEffects("note-bursts", "giant-snores");
        RegisterShelf();
        PatientPlayer.AddHabit(FeatureType.event_angry_giant, Sing);
        PatientPlayer.AddHabit(FeatureType.event_angry_giant, Trade);
        Templates.Add<CheatAngryGiant>(nameof(CheatAngryGiant));
        Templates.Add<ScreenEventAngryGiant>(nameof(ScreenType.screen_event_angry_giant));
        // The function is used for its side effect: the league is brought up to date before the
        // window is shown, and the window gets no arguments. Sing makes the same call before a
        // fight.
        Templates.Add<ModalEventAngryGiantMain>(nameof(ModalType.modal_event_angry_giant), () =>
        {
            League.OnEnterEventCalculate();
            return [];
        });
        Templates.Add<ModalEventAngryGiantInstruction>(nameof(ModalType.modal_event_angry_giant_instruction));
        Templates.Add<ModalEventAngryGiantReward>(nameof(ModalType.modal_event_angry_giant_reward),
            () => [new AngryGiantFightResult(IsWon: true, 54, Prizes((MoneyType.candy, 42)), OldPlace: 6)]);
        Templates.Add<ModalEventAngryGiantEndSeason>(nameof(ModalType.modal_event_angry_end_season),
            () => [new EventAngryGiantEnterModeMessage(LogicCode.EVENT_ANGRY_GIANT_SEASON_ENDED)
            {
                rankNumber = 2, oldRank = EventAngryGiantRankType.silver, newRank = EventAngryGiantRankType.gold,
                rewards = Prizes((MoneyType.gem, 900), (MoneyType.candy, 480)),
            }]);
    }

    static void RegisterShelf()
    {
        Templates.Add<ModalEventAngryGiantShop>(nameof(ModalType.modal_event_angry_giant_shop));
        // One shortage covers both candy and keys, so lacking either leads to the same window.
        Shortages.Add(new Shortage(ModalType.modal_not_enough_candy), MoneyType.candy, MoneyType.event_angry_giant_key);
        LastingPacks.Add(IAPProductType.ultimate_guardian_pack, () => League.IsPurchaseSpecialPack, () => League.OnPurchaseSpecialPack());
        // The shop is a view of the main window, so the route opens that window with the shop as
        // its view. The meeting place below reaches the shop by this direction's key and so
        // follows any change made here.
        PlayerService.DirectionService.Add(DirectionType.guardian_shop, new Way().Past(FeatureType.event_angry_giant)
            .Then(_ => ModalEventAngryGiantMain.Visit(view: ModalType.modal_event_angry_giant_shop).Forget()));
        MeetingPlaces.Add(HeroUnlockConditionType.guardian_shop, new MeetingPlace
        {
            Way = new Way().To(DirectionType.guardian_shop), Gate = FeatureType.event_angry_giant, HasHero = hero => hero == League.ShopHero,
        });
    }

    /// <summary>Lets <see cref="PatientPlayer"/> fight the giant as long as there are keys.</summary>
    static void Sing()
    {
        // A dot is the one notification type that lets a fight start; with any other the habit
        // does nothing this time. The mode is opened without waiting for it.
        if (!PatientPlayer.IsFree || League.GetShowNotificationType() != ShowNotificationType.dot) return;
        League.OnEnterEventCalculate();
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.event_angry_giant).Forget();
    }

    /// <summary>Lets <see cref="PatientPlayer"/> spend candy in the giant's shop: first on the hero, then on the goods.</summary>
    static void Trade()
    {
        // Each call does one or the other. While the hero is not owned, only his purchase is
        // tried, so no candy goes to goods. Even the call that buys him buys nothing else; goods
        // start with the next call.
        if (!PlayerService.HeroService.IsHeroOwned(League.ShopHero)) League.OnBuyHero();
        else foreach (var offer in League.GetShopItems()) League.OnShopDailyItemPurchase(offer.ItemSlot);
    }

    /// <summary>Returns the player's league and place. Empty before the player's first visit in a season.</summary>
    static string Standing() => !League.IsSeasonOver && League.GetRankingPlayers() is { Count: > 1 } ranking
        ? GetLocalizedString("league_standing", GetLocalizedString($"{League.GetRank()}"), ranking.Find(each => each.IsPlayer)!.RankNumber) : "";

    /// <summary>
    /// Turns pairs into resource items, with the money type's number as the id: (gem, 900) becomes
    /// an item of type money, with gem's number and the amount 900.
    /// </summary>
    static List<ResourceItem> Prizes(params (MoneyType Money, int Amount)[] prizes) =>
        [.. prizes.Select(prize => new ResourceItem(ResourceType.money, (int)prize.Money, prize.Amount))];
}
