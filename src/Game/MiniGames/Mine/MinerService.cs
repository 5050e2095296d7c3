using Ads;

namespace Miner;

/// <summary>How the player gets the next play, which pays the crystals of a cart or of a whole area.</summary>
public enum PlayMineType { None, Free, Ad }

/// <summary>The mine. Its carts bring up crystals, which pay for the moles' goods and for lamps that lead new heroes up to the player.</summary>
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

    /// <summary>Whether the player has the charter.</summary>
    public bool IsPurchasesSpecialPack => Collection.IsPurchasedSpecialPack;

    protected override void OnNewDay() => Collection.OnNewDay();

    protected override void KeepDates(StoredDates dates)
    {
        foreach (var hero in Collection.HeroRecruits.Values)
            if (_config.GetHeroRecruitData(hero.HeroType) is { } row)
                hero.HeroRecruitTimeFinish = dates.EndOfWait(hero.HeroRecruitTimeFinish, TimeSpan.FromSeconds(row.Seconds));
    }

    // --- Carts ---

    public int MineLevel => Collection.MineLevel;
    public int MineLevelExp => Collection.MineLevelExp;

    /// <summary>Experience from the mine's current level to the next; null at the highest.</summary>
    public int? ExpRequireNextLevel => _config.GetExpRequire(MineLevel + 1);

    public PlayMineType GetPlayMineType() =>
        FreeCarts > 0 ? PlayMineType.Free : _films.CanWatch ? PlayMineType.Ad : PlayMineType.None;

    /// <summary>Carts left today: the free ones, or else those for an advertisement.</summary>
    public int GetCartsLeft() => FreeCarts > 0 ? FreeCarts : _films.Left;

    int FreeCarts => _config.Plays + (IsPurchasesSpecialPack ? _config.Charter.Plays : 0) - Collection.TimePlayFree
        + (Collection.IsUseFreeTicket ? 1 : 0);

    void UseFreePlay()
    {
        if (Collection.IsUseFreeTicket) Collection.IsUseFreeTicket = false;
        else Collection.TimePlayFree++;
    }

    int CrystalsInCart => (int)(_config.Crystals.Whole(MineLevel) * (IsPurchasesSpecialPack ? _config.Charter.Crystals : 1));

    /// <summary>Crystals that the next cart would pay.</summary>
    public int GetMineIdleReward() => Math.Max(Collection.IdleRewardsQuantity, CrystalsInCart);

    /// <summary>Brings up a cart, after an advertisement if no free one is left.</summary>
    /// <param name="show">Called when the crystals are paid.</param>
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
            Pay(TakeWaitingCrystals(CrystalsInCart));
            show();
        }
    }

    /// <summary>Takes the larger amount: these crystals, or the unpaid ones of earlier runs.</summary>
    int TakeWaitingCrystals(int crystals)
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

    public void AddMineExp(int quantity)
    {
        if (ExpRequireNextLevel != null)
        {
            var (level, left) = Levels.Climb(MineLevel, (long)MineLevelExp + quantity, next => _config.GetExpRequire(next));
            (Collection.MineLevel, Collection.MineLevelExp) = (level, (int)left);
        }
        SavePlayerCollection();
    }

    // --- Heroes on the way up ---

    public IReadOnlyList<MinerHeroRecruitCsv> Recruits => _config.Recruit;

    /// <summary>How far a hero has come. Nothing is stored for heroes who have not set out yet.</summary>
    public PlayerMinerHeroRecruit GetPlayerHeroRecruit(int heroId) =>
        Collection.HeroRecruits.GetValueOrDefault(heroId) ?? new PlayerMinerHeroRecruit { HeroType = heroId };

    /// <summary>Whether the player owns the hero, from the mine or elsewhere.</summary>
    public static bool HasJoined(int heroId) => PlayerService.HeroService.IsHeroOwned(heroId);

    public MinerHeroRecruitState GetStateOf(MinerHeroRecruitCsv row) =>
        HasJoined(row.Hero) ? MinerHeroRecruitState.done : GetPlayerHeroRecruit(row.Hero).HeroRecruitState;

    /// <summary>The hero to show first.</summary>
    public MinerHeroRecruitCsv GetRecruitInFront() => Recruits.MinBy(row => GetStateOf(row) switch
    {
        MinerHeroRecruitState.recruiting => 0,
        MinerHeroRecruitState.done_not_claim => 1,
        MinerHeroRecruitState.available_to_recruit => 2,
        _ => 3,
    })!;

    /// <summary>The hero who has come all the way up and waits to be welcomed.</summary>
    public MinerHeroRecruitCsv? GetRecruitAtTheTop() =>
        Recruits.FirstOrDefault(row => GetStateOf(row) == MinerHeroRecruitState.done_not_claim);

    /// <summary>The hero who is walking to the next lamp. Only one walks at a time.</summary>
    public MinerHeroRecruitCsv? GetRecruitOnTheWay() =>
        Recruits.FirstOrDefault(row => GetStateOf(row) == MinerHeroRecruitState.recruiting);

    /// <summary>Number of lamps on a hero's whole way.</summary>
    public int RecruitRequire(MinerHeroRecruitCsv row) =>
        IsPurchasesSpecialPack ? (int)MathF.Round(_config.Charter.RecruitFactor * row.Cycles) : row.Cycles;

    public static Price PriceOf(MinerHeroRecruitCsv row) => new(MoneyType.crystal, row.Cost);

    /// <summary>Lights the next lamp for a hero, who then walks there.</summary>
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

    /// <summary>Lets the walking hero arrive if the time is over.</summary>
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

    /// <summary>Lets heroes arrive if the charter or new static data has shortened their way enough.</summary>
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

    /// <summary>Today's goods, picked on the first call of the day.</summary>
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

    /// <summary>Replaces today's goods, which needs the charter.</summary>
    public ResultCode OnMarketItemRefresh()
    {
        int code = CheckRefreshMarketItem();
        if (code != LogicCode.SUCCESS) return code;
        Collection.MarketItemRefreshNumber++;
        LayOutGoods();
        return code;
    }

    // --- The charter ---

    /// <summary>Called when the player has paid for the charter.</summary>
    public void OnPurchaseSpecialPack()
    {
        Collection.IsPurchasedSpecialPack = true;
        SavePlayerCollection();
        CheckRecruitHeroDone();
        this.Pub(MessageId.on_mine_purchase_special_pack);
    }
}
