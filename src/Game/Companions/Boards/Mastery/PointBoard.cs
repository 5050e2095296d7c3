using Boards;

namespace Mastery;

/// <summary>A board that is paid with points from hero levels. A reset costs gems, and gives the points back.</summary>
public abstract class PointBoard(IReadOnlyList<BoardNode> nodes, Func<int, int> levelOf) : Board(nodes, levelOf)
{
    /// <summary>Number of unspent points.</summary>
    public abstract int Points { get; protected set; }

    /// <summary>Returns all points that the heroes have earned for this board.</summary>
    public required Func<int> TotalPoints { get; init; }

    /// <summary>Marks the player's record for the next write.</summary>
    public required Action Save { get; init; }

    /// <summary>Message with the id of a node that has gained a level.</summary>
    public required MessageId Learned { get; init; }
    public required MessageId Emptied { get; init; }
    public required SpendSource ResetSource { get; init; }
    public required Price ResetPrice { get; init; }

    /// <summary>
    /// The first open node in the last line that has one. A player who follows it learns attack and health first, which open further lines.
    /// </summary>
    public BoardNode Suggested => Nodes.Where(IsOpen).MaxBy(node => node.horizontalLine) ?? Nodes[0];

    public bool CanReset => GetLevel(Nodes[0]) > 0;

    public bool CanPay(BoardNode node) => node.cost > 0 && Points >= node.cost;
    public bool CanLearn(BoardNode node) => CanPay(node) && IsOpen(node);

    public bool HasNews => Points > 0 && Nodes.Any(CanLearn);

    public ResultCode Learn(BoardNode node)
    {
        if (!CanLearn(node)) return LogicCode.NOT_ENOUGH_RESOURCES;
        Points -= node.cost;
        Raise(node.id);
        Save();
        this.Pub(Learned, node.id);
        return LogicCode.SUCCESS;
    }

    /// <summary>Counts the points again from the heroes' levels. A node's price may have changed since it was learnt.</summary>
    public ResultCode Reset()
    {
        var paid = ResetPrice.Pay(ResetSource, "mastery");
        if (!paid.IsSuccess) return paid;
        Points = TotalPoints();
        Empty();
        Save();
        this.Pub(Emptied);
        return paid;
    }

    public void Earn(int points)
    {
        Points += points;
        Save();
    }

    protected abstract void Raise(int id);
    protected abstract void Empty();
}

/// <param name="learnt">Returns the learnt nodes from the player's record.</param>
public sealed class PointBoard<T>(
    IReadOnlyList<BoardNode> nodes, Func<Dictionary<int, T>> learnt, Func<int> getPoints, Action<int> setPoints)
    : PointBoard(nodes, id => learnt().GetValueOrDefault(id)?.Level ?? 0) where T : LearntNode, new()
{
    public override int Points { get => getPoints(); protected set => setPoints(value); }

    protected override void Raise(int id)
    {
        if (!learnt().TryGetValue(id, out var node)) learnt()[id] = node = new T { Id = id };
        node.Level++;
    }

    protected override void Empty() => learnt().Clear();
}
