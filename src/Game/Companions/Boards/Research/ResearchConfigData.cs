using Boards;

namespace Research;

/// <summary>A plan of the workbench. Its price and time double with each level.</summary>
/// <param name="researchTime">Seconds for the first level.</param>
public sealed record ResearchRequireDetail(
    int id, int levelMax, int cost, int researchTime, int horizontalLine, BuffIdRequire[] buffIdRequires, EffectData effect, float enhanceEffectValue)
    : BoardNode(id, levelMax, cost, horizontalLine, buffIdRequires, effect, enhanceEffectValue)
{
    public Price GetResearchCost(int level) => new(MoneyType.ore, BigNumber.Normal(cost * MathF.Pow(2, level - 1)));
    public float GetUpdateTime(int level) => researchTime * MathF.Pow(2, level - 1);
}

/// <summary>All plans of the workbench, two in each line.</summary>
public sealed class ResearchConfigData : ICheckedTable
{
    /// <summary>The member "research" of curves.json.</summary>
    /// <param name="Gate">Level of a plan that opens the plan below it.</param>
    internal sealed record Numbers(int LevelMax, int Gate, Curve Ore, Curve Seconds, int PerMinuteGems, Films Films, Row[] Rows);

    internal sealed record Row(int Id, string Kind, float Value);

    /// <param name="Minutes">Minutes that each advertisement takes off a plan's time.</param>
    public sealed record Films(int PerDay, int Minutes);

    const int InLine = 2;

    public ResearchRequireDetail[] Plans { get; private init; } = [];
    public int PerMinuteGems { get; private init; }
    public Films Shortening { get; private init; } = new(0, 0);

    internal static ResearchConfigData Compute(Numbers numbers) => new()
    {
        PerMinuteGems = numbers.PerMinuteGems,
        Shortening = numbers.Films,
        Plans = [.. numbers.Rows.Select((row, i) => new ResearchRequireDetail(row.Id, numbers.LevelMax, numbers.Ore.Whole(i + 1),
            numbers.Seconds.Whole(i + 1), i / InLine, i < InLine ? [] : [new(numbers.Rows[i - InLine].Id, numbers.Gate)],
            Curves.Effect(row.Kind, row.Value), row.Value))],
    };

    public void Check(TableCheck check)
    {
        BoardNode.Check(check, "research.rows", Plans);
        foreach (var plan in Plans)
        {
            check.Require(plan.levelMax > 0, "research.levelMax", "must be above 0, since prices double with each level");
            check.Text("research.rows", NameKey(plan.id));
            check.Text("research.rows", InfoKey(plan.id));
        }
    }

    public static string NameKey(int id) => $"research_name_{id}";
    public static string InfoKey(int id) => $"research_info_{id}";
}
