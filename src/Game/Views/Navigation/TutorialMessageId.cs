namespace Tutorial;

/// <summary>The channel on which views tell the tutorial what the player does.</summary>
public enum TutorialMessageId
{
    tutorial_finish_all_sub_step, tutorial_finish_main_step, main_sheet_opened, main_sheet_closed, sheet_opened, sheet_closed,
    screen_opened, tutorial_gear_inventory_opened, tutorial_modal_opened, tutorial_modal_closed, tutorial_dungeon_enter,
    tutorial_expedition_opened, trait_dungeon_click_battle, main_menu_function_opened, event_angry_giant_battle_entered,
    world_land_binding_hero_done, show_close_sheet, done_tut_mail,
}
