/*
 * Holds the saved zodiac state: found stars by id, the eye's level and experience, and the daily
 * records. OnReceiveStar adds a star or raises its level, and Mend brings stored values back
 * within the limits of the config tables.
 */
using Ads;

namespace Zodiac;

/// <summary>A star that the player has found.</summary>
public sealed class PlayerStar
{
    [CloudField("id"), CloudKey] public int Id { get; set; }
    [CloudField("level")] public int Level { get; set; } = ZodiacConstant.STAR_LEVEL_DEFAULT;
    [CloudField("equipped_item_id")] public int EquippedItemId { get; set; } = ZodiacConstant.STAR_EQUIPPED_ITEM_NONE;

    public bool HasItem => EquippedItemId != ZodiacConstant.STAR_EQUIPPED_ITEM_NONE;
}

/// <summary>The player's stars, and the level of the player's eye.</summary>
public sealed class PlayerZodiacCollection : BasePlayerComponent, IDailyRecord, IFilmCount
{
    [CloudField("time_refresh_new_day")] public DateTime TimeRefreshNewDay { get; set; }
    [CloudField("pack_buff_bought")] public bool PackBuffBought { get; set; }
    /// <summary>Advertisements watched for tickets today.</summary>
    [CloudField("watch_ad_ticket_number")] public int WatchAdTicketNumber { get; set; }
    [CloudField("zodiac_level")] public int ZodiacLevel { get; set; }
    /// <summary>Experience towards the next level.</summary>
    [CloudField("zodiac_exp")] public int ZodiacExp { get; set; }
    /// <summary>Whether the animation of a look at the sky is skipped.</summary>
    [CloudField("skip_anim")] public bool IsSkipAnim { get; set; }
    [CloudField("stars")] public Dictionary<int, PlayerStar> Stars { get; set; } = [];

    /// <summary>
    /// Both interface properties write through to the saved fields, so shared code that sets Day or
    /// Watched changes what is stored.
    /// </summary>
    DateTime IDailyRecord.Day { get => TimeRefreshNewDay; set => TimeRefreshNewDay = value; }
    int IFilmCount.Watched { get => WatchAdTicketNumber; set => WatchAdTicketNumber = value; }

    /// <returns>False if the star is new.</returns>
    public bool OnReceiveStar(int starId, int number)
    {
        // A new star starts at the received number: 3 gives level 3, and 3 more give level 6.
        // TryAdd leaves a known star untouched, so its level is raised below.
        if (Stars.TryAdd(starId, new PlayerStar { Id = starId, Level = number })) return false;
        Stars[starId].Level += number;
        return true;
    }

    protected override void Mend()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<ZodiacConfigData>();
        (WatchAdTicketNumber, ZodiacExp) = (Math.Max(0, WatchAdTicketNumber), Math.Max(0, ZodiacExp));
        // The cap is the last key, so the level table must be in ascending order. With a last key
        // of 20, a stored 25 becomes 20 and -1 becomes 0; an empty table sets no cap.
        ZodiacLevel = Math.Max(0, Math.Min(ZodiacLevel, table.zodiacLevelMap.Keys.LastOrDefault(ZodiacLevel)));
        Stars.KeepKnown(table.zodiacStarConfigMap.Keys);
        foreach (var star in Stars.Values)
        {
            star.Level = Math.Max(ZodiacConstant.STAR_LEVEL_DEFAULT, star.Level);
            // Clears an item that the star's row does not know. The lookup goes by the star's own
            // Id, which may differ from its dictionary key; without a row the item is kept.
            if (table.zodiacStarConfigMap.TryGetValue(star.Id, out var row) && !table.GetItems(row).Knows(star.EquippedItemId))
                star.EquippedItemId = ZodiacConstant.STAR_EQUIPPED_ITEM_NONE;
        }
    }
}
