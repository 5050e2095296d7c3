namespace Zodiac;

/// <summary>
/// How <see cref="PatientPlayer"/> uses the night sky. It looks at the sky until no ticket is left, and then pins an item to each star that
/// has none.
/// </summary>
static class ZodiacHabits
{
    static ZodiacService Sky => PlayerService.ZodiacService;

    public static void RollAndPin()
    {
        if (!Sky.OnRollZodiac(ZodiacConstant.ZODIAC_ROLL_MIN_NUMBER, out _).IsSuccess) return;
        while (Sky.OnRollZodiac(ZodiacConstant.ZODIAC_ROLL_MIN_NUMBER, out _).IsSuccess) { }
        PinAll();
    }

    public static void PinAll()
    {
        foreach (int star in Sky.Config.zodiacStarConfigMap.Keys)
            if (Sky.GetPlayerStar(star) is { HasItem: false } && Sky.GetBestItem(star) is { } item) Sky.OnEquipItemToStar(star, item);
    }

    /// <summary>
    /// Gives the player every star at its highest level, and pins items to them. The player's eye, which is trained by looking at the sky, gets its
    /// highest level, too.
    /// </summary>
    public static void FindAll()
    {
        Sky.OnReceiveZodiacExp(Sky.Config.zodiacLevelMap.Values.Sum(level => level.expRequire));
        foreach (int star in Sky.Config.zodiacStarConfigMap.Keys) Sky.OnReceiveZodiacStar(star, ZodiacConstant.STAR_LEVEL_MAX);
        PinAll();
    }
}
