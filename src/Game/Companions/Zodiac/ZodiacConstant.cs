namespace Zodiac;

public static class ZodiacConstant
{
    public const int STAR_LEVEL_DEFAULT = 1, STAR_EQUIPPED_ITEM_NONE = -1;
    /// <summary>So many tickets there are at least each morning, and so many more for those who have the almanac.</summary>
    public const int ZODIAC_TICKET_NEW_DAY_REFRESH_NUMBER = 4, ZODIAC_PACK_BUFF_TICKET = 2;
    /// <summary>A day, for films.</summary>
    public const int ZODIAC_WATCH_AD_TICKET_NUMBER = 2;
    public const int ZODIAC_ROLL_MIN_NUMBER = 1, ZODIAC_ROLL_MAX_NUMBER = 20, ZODIAC_EXP_PER_ROLL = 15;
    /// <summary>The star that everybody finds first.</summary>
    public const int ROLL_FIRST_STAR_GUARDIAN = 1;
    /// <summary>Up to here chance still finds a star again.</summary>
    public const int STAR_LEVEL_MAX = 100;
}

/// <summary>The signs, in their order round the wheel.</summary>
public enum ZodiacType { aries, taurus, gemini, cancer, leo, virgo, libra, scorpio, sagittarius, capricorn, aquarius, pisces }

/// <summary>What a star wants pinned to it: one thing, or any of a rarity or kind. The names are keys of texts.</summary>
public enum ZodiacEquipType
{
    skill_id, skill_rarity,
    pet_id, pet_type, pet_rarity,
    weapon_id, weapon_rarity,
    armor_id, armor_rarity,
    hero_id,
}
