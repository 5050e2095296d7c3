using Ads;
using Boards;

namespace Research;

/// <summary>
/// The workbench, on which the player draws plans with lasting effects, one at a time. A level costs ore, and time that passes even while the game
/// is closed. Gems finish the level at once, and advertisements shorten its time.
/// </summary>
public sealed class AlchemyService : DailyServiceBase<PlayerResearchCollection>, IUpdateRealTime
{
    readonly ResearchConfigData _config = Singleton.Of<LoadResourceService>().LoadCsv<ResearchConfigData>();
    PlayerResearch? _entry;

    public AlchemyService()
    {
        CreateOrLoadPlayerCollection();
        Board = new Board(_config.Plans, id => Collection.ResearchOwned.GetValueOrDefault(id)?.Level ?? 0);
        Films = new DailyFilms(AdPlacementType.research_reduce_time, _config.Shortening.PerDay, () => Collection, SavePlayerCollection);
        FindRunning();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public Board Board { get; }

    /// <summary>Today's advertisements. Each takes <see cref="MinutesPerFilm"/> off the running plan.</summary>
    public DailyFilms Films { get; }

    public int MinutesPerFilm => _config.Shortening.Minutes;

    /// <summary>The plan that is being drawn, if any.</summary>
    public ResearchRequireDetail? Running { get; private set; }

    /// <summary>Time at which the running plan will be finished.</summary>
    public DateTime? End => _entry?.UpdateTime;

    public TimeSpan TimeLeft => End is { } end ? end - TimeService.CurrentTime : TimeSpan.Zero;

    /// <summary>Gems that finish the running plan at once. Each started minute is charged.</summary>
    public Price FinishPrice =>
        new(MoneyType.gem, Math.Max(1, (int)Math.Ceiling(Math.Truncate(TimeLeft.TotalSeconds) / 60)) * _config.PerMinuteGems);

    public int GetTotalLevel() => Collection.ResearchOwned.Values.Sum(entry => entry.Level);

    public Price GetPrice(ResearchRequireDetail plan) => plan.GetResearchCost(Board.GetLevel(plan) + 1);

    /// <summary>Time that the next level takes.</summary>
    public TimeSpan GetTime(ResearchRequireDetail plan) => TimeSpan.FromSeconds(Math.Truncate(EffectHelper.CalculateEffectValue(
        plan.GetUpdateTime(Board.GetLevel(plan) + 1), PlayerService.EffectService.GetEffectData(EffectType.research_speed))));

    public bool CanEnhance(ResearchRequireDetail plan) => Running == null && Board.IsOpen(plan) && GetPrice(plan).CanPay;

    /// <summary>The first plan that the player can begin and pay for now, if any.</summary>
    public ResearchRequireDetail? Affordable => Array.Find(_config.Plans, CanEnhance);

    public ResultCode EnhanceResearch(ResearchRequireDetail plan)
    {
        if (Running != null || !Board.IsOpen(plan)) return LogicCode.NOT_ENOUGH_RESOURCES;
        var time = GetTime(plan);
        var paid = GetPrice(plan).Pay(SpendSource.research_enhance, $"{plan.id}");
        if (!paid.IsSuccess) return paid;
        if (!Collection.ResearchOwned.TryGetValue(plan.id, out var entry)) Collection.ResearchOwned[plan.id] = entry = new() { Id = plan.id };
        (entry.IsUpdate, entry.UpdateTime) = (true, TimeService.CurrentTime + time);
        FindRunning();
        SavePlayerCollection();
        this.Pub(MessageId.research_buff_start_learn, plan.id);
        return paid;
    }

    public ResultCode ReduceTimeByGem()
    {
        if (Running is not { } plan) return LogicCode.FAILED;
        var paid = FinishPrice.Pay(SpendSource.research_reduce_time, $"{plan.id}");
        if (paid.IsSuccess) Finish();
        return paid;
    }

    /// <param name="show">Called after the advertisement.</param>
    public void ReduceTimeByAd(Action show) => Films.Watch(() =>
    {
        if (_entry != null)
        {
            _entry.UpdateTime -= TimeSpan.FromMinutes(MinutesPerFilm);
            SavePlayerCollection();
            CheckResearchUpdateSuccess();
        }
        show();
    });

    /// <summary>Finishes the running plan if its time is over.</summary>
    public void CheckResearchUpdateSuccess()
    {
        if (Running != null && TimeLeft <= TimeSpan.Zero) Finish();
    }

    public void UpdateRealTime(float deltaTime) => CheckResearchUpdateSuccess();

    /// <summary>Returns the plan that was finished since the last call, if any.</summary>
    public ResearchRequireDetail? TakeFinishedPlan()
    {
        var plan = Array.Find(_config.Plans, plan => plan.id == Collection.LastUpdatedId);
        if (plan == null) return null;
        Collection.LastUpdatedId = PlayerResearchCollection.None;
        SavePlayerCollection();
        return plan;
    }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        FindRunning();
        this.Pub(MessageId.research_buff_learned, EffectType.stat_change);
    }

    public void CheatLevel(ResearchRequireDetail plan, int level)
    {
        Collection.ResearchOwned[plan.id] = new() { Id = plan.id, Level = Math.Clamp(level, 0, plan.levelMax), IsUpdate = false };
        FindRunning();
        SavePlayerCollection();
        this.Pub(MessageId.research_buff_learned, plan.effect.effectType);
    }

    protected override void OnNewDay() => RefreshAds();

    public void RefreshAds()
    {
        Collection.NumberWatchAd = 0;
        SavePlayerCollection();
    }

    protected override void KeepDates(StoredDates dates)
    {
        foreach (var entry in Collection.ResearchOwned.Values)
        {
            if (!entry.IsUpdate) entry.UpdateTime = dates.NotInFuture(entry.UpdateTime);
            else if (Array.Find(_config.Plans, plan => plan.id == entry.Id) is { } plan)
                entry.UpdateTime = dates.EndOfWait(entry.UpdateTime, TimeSpan.FromSeconds(plan.GetUpdateTime(entry.Level + 1)));
        }
    }

    void Finish()
    {
        var (plan, entry) = (Running!, _entry!);
        entry.Level++;
        (entry.IsUpdate, entry.UpdateTime, Collection.LastUpdatedId) = (false, TimeService.CurrentTime, plan.id);
        FindRunning();
        SavePlayerCollection();
        this.Pub(MessageId.research_buff_learned, plan.effect.effectType);
    }

    void FindRunning()
    {
        // A plan that is missing in the table must not block the others.
        Running = Array.Find(_config.Plans, plan => Collection.ResearchOwned.GetValueOrDefault(plan.id) is { IsUpdate: true });
        _entry = Running == null ? null : Collection.ResearchOwned[Running.id];
    }
}
