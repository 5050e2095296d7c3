using System.Globalization;

namespace Campaign;

/// <summary>The enemies, the boss and the landscape of the ten stages of a region.</summary>
public sealed record CampaignSpawnConfigCsv(int startMap, int endMap, string background, string bossType, string[] enemies);

/// <summary>The enemies of one wave, or a boss.</summary>
public readonly record struct CampaignSpawnMessage(IReadOnlyList<string> enemies, int enemyNumber, BigNumber attackStat, BigNumber healthStat)
{
    public string GetEnemy() => enemies.Count == 0 ? "401" : Chance.Pick(enemies);
}

/// <summary>Computes the enemies, their strength and their gold for each stage, even past the last stage of the curves.</summary>
public sealed class CampaignConfigData : ICheckedTable
{
    const string
        Village = nameof(AudioClipName.bgm_normal_stage), Wood = "bgm_wood_stage", Wind = "bgm_wind_stage", Snow = "bgm_snow_stage";

    /// <summary>The music of each region, always different from the next region's.</summary>
    static readonly string[] s_music = [Village, Wood, Village, Wind, Wood, Village, Wind, Snow, Wood, Snow];

    readonly CampaignNumbers _numbers;
    CampaignSpawnConfigCsv? _row;

    public CampaignConfigData() : this(new CampaignNumbers()) { }

    public CampaignConfigData(CampaignNumbers numbers) => _numbers = numbers;

    /// <summary>Real seconds after a tip during which a defeat shows no other tip.</summary>
    public float TimeDelayShowLoseTip => _numbers.LoseTipAfter;

    public CampaignSpawnConfigCsv GetSpawnConfigData(int stage)
    {
        if (_row is { } row && row.startMap <= stage && stage <= row.endMap) return row;
        return _row = MakeRow(CampaignHelper.GetDifficulty(stage), CampaignHelper.GetMedium(stage));
    }

    /// <summary>Landscapes are numbered from the far end of the road, starting at 2.</summary>
    public static string GetBackground(int stage) => GameplayConstant.Map(12 - CampaignHelper.GetMedium(stage));

    public static string GetMusic(int stage) => s_music[CampaignHelper.GetMedium(stage) - 1];

    public CampaignSpawnMessage GetEnemySpawnMessage(int stage)
    {
        var (health, attack) = GetEnemyStat(stage);
        return new(GetSpawnConfigData(stage).enemies, GetEnemyNumber(stage), attack, health);
    }

    /// <summary>Strength of a common enemy, and the basis for most dungeons' foes.</summary>
    public (BigNumber Health, BigNumber Attack) GetEnemyStat(int stage) => (Health(stage), Amount(_numbers.Attack, stage));

    /// <summary>Strength of an ordinary boss, and the basis for the angry giant and the gold dungeon's foe.</summary>
    public (BigNumber Health, BigNumber Attack) GetBossStat(int stage) =>
        (Health(stage, _numbers.BossHealth), Amount(_numbers.Attack, stage, _numbers.BossAttack));

    /// <summary>The last boss of a land is stronger, so that the player has to prepare for it.</summary>
    public CampaignSpawnMessage GetBossSpawnMessage(int stage)
    {
        var (health, attack) = GetBossStat(stage);
        if (CampaignHelper.GetMini(stage) == CampaignConstant.LEVEL_MINI_MAX)
        {
            int order = CampaignHelper.GetOrder(stage);
            (health, attack) = (health * _numbers.LandBossHealth.At(order), attack * _numbers.LandBossAttack.At(order));
        }
        return new([GetSpawnConfigData(stage).bossType], 1, attack, health);
    }

    /// <summary>Number of enemies in one wave.</summary>
    public int GetEnemyNumber(int stage) => _numbers.Enemies.At(CampaignHelper.GetOrder(stage));

    /// <summary>Gold for one defeated enemy, without bonuses.</summary>
    public BigNumber GetEnemyGoldDrop(int stage) => Amount(_numbers.Gold, stage);

    /// <summary>The boss is worth as much as a whole wave.</summary>
    public BigNumber GetBossGoldDrop(int stage) => GetEnemyGoldDrop(stage) * GetEnemyNumber(stage);

