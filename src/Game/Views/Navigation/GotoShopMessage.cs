namespace UI;

/// <summary>Asks the shop for one of its own pages, and there for one thing; -1 for none.</summary>
public readonly record struct GotoShopMessage(SheetType SheetType, int TargetId);
