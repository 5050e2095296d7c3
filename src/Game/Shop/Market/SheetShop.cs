namespace Shop;

/// <summary>The market's tab, with all its pages.</summary>
public sealed class SheetShop() : RoomTabs(MainMenuEntries.PagesOf(SheetType.sheet_shop))
{
    public override Task WillEnter(object?[] args)
    {
        // Delivers purchases that a crash has cut off, so that the player does not buy them again.
        PlayerService.IAPService.ProcessUnfinished();
        return args is [GotoShopMessage to, ..] ? Tabs.GoToSheet(to.SheetType, to.TargetId) : base.WillEnter(args);
    }
}
