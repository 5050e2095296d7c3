namespace SevenEvenings;

/// <summary>The gifts of the seven evenings. The last is a hero.</summary>
public sealed class SevenDayLoginDataConfig : ICheckedTable
{
    public List<ResourceItem>[] Days { get; init; } = [];

    /// <summary>Id of the hero who joins on the last evening.</summary>
    public int Friend => Days.LastOrDefault()?[0].ResourceId ?? 0;

    public void Check(TableCheck check)
    {
        check.Require(Days.Length == 7, "quests.sevenDays", "there must be seven evenings");
        check.Require(Days[^1][0].ResourceType == ResourceType.hero, "quests.sevenDays", "the last evening must bring a hero");
    }
}

/// <summary>A gift on each of the first seven days, called evenings, on which the player plays.</summary>
public sealed class SevenDayLoginService : DailyServiceBase<PlayerSevenDayLoginCollection>
{
    public SevenDayLoginService() => CreateOrLoadPlayerCollection();

    public SevenDayLoginDataConfig Table { get; } = Singleton.Of<LoadResourceService>().LoadCsv<SevenDayLoginDataConfig>();

    /// <summary>Number of evenings whose gift the player has taken.</summary>
    public int Lit => Collection.CurrentDayIndexCheckIn + 1;

    public bool CanCheckIn => !Collection.IsCheckIn && Lit < Table.Days.Length
        && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.event_7days_login);

    /// <returns>Today's gift; empty if none is due.</returns>
    public List<ResourceItem> CheckIn()
    {
        if (!CanCheckIn) return [];
        Collection.IsCheckIn = true;
        Collection.CurrentDayIndexCheckIn++;
        var paid = ResourceService.AddAll(ResourceService.FromTable(Table.Days[Lit - 1]), EarnSource.seven_day_login, $"day_{Lit}", ResourceFromType.normal);
        SavePlayerCollection();
        return paid;
    }

    /// <summary>Lets the next evening begin, for developers.</summary>
    public void CheatEvening() => OnNewDay();

    protected override void OnNewDay() => Collection.IsCheckIn = false;
}
