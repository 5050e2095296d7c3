using Ads;
using Collectibles;
using Tutorial;

namespace Gacha;

/// <summary>Published after each summon, with its number of items.</summary>
public readonly record struct GachaMessage(GachaType gachaType, int numberOfGacha);

/// <summary>A summoned item.</summary>
/// <param name="IsNew">Whether the player had none before. Of several equal items in a summon, only the first is new.</param>
public sealed record GachaResourceData(ResourceItem ResourceItem, bool IsNew)
{
    public RarityEnum Rarity { get; } = RarityService.GetRarity(ResourceItem.ResourceType, ResourceItem.ResourceId);
}

/// <param name="Drawn">The summoned items, which the player already has.</param>
public sealed record GachaResultCode(int LogicCode, List<GachaResourceData> Drawn) : ResultCode(LogicCode);

/// <summary>
/// Summons of gear, skills and pets, for gems or advertisements. The more items a lantern has given, the higher are its level and the chance of rare
/// items.
/// </summary>
public sealed class GachaService : DailyServiceBase<PlayerGachaCollection>
{
    /// <summary>Largest number of items that an advertisement brings.</summary>
    public const int MAX_GACHA_AD_LEVEL = 35;
    const string GACHA_11 = "gacha_11", GACHA_35 = "gacha_35", GACHA_ADS = "gacha_ads";
    static readonly TimeSpan s_adWait = TimeSpan.FromMinutes(10);
    static readonly RarityEnum[] s_rarities = [.. Enum.GetValues<RarityEnum>().Where(rarity => rarity != RarityEnum.none)];

    readonly Dictionary<GachaType, Dictionary<RarityEnum, ResourceItem[]>> _pools = [];
    readonly Dictionary<GachaType, DailyFilms> _films;

    public GachaService()
    {
        CreateOrLoadPlayerCollection();
        _films = GachaKind.All.ToDictionary(kind => kind.Type, kind =>
            new DailyFilms(kind.Ad, GachaConfigData.AdsPerDay, () => FindOrAdd(kind.Type), SavePlayerCollection) { Wait = s_adWait });
    }

    /// <summary>Whether a summon is being shown. Meanwhile <see cref="SheetSummon"/> begins no other.</summary>
    public bool IsShowReward { get; set; }

    public GachaConfigData GachaConfigData { get; } = Singleton.Of<LoadResourceService>().LoadCsv<GachaConfigData>();

    // --- Levels ---

    public PlayerGacha GetPlayerGacha(GachaType type) =>
        Collection.GachaMap.GetValueOrDefault(type) ?? new PlayerGacha { GachaType = type };

    public int GetNumberOfGacha(GachaType type) => GetPlayerGacha(type).NumberOfGacha;

    /// <summary>Level of a lantern that has given this number of items.</summary>
    /// <param name="beyond">Number of these items that count towards the next level.</param>
    public int GetLevelGacha(int numberOfGacha, out int beyond)
    {
        int[] steps = GachaConfigData.LevelStep;
        var (level, left) = Levels.Climb(1, numberOfGacha, next => next <= steps.Length ? steps[next - 1] : null);
        beyond = (int)left;
        return level;
    }

    public int GetLevelGacha(GachaType type) => GetLevelGacha(GetNumberOfGacha(type), out _);

    /// <summary>Number of items from this level to the next. For the highest level, the number that led to it.</summary>
    public int GetGachaLevelUpRequire(int level) => GachaConfigData.LevelStep[Math.Clamp(level, 0, GachaConfigData.MaxLevel - 1)];

    public bool IsMaxLevel(int level) => level >= GachaConfigData.MaxLevel;

    /// <summary>Highest level of all lanterns.</summary>
    public int GetMaxLevelGacha() => Collection.GachaMap.Values.Select(gacha => gacha.Level).DefaultIfEmpty(1).Max();

    // --- Chance ---

    /// <param name="rates">Weights of the rarities, from common on.</param>
    public static RarityEnum GetRarityGacha(float[] rates) => Chance.Pick(s_rarities, rarity => rates[(int)rarity]);

    /// <summary>Draws an item of this rarity, or of the lantern's highest if it has none.</summary>
    public ResourceItem Pick(GachaKind kind, RarityEnum rarity)
    {
        if (!_pools.TryGetValue(kind.Type, out var pool)) _pools[kind.Type] = pool = kind.ReadPool();
        return Chance.Pick(pool.GetValueOrDefault(rarity) ?? pool[pool.Keys.Max()]).Clone();
    }

    // --- Summons ---

    /// <summary>The unlocked lantern that has given the fewest items, if the player can pay for a large summon.</summary>
    public GachaKind? NextAffordable => GachaConfigData.Premium.Price.CanPay
        ? GachaKind.Offered.Where(kind => kind.IsOpen).MinBy(kind => GetNumberOfGacha(kind.Type)) : null;

    /// <summary>The unlocked lantern that the main quest or a lesson asks for.</summary>
    public static GachaKind? RequestedLantern
    {
        get
        {
            string? lesson = PlayerService.TutorialService.CurrentStep is { Type: TutorialType.summon, Target: var name } ? name : null;
            var task = PlayerService.QuestService.GetCurrentMainQuest().BaseQuest?.QuestData;
            var open = GachaKind.Offered.Where(kind => kind.IsOpen);
            return open.FirstOrDefault(kind => task is { IsSummon: true } && kind.Task == task?.questTarget)
                ?? open.FirstOrDefault(kind => $"{kind.Type}" == lesson);
        }
    }

