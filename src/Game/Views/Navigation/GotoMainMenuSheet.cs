namespace UI;

/// <summary>Asks the main menu to open a sheet, and on it the page or item with the target id; -1 for none.</summary>
public readonly record struct GotoMainMenuSheet(SheetType SheetType, int TargetId = -1);
