using Events;

namespace Orchards;

/// <summary>What the player has summoned and picked in a season.</summary>
public abstract class PlayerOrchardCollection : BasePlayerComponent, IEventRecord
{
    [CloudField("season_start_time")] public DateTime SeasonStartTime { get; set; }
    [CloudField("other_season")] public string OtherSeason { get; set; } = "";
    [CloudField("total_summon")] public int TotalSummon { get; set; }
    /// <summary>The gifts that were taken, by the number of summons that earns them.</summary>
    [CloudField("bonus_rewards")] public List<int> BonusRewards { get; set; } = [];

    // Reset each day:
    [CloudField("time_refresh")] public DateTime TimeRefresh { get; set; }
    [CloudField("number_summon_in_day")] public int NumberSummonInDay { get; set; }
    /// <summary>Ids of the rewards in the picked fruit, in the order in which they were picked.</summary>
    [CloudField("fruit_claim_id")] public List<int> FruitClaimIds { get; set; } = [];
    /// <summary>Places of the picked fruit in the tree.</summary>
    [CloudField("slot_fruit_claim_id")] public List<int> SlotFruitClaimIds { get; set; } = [];
    /// <summary>The player has looked in today.</summary>
    [CloudField("first_show_event")] public bool FirstShowEvent { get; set; }

    /// <summary>Takes over from another season's record what counts for this day.</summary>
    public void TakeDay(PlayerOrchardCollection from) => (NumberSummonInDay, FruitClaimIds, SlotFruitClaimIds, FirstShowEvent) =
        (from.NumberSummonInDay, from.FruitClaimIds, from.SlotFruitClaimIds, from.FirstShowEvent);

    protected override void Mend() => (NumberSummonInDay, TotalSummon) = (Math.Max(0, NumberSummonInDay), Math.Max(0, TotalSummon));

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }
}

public sealed class PlayerEventSummonCollection : PlayerOrchardCollection;

public sealed class PlayerEventNewYearCollection : PlayerOrchardCollection;

public sealed class PlayerEventLunarNewYearCollection : PlayerOrchardCollection;
