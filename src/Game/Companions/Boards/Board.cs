namespace Boards;

/// <summary>
/// A board of nodes that the player learns level by level. A node may need certain levels of nodes above it, and gives more with each level of
/// its own.
/// </summary>
/// <param name="levelOf">Returns the player's level of a node, by the node's id.</param>
public class Board(IReadOnlyList<BoardNode> nodes, Func<int, int> levelOf)
{
    /// <summary>All nodes, line by line from the top.</summary>
    public IReadOnlyList<BoardNode> Nodes => nodes;

    /// <summary>The effects of all learnt nodes, at their current levels.</summary>
    public IEnumerable<EffectData> Effects =>
        nodes.Where(node => GetLevel(node) > 0).Select(node => node.GetEffectData(GetLevel(node)));

    public int GetLevel(BoardNode node) => levelOf(node.id);
    public bool IsMaxLevel(BoardNode node) => node.levelMax >= 0 && GetLevel(node) >= node.levelMax;
    public bool IsMet(BuffIdRequire need) => levelOf(need.requireBuffId) >= need.requireBuffIdLevel;
    public bool IsUnlocked(BoardNode node) => Array.TrueForAll(node.buffIdRequires, IsMet);

    /// <summary>The nodes whose levels are still too low to unlock <paramref name="node"/>, and the levels that they must reach.</summary>
    public IEnumerable<(BoardNode Node, int Level)> GetMissing(BoardNode node) => node.buffIdRequires.Where(need => !IsMet(need))
        .Select(need => (nodes.First(above => above.id == need.requireBuffId), need.requireBuffIdLevel));

    /// <summary>Whether a node can gain a level, leaving aside its price.</summary>
    public bool IsOpen(BoardNode node) => IsUnlocked(node) && !IsMaxLevel(node);
}
