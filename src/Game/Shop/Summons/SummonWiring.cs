/*
 * Connects the summons to the rest of the game. Register hands over their configuration, saved
 * progress, chest opening, windows, menu page, notification and quests, mostly as functions that
 * fetch the summon service when they are called. Quests advance on the message that the service
 * publishes after each summon. The reward window's template gets its contents from SampleSummon,
 * which draws nothing at random.
 */
using Gacha;

namespace PlayerData;

public static partial class PlayerService
{
    public static GachaService GachaService => Singleton.Of<GachaService>();
}

/// <summary>Registers the summons. Called from the wing's Wiring.cs.</summary>
static class SummonWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<GachaConfigData>("summons"));
        PlayerSaveLoadService.AddCollection<PlayerGachaCollection>(PlayerCollectionName.PLAYER_GACHA, "summon");
        // Passed as a function because creating the service reads the configuration and the saved
        // progress, which are registered just above.
        PlayerService.AddToStart(StartOrder.gacha, () => PlayerService.GachaService);
        ResourceRegistry.Open(ResourceType.gacha_chest, GachaChestService.GetResourceItems);
        FeatureLinks.IsShowReward = () => PlayerService.GachaService.IsShowReward;

        PlayerService.NotificationService.Add(NotificationType.shop_summon, FeatureType.shop,
            () => PlayerService.GachaService.GetShowNotificationType());
        PlayerService.DirectionService.Add(DirectionType.summon, new Way().Past(FeatureType.shop).ToShop(SheetType.sheet_summon));
        Templates.Add<SheetSummon>(nameof(SheetType.sheet_summon));
        Templates.Add<ModalGachaRateInfoUI>(nameof(ModalType.modal_gacha_rate_info), () => [3]);
        Templates.Add<ModalGachaAdConfirm>(nameof(ModalType.modal_gacha_ad_confirm), () => [GachaKind.Offered.First(), () => { }]);
        Templates.Add<ModalGachaShowReward>(nameof(ModalType.modal_gacha_show_rewards), SampleSummon);
        Templates.Add<CheatGacha>(nameof(CheatGacha));
        MainMenuEntries.AddPage(SheetType.sheet_shop, 1, SheetType.sheet_summon, "summon", NotificationType.shop_summon);
        PatientPlayer.AddHabit(GachaHabits.SpendGems);

        QuestKinds.Add(QuestType.summon_event, QuestTarget.none, Summon(null));
        foreach (var kind in GachaKind.Offered)
        {
            // The event quest adds up the items of each summon, while the other follows the
            // lantern's lifetime total. After 100 earlier items, a summon of 35 counts as 35 for
            // the first and brings the second to 135.
            QuestKinds.Add(QuestType.summon_event, kind.Task, Summon(kind));
            QuestKinds.Add(QuestType.summon, kind.Task, new QuestKind(SummonLantern.PictureOf(kind).Name) { Way = WayTo(kind) }
                .Follow(_ => PlayerService.GachaService.GetNumberOfGacha(kind.Type), MessageId.on_gacha_success));
        }

        static QuestKind Summon(GachaKind? kind) => new QuestKind("icons/stall") { Way = WayTo(kind) }.Count<GachaMessage>(
            MessageId.on_gacha_success, (_, summon) => kind == null || summon.gachaType == kind.Type ? summon.numberOfGacha : 0);

        // Without a lantern the target is -1, because 0 already means gear.
        static Way WayTo(GachaKind? kind) => new Way().To(DirectionType.summon, (int?)kind?.Type ?? -1);
    }

    /// <summary>Sample of a large summon, with two new items.</summary>
    static object?[] SampleSummon()
    {
        // Places 11 and 17 hold the new items. Of the others, places 4, 13, 22 and so on are epic,
        // and the rest cycle through the three lowest values of the rarity: place 5 gives 35 % 3 =
        // 2. The pool must have items of each rarity used, or the lookup throws.
        var kind = GachaKind.Offered.First();
        var pool = kind.ReadPool();
        GachaResourceData Find(int place) => place switch
        {
            11 => new(Pick(place, RarityEnum.epic), IsNew: true),
            17 => new(Pick(place, RarityEnum.legendary), IsNew: true),
            _ => new(Pick(place, place % 9 == 4 ? RarityEnum.epic : (RarityEnum)(place * 7 % 3)), IsNew: false),
        };
        return [new GachaDataReward(kind, [.. Enumerable.Range(0, PlayerService.GachaService.GachaConfigData.Premium.Items).Select(Find)])];

        // Using Chance here would change the random numbers of the battle.
        ResourceItem Pick(int place, RarityEnum rarity) => pool[rarity][place % pool[rarity].Length].Clone();
    }
}
