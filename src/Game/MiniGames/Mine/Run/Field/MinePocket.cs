namespace Miner;

/// <summary>The player's belongings on a run: gold, the level of each tool, and the number of each supply.</summary>
public sealed class MinePocket
{
    public int Gold { get; set; }
    public Dictionary<int, int> Tools { get; init; } = [];
    public Dictionary<int, int> Supplies { get; init; } = [];

    public int this[ItemNonConsumableType tool] => Tools.GetValueOrDefault((int)tool);
    public int this[ItemConsumableType supply] => Supplies.GetValueOrDefault((int)supply);

    /// <returns>False if there is not enough gold.</returns>
    public bool Pay(int cost)
    {
        if (Gold < cost) return false;
        Gold -= cost;
        return true;
    }

    /// <summary>Adds supplies of a kind, or levels to a tool.</summary>
    public void Add(Enum item, int count = 1)
    {
        var items = item is ItemConsumableType ? Supplies : Tools;
        int id = Convert.ToInt32(item);
        items[id] = items.GetValueOrDefault(id) + count;
    }
}
