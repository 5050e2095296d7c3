namespace UI;

/// <summary>Asks the shop to open a page, and to show the offer with the target id; -1 for none.</summary>
public readonly record struct GotoShopMessage(SheetType SheetType, int TargetId);
