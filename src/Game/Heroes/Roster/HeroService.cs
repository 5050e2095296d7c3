/*
 * Applies the rules for levelling, ascending, choosing, earning and buying heroes to the player's
 * stored collection. The actions that return a ResultCode check their conditions first and return
 * a failing code before anything changes; once past the checks they change the collection, save it
 * and publish messages with Pub, to which the views react. The effects that owned heroes give are
 * a cached list, rebuilt whole from the collection, so readers see a change of level only after a
 * rebuild. Mastery and ascension points are reported separately through events.
 */
using System.Globalization;
using Ads;
using Boot;
using VelFirebase;

namespace Player;

/// <summary>The player's company. Every owned hero gives it effects, not only the one in use.</summary>
public sealed class HeroService : DailyServiceBase<PlayerHeroCollection>
{
    /// <summary>
    /// Replaced as a whole by ReloadHeroOwnedEffects and handed out only as a copy, so a caller
    /// cannot change it.
    /// </summary>
    List<EffectData> _heroOwnedEffects = [];

    public HeroService()
    {
        // Has to come first, because ReloadHeroOwnedEffects below reads the collection. The films
        // get the collection through a lambda, which reads the property at each call instead of
        // holding on to one record.
        CreateOrLoadPlayerCollection();
        ShardFilms = new DailyFilms(
            AdPlacementType.exp_shard, HeroConfigData.heroAdConfigCsv.maxNumberWatchAds, () => Collection, SavePlayerCollection);
        ReloadHeroOwnedEffects();
    }

    /// <summary>Raised with the number of points earned for the board of mastery or ascension.</summary>
    public event Action<int>? MasteryPointEarned, AscensionPointEarned;

    /// <summary>
    /// An initializer runs before the constructor's body, so the configuration is there when
    /// CreateCollection and ReloadHeroOwnedEffects need it.
    /// </summary>
    public HeroConfigData HeroConfigData { get; } = Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>();

    public static string DescriptionKey(int heroId) => string.Create(CultureInfo.InvariantCulture, $"hero_skill_des_{heroId}");

    static MoneyService Wallet => PlayerService.MoneyService;

    protected override PlayerHeroCollection CreateCollection()
    {
        var record = base.CreateCollection();
        // Text that is not a number leaves the id at 0. The next line replaces any id without a
        // hero in the configuration by HERO_DEFAULT.
        _ = int.TryParse(Host.Outside.RemoteConfig.Get(RemoteConfigParam.DEFAULT_HERO), CultureInfo.InvariantCulture, out int first);
        if (!HeroConfigData.heroDetailConfigMap.ContainsKey(first)) first = HeroConstant.HERO_DEFAULT;
        // Goes to the record directly, not through this service's OnEarnNewHero, so a first hero
        // raises no event and publishes no message. The hero is added before being put in use
        // because SetHeroUsing does not check ownership.
        record.OnEarnNewHero(first);
        record.SetHeroUsing(first);
        return record;
    }

    /// <summary>The loaded record may hold other heroes, with other effects on the company.</summary>
    public override void UpdatePlayerCollection()
    {
        // Read before the base call, which may bring other data. The hero_change message is
        // published only if the hero in use differs afterwards, while the effects are rebuilt and
        // announced in either case.
        int heroBefore = GetHeroUsing();
        base.UpdatePlayerCollection();
        AnnounceNewEffects();
        if (GetHeroUsing() != heroBefore) this.Pub(MessageId.hero_change, GetHeroUsing());
    }

    // --- The heroes ---

    public int GetHeroUsing() => Collection.GetHeroUsing();
    public bool IsHeroEquipped(int heroId) => heroId == GetHeroUsing();
    public PlayerHero? GetPlayerHeroUsing() => Collection.GetPlayerHeroUsing();
    public PlayerHero GetPlayerHero(int heroId) => Collection.GetPlayerHero(heroId);
    public bool IsHeroOwned(int heroId) => Collection.IsHeroOwned(heroId);
    public int GetHeroLevel(int heroId) => Collection.GetHeroLevel(heroId);
    public int GetTotalHeroLevel() => Collection.GetTotalHeroLevel();
    public List<int> GetAllHeroesOwned() => [.. Collection.HeroOwned.Keys];
    public int GetHeroOwnedCount() => Collection.HeroOwned.Count;
    public int GetMaxHeroCount() => HeroConfigData.heroDetailConfigMap.Count;
    public List<HeroDetailConfigCsv> GetAllHeroesDetails() => HeroConfigData.GetAllHeroesDetails();
    public HeroRarityType GetHeroRarity(int heroId) => HeroConfigData.GetHeroRarity(heroId);
    public bool GetHeroDetailCsv(int heroId, out HeroDetailConfigCsv detail) =>
        HeroConfigData.TryGetHeroDetailConfigCsv(heroId, out detail);
    public bool GetHeroUnlockCondition(int heroId, out HeroUnlockConditionCsv condition) =>
        HeroConfigData.heroUnlockConditionMap.TryGetValue(heroId, out condition);

