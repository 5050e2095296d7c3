/*
 * Holds the stored state of the player's heroes: those owned, the one in use, the preview gifts
 * taken and the daily count of advertisements. Mend repairs this state against the configuration,
 * so that the hero in use is an owned one. Single heroes are handed out as copies, and their
 * levels and experience are meant to change through the methods here, which do not save, check
 * prices or cap levels.
 */
using Ads;

namespace Player;

public sealed class PlayerHero
{
    [CloudField(PlayerTag.HERO_TYPE), CloudKey]
    public int HeroType { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; }

    /// <summary>Experience towards the next level.</summary>
    [CloudField(PlayerTag.HERO_EXP_OWNED)]
    public int HeroExpOwned { get; set; }

    /// <summary>
    /// Experience is left at 0.
    /// </summary>
    internal static PlayerHero New(int heroType) => new() { HeroType = heroType, Level = HeroConstant.HERO_LEVEL_DEFAULT };

    /// <summary>
    /// A new property of the hero has to be copied here too, or it is missing from what
    /// GetPlayerHero returns.
    /// </summary>
    internal PlayerHero Clone() => new() { HeroType = HeroType, Level = Level, HeroExpOwned = HeroExpOwned };
}

/// <summary>The player's company.</summary>
public sealed class PlayerHeroCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    [CloudField(PlayerTag.HERO_USING)]
    public int HeroUsing { get; set; }

    [CloudField(PlayerTag.TIME_REFRESH)]
    public DateTime TimeRefresh { get; set; }

    /// <summary>
    /// Maps the daily record's day onto the stored refresh time, so there is only one value to
    /// keep.
    /// </summary>
    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }

    /// <summary>Advertisements watched today for experience shards.</summary>
    [CloudField(PlayerTag.NUMBER_OF_WATCH_AD)]
    public int NumberOfWatchAds { get; set; }

    int IFilmCount.Watched { get => NumberOfWatchAds; set => NumberOfWatchAds = value; }

    /// <summary>
    /// The key equals the HeroType of its value, as OnEarnNewHero adds them.
    /// </summary>
    [CloudField(PlayerTag.HERO_OWNED)]
    public Dictionary<int, PlayerHero> HeroOwned { get; set; } = [];

    /// <summary>Heroes whose preview was rewarded already.</summary>
    [CloudField(PlayerTag.PREVIEW_HERO_GIFT_ID)]
    public List<int> PreviewHeroGiftIds { get; set; } = [];

    protected override void Mend()
    {
        // Comes first, so that the steps below choose only among heroes that are left.
        HeroOwned.KeepKnown(Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>().heroDetailConfigMap.Keys);
        foreach (var hero in HeroOwned.Values) hero.Level = Math.Clamp(hero.Level, HeroConstant.HERO_LEVEL_DEFAULT, HeroConstant.HERO_LEVEL_MAX);
        // Falls back to the first owned hero, or to HERO_DEFAULT if none is owned. The next line
        // then adds that default hero; for a hero already owned it changes nothing.
        if (!IsHeroOwned(HeroUsing)) HeroUsing = HeroOwned.Keys.FirstOrDefault(HeroConstant.HERO_DEFAULT);
        OnEarnNewHero(HeroUsing);
    }

    public List<PlayerHero> GetAllHeroOwned() => [.. HeroOwned.Values];
    public int GetTotalHeroLevel() => HeroOwned.Values.Sum(hero => hero.Level);
    public int GetHeroUsing() => HeroUsing;
    public void SetHeroUsing(int heroType) => HeroUsing = heroType;

    /// <summary>
    /// Null if the hero in use is not owned. Changing the copy does not change the collection.
    /// </summary>
    public PlayerHero? GetPlayerHeroUsing() => HeroOwned.GetValueOrDefault(HeroUsing)?.Clone();

    /// <summary>A copy of the hero's data. A hero that is not owned has the data of a new one.</summary>
    public PlayerHero GetPlayerHero(int heroId) => HeroOwned.GetValueOrDefault(heroId)?.Clone() ?? PlayerHero.New(heroId);

    public bool IsHeroOwned(int heroId) => HeroOwned.ContainsKey(heroId);
    /// <summary>
    /// The default level is also that of a new hero, so only IsHeroOwned tells the two apart.
    /// </summary>
    public int GetHeroLevel(int heroId) => HeroOwned.GetValueOrDefault(heroId)?.Level ?? HeroConstant.HERO_LEVEL_DEFAULT;
    public int GetHeroExp(int heroId) => HeroOwned.GetValueOrDefault(heroId)?.HeroExpOwned ?? 0;

    /// <returns>False if the hero is owned already.</returns>
    public bool OnEarnNewHero(int heroType) => HeroOwned.TryAdd(heroType, PlayerHero.New(heroType));

    /// <summary>
    /// The level is given as a difference, the experience as the new total. A hero that is not
    /// owned is ignored.
    /// </summary>
    public void OnEnhanceHeroLevel(int heroType, int levelAdd, int heroExpOwnedNew)
    {
        if (!HeroOwned.TryGetValue(heroType, out var hero)) return;
        (hero.Level, hero.HeroExpOwned) = (hero.Level + levelAdd, heroExpOwnedNew);
    }

    public void CheatHeroLevel(int heroType, int level)
    {
        if (HeroOwned.TryGetValue(heroType, out var hero)) hero.Level = level;
    }
}