    /// <summary>Gold for a minute of fighting, without bonuses.</summary>
    public BigNumber GetGoldPerMinute(int stage) => GetEnemyGoldDrop(stage) * _numbers.KillsPerMinute;

    public void Check(TableCheck check)
    {
        for (int order = 1; order <= _numbers.LastStage; order++)
        {
            int stage = CampaignHelper.GetStageAt(order);
            var row = GetSpawnConfigData(stage);
            var wave = GetEnemySpawnMessage(stage);
            check.Require(wave.enemyNumber > 0 && wave.healthStat.IsGreaterThanZero(), "campaign", $"stage {stage} needs enemies with health, or its waves never end");
            if (stage != row.startMap) continue;
            check.Require(Templates.Has(row.background), "campaign", $"there is no landscape '{row.background}'");
            foreach (string? enemy in row.enemies.Append(row.bossType))
                check.Require(Templates.Has(GameplayConstant.Enemy(enemy)), "campaign", $"there is no fighter '{enemy}'");
        }
    }

    BigNumber Health(int stage, Curve? times = null) =>
        Amount(_numbers.Health, stage, times) * (1 + _numbers.LateHealth.At(CampaignHelper.GetOrder(stage)));

    BigNumber Amount(Curve curve, int stage, Curve? times = null)
    {
        double At(int order) => curve.At(order) * (times?.At(order) ?? 1);

        int order = CampaignHelper.GetOrder(stage);
        if (order <= _numbers.LastStage) return new BigNumber(UnitType.normal, At(order));
        var (last, before) = (At(_numbers.LastStage), At(_numbers.LastStage - 1));
        return new BigNumber(UnitType.normal, last) * Math.Pow(last / before, order - _numbers.LastStage);
    }

    /// <summary>Each region has two kinds of enemies. From the second hour of the night on, a kind from another region joins them.</summary>
    static CampaignSpawnConfigCsv MakeRow(int difficulty, int region)
    {
        const int Regions = CampaignConstant.LEVEL_MEDIUM_MAX;
        int first = CampaignHelper.GetStageAt(((difficulty - 1) * Regions + region - 1) * CampaignConstant.LEVEL_MINI_MAX + 1);
        string[] enemies = [Common(region, 1), Common(region, 2)];
        // Each hour, the third kind comes from the next of the nine other regions.
        if (difficulty > 1) enemies = [.. enemies, Common((region + (difficulty - 2) % (Regions - 1)) % Regions + 1, 1)];
        return new CampaignSpawnConfigCsv(first, first + CampaignConstant.LEVEL_MINI_MAX - 1, GetBackground(first), Type(4400 + region), enemies);
    }

    static string Common(int region, int number) => Type(400 + (region - 1) * 2 + number);

    static string Type(int number) => number.ToString(CultureInfo.InvariantCulture);
}

/// <summary>The section "campaign" of curves.json. The x of its curves is the stage's place on the road.</summary>
public sealed record CampaignNumbers
{
    /// <summary>Place of the last stage that the curves cover.</summary>
    public int LastStage { get; init; } = 1;
    public CampaignWave Enemies { get; init; } = new(1, 1, 1);
    public Curve Health { get; init; } = new(1);
    /// <summary>Multiple of <see cref="Health"/> added to keep up with the player's bonuses, which multiply each other.</summary>
    public Curve LateHealth { get; init; } = new(0);
    public Curve Attack { get; init; } = new(1);
    public Curve Gold { get; init; } = new(1);
    /// <summary>Multiple of a common enemy's health.</summary>
    public Curve BossHealth { get; init; } = new(1);
    /// <summary>Multiple of a common enemy's attack.</summary>
    public Curve BossAttack { get; init; } = new(1);
    /// <summary>Health of a land's last boss, as a multiple of other bosses'.</summary>
    public Curve LandBossHealth { get; init; } = new(1);
    /// <summary>Attack of a land's last boss, as a multiple of other bosses'.</summary>
    public Curve LandBossAttack { get; init; } = new(1);
    public float KillsPerMinute { get; init; }
    public float LoseTipAfter { get; init; }
}

/// <summary>Number of enemies in a wave: one more every few stages, up to a maximum.</summary>
public sealed record CampaignWave(int First, int Every, int Max)
{
    public int At(int order) => Math.Min(First + (order - 1) / Every, Max);
}
