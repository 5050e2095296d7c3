namespace Player;

/// <summary>One stat of an enemy type, for a common enemy and for a boss.</summary>
public readonly record struct EnemyStat(StatType statType, Unit normalStat, Unit bossStat)
{
    public Unit Of(bool isBoss) => isBoss ? bossStat : normalStat;
}

public sealed record EnemyStatsBaseData(string enemyType, float attackDistance, float moveSpeed, IReadOnlyList<EnemyStat> stats);

/// <summary>Amounts that each level adds to the stats.</summary>
public sealed record EnemyStatsEnhanceData(string enemyType, IReadOnlyList<EnemyStat> stats);

/// <summary>Stats of the enemy types. A type without a row uses the first row. Game modes set health and attack themselves.</summary>
public sealed class EnemyBaseStatData
{
    readonly OrderedDictionary<string, EnemyStatsBaseData> _base = [];
    readonly OrderedDictionary<string, EnemyStatsEnhanceData> _increments = [];

    readonly Dictionary<(string, bool, int), Stats> _stats = [];

    public EnemyBaseStatData() : this([], [])
    {
    }

    public EnemyBaseStatData(IEnumerable<EnemyStatsBaseData> rows, IEnumerable<EnemyStatsEnhanceData> increments)
    {
        foreach (var row in rows) _base.Add(row.enemyType, row);
        foreach (var row in increments) _increments.Add(row.enemyType, row);
    }

    public EnemyStatsBaseData GetEnemyBaseStats(string enemyType) => Find(_base, enemyType) ?? new EnemyStatsBaseData(enemyType, 0, 0, []);

    public EnemyStatsEnhanceData GetEnemyIncrementStats(string enemyType) =>
        Find(_increments, enemyType) ?? new EnemyStatsEnhanceData(enemyType, []);

    /// <summary>Callers must not change the stats: they are cached for the next enemy of the same kind.</summary>
    public Stats GetStats(string enemyType, bool isBoss, int level)
    {
        if (_stats.TryGetValue((enemyType, isBoss, level), out var stats)) return stats;
        _stats[(enemyType, isBoss, level)] = stats = new Stats();
        foreach (var stat in GetEnemyBaseStats(enemyType).stats) stats.ReplaceStat(stat.statType, Number(stat.Of(isBoss)));
        foreach (var stat in GetEnemyIncrementStats(enemyType).stats)
            stats.AddStat(stat.statType, Number(stat.Of(isBoss)) * (float)(level - 1));
        return stats;
    }

    static BigNumber Number(Unit digit) => new(digit.UnitType, digit.UnitValue);

    static T? Find<T>(OrderedDictionary<string, T> rows, string enemyType) where T : class =>
        rows.TryGetValue(enemyType, out var row) ? row : rows.Count > 0 ? rows.GetAt(0).Value : null;

    /// <summary>The member "enemyStats" of curves.json: one row that serves every type.</summary>
    public sealed record Numbers(
        float AttackDistance, float MoveSpeed, float Attack_speed, float Critical_damage,
        float Health, float Attack, float BossHealth, float BossAttack);

    public static EnemyBaseStatData Compute()
    {
        var numbers = Curves.Read<Numbers>("enemyStats");
        return new EnemyBaseStatData(
            [
                new EnemyStatsBaseData("401", numbers.AttackDistance, numbers.MoveSpeed,
                [
                    Row(StatType.attack_speed, numbers.Attack_speed, numbers.Attack_speed),
                    Row(StatType.critical_damage, numbers.Critical_damage, numbers.Critical_damage),
                    Row(StatType.health, numbers.Health, numbers.BossHealth),
                    Row(StatType.attack, numbers.Attack, numbers.BossAttack),
                ]),
            ],
            []);

        static EnemyStat Row(StatType type, float normal, float boss) => new(type, Unit.Normal(normal), Unit.Normal(boss));
    }
}
