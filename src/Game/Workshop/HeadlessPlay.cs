using System.Diagnostics;
using System.Text.Json;
using Boot;
using Campaign;

namespace Workshop;

/// <summary>What came of playing without a window.</summary>
/// <param name="seconds">That it took.</param>
/// <param name="quietMinutes">Those of the game in which nothing was paid for.</param>
/// <param name="firsts">What the player met for the first time, and in which minute of the game.</param>
/// <param name="brought">What the player's habits have to tell of, and how much there was of each.</param>
/// <param name="days">How far each day of a rhythm has brought the player.</param>
public sealed record PlayReport(
    int stage, int highestStage, string gold, string power, int kills, int deaths, long frames, double seconds, double timesRealTime,
    double bytesPerFrame, int objects, double memoryMB, int errors, int[] quietMinutes, IReadOnlyDictionary<string, double> firsts,
    IReadOnlyDictionary<string, int> brought, IReadOnlyList<DayReport> days)
{
    static readonly JsonSerializerOptions s_layout = new() { WriteIndented = true };

    public string ToJson() => JsonSerializer.Serialize(this, s_layout);
}

/// <param name="stage">The highest, counted from 1.</param>
/// <param name="mainTask">Its number in the evening. The same on two days: nothing that was done meanwhile has counted.</param>
/// <param name="asks">What kind of task that is.</param>
/// <param name="goldPerMinute">That fell on the road.</param>
/// <param name="keyMinutes">So long one fights on the road for what a key of the Vault pays in the evening.</param>
/// <param name="bosses">Those of the road.</param>
/// <param name="lostWaves">Of the road, without its bosses.</param>
/// <param name="news">What the player met for the first time.</param>
/// <param name="fights">Those away from the road: where, on which level, how they ended and after how many seconds.</param>
/// <param name="earned">Of each money, wherever it came from.</param>
/// <param name="purse">What was left in the evening.</param>
public sealed record DayReport(
    int day, int stage, int mainTask, string? asks, double power, double goldPerMinute, double keyMinutes, BossReport bosses, int lostWaves,
    int errors, string[] news, IReadOnlyList<string> fights, IReadOnlyDictionary<MoneyType, double> earned,
    IReadOnlyDictionary<MoneyType, double> purse);

/// <param name="median">Seconds that one stood until it was beaten.</param>
/// <param name="lost">Fights that the boss has won.</param>
public sealed record BossReport(double median, double longest, int lost);

/// <summary>Plays the game as fast as the processor allows, with a patient player.</summary>
public sealed class HeadlessPlay
{
    const double Frame = 1 / 60.0;
    const double LongestStart = 60;

    readonly Stopwatch _watch = new();
    readonly Dictionary<string, double> _firsts = [];
    readonly SortedDictionary<string, int> _brought = [];
    readonly HashSet<int> _busyMinutes = [];
    readonly List<DayReport> _days = [];
    readonly List<string> _fights = [];
    /// <summary>How long each boss of the road has stood today.</summary>
    readonly List<double> _bosses = [];
    /// <summary>All that had fallen after each minute on the road.</summary>
    readonly List<double> _goldByMinute = [0];
    readonly Dictionary<MoneyType, double> _earned = [];
    readonly Rhythm? _rhythm;
    /// <summary>From here the days are counted.</summary>
    readonly DateTimeOffset _begin;
    LaunchOptions _launch;
    int _kills, _deaths, _lostWaves, _lostBosses, _errors, _starts, _seconds, _roadSeconds;
    long _frames, _bytes;
    /// <summary>Seconds of the game that were played before it was last started.</summary>
    double _before;
    double _gold, _fightBegan, _bossCame;

    /// <param name="rhythm">Begins on the day of the launch, and is gone on with by <see cref="PlayDays"/>.</param>
    public HeadlessPlay(LaunchOptions launch, Rhythm? rhythm = null)
    {
        (_launch, _rhythm) = (launch, rhythm);
        var now = launch.Clock.GetUtcNow();
        _begin = rhythm == null ? now : now - now.TimeOfDay;
        LogHelper.Written += (level, _) =>
        {
            if (level == LogLevel.Error) _errors++;
        };
        Start(rhythm == null ? now : _begin + rhythm.Visits[0].From);
    }

    /// <summary>Tells how long the journey has gone on, with the time that was skipped.</summary>
    public event Action<TimeSpan>? MinutePassed;

    double Played => _before + Loop.GameTime;
    double Minute => Played / 60;

