/*
 * Connects money and tracking to the rest of the game. The partial classes give short access to
 * the services and their saved collections, while Core registers the collections, the start of
 * tracking, a config table, the handlers for money, the quest kinds and the analytics properties.
 * Most registrations are lambdas that look up their service when they run, so registering them
 * does not yet need the service.
 */
using System.Globalization;

namespace PlayerData;

public static partial class PlayerService
{
    public static MoneyService MoneyService => Singleton.Of<MoneyService>();
    public static TrackingService TrackingService => Singleton.Of<TrackingService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerTrackingCollection> TrackingCollection => Of<PlayerTrackingCollection>();
    public SaveLoadService<PlayerMoneyCollection> MoneyCollection => Of<PlayerMoneyCollection>();
}

public static partial class Wiring
{
    static partial void Core()
    {
        PlayerSaveLoadService.AddCollection<PlayerTrackingCollection>(PlayerCollectionName.PLAYER_TRACKING);
        PlayerSaveLoadService.AddCollection<PlayerMoneyCollection>(PlayerCollectionName.PLAYER_MONEYS, "purse");
        PlayerService.AddToStart(StartOrder.tracking, () => PlayerService.TrackingService);

        Tables.Add(ResourceConfigData.Compute);

        // For money, the item's ResourceId is the number of a MoneyType; the Remain handler below
        // reads its id in the same way.
        ResourceRegistry.Grant(ResourceType.money, item => PlayerService.MoneyService.AddMoney((MoneyType)item.ResourceId, item.ResourceBigNumber));
        ResourceRegistry.Grant(ResourceType.all_dungeon_key, item => PlayerService.MoneyService.AddAllDungeonKey(item.ResourceBigNumber));
        ResourceRegistry.Remain(ResourceType.money, id => PlayerService.MoneyService.GetMoney((MoneyType)id).GetValueInDouble());

        MoneyTasks();
        DescribePlayer();
    }

    static void MoneyTasks()
    {
        QuestKinds.Add(QuestType.earn_currency, QuestTarget.money, Purse("earn_currency", MessageId.money_earn, new Way().ToRoad()));
        QuestKinds.Add(QuestType.use_currency, QuestTarget.money, Purse("use_currency", MessageId.money_use,
            new Way().To(DirectionType.enhance_stat, (int)StatType.attack)));

        // Builds a quest kind that is driven by one money message. The name and the currency form
        // the text's key, so earn_currency with gold gives earn_currency_gold. A message about
        // another currency than the quest's target counts as 0.
        static QuestKind Purse(string name, MessageId change, Way way) => new QuestKind(
            quest => LoadSpriteService.LoadCurrencyIcon((MoneyType)quest.targetId))
        {
            Text = (quest, amount) => GetLocalizedString($"{name}_{(MoneyType)quest.targetId}", amount),
            Number = number => BigNumber.Normal(number).GetValueTextInNormal(includeNormalType: false),
            Way = way,
        }.Count<MoneyMessage>(change, (quest, money) => (int)money.type == quest.targetId ? money.value.GetValueInDouble() : 0);
    }

    /// <summary>
    /// The readers use saved snapshots instead of services, because they may run before the
    /// services exist. Without a snapshot the numbers are reported as 0, and the player id is null,
    /// which clears that property.
    /// </summary>
    static void DescribePlayer()
    {
        Analytics.Describe(FirebaseUserProperty.PLAYER_ID, saves => saves.AuthCollection.GetSnapshot()?.PlayerId);
        // Truncating drops the fraction, so 59.9 seconds are reported as 59.
        Analytics.Describe(FirebaseUserProperty.ONLINE_TIME, saves => $"{Math.Truncate(saves.TrackingCollection.GetSnapshot()?.OnlineTime ?? 0)}");
        Analytics.Describe(FirebaseUserProperty.IAP_COUNT, saves => $"{saves.TrackingCollection.GetSnapshot()?.IAPCount ?? 0}");
        Analytics.Describe(FirebaseUserProperty.REMAINING_COIN, saves => Amount(saves, MoneyType.gold));
        Analytics.Describe(FirebaseUserProperty.REMAINING_GEM, saves => Amount(saves, MoneyType.gem));

        // Writes two decimals after a point, such as 1500.00, whatever the device's language.
        static string Amount(PlayerSaveLoadService saves, MoneyType type) =>
            (saves.MoneyCollection.GetSnapshot()?.GetMoney(type).GetValueInDouble() ?? 0).ToString("F2", CultureInfo.InvariantCulture);
    }
}
