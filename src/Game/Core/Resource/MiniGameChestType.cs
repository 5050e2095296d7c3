namespace Resource;

/// <summary>The chests of the tower. Their numbers are the ids of rewards of the type mini_game_chest.</summary>
public enum MiniGameChestType
{
    wooden = 0,
    silver = 1,
    golden = 2,
}
