namespace MiniGame;

/// <summary>How far the light of each tool reaches on a floor.</summary>
public static class TowerLight
{
    public static readonly MoneyType[] Tools =
        [MoneyType.mini_game_torch, MoneyType.mini_game_light_sphere, MoneyType.mini_game_magic_wand];

    /// <summary>The squares that a tool always reaches, lit or not. A torch may light more.</summary>
    public static IEnumerable<Array2DIndex> ReachOf(MoneyType tool, Array2DIndex at) => tool switch
    {
        MoneyType.mini_game_light_sphere => Around(at),
        MoneyType.mini_game_magic_wand => RowOf(at, 0, MiniGameConstant.COLUMN).Union(ColumnOf(at, 0, MiniGameConstant.ROW)),
        _ => [at],
    };

    /// <summary>The dark squares that a tool would light. For a torch, the chosen square comes last.</summary>
    public static List<Array2DIndex> Find(IReadOnlyDictionary<Array2DIndex, PlayerMiniGameWeb> floor, MoneyType tool, Array2DIndex at)
    {
        return [.. (tool == MoneyType.mini_game_torch ? Arms().SelectMany(arm => arm).Append(at) : ReachOf(tool, at)).Where(IsDark)];

        // In each direction, a torch lights all squares up to the wall, unless a reward is still hidden among them.
        IEnumerable<IEnumerable<Array2DIndex>> Arms() => new[]
        {
            RowOf(at, 0, at.col), RowOf(at, at.col + 1, MiniGameConstant.COLUMN),
            ColumnOf(at, 0, at.row), ColumnOf(at, at.row + 1, MiniGameConstant.ROW),
        }.Where(arm => !arm.Any(each => floor[each].HidesReward));

        bool IsDark(Array2DIndex each) => !floor[each].IsOpened;
    }

    static IEnumerable<Array2DIndex> RowOf(Array2DIndex at, int from, int end) =>
        Enumerable.Range(from, end - from).Select(col => at with { col = col });

    static IEnumerable<Array2DIndex> ColumnOf(Array2DIndex at, int from, int end) =>
        Enumerable.Range(from, end - from).Select(row => at with { row = row });

    static IEnumerable<Array2DIndex> Around(Array2DIndex at) =>
        from row in Enumerable.Range(at.row - 1, 3)
        from col in Enumerable.Range(at.col - 1, 3)
        where row is >= 0 and < MiniGameConstant.ROW && col is >= 0 and < MiniGameConstant.COLUMN
        select new Array2DIndex(row, col);
}