    void Start(DateTimeOffset now)
    {
        // Chance would play the same tricks at each start.
        Application.Start(_launch with { Clock = new LoopClock(now), IsSilent = true, Seed = _launch.Seed + _starts++ });
        this.Sub<HabitMessage, (string What, int Count)>(HabitMessage.brought, gain =>
            _brought[gain.What] = _brought.GetValueOrDefault(gain.What) + gain.Count);
        this.Sub(MessageId.enemy_campaign_die, () => _kills++);
        this.Sub(MessageId.hero_die, () => _deaths++);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, boss =>
        {
            if (boss.gameplayMode == GameplayMode.campaign) _bossCame = Loop.GameTime;
        });
        this.Sub(MessageId.campaign_boss_fight_win, () => _bosses.Add(Math.Round(Loop.GameTime - _bossCame, 1)));
        this.Sub<bool>(MessageId.campaign_stage_change, isForward =>
        {
            if (isForward) return;
            if (PlayerService.CampaignService.CurrentWave == CampaignConstant.WAVE_BOSS) _lostBosses++;
            else _lostWaves++;
        });
        this.Sub(MessageId.money_use, () => _busyMinutes.Add((int)Minute));
        this.Sub<GoldDropMessage>(MessageId.campaign_gold_drop, drop => _gold += drop.goldEarn.GetValueInDouble());
        this.Sub<MoneyMessage>(MessageId.money_earn, earned =>
            _earned[earned.type] = _earned.GetValueOrDefault(earned.type) + earned.value.GetValueInDouble());
        this.Sub<GameplayMode>(MessageId.on_enter_game_mode, _ => _fightBegan = Loop.GameTime);
        this.Sub(MessageId.dungeon_ring_start_wave, () => _fightBegan = Loop.GameTime);
        this.Sub<AwayMessage, bool>(AwayMessage.decided, isWon =>
        {
            if (ManagerModeBase.Instance is ManagerModeAway fight)
                _fights.Add($"{fight.gameplayMode} {fight.Level} {(isWon ? "won" : "lost")} {Loop.GameTime - _fightBegan:0.0}");
        });
        NoteFirsts();
        while (Application.IsStarting && Loop.RealTime < LongestStart) Loop.Tick(Frame);
    }

    /// <summary>The player quits, and starts the game again at that time.</summary>
    void Leave(DateTimeOffset until)
    {
        _before = Played;
        Application.Quit();
        Loop.Reset();
        StaticState.Reset();
        // What the player was given at first is not given again.
        _launch = _launch with { Gifts = [], IsRich = false, Stage = null };
        Start(until);
    }

    void NoteFirsts()
    {
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, opened =>
        {
            foreach (var feature in opened.Where(PlayerService.UnlockFeatureService.Has)) Note($"feature {feature}");
        });
        this.Sub(MessageId.campaign_reach_new_max_stage, () =>
            Note($"land {CampaignHelper.GetMedium(PlayerService.CampaignService.GetMaxStage())}"));
        this.Sub<GameplayMode>(MessageId.on_enter_game_mode, mode => Note($"mode {mode}"));
        this.Sub<MoneyMessage>(MessageId.money_earn, earned => Note($"money {earned.type}"));
        this.Sub<PlayerStatEnhanceMessage>(MessageId.player_stat_enhance_success, trained => Note($"training {trained.StatType}"));
        foreach (var (message, kind) in new[]
        {
            (MessageId.on_earn_hero, "hero"), (MessageId.skill_new_owned, "skill"), (MessageId.pet_new_owned, "pet"),
            (MessageId.gear_new_owned, "gear"), (MessageId.relic_unlock_new, "relic"), (MessageId.artifact_unlock_new, "masterpiece"),
            (MessageId.research_buff_start_learn, "plan"), (MessageId.zodiac_star_level_change, "star"), (MessageId.land_unlocked_success, "lit land"),
            (MessageId.mastery_buff_learned, "mastery"), (MessageId.ascension_buff_learned, "ascension"),
        }) this.Sub<int>(message, id => Note($"{kind} {id}"));

        void Note(string first) => _firsts.TryAdd(first, Math.Round(Minute, 1));
    }

    /// <summary>Goes on for some time of the game, or until it is told to end. What is measured is this time alone.</summary>
    public PlayReport Play(double seconds, CancellationToken end = default) => Measure(() => PlayOn(seconds, end));

    /// <summary>Plays by the clock for some days more, one at least. Between its visits the game is closed, and the time skipped.</summary>
    public PlayReport PlayDays(int count, CancellationToken end = default) => Measure(() =>
    {
        int last = _days.Count + count;
        do
        {
            var (news, errors, gold, lostWaves, lostBosses, minute) = (_firsts.Count, _errors, _gold, _lostWaves, _lostBosses, Minute);
            _fights.Clear();
            _bosses.Clear();
            _earned.Clear();
            foreach (var (from, length) in _rhythm!.Visits)
            {
                var visit = _begin.AddDays(_days.Count) + from;
                if (visit > Host.Clock.GetUtcNow()) Leave(until: visit);
                PlayOn(length.TotalSeconds, end);
                if (end.IsCancellationRequested) return;
            }
            _days.Add(new DayReport(
                _days.Count + 1, CampaignHelper.GetOrder(PlayerService.CampaignService.GetMaxStage()),
                PlayerService.QuestService.GetCurrentMainQuestId(),
                PlayerService.QuestService.GetCurrentMainQuest().BaseQuest?.QuestData.LocalizeKey,
                PlayerService.PlayerStatsService.GetPower().GetValueInDouble(), goldPerMinute: (_gold - gold) / (Minute - minute), KeyMinutes(),
                Bosses(_lostBosses - lostBosses), _lostWaves - lostWaves, _errors - errors, [.. _firsts.Keys.Skip(news)], [.. _fights],
                new Dictionary<MoneyType, double>(_earned), Purse()));
        }
        while (_days.Count < last);
    });

    /// <summary>Held against the last minutes, since the road pays more from hour to hour.</summary>
    double KeyMinutes()
    {
        int minutes = Math.Min(40, _goldByMinute.Count);
        int level = PlayerService.DungeonService.GetCurrentDungeonLevel(GameplayMode.gold_dungeon);
        double pays = PlayerService.DungeonService.GetDungeonClearReward(GameplayMode.gold_dungeon, level)[0].ResourceBigNumber.GetValueInDouble();
        return Math.Round(pays * minutes / (_gold - _goldByMinute[^minutes]), 1);
    }

    BossReport Bosses(int lost)
    {
        _bosses.Sort();
        return new BossReport(_bosses.ElementAtOrDefault(_bosses.Count / 2), _bosses.LastOrDefault(), lost);
    }

    static Dictionary<MoneyType, double> Purse() => Enum.GetValues<MoneyType>()
        .Select(money => (money, left: PlayerService.MoneyService.GetMoney(money).GetValueInDouble()))
        .Where(each => each.left > 0).ToDictionary(each => each.money, each => each.left);

    void PlayOn(double seconds, CancellationToken end)
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        // The mine stands still until somebody has answered.
        double start = Loop.RealTime, nextAct = start;
        _watch.Start();
        do
        {
            Loop.Tick(Frame);
            _frames++;
            if (Loop.RealTime < nextAct) continue;
            nextAct++;
            if (++_seconds % 60 == 0) MinutePassed?.Invoke(Host.Clock.GetUtcNow() - _begin);
            if (ManagerModeBase.Instance is ManagerModeCampaign && ++_roadSeconds % 60 == 0) _goldByMinute.Add(_gold);
            PatientPlayer.LookPast();
            PatientPlayer.Act();
        }
        while (Loop.RealTime < start + seconds && !end.IsCancellationRequested);
        _watch.Stop();
        _bytes += GC.GetAllocatedBytesForCurrentThread() - bytes;
    }

    PlayReport Measure(Action play)
    {
        (_frames, _bytes) = (0, 0);
        _watch.Reset();
        double start = Played;
        play();
        double taken = _watch.Elapsed.TotalSeconds, played = Played - start;
        return new PlayReport(
            PlayerService.CampaignService.GetCurrentStage(), PlayerService.CampaignService.GetMaxStage(),
            $"{PlayerService.MoneyService.GetMoney(MoneyType.gold)}", $"{PlayerService.PlayerStatsService.GetPower()}",
            _kills, _deaths, _frames, Math.Round(taken, 2), Math.Round(played / taken), Math.Round((double)_bytes / _frames),
            Count(Scene.Root), Math.Round(GC.GetTotalMemory(forceFullCollection: true) / 1e6, 1), _errors,
            [.. Enumerable.Range((int)(start / 60), (int)(played / 60)).Except(_busyMinutes)], _firsts, _brought, _days);
    }

    static int Count(SceneObject place) => 1 + place.Children.Sum(Count);
}
