using Goods = System.Collections.Generic.Dictionary<int, Miner.PlayerMineMerchantItem>;

namespace Miner;

/// <summary>The merchant's goods and their prices.</summary>
public static class MineMerchant
{
    public const int Places = 6;

    /// <summary>Two of three offers are tools, as long as any useful tool is left.</summary>
    const int Tools = 2, Row = 3;

    static readonly ItemNonConsumableType[] s_tools = Enum.GetValues<ItemNonConsumableType>();
    static readonly ItemConsumableType[] s_supplies = Enum.GetValues<ItemConsumableType>();

    /// <summary>Puts an offer into each empty place. A better medal opens more places. No item is offered twice.</summary>
    public static void LayOut(MineRunConfigData table, int area, MinePocket pocket, Goods goods, Random chance)
    {
        var numbers = table.Merchant;
        var laid = goods.Values.Select(offer => offer.Item).ToList();
        for (int slot = goods.Count; slot < Math.Min(Places, numbers.Places + pocket[ItemNonConsumableType.medal]); slot++)
        {
            Enum[] tools = [.. s_tools.Where(CanHelp).Cast<Enum>().Except(laid)];
            Enum[] supplies = [.. s_supplies.Cast<Enum>().Except(laid)];
            var left = slot % Row < Tools && tools.Length > 0 || supplies.Length == 0 ? tools : supplies;
            if (left.Length == 0) return;
            var item = left[chance.Next(left.Length)];
            laid.Add(item);
            double cost = item is ItemNonConsumableType improved ? numbers.Tool.At(pocket[improved] + 1) : numbers.Supply;
            cost *= (1 + numbers.Dearer * (area - 1)) * (1 + numbers.Deviation * (2 * chance.NextSingle() - 1));
            goods[slot] = new PlayerMineMerchantItem { SlotId = slot, Item = item, Quantity = 1, Cost = (int)cost, IsBuy = false };
        }

        bool CanHelp(ItemNonConsumableType tool) => pocket[tool] < MinerDataConstant.MAX_ITEM_NON_CONSUMABLE_LEVEL && table.IsOfUse(tool, area);
    }

    /// <summary>Sells an offer for the run's gold. A medal adds another offer at once, if there is room.</summary>
    /// <returns>False if the offer is already sold or too expensive.</returns>
    public static bool Sell(MineRunConfigData table, int area, MinePocket pocket, Goods goods, int slot, Random chance)
    {
        if (goods.GetValueOrDefault(slot) is not { IsBuy: false } offer || !pocket.Pay(offer.Cost)) return false;
        offer.IsBuy = true;
        pocket.Add(offer.Item, offer.Quantity);
        if (offer.Item is ItemNonConsumableType.medal) LayOut(table, area, pocket, goods, chance);
        return true;
    }
}
