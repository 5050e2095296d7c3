/*
 * Turns the type of a page into a category and a name, and hands both to the Firebase click
 * tracker. The tab bar calls it after it has shown another page, so a tap on the page that is
 * already active isn't logged.
 */
namespace UI;

/// <summary>Reports to the analytics which of these tabs and pages the player opens.</summary>
static class SheetClicks
{
    public static void Log(SheetType sheet)
    {
        // The names differ from the enum's in places: sheet_expedition is logged as "tower",
        // sheet_summon as "gacha".
        var (category, name) = sheet switch
        {
            SheetType.sheet_hero => ("main_menu", "hero"),
            SheetType.sheet_skill => ("main_menu", "skill_galery"),
            SheetType.sheet_pet => ("main_menu", "pets"),
            SheetType.sheet_dungeon => ("main_menu", "dungeon"),
            SheetType.sheet_shop => ("main_menu", "shop"),
            SheetType.sheet_expedition => ("main_menu", "tower"),
            SheetType.sheet_hero_infor => ("hero", "hero_infor"),
            SheetType.sheet_mastery => ("hero", "mastery"),
            SheetType.sheet_relic => ("hero", "relic"),
            SheetType.sheet_trait => ("hero", "trait"),
            SheetType.sheet_character => ("hero", "character"),
            SheetType.sheet_summon => ("shop", "gacha"),
            SheetType.sheet_shop_bundles => ("shop", "bundle_shop"),
            SheetType.sheet_shop_limited => ("shop", "limited_shop"),
            SheetType.sheet_shop_special => ("shop", "special_shop"),
            _ => ("", ""),
        };
        // A sheet without a case above has an empty name and is skipped silently.
        if (name != "") FirebaseButtonClickTracker.LogButtonClick(category, name);
    }
}
