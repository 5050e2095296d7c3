namespace Resource;

/// <summary>The chests of the tower. Their numbers are the ids of mini_game_chest rewards.</summary>
public enum MiniGameChestType
{
    wooden = 0,
    silver = 1,
    golden = 2,
}
