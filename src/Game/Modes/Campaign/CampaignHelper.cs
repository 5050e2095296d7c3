using static Campaign.CampaignConstant;

namespace Campaign;

/// <summary>
/// Converts the ids of stages. An id is difficulty x 10000 + region x 100 + number of the stage in its region. After 10110 comes 10201, and after
/// 11010 comes 20101.
/// </summary>
public static class CampaignHelper
{
    const int Difficulty = 10000, Medium = 100;

    public static int GetFirstDefaultCampaignLevel() => Difficulty + Medium + LEVEL_MIN;

    public static int GetDifficulty(int stage) => stage / Difficulty;

    /// <summary>The region of the road, 1 to 10.</summary>
    public static int GetMedium(int stage) => stage / Medium % Medium;

    public static int GetMini(int stage) => stage % Medium;

    public static bool IsStage(int stage) =>
        stage >= GetFirstDefaultCampaignLevel() && GetMedium(stage) is >= LEVEL_MIN and <= LEVEL_MEDIUM_MAX
        && GetMini(stage) is >= LEVEL_MIN and <= LEVEL_MINI_MAX;

    public static bool IsStartOfHour(int stage) => stage % Difficulty == Medium + LEVEL_MIN;

    /// <summary>Place of the stage on the road, counted from 1 through all difficulties.</summary>
    public static int GetOrder(int stage) =>
        ((GetDifficulty(stage) - 1) * LEVEL_MEDIUM_MAX + GetMedium(stage) - 1) * LEVEL_MINI_MAX + GetMini(stage);

    /// <summary>Id of the stage at this place on the road.</summary>
    public static int GetStageAt(int order)
    {
        var (medium, mini) = Math.DivRem(Math.Max(order, 1) - 1, LEVEL_MINI_MAX);
        (int difficulty, medium) = Math.DivRem(medium, LEVEL_MEDIUM_MAX);
        return (difficulty + 1) * Difficulty + (medium + 1) * Medium + mini + 1;
    }

    public static int GetNextCampaignLevel(int stage) => GetStageAt(GetOrder(stage) + 1);

    public static int GetPreviousCampaignLevel(int stage) => GetStageAt(GetOrder(stage) - 1);

    public static int GetLevelGap(int firstLevel, int secondLevel) => Math.Max(0, GetOrder(secondLevel) - GetOrder(firstLevel));

    /// <summary>All hours after the last one with a name count as the endless one.</summary>
    public static CampaignDifficultLevel GetHour(int stage)
    {
        var hour = (CampaignDifficultLevel)GetDifficulty(stage);
        return hour <= CampaignDifficultLevel.legendary ? hour : CampaignDifficultLevel.endless;
    }

    // The text table is given, since a rarity has the same key as one of the hours.
    public static string GetLocalizeHour(CampaignDifficultLevel hour) => GetOverrideLocalize("difficulty", $"{hour}", GetSelectedLocale());

    public static string GetLocalizeHour(int stage)
    {
        string name = GetLocalizeHour(GetHour(stage));
        const int last = (int)CampaignDifficultLevel.legendary;
        return GetDifficulty(stage) > last ? $"{name}-{GetDifficulty(stage) - last}" : name;
    }

    public static string GetLocalizeStage(int stage) => $"{GetLocalizeHour(stage)} {GetMedium(stage)}-{GetMini(stage)}";

    public static string GetLocalizeLand(int stage) => GetLocalizedString($"region_name_{GetMedium(stage)}");
}
