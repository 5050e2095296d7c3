using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Boot;
using Campaign;

namespace Workshop;

/// <summary>The report of a game played without a window.</summary>
/// <param name="seconds">Real seconds that the run took.</param>
/// <param name="quietMinutes">Minutes of the game in which no currency was spent.</param>
/// <param name="firsts">Everything that the player met for the first time, and in which minute.</param>
/// <param name="brought">Gains that were reported with <see cref="PatientPlayer.CountGain"/>.</param>
/// <param name="days">Progress on each day, if the player follows a rhythm.</param>
public sealed record PlayReport(
    int stage, int highestStage, string gold, string power, int kills, int deaths, long frames, double seconds, double timesRealTime,
    double bytesPerFrame, int objects, double memoryMB, int errors, int[] quietMinutes, IReadOnlyDictionary<string, double> firsts,
    IReadOnlyDictionary<string, int> brought, IReadOnlyList<DayReport> days)
{
    static readonly JsonSerializerOptions s_layout = new()
    {
        WriteIndented = true,
        // Without gold, no number of minutes is worth a key.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    public string ToJson() => JsonSerializer.Serialize(this, s_layout);
}

/// <param name="stage">Highest stage reached, counted from 1.</param>
/// <param name="mainTask">Number of the main task at the end of the day.</param>
/// <param name="asks">Text key of that task.</param>
/// <param name="goldPerMinute">Gold that enemies of the campaign dropped, for each minute played.</param>
/// <param name="keyMinutes">Minutes of the campaign that bring as much gold as one key for the gold dungeon.</param>
/// <param name="bosses">Boss fights of the campaign.</param>
/// <param name="lostWaves">Number of waves lost in the campaign, without the boss fights.</param>
/// <param name="news">Everything that the player met for the first time.</param>
/// <param name="fights">Fights outside the campaign: mode, level, result, and length in seconds.</param>
/// <param name="purse">Amount of each currency that the player has at the end of the day.</param>
public sealed record DayReport(
    int day, int stage, int mainTask, string? asks, double power, double goldPerMinute, double keyMinutes, BossReport bosses, int lostWaves,
    int errors, string[] news, IReadOnlyList<string> fights, IReadOnlyDictionary<MoneyType, double> earned,
    IReadOnlyDictionary<MoneyType, double> purse);

/// <param name="median">Median of the seconds that it took to beat a boss.</param>
/// <param name="lost">Number of boss fights that the hero lost.</param>
public sealed record BossReport(double median, double longest, int lost);

/// <summary>Plays the game as fast as the processor allows. <see cref="PatientPlayer"/> takes the player's place.</summary>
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
    /// <summary>Seconds that it took to beat each boss on this day.</summary>
    readonly List<double> _bosses = [];
    /// <summary>Total gold dropped by the end of each minute of the campaign.</summary>
    readonly List<double> _goldByMinute = [0];
    readonly Dictionary<MoneyType, double> _earned = [];
    readonly Rhythm? _rhythm;
    /// <summary>Time at which the first day starts.</summary>
    readonly DateTimeOffset _begin;
    LaunchOptions _launch;
    int _kills, _deaths, _lostWaves, _lostBosses, _errors, _starts, _seconds, _roadSeconds;
    long _frames, _bytes;
    /// <summary>Game seconds played before the last start.</summary>
    double _playedBefore;
    double _gold, _fightBegan, _bossCame;

    /// <param name="rhythm">Times of day at which the player plays, for <see cref="PlayDays"/>.</param>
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

    /// <summary>Raised after each minute of play, with the time since the first day began.</summary>
    public event Action<TimeSpan>? MinutePassed;

    double Played => _playedBefore + Loop.GameTime;
    double Minute => Played / 60;

    void Start(DateTimeOffset now)
    {
        // The same seed would bring the same random numbers after each start.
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

    void RestartAt(DateTimeOffset until)
    {
        _playedBefore = Played;
        Application.Quit();
        Loop.Reset();
        StaticState.Reset();
        // The player gets these only at the first start.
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

    /// <summary>Plays for some seconds. The report's seconds, frames and bytes are those of this call alone.</summary>
    public PlayReport Play(double seconds, CancellationToken end = default) => Measure(() => PlayOn(seconds, end));

    /// <summary>Plays some further days. While the player is away, the game is closed and the time is skipped.</summary>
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
                if (visit > Host.Clock.GetUtcNow()) RestartAt(until: visit);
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

    /// <summary>Only the last 40 minutes count, since the campaign pays more from hour to hour.</summary>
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
        // Counts real time, since game time stands still while a window covers the mine.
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
            PatientPlayer.CloseFrontView();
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
