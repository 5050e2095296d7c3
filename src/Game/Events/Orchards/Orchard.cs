namespace Orchards;

/// <summary>Whether the player can pick a fruit, has picked all, or must summon first.</summary>
public enum PickFruitStage { CanPick, PickAll, NotEnoughSummon }

/// <summary>A tree whose fruit ripen as the player summons items. Each fruit brings a different reward, and all are back the next day.</summary>
public sealed class Orchard
{
    readonly OrchardConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<OrchardConfigData>();
    readonly Func<PlayerOrchardCollection> _record;
    readonly Action _save;

    public Orchard(OrchardKind kind, Func<PlayerOrchardCollection> record, Func<ResultCode> check, Action save)
    {
        (Kind, _record, Check, _save) = (kind, record, check, save);
        Gifts = new GiftSteps(_table.Bar, () => TotalSummon, () => Collection.BonusRewards, kind.Source, save);
    }

    public static Orchard[] All =>
        [PlayerService.EventSummonService.Orchard, PlayerService.EventNewYearService.Orchard, PlayerService.EventLunarNewYearService.Orchard];

    public OrchardKind Kind { get; }

    /// <summary>Whether the player can enter the orchard, or why not.</summary>
    public Func<ResultCode> Check { get; }

    /// <summary>Gifts for the number of summons in the season.</summary>
    public GiftSteps Gifts { get; }

    public int TotalSummon => Collection.TotalSummon;
    public int NumberSummonInDay => Collection.NumberSummonInDay;

    /// <summary>Number of fruit picked today.</summary>
    public int CurrentNumberGetFruit => Collection.FruitClaimIds.Count;
    public int MaxNumberFruit => _table.Levels.Length;

    /// <summary>Total of summons needed today for the next fruit; 0 if all are picked.</summary>
    public int NumberSummonRequired => _table.Levels.ElementAtOrDefault(CurrentNumberGetFruit);

    /// <summary>Whether the season goes on tomorrow, with new fruit.</summary>
    public bool IsOpenTomorrow => PlayerService.EventService.GetEventTime(Kind.Type)?.EndTime > TimeService.NextDayMidNight;

    public int NumberRipe => Math.Max(0, _table.Levels.Count(required => required <= NumberSummonInDay) - CurrentNumberGetFruit);

    /// <summary>Places of the fruit still on the tree, counted from 1.</summary>
    public IEnumerable<int> SlotsLeft => Enumerable.Range(1, _table.Fruits.Length).Except(Collection.SlotFruitClaimIds);

    /// <summary>Whether the player hasn't opened the orchard today, or can take a fruit or a gift.</summary>
    public bool HasNews => Check().IsSuccess && (!Collection.FirstShowEvent || CanGetFruit() == PickFruitStage.CanPick || Gifts.HasNews);

    PlayerOrchardCollection Collection => _record();

    /// <summary>The orchard's name in the developer's panel.</summary>
    public override string ToString() => $"{Kind.Type}";

    public static string NameKey(int slot) => $"fruit_name_{slot}";

    public PickFruitStage CanGetFruit() =>
        CurrentNumberGetFruit >= MaxNumberFruit ? PickFruitStage.PickAll
        : NumberRipe > 0 ? PickFruitStage.CanPick : PickFruitStage.NotEnoughSummon;

    public string Describe() => CanGetFruit() switch
    {
        PickFruitStage.PickAll => GetLocalizedString("orchard_all_picked"),
        PickFruitStage.NotEnoughSummon => GetLocalizedString("orchard_ripe_at_x", NumberSummonRequired),
        _ => NumberRipe == 1 ? GetLocalizedString("orchard_one_ripe") : GetLocalizedString("orchard_x_ripe", NumberRipe),
    };

    /// <summary>Picks a fruit.</summary>
    public ResultCode ExchangeSummonToFruit(int slotId, out List<ResourceItem> rewards)
    {
        rewards = [];
        var entered = Check();
        if (!entered.IsSuccess) return entered;
        if (CanGetFruit() != PickFruitStage.CanPick || !SlotsLeft.Contains(slotId)) return LogicCode.NOT_ENOUGH_RESOURCES;
        int fruit = GetRandomReward();
        Collection.SlotFruitClaimIds.Add(slotId);
        Collection.FruitClaimIds.Add(fruit);
        rewards = ResourceService.AddAll(ResourceService.FromTable(_table.Fruits[fruit - 1]), Kind.Source, $"{fruit}", ResourceFromType.normal);
        _save();
        return LogicCode.SUCCESS;
    }

    /// <summary>Remembers that the player has opened the orchard today.</summary>
    public void FirstShowEvent()
    {
        if (Collection.FirstShowEvent) return;
        Collection.FirstShowEvent = true;
        _save();
    }

    public void OnSummon(int quantity)
    {
        Collection.NumberSummonInDay += quantity;
        Collection.TotalSummon += quantity;
        _save();
    }

    internal void OnNewDay()
    {
        (Collection.NumberSummonInDay, Collection.FirstShowEvent) = (0, false);
        Collection.FruitClaimIds.Clear();
        Collection.SlotFruitClaimIds.Clear();
    }

    internal void OnNewSeason()
    {
        OnNewDay();
        Collection.TotalSummon = 0;
        Collection.BonusRewards.Clear();
    }

    /// <summary>Draws a reward that no fruit has brought today.</summary>
    int GetRandomReward() =>
        Chance.Pick([.. Enumerable.Range(1, _table.Fruits.Length).Except(Collection.FruitClaimIds)], fruit => _table.Rates[fruit - 1]);
}
