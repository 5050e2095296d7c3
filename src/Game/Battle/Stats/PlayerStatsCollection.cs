/*
 * Keeps the trained level of each stat as saved data, where a stat without an entry reads as level
 * 1.
 */
namespace Player;

/// <summary>The training level of one stat; 1 is untrained.</summary>
public sealed class PlayerStat
{
    [CloudField("stat_type"), CloudKey]
    public StatType StatType { get; set; }

    [CloudField("level")]
    public int Level { get; set; }
}

/// <summary>Levels of the stats that the player has trained with gold.</summary>
public sealed class PlayerStatsCollection : BasePlayerComponent
{
    [CloudField("stats_level")]
    public Dictionary<StatType, PlayerStat> StatLevels { get; set; } = [];

    protected override void Mend()
    {
        // Raises a stored level of 0 or less to 1.
        foreach (var stat in StatLevels.Values) stat.Level = Math.Max(1, stat.Level);
    }

    public int GetStatLevel(StatType statType) => StatLevels.TryGetValue(statType, out var stat) ? stat.Level : 1;

    /// <summary>
    /// An untrained stat counts from 1, so adding 2 stores level 3.
    /// </summary>
    public void AddStatLevel(StatType statType, int levelAdd) => CheatStatLevel(statType, GetStatLevel(statType) + levelAdd);

    /// <summary>
    /// Replaces the entry without a range check; PlayerStatsService limits the level on reading.
    /// </summary>
    public void CheatStatLevel(StatType statType, int level) =>
        StatLevels[statType] = new PlayerStat { StatType = statType, Level = level };
}
