namespace UI;

/// <summary>Names of the tab bars' pages in <see cref="Templates"/>. Some are not in use.</summary>
public enum SheetType
{
    sheet_hero = 1, sheet_skill, sheet_pet, sheet_dungeon, sheet_mini_game, sheet_shop, sheet_hero_infor, sheet_mastery, sheet_relic,
    sheet_trait, sheet_character, sheet_linking_gear_weapon, sheet_linking_skill, sheet_linking_pet, sheet_summon, sheet_shop_bundles,
    sheet_shop_limited, sheet_shop_special, sheet_expedition, sheet_my_info, sheet_setting,
}
