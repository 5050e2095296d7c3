namespace Shop;

/// <summary>The market behind its tab. Its pages are rooms of their own.</summary>
public sealed class SheetShop() : RoomTabs(MainMenuEntries.PagesOf(SheetType.sheet_shop))
{
    public override Task WillEnter(object?[] args)
    {
        // Whoever comes here first after a crash finds it bought, and does not buy it again.
        PlayerService.IAPService.ProcessUnfinished();
        return args is [GotoShopMessage to, ..] ? Tabs.GoToSheet(to.SheetType, to.TargetId) : base.WillEnter(args);
    }
}
