namespace UI;

/// <summary>Asks the main menu to open one of its sheets, and on it the page or item with the target id; -1 means none.</summary>
public readonly record struct GotoMainMenuSheet(SheetType SheetType, int TargetId = -1);
