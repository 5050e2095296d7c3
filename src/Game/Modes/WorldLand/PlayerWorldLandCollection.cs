/*
 * Holds the player's saved state for the lands: world level and experience, unlocked lands by id,
 * buffs and the current world quest. A land has an entry in Lands once it is unlocked, so a
 * missing entry means a locked land. The methods are bare lookups and writes that check no cost or
 * limit, so callers must decide beforehand whether a change is allowed. Mend pulls stored numbers
 * back into their ranges.
 */
namespace WorldLand;

/// <summary>A land that the player has unlocked.</summary>
public sealed class PlayerLand
{
    [CloudField("land_id"), CloudKey] public int LandId { get; set; }
    [CloudField("level")] public int Level { get; set; } = WorldLandConstant.LAND_LEVEL_DEFAULT;
    /// <summary>Id of the hero who works in this land.</summary>
    [CloudField("hero_binding")] public int HeroBinding { get; set; } = WorldLandConstant.HERO_BINDING_NONE;
    /// <summary>Gathered soul that is not collected yet.</summary>
    [CloudField("idle_soul")] public BigNumber IdleSoul { get; set; }

    public bool HasHero => HeroBinding != WorldLandConstant.HERO_BINDING_NONE;
}

/// <summary>Names of the lit lands' data in the cloud.</summary>
public static class WorldLandTag
{
    /// <summary>
    /// These strings are the keys of the stored fields below, so changing one separates the
    /// property from data saved under the old key.
    /// </summary>
    public const string NEW_DAY_TIME_REFRESH = "new_day_time_refresh";
    public const string WORLD_LEVEL = "world_level";
    public const string WORLD_EXP = "world_exp";
    public const string PACK_BUFF_BOUGHT = "pack_buff_bought";
    public const string LAST_TIME_UPDATE_IDLE_SOUL = "last_time_update_idle_soul";
    public const string LANDS = "lands";
    public const string WATCHED_AD_NUMBER = "watched_ad_number";
    public const string AD_BUFF_END_TIME = "ad_buff_end_time";
    public const string WORLD_QUEST = "world_quest";
}

/// <summary>The player's lands, and the level of the world.</summary>
public sealed class PlayerWorldLandCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField(WorldLandTag.NEW_DAY_TIME_REFRESH)] public DateTime NewDayTimeRefresh { get; set; }
    [CloudField(WorldLandTag.WORLD_LEVEL)] public int WorldLevel { get; set; } = WorldLandConstant.WORLD_LEVEL_DEFAULT;
    [CloudField(WorldLandTag.WORLD_EXP)] public long WorldExp { get; set; }
    [CloudField(WorldLandTag.PACK_BUFF_BOUGHT)] public bool PackBuffBought { get; set; }
    /// <summary>Time up to which the gathered soul has been counted.</summary>
    [CloudField(WorldLandTag.LAST_TIME_UPDATE_IDLE_SOUL)] public DateTime LastTimeUpdateIdleSoul { get; set; } = TimeService.CurrentTime;
    [CloudField(WorldLandTag.LANDS)] public Dictionary<int, PlayerLand> Lands { get; set; } = [];
    [CloudField(WorldLandTag.WATCHED_AD_NUMBER)] public int WatchedAdNumber { get; set; }
    [CloudField(WorldLandTag.AD_BUFF_END_TIME)] public DateTime AdBuffEndTime { get; set; } = TimeConstant.TimeBase;
    [CloudField(WorldLandTag.WORLD_QUEST)] public PlayerQuestBase WorldQuest { get; set; } = new() { QuestId = 1 };

    /// <summary>
    /// Day has no storage of its own: through IDailyRecord it reads and writes NewDayTimeRefresh.
    /// </summary>
    DateTime IDailyRecord.Day { get => NewDayTimeRefresh; set => NewDayTimeRefresh = value; }

    public PlayerLand? GetPlayerLand(int landId) => Lands.GetValueOrDefault(landId);

    public bool IsHaveLand(int landId) => Lands.ContainsKey(landId);

    /// <summary>
    /// Unlocking a land twice is harmless: TryAdd keeps the existing entry with its level, hero and
    /// soul.
    /// </summary>
    public void OnUnlockNewLand(int landId) => Lands.TryAdd(landId, new PlayerLand { LandId = landId });

    /// <summary>
    /// The land must be unlocked, or the indexer throws; the level cap is not checked here.
    /// </summary>
    public void OnEnhanceLand(int landId) => Lands[landId].Level++;

    /// <summary>
    /// Writes this land alone; a former land of the same hero keeps its binding until it is changed
    /// too.
    /// </summary>
    public void OnBindingHeroToLand(int heroId, int landId) => Lands[landId].HeroBinding = heroId;

    public void SetNewWorldQuest(int questId)
    {
        // Must come before the assignment, after which the old quest can no longer be reached from
        // here.
        WorldQuest.Detach();
        WorldQuest = new PlayerQuestBase { QuestId = questId };
    }

    protected override void Mend()
    {
        WorldLevel = Math.Max(WorldLandConstant.WORLD_LEVEL_DEFAULT, WorldLevel);
        WorldExp = Math.Max(0, WorldExp);
        WorldQuest.QuestId = Math.Max(1, WorldQuest.QuestId);
        WorldQuest.Mend();
        foreach (var land in Lands.Values)
        {
            // A level outside the range moves to the nearer limit, and one inside it stays.
            land.Level = Math.Clamp(land.Level, WorldLandConstant.LAND_LEVEL_DEFAULT, WorldLandConstant.LAND_LEVEL_MAX);
            land.IdleSoul = land.IdleSoul.Mend();
        }
    }
}
