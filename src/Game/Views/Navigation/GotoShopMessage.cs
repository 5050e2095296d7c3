namespace UI;

/// <summary>Asks the shop to open one of its pages, and to show the offer with the target id there; -1 means none.</summary>
public readonly record struct GotoShopMessage(SheetType SheetType, int TargetId);
