namespace Resource;

/// <summary>How rare an item is. The names are part of sprite names and text keys.</summary>
public enum RarityEnum
{
    none = -1,
    common = 0,
    uncommon = 1,
    rare = 2,
    epic = 3,
    legendary = 4,
    mythic = 5,
    exotic = 6,
}
