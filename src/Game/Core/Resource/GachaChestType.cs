namespace Resource;

/// <summary>Chests that contain summoned items. Their numbers are the ids of rewards of the type gacha_chest.</summary>
public enum GachaChestType
{
    summon = 0,
    large = 1,
    mega = 2,
    special = 3,
}