    public string GetHeroSkillDescription(int heroId) => HeroConfigData.TryGetHeroSkillConfig(heroId, out var skill)
        ? GetLocalizedString(DescriptionKey(heroId), skill.GetParam())
        : "";

    /// <summary>
    /// Ownership is checked separately because GetHeroLevel gives HERO_LEVEL_DEFAULT for a hero
    /// that is not owned, which could be enough for a skill that unlocks at that level.
    /// </summary>
    public bool IsHeroSkillUnlocked(int heroId) =>
        IsHeroOwned(heroId) && HeroConfigData.TryGetHeroSkillConfig(heroId, out var skill) && GetHeroLevel(heroId) >= skill.levelUnlock;

    /// <summary>
    /// Splits each hero's level at MASTERY_LEVEL_MAX: if that were 100, a hero of level 103 would
    /// give 100 mastery points and 3 ascension points, and one of level 40 would give 40 and 0.
    /// </summary>
    public int GetTotalMasteryPoint() => Collection.HeroOwned.Values.Sum(hero => Math.Min(hero.Level, HeroConstant.MASTERY_LEVEL_MAX));
    public int GetTotalAscensionPoint() =>
        Collection.HeroOwned.Values.Sum(hero => Math.Max(hero.Level - HeroConstant.MASTERY_LEVEL_MAX, 0));

    // --- Levels ---

    public static Price EnhancePrice { get; } = new(MoneyType.exp_shard, HeroConstant.EXP_SHARD_NEED_PER_ENHANCE);

    /// <summary>Whether the hero has all experience for the next level, but has to ascend first.</summary>
    public bool IsHeroInAscensionStatus(int heroType)
    {
        // The ascension row is found by the current level, but the required experience by the
        // level to be reached. A hero that is not owned counts with the default level and no
        // experience.
        int level = GetHeroLevel(heroType);
        return level < HeroConstant.HERO_LEVEL_MAX && HeroConfigData.GetHeroAscensionConfig(level).IsFound
            && Collection.GetHeroExp(heroType) >= HeroConfigData.GetHeroExpRequireOfLevel(level + 1);
    }

    /// <summary>
    /// Takes the level from the given object, but the ascension status from the collection by
    /// HeroType, so pass current data. The price is not considered.
    /// </summary>
    public bool CanEnhanceHero(PlayerHero hero) => hero.Level < HeroConstant.HERO_LEVEL_MAX && !IsHeroInAscensionStatus(hero.HeroType);

    /// <summary>
    /// Rounds up, so a fraction from the effect counts as a whole point: 10.5 becomes 11.
    /// </summary>
    public int CalculateHeroExpPerEnhanceWithEffect() => (int)MathF.Ceiling(EffectHelper.CalculateEffectValue(
        (float)HeroConstant.HERO_EXP_PER_ENHANCE, PlayerService.EffectService.GetEffectData(EffectType.hero_exp_acquisition)));

    /// <returns>Null if there is no such level, or if the hero has to ascend to it.</returns>
    long? GetExpNeeded(int level) => level <= HeroConstant.HERO_LEVEL_MAX && !HeroConfigData.GetHeroAscensionConfig(level - 1).IsFound
        ? HeroConfigData.GetHeroExpRequireOfLevel(level) : null;

    /// <summary>Turns one experience shard into experience.</summary>
    public ResultCode OnEnhanceHero(int heroType)
    {
        if (!IsHeroOwned(heroType)) return LogicCode.HERO_NOT_OWNED;
        int level = GetHeroLevel(heroType);
        if (level >= HeroConstant.HERO_LEVEL_MAX) return LogicCode.HERO_ALREADY_MAX_LEVEL;
        // Comes before the ascension check, so a player who cannot pay gets the price's code even
        // if the hero has to ascend.
        if (!EnhancePrice.CanPay) return EnhancePrice.Check();
        if (IsHeroInAscensionStatus(heroType)) return LogicCode.HERO_IS_IN_ASCENSION_STATUS;

        int total = Collection.GetHeroExp(heroType) + CalculateHeroExpPerEnhanceWithEffect();
        // GetExpNeeded answers null for a level that experience alone cannot reach, either above
        // the maximum or behind an ascension. The experience left over is stored with the hero,
        // and IsHeroInAscensionStatus later compares it with the requirement.
        var (reached, left) = Levels.Climb(level, total, GetExpNeeded);
        int levelAdd = reached - level;
        // Also needed when no level was gained, since it stores the new experience.
        Collection.OnEnhanceHeroLevel(heroType, levelAdd, (int)left);
        if (levelAdd > 0)
        {
            ReportLevel(heroType);
            (level >= HeroConstant.MASTERY_LEVEL_MAX ? AscensionPointEarned : MasteryPointEarned)?.Invoke(levelAdd);
            // Must follow the change of the collection, because a rebuild of the effects reads the
            // levels from there.
            CheckCanUnlockNewOwnedEffect(heroType, level, reached);
        }
        return FinishLevelChange(heroType, EnhancePrice, SpendSource.hero_enhance);
    }

