namespace UI;

/// <summary>The screens. Each is registered in <see cref="Templates"/> under its name here. Some names are not in use.</summary>
public enum ScreenType
{
    screen_start_game, screen_main_menu, screen_dungeon_gem, screen_dungeon_gold, screen_dungeon_relic, screen_dungeon_trait,
    screen_splash_art, screen_dungeon_ring, screen_event_angry_giant, screen_story, screen_mine, screen_world_land,
}
