using Events;

namespace Orchards;

/// <summary>The player's summons, fruit and gifts in one season of an orchard.</summary>
public abstract class PlayerOrchardCollection : BasePlayerComponent, IEventRecord
{
    [CloudField("season_start_time")] public DateTime SeasonStartTime { get; set; }
    [CloudField("other_season")] public string OtherSeason { get; set; } = "";
    [CloudField("total_summon")] public int TotalSummon { get; set; }
    /// <summary>Gifts that the player has taken, as keys of <see cref="OrchardConfigData.Bar"/>.</summary>
    [CloudField("bonus_rewards")] public List<int> BonusRewards { get; set; } = [];

    // Values of the day
    [CloudField("time_refresh")] public DateTime TimeRefresh { get; set; }
    [CloudField("number_summon_in_day")] public int NumberSummonInDay { get; set; }
    /// <summary>Numbers, from 1, of the rewards that today's fruit have brought.</summary>
    [CloudField("fruit_claim_id")] public List<int> FruitClaimIds { get; set; } = [];
    /// <summary>Places on the tree whose fruit are picked.</summary>
    [CloudField("slot_fruit_claim_id")] public List<int> SlotFruitClaimIds { get; set; } = [];
    /// <summary>Whether the player has opened the orchard today.</summary>
    [CloudField("first_show_event")] public bool FirstShowEvent { get; set; }

    /// <summary>Copies the day's values from another season's record.</summary>
    public void TakeDay(PlayerOrchardCollection from) => (NumberSummonInDay, FruitClaimIds, SlotFruitClaimIds, FirstShowEvent) =
        (from.NumberSummonInDay, from.FruitClaimIds, from.SlotFruitClaimIds, from.FirstShowEvent);

    protected override void Mend() => (NumberSummonInDay, TotalSummon) = (Math.Max(0, NumberSummonInDay), Math.Max(0, TotalSummon));

    DateTime IDailyRecord.Day { get => TimeRefresh; set => TimeRefresh = value; }
}

public sealed class PlayerEventSummonCollection : PlayerOrchardCollection;

public sealed class PlayerEventNewYearCollection : PlayerOrchardCollection;

public sealed class PlayerEventLunarNewYearCollection : PlayerOrchardCollection;
