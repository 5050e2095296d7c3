namespace Resource;

/// <summary>The chests of the tower: the id of a reward of the kind mini_game_chest.</summary>
public enum MiniGameChestType
{
    wooden = 0,
    silver = 1,
    golden = 2,
}
