namespace UI;

/// <summary>Names of the screens in <see cref="Templates"/>. Some are not in use.</summary>
public enum ScreenType
{
    screen_start_game, screen_main_menu, screen_dungeon_gem, screen_dungeon_gold, screen_dungeon_relic, screen_dungeon_trait,
    screen_splash_art, screen_dungeon_ring, screen_event_angry_giant, screen_story, screen_mine, screen_world_land,
}
