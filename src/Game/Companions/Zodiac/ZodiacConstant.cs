namespace Zodiac;

public static class ZodiacConstant
{
    public const int STAR_LEVEL_DEFAULT = 1, STAR_EQUIPPED_ITEM_NONE = -1;
    /// <summary>Number to which the tickets are refilled each day, and what a pack from the shop adds to it.</summary>
    public const int ZODIAC_TICKET_NEW_DAY_REFRESH_NUMBER = 4, ZODIAC_PACK_BUFF_TICKET = 2;
    /// <summary>Tickets that the player can get for advertisements each day.</summary>
    public const int ZODIAC_WATCH_AD_TICKET_NUMBER = 2;
    public const int ZODIAC_ROLL_MIN_NUMBER = 1, ZODIAC_ROLL_MAX_NUMBER = 20, ZODIAC_EXP_PER_ROLL = 15;
    /// <summary>Id of the star that every player finds first.</summary>
    public const int ROLL_FIRST_STAR_GUARDIAN = 1;
    /// <summary>Level from which a star is no longer found by chance.</summary>
    public const int STAR_LEVEL_MAX = 100;
}

/// <summary>The signs, in their order round the wheel.</summary>
public enum ZodiacType { aries, taurus, gemini, cancer, leo, virgo, libra, scorpio, sagittarius, capricorn, aquarius, pisces }

/// <summary>What can be pinned to a star: a single item, or any of a rarity or kind. The names are text keys.</summary>
public enum ZodiacEquipType
{
    skill_id, skill_rarity,
    pet_id, pet_type, pet_rarity,
    weapon_id, weapon_rarity,
    armor_id, armor_rarity,
    hero_id,
}
