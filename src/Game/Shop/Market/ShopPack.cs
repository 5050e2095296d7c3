namespace Shop;

/// <summary>A pack as the player finds it: how often it was bought, and whether there is any left.</summary>
public sealed class ShopPack(ShopSection section, ShopIAPCsv row)
{
    public ShopSection Section => section;
    public ShopIAPCsv Row => row;
    public int NumberBought => Record?.NumberBought ?? 0;
    public bool CanPurchase => row.limitNumber == ShopConstant.UNLIMIT_NUMBER || NumberBought < row.limitNumber;

    PlayerShop? Record => section.Records.GetValueOrDefault(row.id);

    internal void CountPurchase()
    {
        if (Record == null) section.Records[row.id] = new PlayerShop { PackId = row.id };
        Record!.NumberBought++;
    }

    /// <summary>Begins the next period if the one in which it was bought is over.</summary>
    internal void Refresh()
    {
        if (Record is not { } bought) return;
        // A clock that was ahead has left a day to come. Today counts on, and tomorrow begins anew.
        if (bought.PackCreateTime > TimeService.CurrentTime) bought.PackCreateTime = TimeService.CurrentTime;
        bool isOver = row.resetType switch
        {
            ShopResetType.daily => TimeService.IsOnNewDay(bought.PackCreateTime),
            ShopResetType.weekly => TimeService.IsOnNewWeek(bought.PackCreateTime),
            _ => false,
        };
        if (isOver) bought.OnRefresh();
    }
}
