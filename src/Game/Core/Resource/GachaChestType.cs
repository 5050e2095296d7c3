namespace Resource;

/// <summary>Chests of summoned items. Their numbers are the ids of gacha_chest rewards.</summary>
public enum GachaChestType
{
    summon = 0,
    large = 1,
    mega = 2,
    special = 3,
}
