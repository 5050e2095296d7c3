namespace Player;

/// <summary>The tab of the heroes. Its pages come from the wings.</summary>
public sealed class SheetHeroUI() : RoomTabs(MainMenuEntries.PagesOf(SheetType.sheet_hero));
