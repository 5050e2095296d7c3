namespace Boards;

/// <summary>A board of nodes that the player learns level by level. A node may need certain levels of nodes above it.</summary>
/// <param name="levelOf">Returns the player's level of a node, by its id.</param>
public class Board(IReadOnlyList<BoardNode> nodes, Func<int, int> levelOf)
{
    /// <summary>All nodes, line by line from the top.</summary>
    public IReadOnlyList<BoardNode> Nodes => nodes;

    public IEnumerable<EffectData> Effects =>
        nodes.Where(node => GetLevel(node) > 0).Select(node => node.GetEffectData(GetLevel(node)));

    public int GetLevel(BoardNode node) => levelOf(node.id);
    public bool IsMaxLevel(BoardNode node) => node.levelMax >= 0 && GetLevel(node) >= node.levelMax;
    public bool IsMet(BuffIdRequire need) => levelOf(need.requireBuffId) >= need.requireBuffIdLevel;
    public bool IsUnlocked(BoardNode node) => Array.TrueForAll(node.buffIdRequires, IsMet);

    /// <summary>The nodes that still keep <paramref name="node"/> locked, and the levels that they must reach.</summary>
    public IEnumerable<(BoardNode Node, int Level)> GetMissing(BoardNode node) => node.buffIdRequires.Where(need => !IsMet(need))
        .Select(need => (nodes.First(above => above.id == need.requireBuffId), need.requireBuffIdLevel));

    /// <summary>Whether a node can gain a level, leaving aside its price.</summary>
    public bool IsOpen(BoardNode node) => IsUnlocked(node) && !IsMaxLevel(node);
}
