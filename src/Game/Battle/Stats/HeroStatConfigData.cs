namespace Player;

/// <summary>A member of "training" in curves.json: the base value of a stat, and what each level adds and costs.</summary>
/// <param name="Cap">Highest level; null if there is no limit.</param>
/// <param name="Needs">Requirement that opens the stat; null if it is always open.</param>
public sealed record Training(double Base, double Add, Curve Price, int Listed, int? Cap = null, TrainingNeed? Needs = null)
{
    public static Dictionary<StatType, Training> All => Curves.Read<Dictionary<StatType, Training>>("training");
}

/// <summary>A stat and the level that it has to reach.</summary>
public sealed record TrainingNeed(StatType Stat, int Level);

/// <summary>Prices and requirement for the training of one stat.</summary>
public abstract class HeroStatConfigData : ICheckedTable
{
    /// <summary>Level that a stat without a highest level reaches after a long journey.</summary>
    public const int FarLevel = 20_000;

    HeroStatEnhanceCostCsv _statEnhanceCostConfig = new(StatType.none, 1, 1, _ => BigNumber.Zero);

    /// <summary>Highest level; 0 if the table could not be read.</summary>
    public int TopLevel { get; private init; }
    public TrainingNeed? Needs { get; private init; }

    /// <summary>The gold for the step from this level to the next.</summary>
    public BigNumber GetCost(int level) => _statEnhanceCostConfig.GetCost(level);

    public void Check(TableCheck check)
    {
        int last = Math.Min(TopLevel, FarLevel);
        check.Require(GetCost(last).GetBiggestUnit().UnitType < UnitType.ZZ,
            $"training.{_statEnhanceCostConfig.statType}", $"the price of level {last} is larger than any unit can show");
    }

    /// <summary>Prices follow the curve up to the level <see cref="Training.Listed"/>, then grow by the factor of the last step.</summary>
    public static T Compute<T>(StatType statType) where T : HeroStatConfigData, new()
    {
        var (_, _, price, listed, cap, needs) = Training.All[statType];
        int last = Math.Max(listed, 2);
        return new T
        {
            _statEnhanceCostConfig = new HeroStatEnhanceCostCsv(statType, (float)(price.At(last) / price.At(last - 1)), listed, price.Amount),
            TopLevel = cap ?? int.MaxValue,
            Needs = needs,
        };
    }
}

public sealed class HeroAttackStatConfigData : HeroStatConfigData;
public sealed class HeroAttackSpeedStatConfigData : HeroStatConfigData;
public sealed class HeroHealthStatConfig : HeroStatConfigData;
public sealed class HeroHealthRegenStatConfigData : HeroStatConfigData;
public sealed class HeroCritChanceStatConfigData : HeroStatConfigData;
public sealed class HeroCritDamageStatConfigData : HeroStatConfigData;
public sealed class HeroDoubleShotStatConfigData : HeroStatConfigData;
public sealed class HeroTripleShotStatConfigData : HeroStatConfigData;
public sealed class HeroAdvAttackStatConfigData : HeroStatConfigData;
public sealed class HeroDamageBonusEnemyStatConfigData : HeroStatConfigData;

/// <summary>Prices by level. Beyond the last listed level, they grow by a constant factor.</summary>
public sealed class HeroStatEnhanceCostCsv(StatType stat, float numberUp, int lastLevel, Func<int, BigNumber> listed)
{
    public StatType statType => stat;

    public BigNumber GetCost(int level) => level <= lastLevel ? listed(level) : listed(lastLevel) * Math.Pow(numberUp, level - lastLevel);
}
