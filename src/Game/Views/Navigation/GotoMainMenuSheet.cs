namespace UI;

/// <summary>Asks the main menu for one of its sheets, and there for one thing; -1 for none.</summary>
public readonly record struct GotoMainMenuSheet(SheetType SheetType, int TargetId = -1);
