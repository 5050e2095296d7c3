namespace BattlePass;

/// <summary>Progress in a task of the Road Book, and the time since which it counts.</summary>
public sealed class PlayerBattlePassQuest : PlayerQuestBase
{
    [CloudField("quest_created_time")] public DateTime QuestCreateTime { get; set; } = TimeService.CurrentTime;

    public DateTime GetResetTime(QuestResetType reset) => reset switch
    {
        QuestResetType.daily => TimeService.GetNextDayMidNightOfTime(QuestCreateTime),
        QuestResetType.weekly => TimeService.GetNextWeekMidNightOfTime(QuestCreateTime),
        _ => DateTime.MaxValue,
    };

    /// <summary>Resets the task if its day or week is over.</summary>
    public void Refresh(QuestResetType reset)
    {
        if (TimeService.CurrentTime >= GetResetTime(reset))
            (QuestProgress, QuestState, QuestCreateTime) = (0, QuestState.doing, TimeService.CurrentTime);
    }
}

/// <summary>The player's progress in this season's Road Book.</summary>
public sealed class PlayerBattlePassCollection : BasePlayerComponent, ISeasonRecord
{
    [CloudField("time_refresh")] public DateTime TimeRefresh { get; set; }

    /// <summary>
    /// Midnight at which the season began. If the golden page was bought while the clock was behind, this is a date far in the future instead: the
    /// season must not be over as soon as the clock is right.
    /// </summary>
    [CloudField("time_refresh_season")] public DateTime TimeRefreshNewSeason { get; set; } = TimeConstant.TimeBase;
    [CloudField("season_end_by_visits")] public DateTime SeasonEndByVisits { get; set; }
    [CloudField("other_season")] public string OtherSeason { get; set; } = "";

    [CloudField("level")] public int Level { get; set; } = BattlePassConstant.DEFAULT_LEVEL;
    /// <summary>Experience since the level was reached.</summary>
    [CloudField("exp")] public int Exp { get; set; }

    /// <summary>Whether this season's hero has been introduced.</summary>
    [CloudField("is_show_preview_hero")] public bool IsShowPreviewHero { get; set; }
    /// <summary>Id of this season in curves.json, which names its first hero.</summary>
    [CloudField("last_season_show_hero")] public int LastSeasonShowHero { get; set; } = -1;
    [CloudField("hero_showing")] public int HeroShowing { get; set; }

    /// <summary>Products bought this season. Any of them opens the golden page.</summary>
    [CloudField("purchased_packs")] public List<string> PurchasedPacks { get; set; } = [];

    /// <summary>Levels whose free reward was claimed.</summary>
    [CloudField("normal_reward_claimed")] public List<int> NormalRewardClaimed { get; set; } = [];
    /// <summary>Levels whose reward from the golden page was claimed.</summary>
    [CloudField("premium_reward_claimed")] public List<int> PremiumRewardClaimed { get; set; } = [];

    [CloudField("quests")] public Dictionary<int, PlayerBattlePassQuest> Quests { get; set; } = [];

    internal LastingTime Time
    {
        get => new(TimeRefreshNewSeason, BattlePassConstant.SEASON_DURATION, SeasonEndByVisits);
        set => (TimeRefreshNewSeason, SeasonEndByVisits) = (value.Begin, value.EndByVisits);
    }

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }

    public List<int> ClaimedOf(bool isPremium) => isPremium ? PremiumRewardClaimed : NormalRewardClaimed;

    public PlayerBattlePassQuest GetPlayerQuest(int questId) =>
        Quests.TryGetValue(questId, out var quest) ? quest : Quests[questId] = new PlayerBattlePassQuest { QuestId = questId };

    public void OnNewSeason(BattlePassHeroCsv hero)
    {
        Time = new LastingTime(TimeService.TodayMidnight, BattlePassConstant.SEASON_DURATION);
        (Level, Exp, IsShowPreviewHero) = (BattlePassConstant.DEFAULT_LEVEL, 0, false);
        (LastSeasonShowHero, HeroShowing) = (hero.id, hero.hero);
        PurchasedPacks.Clear();
        NormalRewardClaimed.Clear();
        PremiumRewardClaimed.Clear();
        Quests.Clear();
    }

    protected override void Mend()
    {
        Level = Math.Clamp(Level, BattlePassConstant.DEFAULT_LEVEL, BattlePassConstant.MAX_LEVEL);
        Exp = Math.Clamp(Exp, 0, BattlePassConstant.EXP_PER_LEVEL - 1);
        foreach (var quest in Quests.Values) quest.Mend();
    }
}
