namespace Boards;

/// <summary>The rules that all boards share: each node waits for some of those above it, and gives more with each level.</summary>
/// <param name="levelOf">How far the player has learnt the node of an id.</param>
public class Board(IReadOnlyList<BoardNode> nodes, Func<int, int> levelOf)
{
    /// <summary>Line by line, from the first on.</summary>
    public IReadOnlyList<BoardNode> Nodes => nodes;

    /// <summary>All that the learnt levels give.</summary>
    public IEnumerable<EffectData> Effects =>
        nodes.Where(node => GetLevel(node) > 0).Select(node => node.GetEffectData(GetLevel(node)));

    public int GetLevel(BoardNode node) => levelOf(node.id);
    public bool IsMaxLevel(BoardNode node) => node.levelMax >= 0 && GetLevel(node) >= node.levelMax;
    public bool IsMet(BuffIdRequire need) => levelOf(need.requireBuffId) >= need.requireBuffIdLevel;
    public bool IsUnlocked(BoardNode node) => Array.TrueForAll(node.buffIdRequires, IsMet);

    /// <summary>What it still waits for.</summary>
    public IEnumerable<(BoardNode Node, int Level)> GetMissing(BoardNode node) => node.buffIdRequires.Where(need => !IsMet(need))
        .Select(need => (nodes.First(above => above.id == need.requireBuffId), need.requireBuffIdLevel));

    /// <summary>Its turn has come, whether or not it can be paid.</summary>
    public bool IsOpen(BoardNode node) => IsUnlocked(node) && !IsMaxLevel(node);
}
