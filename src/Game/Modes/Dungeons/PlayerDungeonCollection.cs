using System.Text.Json.Serialization;
using Ads;

namespace Dungeons;

/// <summary>Names under which the cloud keeps the dungeons' data.</summary>
public static class DungeonTag
{
    public const string DUNGEON_MODE = "dungeon_mode";
    public const string LEVEL = "level";
    public const string WATCH_AD_NUMBER = "watch_ad_number";
    public const string TIME_REFRESH = "time_refresh";
    public const string DUNGEON_RING_DETAIL = "dungeon_ring_detail";
    public const string DUNGEON_RING_HERO_SELECTED = "dungeon_ring_hero_selected";
}

/// <summary>How far the player is in one dungeon.</summary>
public sealed class PlayerDungeon : IComparable
{
    [CloudField(DungeonTag.DUNGEON_MODE), CloudKey]
    public GameplayMode DungeonMode { get; set; }

    /// <summary>Highest open level; in the trait dungeon, the highest reached.</summary>
    [CloudField(DungeonTag.LEVEL)]
    public int Level { get; set; } = DungeonConstant.DEFAULT_LEVEL;

    /// <summary>Number of advertisements used up today, for keys or sweeps.</summary>
    [CloudField(DungeonTag.WATCH_AD_NUMBER)]
    public int WatchAdNumber { get; set; }

    /// <summary>If a cloud document has two records of a dungeon, the one with the higher level counts.</summary>
    public int CompareTo(object? other) => Level.CompareTo((other as PlayerDungeon)?.Level);
}

/// <summary>The player's dungeons. Each gets a record with its first victory, or its first key from an advertisement.</summary>
public sealed class PlayerDungeonCollection : BasePlayerComponent, IDailyRecord
{
    /// <summary>Day on which the keys were last refilled.</summary>
    [CloudField(DungeonTag.TIME_REFRESH)]
    public DateTime TimeRefresh { get; set; }

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }

    [CloudField(DungeonTag.DUNGEON_MODE)]
    public Dictionary<GameplayMode, PlayerDungeon> DungeonModes { get; set; } = [];

    /// <summary>The current run at the forge.</summary>
    [CloudField(DungeonTag.DUNGEON_RING_DETAIL)]
    public PlayerDungeonRing? DungeonRingDetail { get; set; }

    /// <summary>Ids of the heroes last chosen to improve a ring at the forge.</summary>
    [CloudField(DungeonTag.DUNGEON_RING_HERO_SELECTED)]
    public List<int> HeroSelectedIds { get; set; } = [];

    protected override void Mend()
    {
        DungeonRingDetail?.Mend(Singleton.Of<LoadResourceService>().LoadCsv<DungeonRingConfigData>());
        foreach (var dungeon in DungeonModes.Values) dungeon.Level = Math.Max(dungeon.Level, DungeonConstant.DEFAULT_LEVEL);
    }

    public int GetDungeonLevel(GameplayMode mode) => DungeonModes.GetValueOrDefault(mode)?.Level ?? DungeonConstant.DEFAULT_LEVEL;

    public int GetDungeonWatchAdNumber(GameplayMode mode) => DungeonModes.GetValueOrDefault(mode)?.WatchAdNumber ?? 0;

    /// <returns>Whether the victory opened the next level.</returns>
    public bool OnDungeonWin(GameplayMode mode, int level)
    {
        var dungeon = GetOrAdd(mode);
        if (level != dungeon.Level) return false;
        dungeon.Level++;
        return true;
    }

    /// <summary>Whether the trait dungeon was played, or an advertisement has brought a key for it.</summary>
    [JsonIgnore]
    public bool IsPlayedTraitDungeon => DungeonModes.ContainsKey(GameplayMode.trait_dungeon);

    public void OnDungeonTraitWin(int levelReach)
    {
        var tale = GetOrAdd(GameplayMode.trait_dungeon);
        tale.Level = Math.Max(tale.Level, levelReach);
    }

    public IFilmCount GetFilmCount(GameplayMode mode) => new FilmCount(this, mode);

    sealed record FilmCount(PlayerDungeonCollection Dungeons, GameplayMode Mode) : IFilmCount
    {
        public int Watched { get => Dungeons.GetDungeonWatchAdNumber(Mode); set => Dungeons.GetOrAdd(Mode).WatchAdNumber = value; }
    }

    PlayerDungeon GetOrAdd(GameplayMode mode) =>
        DungeonModes.TryGetValue(mode, out var dungeon) ? dungeon : DungeonModes[mode] = new PlayerDungeon { DungeonMode = mode };
}
