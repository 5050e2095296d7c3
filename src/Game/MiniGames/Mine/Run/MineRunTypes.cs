namespace Miner;

/// <summary>Says to which of the following enums a stored id belongs.</summary>
public enum MinerType { miner_object, miner_obstacle, miner_item_non_comsumable, miner_item_consumable }

public enum MinerObjectType { none, stone, gold, diamond, chest }

/// <summary>Tools, which last for a whole run. Their names are in the keys of pictures and texts.</summary>
public enum ItemNonConsumableType { hook = 1, clock, power_bottle, scope, grinder, mold, polisher, medal, key }

/// <summary>Supplies, which are used up.</summary>
public enum ItemConsumableType { dynamite = 10, space_stone, miracle_dust, mystic_orb }

public enum ObstacleType
{
    rat, bomb, monster, rat_with_stone, rat_with_gold, rat_with_diamond, explosive_rat, magic_block, ice_shell, slime, slime_child, poison,
}

/// <summary>Published with <see cref="MessageId.on_mine_spawn"/> before a level's time starts.</summary>
public readonly record struct MineSpawnMessage(int level, float timeRemain, int targetScore);

/// <summary>Published with <see cref="MessageId.on_play_miner_by_cheat"/> to begin a run at any level of an area.</summary>
public readonly record struct MineGamePlayMessage(int areaId, int level);

/// <summary>Gold or an item that was gained or lost.</summary>
/// <param name="id">Id of the tool or supply; 0 for gold.</param>
public readonly record struct ObjectHookData(int id, int quantity, bool isMoney);

/// <param name="callback">Called when the modal has closed.</param>
public sealed record ModalMineTargetData(int level, int target, Action callback);

/// <param name="level">Number of finished levels.</param>
/// <param name="showAd">Whether an advertisement pays for another try.</param>
/// <param name="crystals">Crystals for a won area.</param>
/// <param name="isWaiting">Whether the crystals are paid only with the next play.</param>
/// <param name="missing">Gold that was missing in a lost level.</param>
public sealed record ModalMineFinishData(int areaId, int level, int maxLevel, bool showAd, Action onQuit, Action onClickAd, int crystals = 0,
    bool isWaiting = false, int missing = 0);

/// <param name="callback">Called when the player goes on to the next level.</param>
/// <param name="resumeGame">Whether the player has met the merchant before on this run.</param>
public readonly record struct MerchantModalData(Action callback, bool resumeGame, int areaId);
