/*
 * Connects the night sky to the game's registries: saves, resources, effects, notifications, menu,
 * shop and windows. Register does all of it in one pass, and what it hands over is mostly lambdas
 * that look up ZodiacService through Sky when they run, not while registering. Tickets and News
 * are likewise passed as methods, so the menu entry can ask for current values.
 */
using IAP;
using Shop;
using Zodiac;

namespace PlayerData;

public static partial class PlayerService
{
    public static ZodiacService ZodiacService => Singleton.Of<ZodiacService>();
}

/// <summary>Registers the night sky. Called from the wing's Wiring.cs.</summary>
static class ZodiacWiring
{
    static ZodiacService Sky => PlayerService.ZodiacService;
    /// <summary>
    /// Asks the price of ZODIAC_ROLL_MIN_NUMBER anew at each read, so the notification and the news
    /// follow the player's balance.
    /// </summary>
    static bool HasTicket => ZodiacService.GetPrice(ZodiacConstant.ZODIAC_ROLL_MIN_NUMBER).CanPay;

    public static void Register()
    {
        // The reads stay inside the lambda because Host.Start runs the wiring before
        // Application.Start calls Curves.Open.
        Tables.Add(() => ZodiacConfigData.Compute(Curves.Read<ZodiacConfigData.Numbers>("zodiac"),
            ContentFile.Read<Dictionary<ZodiacType, float[][]>>("tables/constellations.json")));
        PlayerSaveLoadService.AddCollection<PlayerZodiacCollection>(PlayerCollectionName.PLAYER_ZODIAC, "zodiac");
        PlayerService.AddToStart(StartOrder.zodiac, () => Sky);

        ResourceRegistry.Grant(ResourceType.zodiac_star, item => Sky.OnReceiveZodiacStar(item.ResourceId, item.Count));
        // Experience is a kind of money, so the last argument limits this grant to zodiac_exp, and
        // only the count matters.
        ResourceRegistry.Grant(ResourceType.money, item => Sky.OnReceiveZodiacExp(item.Count), (int)MoneyType.zodiac_exp);
        // Here ResourceId holds a rarity, not a star: an item with id 2 and count 3 calls
        // RandomStar with rarity 2 and 3.
        ResourceRegistry.Open(ResourceType.zodiac_star_random, item => Sky.RandomStar((RarityEnum)item.ResourceId, item.Count));
        ResourceRegistry.Name(ResourceType.zodiac_star, ZodiacConfigData.NameKey);
        RarityService.Add(ResourceType.zodiac_star, star => Sky.GetStarRarity(star));
        // The map is checked first, so a star without configuration gets no icon and its rarity is
        // never asked for.
        LoadSpriteService.AddIcon(ResourceType.zodiac_star, star =>
            Sky.Config.zodiacStarConfigMap.ContainsKey(star) ? LoadSpriteService.LoadZodiacStarRarity(Sky.GetStarRarity(star)) : null);
        EffectSources.Add(EffectSource.zodiac, () => Sky.GetZodiacAllEffects(),
            MessageId.zodiac_level_change, MessageId.zodiac_star_level_change, MessageId.zodiac_equip_change);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.zodiac);
        // Either reason is enough. News tests the same two conditions, so change both together.
        PlayerService.NotificationService.Add(NotificationType.zodiac, FeatureType.zodiac, () => Sky.CanNotificationInZodiacFunction() || HasTicket);
        MainMenuEntries.AddHouse(ExpeditionType.zodiac, new ExpeditionHouse(
            FeatureType.zodiac, NotificationType.zodiac, () => UIService.OpenModalAsync(ModalType.modal_zodiac_main))
        { Fact = Tickets, News = News });
        Shortages.Add(new Shortage(ModalType.modal_not_enough_zodiac_ticket), MoneyType.zodiac_ticket);
        LastingPacks.Add(IAPProductType.zodiac_pack, () => Sky.IsPackBuffBought, () => Sky.OnPurchasePackBuff());

        Templates.Add<ModalZodiacMain>(nameof(ModalType.modal_zodiac_main));
        Templates.Add<ModalZodiacType>(nameof(ModalType.modal_zodiac_type), () => [ZodiacType.aries]);
        Templates.Add<ModalZodiacInstruction>(nameof(ModalType.modal_zodiac_instruction));
        // Sample arguments for the template: one star with id 1, and 30 gems.
        Templates.Add<ModalZodiacShowRewards>(nameof(ModalType.modal_zodiac_show_rewards),
            () => [new List<ResourceItem> { new(ResourceType.zodiac_star, 1, 1), new(ResourceType.money, (int)MoneyType.gem, 30) }]);
        Templates.Add<CheatZodiac>(nameof(CheatZodiac));
        PatientPlayer.AddHabit(FeatureType.zodiac, ZodiacHabits.RollAndPin);
        RichPlayer.AddWealth(ZodiacHabits.FindAll);
    }

    static (Sprite, string) Tickets() => (LoadSpriteService.LoadCurrencyIcon(MoneyType.zodiac_ticket),
        Price.TextOf(MoneyType.zodiac_ticket, PlayerService.MoneyService.GetMoney(MoneyType.zodiac_ticket)));

    /// <summary>
    /// The order sets the priority: something to pin comes before an affordable roll, and the time
    /// left today shows only when neither applies.
    /// </summary>
    static string News() => Sky.CanNotificationInZodiacFunction() ? GetLocalizedString("sky_news_pin")
        : HasTicket ? GetLocalizedString("sky_news_look")
        : GetLocalizedString("sky_news_later", TimeService.GetTimeRemainEndOfDay().ToUnits(2));
}
