using Ads;

namespace Miner;

/// <summary>How the next cart comes up: not today, for nothing, or for a film.</summary>
public enum PlayMineType { None, Free, Ad }

/// <summary>
/// The mine. Some carts a day bring up crystals and let it grow; for crystals the moles sell goods, which change each day, and light lamps
/// for those who want to come up to the player.
/// </summary>
public sealed partial class MinerService : DailyServiceBase<PlayerMinerCollection>, IUpdateRealTime
{
    readonly MinerConfigData _config = Singleton.Of<LoadResourceService>().LoadCsv<MinerConfigData>();
    readonly DailyFilms _films;

    public MinerService()
    {
        CreateOrLoadPlayerCollection();
        _films = new DailyFilms(AdPlacementType.@default, _config.AdPlays, () => Collection, SavePlayerCollection);
        _filmsOfRuns = new DailyFilms(AdPlacementType.mine, _config.AdPlays, () => Collection, SavePlayerCollection);
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
        CheckRecruiting();
        CheckRecruitHeroDone();
    }

    public bool IsPurchasesSpecialPack => Collection.IsPurchasedSpecialPack;

    protected override void OnNewDay() => Collection.OnNewDay();

    protected override void KeepDates(StoredDates dates)
    {
        foreach (var hero in Collection.HeroRecruits.Values)
            if (_config.GetHeroRecruitData(hero.HeroType) is { } row)
                hero.HeroRecruitTimeFinish = dates.Ends(hero.HeroRecruitTimeFinish, TimeSpan.FromSeconds(row.Seconds));
    }

    // --- Carts ---

    public int MineLevel => Collection.MineLevel;
    public int MineLevelExp => Collection.MineLevelExp;

    /// <summary>For the next level; nothing at the highest.</summary>
    public int? ExpRequireNextLevel => _config.GetExpRequire(MineLevel + 1);

    public PlayMineType GetPlayMineType() =>
        FreeCarts > 0 ? PlayMineType.Free : _films.CanWatch ? PlayMineType.Ad : PlayMineType.None;

    /// <summary>Carts of this day that are still below, those for a film once no others are.</summary>
    public int GetCartsLeft() => FreeCarts > 0 ? FreeCarts : _films.Left;

    int FreeCarts => _config.Plays + (IsPurchasesSpecialPack ? _config.Charter.Plays : 0) - Collection.TimePlayFree
        + (Collection.IsUseFreeTicket ? 1 : 0);

    void UseFreePlay()
    {
        if (Collection.IsUseFreeTicket) Collection.IsUseFreeTicket = false;
        else Collection.TimePlayFree++;
    }

    int CrystalsInCart => (int)(_config.Crystals.Whole(MineLevel) * (IsPurchasesSpecialPack ? _config.Charter.Crystals : 1));

    /// <summary>Crystals in the next cart. What the player has dug up himself comes first.</summary>
    public int GetMineIdleReward() => Math.Max(Collection.IdleRewardsQuantity, CrystalsInCart);

    /// <summary>Brings up a cart, if there is one, once its film has been watched.</summary>
    /// <param name="show">Called when it has paid.</param>
    public void ClaimIdleReward(Action show)
    {
        if (GetPlayMineType() == PlayMineType.Free)
        {
            UseFreePlay();
            BringUp();
        }
        else _films.Watch(BringUp);

        void BringUp()
        {
            Pay(TakeUp(CrystalsInCart));
            show();
        }
    }

    /// <summary>What the next play brings up: these crystals, or those that wait below, if they are more.</summary>
    int TakeUp(int crystals)
    {
        if (Collection.IdleRewardsQuantity >= crystals) (crystals, Collection.IdleRewardsQuantity) = (Collection.IdleRewardsQuantity, 0);
        return crystals;
    }

    void Pay(int quantity)
    {
        var crystals = new ResourceItem(ResourceType.money, (int)MoneyType.crystal, quantity);
        AddMineExp(1);
        ResourceService.Add(crystals, EarnSource.idle_reward_mine, $"{crystals.ResourceId}", ResourceFromType.normal);
    }

