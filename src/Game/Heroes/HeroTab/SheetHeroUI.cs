namespace Player;

/// <summary>The tab of the heroes. Each wing adds its own pages in its Wiring.cs.</summary>
public sealed class SheetHeroUI() : RoomTabs(MainMenuEntries.PagesOf(SheetType.sheet_hero));
