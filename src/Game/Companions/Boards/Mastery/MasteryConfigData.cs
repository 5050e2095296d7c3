using Boards;

namespace Mastery;

/// <summary>The boards of mastery and ascension. Each line has a node for attack, one for health, and a special one.</summary>
public sealed class MasteryConfigData : ICheckedTable
{
    /// <summary>The member "mastery" of curves.json.</summary>
    /// <param name="Attack">Value of one level of each attack node.</param>
    /// <param name="Special">Effect of one level of the special node, by line.</param>
    /// <param name="Gate">Level of the attack and health nodes that opens the next line.</param>
    /// <param name="AscensionFactor">Factor by which the special nodes on the board of ascension are stronger.</param>
    internal sealed record Numbers(int Lines, float Attack, float Health, Effect[] Special, Curve LevelMax, int Gate, float AscensionFactor, int ResetGems);

    internal sealed record Effect(string Kind, float Value);

    const int InLine = 3;

    public BoardNode[] Mastery { get; private init; } = [];
    public BoardNode[] Ascension { get; private init; } = [];
    public Price ResetPrice { get; private init; }

    internal static MasteryConfigData Compute(Numbers numbers) => new()
    {
        Mastery = [.. Enumerable.Range(1, numbers.Lines).SelectMany(line => Line(numbers, line, 1))],
        Ascension = [.. Enumerable.Range(1, numbers.Lines).SelectMany(line => Line(numbers, line, numbers.AscensionFactor))],
        ResetPrice = new(MoneyType.gem, numbers.ResetGems),
    };

    public void Check(TableCheck check)
    {
        BoardNode.Check(check, "mastery", Mastery);
        BoardNode.Check(check, "mastery", Ascension);
        foreach (var node in Mastery)
        {
            check.Text("mastery", NameKey(node.horizontalLine));
            check.Text("mastery", InfoKey(node.horizontalLine));
        }
    }

    public static string NameKey(int line) => $"mastery_name_{line}";
    public static string InfoKey(int line) => $"mastery_info_{line}";

    static IEnumerable<BoardNode> Line(Numbers numbers, int line, float specialFactor)
    {
        int first = (line - 1) * InLine + 1;
        var special = numbers.Special[line - 1];
        BuffIdRequire[] needs = line == 1 ? [] : [new(first - InLine, numbers.Gate), new(first - InLine + 1, numbers.Gate)];
        return
        [
            Node(first, "more_attack", numbers.Attack),
            Node(first + 1, "more_health", numbers.Health),
            Node(first + 2, special.Kind, special.Value * specialFactor),
        ];

        BoardNode Node(int id, string kind, float perLevel) =>
            new(id, numbers.LevelMax.Whole(line), cost: 1, line, needs, Curves.Effect(kind, perLevel), perLevel);
    }
}