    public ResultCode OnAscensionHero(int heroType)
    {
        if (!IsHeroOwned(heroType)) return LogicCode.HERO_NOT_OWNED;
        int level = GetHeroLevel(heroType);
        if (level >= HeroConstant.HERO_LEVEL_MAX) return LogicCode.HERO_ALREADY_MAX_LEVEL;
        if (!IsHeroInAscensionStatus(heroType)) return LogicCode.HERO_NOT_IN_ASCENSION_STATUS;
        // The row can be used without asking IsFound, because the ascension status has just been
        // confirmed for this same level.
        var price = HeroConfigData.GetHeroAscensionConfig(level).Row.Price;
        if (!price.CanPay) return price.Check();

        // Experience beyond the requirement is kept: 130 with a requirement of 100 leaves 30. The
        // status check above already means that the difference is not negative.
        int rest = Collection.GetHeroExp(heroType) - HeroConfigData.GetHeroExpRequireOfLevel(level + 1);
        Collection.OnEnhanceHeroLevel(heroType, 1, Math.Max(0, rest));
        ReportLevel(heroType);
        AscensionPointEarned?.Invoke(1);
        CheckCanUnlockNewOwnedEffect(heroType, level, level + 1);
        return FinishLevelChange(heroType, price, SpendSource.hero_ascension);
    }

    /// <summary>
    /// Shared end of both ways to gain a level. Callers must have checked CanPay, because the level
    /// has changed by now. The message comes after the payment, so listeners find the new level and
    /// the new balance, and the caller gets the result of Pay.
    /// </summary>
    ResultCode FinishLevelChange(int heroType, Price price, SpendSource source)
    {
        SavePlayerCollection();
        var paid = price.Pay(source, Text(heroType));
        this.Pub(MessageId.hero_enhance_level_success, heroType);
        return paid;
    }

    /// <summary>
    /// Takes the level from the collection, so it has to be called after the change to report the
    /// level reached.
    /// </summary>
    void ReportLevel(int heroType) => Analytics.Log("upgrade_power", () =>
        [("power_type", "HERO"), ("power_id", Text(heroType)), ("level", (long)GetHeroLevel(heroType))]);

    /// <summary>
    /// Raises no point events and takes no payment. The effects are rebuilt without asking whether
    /// a new one was unlocked, since the level may also go down and take effects away.
    /// </summary>
    public void CheatLevelHero(int heroType, int level)
    {
        Collection.CheatHeroLevel(heroType, Math.Min(level, HeroConstant.HERO_LEVEL_MAX));
        SavePlayerCollection();
        AnnounceNewEffects();
        this.Pub(MessageId.hero_enhance_level_success, heroType);
    }

    // --- Effects on the whole company ---

    public List<EffectData> GetAllActiveHeroOwnedEffects() => [.. _heroOwnedEffects];

    public void CheckCanUnlockNewOwnedEffect(int heroType, int oldLevel, int newLevel)
    {
        if (HeroConfigData.IsHeroUnlockedNewOwnedEffect(heroType, oldLevel, newLevel)) AnnounceNewEffects();
    }

    public void ReloadHeroOwnedEffects()
    {
        // The new list is filled apart and assigned at the end, so the field does not hold a
        // half-filled list.
        var effects = new List<EffectData>();
        foreach (var hero in Collection.HeroOwned.Values)
        {
            effects.AddRange(HeroConfigData.GetHeroOwnedEffect(hero.HeroType, hero.Level));
            // The pattern matches only if an ascension is active. A hero adds a single ascension
            // effect, that of the active one, beside the effects of its level.
            if (HeroConfigData.GetActiveAscension(hero.Level) is (true, var ascension)) effects.Add(ascension.effect);
        }
        _heroOwnedEffects = effects;
    }

    void AnnounceNewEffects()
    {
        // Rebuilt before the message, so that subscribers who ask for the effects get the new
        // list.
        ReloadHeroOwnedEffects();
        this.Pub(MessageId.hero_owned_effect_unlock);
    }

