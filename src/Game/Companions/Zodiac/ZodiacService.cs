using Ads;
using Collectibles;

namespace Zodiac;

/// <summary>
/// The night sky. A look at it costs a ticket, finds a star or another reward, and trains the player's eye. A star has its effect while a
/// suitable item is pinned to it, and a sign as soon as all its stars are found.
/// </summary>
public sealed class ZodiacService : DailyServiceBase<PlayerZodiacCollection>
{
    List<EffectData>? _effectSummary;

    public ZodiacService()
    {
        CreateOrLoadPlayerCollection();
        TicketFilms = new DailyFilms(
            AdPlacementType.zodiac_ad_ticket, ZodiacConstant.ZODIAC_WATCH_AD_TICKET_NUMBER, () => Collection, SavePlayerCollection);
    }

    public ZodiacConfigData Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<ZodiacConfigData>();

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        _effectSummary = null;
        this.Pub(MessageId.zodiac_level_change);
    }

    // --- Tickets ---

    /// <summary>Advertisements that bring a ticket each. They are offered only if the player has no ticket.</summary>
    public DailyFilms TicketFilms { get; }

    public bool CanWatchAdGetTicket => !GetPrice(ZodiacConstant.ZODIAC_ROLL_MIN_NUMBER).CanPay && TicketFilms.CanWatch;

    public bool IsPackBuffBought => Collection.PackBuffBought;

    public static Price GetPrice(int numberRoll) => new(MoneyType.zodiac_ticket, numberRoll);

    public void WatchAdGetTicket() => TicketFilms.Watch(() => AddTickets(1));

    public void OnPurchasePackBuff()
    {
        Collection.PackBuffBought = true;
        SavePlayerCollection();
        AddTickets(ZodiacConstant.ZODIAC_PACK_BUFF_TICKET);
    }

    static void AddTickets(int number) => PlayerService.MoneyService.AddMoney(MoneyType.zodiac_ticket, number);

    /// <summary>Refills the tickets to the daily number. Extra tickets are kept.</summary>
    protected override void OnNewDay()
    {
        Collection.WatchAdTicketNumber = 0;
        int tickets = ZodiacConstant.ZODIAC_TICKET_NEW_DAY_REFRESH_NUMBER + (IsPackBuffBought ? ZodiacConstant.ZODIAC_PACK_BUFF_TICKET : 0);
        if (!GetPrice(tickets).CanPay) PlayerService.MoneyService.SetMoney(MoneyType.zodiac_ticket, BigNumber.Normal(tickets));
    }

    // --- Looking at the sky ---

    /// <param name="rewards">One find for each look at the sky, in order.</param>
    public ResultCode OnRollZodiac(int numberRoll, out List<ResourceItem> rewards)
    {
        rewards = [];
        var paid = GetPrice(numberRoll).Pay(SpendSource.gacha_star, null);
        if (!paid.IsSuccess) return paid;
        bool isFirst = GetPlayerStar(ZodiacConstant.ROLL_FIRST_STAR_GUARDIAN) == null;
        if (isFirst) rewards.Add(new ResourceItem(ResourceType.zodiac_star, ZodiacConstant.ROLL_FIRST_STAR_GUARDIAN, 1));
        rewards = ResourceService.GetRewardConverted([.. rewards, .. RollZodiac(isFirst ? numberRoll - 1 : numberRoll)]);
        ResourceService.AddAll(rewards, EarnSource.gacha_star, null, ResourceFromType.normal);
        OnReceiveZodiacExp(numberRoll * ZodiacConstant.ZODIAC_EXP_PER_ROLL);
        return paid;
    }

    /// <summary>Picks the finds, but doesn't grant them. Stars at their highest level are left out.</summary>
    List<ResourceItem> RollZodiac(int numberRoll)
    {
        var rooms = Config.zodiacStarConfigMap.Values.GroupBy(star => star.starRarity).ToDictionary(stars => (int)stars.Key, GetRoom);
        var found = new List<ResourceItem>();
        for (int i = 0; i < numberRoll; i++)
        {
            ZodiacRollRateCsv[] rows = [.. Config.zodiacRollRates.Where(CanCome)];
            if (rows.Length == 0) break;
            var reward = Chance.Pick(rows, row => row.rate).reward;
            found.Add(IsAnyStar(reward) ? TakeStar(rooms[reward.ResourceId]) : reward.Clone());
        }
        return found;

        bool CanCome(ZodiacRollRateCsv row) => !IsAnyStar(row.reward) || rooms.GetValueOrDefault(row.reward.ResourceId) is { Count: > 0 };
        static bool IsAnyStar(ResourceItem reward) => reward.ResourceType == ResourceType.zodiac_star_random;
    }

    /// <summary>The stars that can still be found by chance, and how many times.</summary>
    List<(int Id, int Left)> GetRoom(IEnumerable<ZodiacStarConfigCsv> stars) =>
        [.. stars.Select(star => (star.id, ZodiacConstant.STAR_LEVEL_MAX - (GetPlayerStar(star.id)?.Level ?? 0))).Where(star => star.Item2 > 0)];

    static ResourceItem TakeStar(List<(int Id, int Left)> room)
    {
        int place = Chance.Next(room.Count);
        var (id, left) = room[place];
        if (left > 1) room[place] = (id, left - 1);
        else room.RemoveAt(place);
        return new ResourceItem(ResourceType.zodiac_star, id, 1);
    }

    /// <summary>Picks random stars of a rarity. Returns fewer if all of them reach their highest level.</summary>
    public List<ResourceItem> RandomStar(RarityEnum rarity, int number)
    {
        var room = GetRoom(Config.GetStarsByRarity(rarity));
        var stars = new List<ResourceItem>();
        for (; number > 0 && room.Count > 0; number--) stars.Add(TakeStar(room));
        return stars;
    }

    public bool IsSkipAnim => Collection.IsSkipAnim;

    public void SetSkipAnim(bool isSkipped)
    {
        Collection.IsSkipAnim = isSkipped;
        SavePlayerCollection();
    }

    // --- The eye ---

    public int GetZodiacLevel() => Collection.ZodiacLevel;
    public int GetZodiacMaxLevel() => Config.zodiacLevelMap.Keys.Last();

    /// <summary>What the level of the player's eye gives: all zero below the first level.</summary>
    public ZodiacLevelCsv GetZodiacMainBuff() => Config.zodiacLevelMap.GetValueOrDefault(GetZodiacLevel());

    public (int Current, int Required) GetZodiacCurrentExpByMaxExp() =>
        (Collection.ZodiacExp,
            Config.zodiacLevelMap.TryGetValue(GetZodiacLevel() + 1, out var next) ? next.expRequire : Collection.ZodiacExp);

    public void OnReceiveZodiacExp(int zodiacExp)
    {
        var (level, left) = Levels.Climb(GetZodiacLevel(), Collection.ZodiacExp + zodiacExp,
            next => Config.zodiacLevelMap.TryGetValue(next, out var row) ? row.expRequire : null);
        bool hasRisen = level > GetZodiacLevel();
        (Collection.ZodiacLevel, Collection.ZodiacExp) = (level, (int)left);
        SavePlayerCollection();
        _effectSummary = null;
        this.Pub(hasRisen ? MessageId.zodiac_level_change : MessageId.zodiac_exp_change);
    }

    // --- Stars and signs ---

    public PlayerStar? GetPlayerStar(int starId) => Collection.Stars.GetValueOrDefault(starId);
    public int NumberOfStars => Collection.Stars.Count;
    public bool HaveOwnedAnyStar() => NumberOfStars > 0;
    public RarityEnum GetStarRarity(int starId) => Config.zodiacStarConfigMap.GetValueOrDefault(starId)?.starRarity ?? RarityEnum.common;

    public void OnReceiveZodiacStar(int starId, int number)
    {
        if (Collection.OnReceiveStar(starId, number))
            Singleton.Of<FirebaseZodiacTracker>().LogZodiacChange(ZodiacActionType.level_up, starId);
        Finish(MessageId.zodiac_star_level_change, starId);
    }

    public (bool IsUnlocked, EffectData Buff) IsZodiacTypeUnlockBuff(ZodiacType sign) =>
        (Config.Signs[sign].All(star => GetPlayerStar(star.id) != null), Config.zodiacTypeBuffMap[sign]);

    public IEnumerable<EffectData> GetZodiacAllEffects() => _effectSummary ??=
    [
        .. Collection.Stars.Values.Where(star => star.HasItem && Config.zodiacStarConfigMap.ContainsKey(star.Id))
            .Select(star => Config.zodiacStarConfigMap[star.Id].GetEffectData(star.Level)),
        .. Config.Signs.Keys.Select(IsZodiacTypeUnlockBuff).Where(sign => sign.IsUnlocked).Select(sign => sign.Buff),
        .. GetZodiacLevel() > 0 ? GetZodiacMainBuff().GetEffectData() : [],
    ];

    void Finish(MessageId change, int starId)
    {
        SavePlayerCollection();
        _effectSummary = null;
        this.Pub(change, starId);
    }

    // --- Items pinned to stars ---

    public ResultCode CanEquipItem(int starId, int itemId)
    {
        if (GetPlayerStar(starId) == null) return LogicCode.ZODIAC_STAR_NOT_OWNED;
        var star = Config.zodiacStarConfigMap[starId];
        if (!Config.GetItems(star).Contains(itemId)) return LogicCode.ZODIAC_NOT_HAVE_STAR_DATA;
        return GetItemLevel(star, itemId) is not { } level ? LogicCode.ZODIAC_ITEM_EQUIP_NOT_OWNED
            : level < star.equipItemLevel ? LogicCode.ZODIAC_ITEM_EQUIP_NOT_ENOUGH_LEVEL : LogicCode.SUCCESS;
    }

    /// <summary>Level of an item of the star's <see cref="ZodiacStarConfigCsv.ItemType"/>; null if the player does not have it.</summary>
    public static int? GetItemLevel(ZodiacStarConfigCsv star, int itemId)
    {
        if (star.ItemType == ResourceType.hero)
            return PlayerService.HeroService.IsHeroOwned(itemId) ? PlayerService.HeroService.GetHeroLevel(itemId) : null;
        var kind = CollectibleWiring.KindOf(star.ItemType);
        return kind.IsOwned(itemId) ? kind.GetLevel(itemId) : null;
    }

    /// <summary>Replaces the item that is pinned to a star. An item may be pinned to several stars.</summary>
    public ResultCode OnEquipItemToStar(int starId, int itemId)
    {
        var result = CanEquipItem(starId, itemId);
        if (!result.IsSuccess) return result;
        GetPlayerStar(starId)!.EquippedItemId = itemId;
        Finish(MessageId.zodiac_equip_change, starId);
        Singleton.Of<FirebaseZodiacTracker>().LogZodiacChange(ZodiacActionType.equip, starId);
        return result;
    }

    public void OnUnEquipItemFromStar(int starId)
    {
        if (GetPlayerStar(starId) is not { } star) return;
        star.EquippedItemId = ZodiacConstant.STAR_EQUIPPED_ITEM_NONE;
        Finish(MessageId.zodiac_equip_change, starId);
    }

    /// <summary>Whether the star is found and has no item, but the player could pin one.</summary>
    public bool CanNotificationInStar(int starId) => GetPlayerStar(starId) is { HasItem: false } && GetBestItem(starId) != null;

    public bool CanNotificationInZodiac(ZodiacType sign)
    {
        foreach (var star in Config.Signs[sign])
            if (CanNotificationInStar(star.id)) return true;
        return false;
    }

    public bool CanNotificationInZodiacFunction() => Config.Signs.Keys.Any(CanNotificationInZodiac);

    /// <summary>Returns the item with the highest level that the player can pin to the star now.</summary>
    public int? GetBestItem(int starId)
    {
        if (GetPlayerStar(starId) == null) return null;
        var star = Config.zodiacStarConfigMap[starId];
        var items = Config.GetItems(star);
        int? best = null;
        int least = star.equipItemLevel;
        for (int i = 0; i < items.Count; i++)
            if (GetItemLevel(star, items[i]) is { } level && level >= least) (best, least) = (items[i], level + 1);
        return best;
    }
}
