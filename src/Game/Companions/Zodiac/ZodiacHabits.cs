namespace Zodiac;

/// <summary>How <see cref="PatientPlayer"/> uses the night sky.</summary>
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

    /// <summary>Raises all stars and the player's eye to their highest levels, and pins items to the stars.</summary>
    public static void FindAll()
    {
        Sky.OnReceiveZodiacExp(Sky.Config.zodiacLevelMap.Values.Sum(level => level.expRequire));
        foreach (int star in Sky.Config.zodiacStarConfigMap.Keys) Sky.OnReceiveZodiacStar(star, ZodiacConstant.STAR_LEVEL_MAX);
        PinAll();
    }
}