    // --- Choosing, earning and buying ---

    public ResultCode OnEquipHero(int heroType)
    {
        if (!IsHeroOwned(heroType)) return LogicCode.HERO_NOT_OWNED;
        // Choosing the hero in use again ends here, without a save or a message.
        if (IsHeroEquipped(heroType)) return LogicCode.HERO_IS_EQUIPPED;
        Collection.SetHeroUsing(heroType);
        SavePlayerCollection();
        this.Pub(MessageId.hero_change, heroType);
        return LogicCode.SUCCESS;
    }

    public void OnEarnNewHero(int heroType)
    {
        if (!HeroConfigData.heroDetailConfigMap.Keys.Knows(heroType))
        {
            LogHelper.LogError($"There is no hero {heroType}, so none was added.");
            return;
        }
        // False for a hero that is owned already, whose level and experience then stay as they
        // are. The event and the message below are for new heroes only.
        bool isNew = Collection.OnEarnNewHero(heroType);
        SavePlayerCollection();
        if (!isNew) return;
        // The starting level of a new hero counts in GetTotalMasteryPoint too; here it is reported
        // as one point.
        MasteryPointEarned?.Invoke(1);
        this.Pub(MessageId.on_earn_hero, heroType);
    }

    public ResultCode CanBuyHero(int heroId)
    {
        if (!GetHeroUnlockCondition(heroId, out var condition)) return LogicCode.HERO_UNLOCK_CONDITION_NOT_HAVE_DATA;
        // A number used as a switch: zero or less means that the hero is not for sale.
        if (condition.canBuy <= 0) return LogicCode.HERO_CAN_NOT_BUY;
        // This code's text, "Already walking with you", fits any owned hero.
        if (IsHeroOwned(heroId)) return LogicCode.HERO_IS_EQUIPPED;
        // Checked last, so a missing price is reported only for a hero that could otherwise be
        // bought.
        return condition.Price.Check();
    }

    public ResultCode BuyHero(int heroId)
    {
        var result = CanBuyHero(heroId);
        if (!result.IsSuccess) return result;
        // Indexing cannot miss, because CanBuyHero succeeds only if the map has a row for this
        // hero.
        HeroConfigData.heroUnlockConditionMap[heroId].Price.Pay(SpendSource.buy_hero, Text(heroId));
        OnEarnNewHero(heroId);
        return result;
    }

    public bool IsGetPreviewHeroGift(int heroId) => Collection.PreviewHeroGiftIds.Contains(heroId);

    /// <summary>Gives the reward for the first look at a hero, without checking <see cref="IsGetPreviewHeroGift"/>.</summary>
    public void GetPreviewHeroGift(int heroId)
    {
        // The list takes duplicates and the gift is given on each call, so callers have to ask
        // IsGetPreviewHeroGift first.
        Collection.PreviewHeroGiftIds.Add(heroId);
        var gift = new ResourceItem(ResourceType.money, (int)MoneyType.gem, HeroConfigData.previewGiftGems);
        ResourceService.Add(gift, EarnSource.preview_hero, Text(gift.ResourceId), ResourceFromType.normal);
        SavePlayerCollection();
        UIService.ShowReward(gift);
    }

    // --- Experience shards for advertisements ---

    public DailyFilms ShardFilms { get; }

    public int GetExpShardReward() => HeroConfigData.heroAdConfigCsv.expShardAdRewards;

    /// <param name="callback">Called after the shards have been added.</param>
    public void HandleOnWatchAd(Action callback) => ShardFilms.Watch(() =>
    {
        Wallet.AddMoney(MoneyType.exp_shard, GetExpShardReward());
        callback();
    });

    /// <summary>
    /// Resets the count that the collection also offers as IFilmCount.Watched.
    /// </summary>
    protected override void OnNewDay() => Collection.NumberOfWatchAds = 0;

    // --- The badge ---

    /// <summary>Whether the player has an experience shard and a hero who can use it.</summary>
    public bool GetNoti() =>
        Wallet.GetMoney(MoneyType.exp_shard).GetValueInInteger() > 0 && Collection.HeroOwned.Values.Any(CanEnhanceHero);

    /// <summary>Returns the hero in use, or the one whom the badge means if the hero in use is at the highest level.</summary>
    public int GetHeroToShow() => GetHeroLevel(GetHeroUsing()) >= HeroConstant.HERO_LEVEL_MAX && GetNoti()
        ? Collection.HeroOwned.Values.First(CanEnhanceHero).HeroType : GetHeroUsing();

    /// <summary>
    /// Ids are written in the invariant culture, so the texts for payments and analytics do not
    /// vary with the device's language.
    /// </summary>
    static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);
}