    /// <summary>At the highest level there is none to gain.</summary>
    public void AddMineExp(int quantity)
    {
        if (ExpRequireNextLevel != null)
        {
            var (level, left) = Levels.Climb(MineLevel, (long)MineLevelExp + quantity, next => _config.GetExpRequire(next));
            (Collection.MineLevel, Collection.MineLevelExp) = (level, (int)left);
        }
        SavePlayerCollection();
    }

    // --- Who is on the way ---

    public IReadOnlyList<MinerHeroRecruitCsv> Recruits => _config.Recruit;

    /// <summary>How far somebody has come. Of those who have not set out yet nothing is stored.</summary>
    public PlayerMinerHeroRecruit GetPlayerHeroRecruit(int heroId) =>
        Collection.HeroRecruits.GetValueOrDefault(heroId) ?? new PlayerMinerHeroRecruit { HeroType = heroId };

    /// <summary>Came up here, or was met elsewhere before.</summary>
    public static bool HasJoined(int heroId) => PlayerService.HeroService.IsHeroOwned(heroId);

    public MinerHeroRecruitState GetStateOf(MinerHeroRecruitCsv row) =>
        HasJoined(row.Hero) ? MinerHeroRecruitState.done : GetPlayerHeroRecruit(row.Hero).HeroRecruitState;

    /// <summary>Who matters most: whoever walks, then whoever waits to be welcomed, then the first of those still below.</summary>
    public MinerHeroRecruitCsv GetRecruitInFront() => Recruits.MinBy(row => GetStateOf(row) switch
    {
        MinerHeroRecruitState.recruiting => 0,
        MinerHeroRecruitState.done_not_claim => 1,
        MinerHeroRecruitState.available_to_recruit => 2,
        _ => 3,
    })!;

    /// <summary>Has come all the way up and waits to be welcomed.</summary>
    public MinerHeroRecruitCsv? GetRecruitAtTheTop() =>
        Recruits.FirstOrDefault(row => GetStateOf(row) == MinerHeroRecruitState.done_not_claim);

    /// <summary>Only one walks at a time.</summary>
    public MinerHeroRecruitCsv? GetRecruitOnTheWay() =>
        Recruits.FirstOrDefault(row => GetStateOf(row) == MinerHeroRecruitState.recruiting);

    /// <summary>Lamps on the whole way.</summary>
    public int RecruitRequire(MinerHeroRecruitCsv row) =>
        IsPurchasesSpecialPack ? (int)MathF.Round(_config.Charter.RecruitFactor * row.Cycles) : row.Cycles;

    public static Price PriceOf(MinerHeroRecruitCsv row) => new(MoneyType.crystal, row.Cost);

    /// <summary>Lights the next lamp for somebody, who then goes there.</summary>
    public ResultCode OnRecruitHero(int heroId)
    {
        if (_config.GetHeroRecruitData(heroId) is not { } row) return LogicCode.MINER_HERO_RECRUIT_NOT_HAVE_DATA;
        CheckRecruiting();
        if (GetRecruitOnTheWay() != null) return LogicCode.MINER_HAVE_HERO_RECRUITING;
        var hero = GetPlayerHeroRecruit(heroId);
        if (PriceOf(row).Check() is { IsSuccess: false } tooDear) return tooDear;
        if (hero.HeroRecruitState != MinerHeroRecruitState.available_to_recruit || HasJoined(heroId))
            return LogicCode.MINER_HERO_CAN_NOT_RECRUIT;
        Collection.HeroRecruits[heroId] = hero;
        hero.HeroRecruitState = MinerHeroRecruitState.recruiting;
        hero.HeroRecruitTimeFinish = TimeService.CurrentTime.AddSeconds(row.Seconds);
        SavePlayerCollection();
        return PriceOf(row).Pay(SpendSource.market_hero, $"{heroId}");
    }

    public void UpdateRealTime(float deltaTime) => CheckRecruiting();