    public GachaResultCode GachaNormal(GachaKind kind) => Buy(kind, GachaConfigData.Normal, GACHA_11);

    public GachaResultCode GachaPremium(GachaKind kind) => Buy(kind, GachaConfigData.Premium, GACHA_35);

    GachaResultCode Buy(GachaKind kind, GachaConfigData.Size size, string sourceId)
    {
        var paid = size.Price.Pay(kind.Spend, sourceId);
        var drawn = paid.IsSuccess ? Gacha(kind, size.Items, sourceId, ResourceFromType.normal) : [];
        return new GachaResultCode(paid.LogicCode, drawn) { Missing = paid.Missing };
    }

    public void WatchAd(GachaKind kind, Action<List<GachaResourceData>> show) => FilmsOf(kind.Type).Watch(() => show(GachaByAds(kind)));

    /// <summary>Makes the summon that a watched advertisement pays for.</summary>
    public List<GachaResourceData> GachaByAds(GachaKind kind)
    {
        int items = GetNumberOfGachaAd(kind.Type);
        var gacha = FindOrAdd(kind.Type);
        gacha.WatchAdLevel = Math.Min(gacha.WatchAdLevel + 1, MAX_GACHA_AD_LEVEL);
        return Gacha(kind, items, GACHA_ADS, ResourceFromType.ads);
    }

    List<GachaResourceData> Gacha(GachaKind kind, int items, string sourceId, ResourceFromType fromType)
    {
        float[] rates = GachaConfigData.GetRates(GetLevelGacha(kind.Type));
        var rarities = new RarityEnum[items];
        for (int i = 0; i < items; i++) rarities[i] = GetRarityGacha(rates);
        this.Pub(MessageId.rate_us_summon_item_rarity, rarities);

        var seen = new HashSet<ResourceItem>();
        List<GachaResourceData> drawn = [.. rarities.Select(rarity => Pick(kind, rarity))
            .Select(item => new GachaResourceData(item, seen.Add(item) && !IsOwned(item)))];

        var gacha = FindOrAdd(kind.Type);
        gacha.NumberOfGacha += items;
        gacha.Level = GetLevelGacha(gacha.NumberOfGacha, out _);
        SavePlayerCollection();
        ResourceService.AddAll(drawn.ConvertAll(data => data.ResourceItem), kind.Earn, sourceId, fromType);
        Singleton.Of<PlayerSaveLoadService>().ForceSaveAll(ignoreIsCheating: false);
        this.Pub(MessageId.on_gacha_success, new GachaMessage(kind.Type, items));
        return drawn;
    }

    /// <summary>Saves the records that a summon changes. The first save takes longer than a frame, which would be seen during a summon.</summary>
    public void Rehearse()
    {
        SavePlayerCollection();
        foreach (var type in GachaKind.Offered.SelectMany(kind => kind.Things)) CollectibleWiring.KindOf(type).Save();
        Singleton.Of<PlayerSaveLoadService>().ForceSaveAll(ignoreIsCheating: false);
    }

    static bool IsOwned(ResourceItem item) => CollectibleWiring.KindOf(item.ResourceType).IsOwned(item.ResourceId);

    PlayerGacha FindOrAdd(GachaType type) => Collection.GachaMap[type] = GetPlayerGacha(type);

    // --- Advertisements ---

    /// <summary>Number of items that the next advertisement brings.</summary>
    public int GetNumberOfGachaAd(GachaType type) =>
        Math.Min(GetPlayerGacha(type).WatchAdLevel + GachaConfigData.AdItems, MAX_GACHA_AD_LEVEL);

    public DailyFilms FilmsOf(GachaType type) => _films[type];

    public TimeSpan GetNextDayRefreshTime() => TimeService.GetNextDayMidNightOfTime(Collection.TimeRefresh) - TimeService.CurrentTime;

    protected override void OnNewDay() => RefreshNumberOfWatchAds();

    protected override void KeepDates(StoredDates dates)
    {
        foreach (var gacha in Collection.GachaMap.Values) gacha.NextTimeWatchAd = dates.EndOfWait(gacha.NextTimeWatchAd, s_adWait);
    }

    public void RefreshNumberOfWatchAds()
    {
        foreach (var gacha in Collection.GachaMap.Values) (gacha.NumberOfWatchAd, gacha.NextTimeWatchAd) = (0, default);
        SavePlayerCollection();
    }

    public ShowNotificationType GetShowNotificationType() =>
        GachaKind.Offered.Any(kind => kind.IsOpen && FilmsOf(kind.Type).CanWatch) ? ShowNotificationType.ad : ShowNotificationType.none;

    public void CheatLevelGacha(GachaType type, int level)
    {
        var gacha = FindOrAdd(type);
        (gacha.Level, gacha.NumberOfGacha) = (level, GachaConfigData.LevelStep.Take(level).Sum());
        SavePlayerCollection();
    }
}
