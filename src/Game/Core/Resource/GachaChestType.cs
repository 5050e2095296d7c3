namespace Resource;

/// <summary>The chests of summons: the id of a reward of the kind gacha_chest.</summary>
public enum GachaChestType
{
    summon = 0,
    large = 1,
    mega = 2,
    special = 3,
}
