namespace Zodiac;

/// <summary>How the patient player looks at the sky: whenever there are tickets, and then no star stays alone.</summary>
static class ZodiacHabits
{
    static ZodiacService Sky => PlayerService.ZodiacService;

    public static void LookUp()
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

    /// <summary>Each star at its brightest, and an eye that has nothing more to learn.</summary>
    public static void FindAll()
    {
        Sky.OnReceiveZodiacExp(Sky.Config.zodiacLevelMap.Values.Sum(level => level.expRequire));
        foreach (int star in Sky.Config.zodiacStarConfigMap.Keys) Sky.OnReceiveZodiacStar(star, ZodiacConstant.STAR_LEVEL_MAX);
        PinAll();
    }
}
