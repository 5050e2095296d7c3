namespace Modes;

/// <summary>The modes that can be played. A member's name is part of the key of the mode's template.</summary>
public enum GameplayMode
{
    campaign = 0,
    gold_dungeon = 1,
    gem_dungeon = 2,
    relic_dungeon = 3,
    trait_dungeon = 4,
    ring_dungeon = 5,
    event_angry_giant = 6,
    mine = 7,
    world_land = 8,
    coming_soon = 99,
}
