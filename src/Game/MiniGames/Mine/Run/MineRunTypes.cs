namespace Miner;

/// <summary>Into which of the lists below a stored number leads.</summary>
public enum MinerType { miner_object, miner_obstacle, miner_item_non_comsumable, miner_item_consumable }

/// <summary>What lies in the ground.</summary>
public enum MinerObjectType { none, stone, gold, diamond, chest }

/// <summary>Tools, which stay and get better. The names are those of their pictures and texts.</summary>
public enum ItemNonConsumableType { hook = 1, clock, power_bottle, scope, grinder, mold, polisher, medal, key }

/// <summary>What is used up.</summary>
public enum ItemConsumableType { dynamite = 10, space_stone, miracle_dust, mystic_orb }

/// <summary>Who and what is in the way.</summary>
public enum ObstacleType
{
    rat, bomb, monster, rat_with_stone, rat_with_gold, rat_with_diamond, explosive_rat, magic_block, ice_shell, slime, slime_child, poison,
}

/// <summary>With <see cref="MessageId.on_mine_spawn"/>: a level is there, and its clock stands still.</summary>
public readonly record struct MineSpawnMessage(int level, float timeRemain, int targetScore);

/// <summary>With <see cref="MessageId.on_play_miner_by_cheat"/>: begins in the middle of an area.</summary>
public readonly record struct MineGamePlayMessage(int areaId, int level);

/// <summary>Something was gained or lost.</summary>
/// <param name="id">Of the <see cref="ItemConsumableType"/>, if it is no gold.</param>
public readonly record struct ObjectHookData(int id, int quantity, bool isMoney);

/// <param name="callback">Runs when the modal has gone.</param>
public sealed record ModalMineTargetData(int level, int target, Action callback);

/// <param name="level">Up to which the player has got.</param>
/// <param name="showAd">A film lets him try the next one again.</param>
/// <param name="crystals">That a won area brings.</param>
/// <param name="isWaiting">They come up with the next play, since none is left.</param>
/// <param name="missing">Gold, to a level that was lost.</param>
public sealed record ModalMineFinishData(int areaId, int level, int maxLevel, bool showAd, Action onQuit, Action onClickAd, int crystals = 0,
    bool isWaiting = false, int missing = 0);

/// <param name="callback">Runs when the merchant has gone.</param>
/// <param name="resumeGame">He has been here before, and was left for a while.</param>
public readonly record struct MerchantModalData(Action callback, bool resumeGame, int areaId);