    /// <summary>Whoever had the time to get to the next lamp is there.</summary>
    public void CheckRecruiting()
    {
        if (GetRecruitOnTheWay() is not { } row) return;
        var hero = GetPlayerHeroRecruit(row.Hero);
        if (hero.TimeLeft > TimeSpan.Zero) return;
        hero.HeroRecruitNumber++;
        hero.HeroRecruitState = hero.HeroRecruitNumber >= RecruitRequire(row)
            ? MinerHeroRecruitState.done_not_claim : MinerHeroRecruitState.available_to_recruit;
        SavePlayerCollection();
    }

    /// <summary>There may be fewer lamps than before.</summary>
    void CheckRecruitHeroDone()
    {
        foreach (var row in _config.Recruit)
        {
            var hero = GetPlayerHeroRecruit(row.Hero);
            if (hero.HeroRecruitState > MinerHeroRecruitState.recruiting || hero.HeroRecruitNumber < RecruitRequire(row)) continue;
            hero.HeroRecruitState = MinerHeroRecruitState.done_not_claim;
            SavePlayerCollection();
        }
    }

    public ResultCode OnClaimRecruitHero(int heroId)
    {
        var hero = GetPlayerHeroRecruit(heroId);
        if (hero.HeroRecruitState != MinerHeroRecruitState.done_not_claim) return LogicCode.MINER_HERO_CAN_NOT_CLAIM_YET;
        hero.HeroRecruitState = MinerHeroRecruitState.done;
        SavePlayerCollection();
        ResourceService.Add(new ResourceItem(ResourceType.hero, heroId, 1), EarnSource.market_hero, "", ResourceFromType.normal);
        return LogicCode.SUCCESS;
    }

    // --- The market ---

    /// <summary>The goods of this day, laid out when somebody first looks at them.</summary>
    public IReadOnlyList<PlayerMinerMarketItem> GetMarketItems()
    {
        if (Collection.MarketItems.Count == 0) LayOutGoods();
        return Collection.MarketItems;
    }

    void LayOutGoods()
    {
        Collection.MarketItems = [.. _config.GetNewMarketItemData().Select((row, slot) =>
            new PlayerMinerMarketItem { ItemSlot = slot, ItemSelling = row.GetReward(), IsSold = false, Cost = row.Cost })];
        SavePlayerCollection();
    }

    public ResultCode OnMarketItemPurchase(int itemSlot)
    {
        if (Collection.MarketItems.Find(item => item.ItemSlot == itemSlot) is not { } offer) return LogicCode.MINER_MARKET_ITEM_NOT_HAVE;
        if (offer.IsSold) return LogicCode.MINER_MARKET_ITEM_ALREADY_SOLD;
        var paid = offer.Price.Pay(SpendSource.market_item, null);
        if (!paid.IsSuccess) return paid;
        offer.IsSold = true;
        SavePlayerCollection();
        ResourceService.AddAll([offer.ItemSelling], EarnSource.market_item, null, ResourceFromType.normal);
        return paid;
    }

    public bool CanRefreshMarketItem => CheckRefreshMarketItem() == LogicCode.SUCCESS;

    int CheckRefreshMarketItem() => !IsPurchasesSpecialPack ? LogicCode.MINER_MARKET_ITEM_PACK_IS_NOT_PURCHASED_YET
        : Collection.MarketItemRefreshNumber >= _config.Charter.Refresh ? LogicCode.MINER_MARKET_ITEM_REFRESH_IS_MAX_NUMBER
        : LogicCode.SUCCESS;

    /// <summary>The moles lay out other goods.</summary>
    public ResultCode OnMarketItemRefresh()
    {
        int code = CheckRefreshMarketItem();
        if (code != LogicCode.SUCCESS) return code;
        Collection.MarketItemRefreshNumber++;
        LayOutGoods();
        return code;
    }

    // --- The charter ---

    /// <summary>To be called once the charter is paid.</summary>
    public void OnPurchaseSpecialPack()
    {
        Collection.IsPurchasedSpecialPack = true;
        SavePlayerCollection();
        CheckRecruitHeroDone();
        this.Pub(MessageId.on_mine_purchase_special_pack);
    }
}
