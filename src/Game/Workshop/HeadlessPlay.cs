using System.Diagnostics;
using System.Text.Json;
using Boot;
using Campaign;

namespace Workshop;

/// <summary>What came of playing without a window.</summary>
/// <param name="seconds">That it took.</param>
/// <param name="quietMinutes">Those of the game in which nothing was paid for.</param>
/// <param name="firsts">What the player met for the first time, and in which minute of the game.</param>
public sealed record PlayReport(
    int stage, int highestStage, string gold, string power, int kills, int deaths, long frames, double seconds, double timesRealTime,
    double bytesPerFrame, int objects, double memoryMB, int errors, int[] quietMinutes, IReadOnlyDictionary<string, double> firsts)
{
    static readonly JsonSerializerOptions s_layout = new() { WriteIndented = true };

    public string ToJson() => JsonSerializer.Serialize(this, s_layout);
}

/// <summary>Plays the game as fast as the processor allows, with a patient player.</summary>
public sealed class HeadlessPlay
{
    const double Frame = 1 / 60.0;
    const double LongestStart = 60;

    readonly Stopwatch _watch = new();
    readonly Dictionary<string, double> _firsts = [];
    readonly HashSet<int> _busyMinutes = [];
    int _kills, _deaths, _errors;
    long _frames, _bytes;

    public HeadlessPlay(LaunchOptions launch)
    {
        LogHelper.Written += (level, _) =>
        {
            if (level == LogLevel.Error) _errors++;
        };
        Application.Start(launch with { Clock = new LoopClock(launch.Clock.GetUtcNow()), IsSilent = true });
        this.Sub(MessageId.enemy_campaign_die, () => _kills++);
        this.Sub(MessageId.hero_die, () => _deaths++);
        this.Sub(MessageId.money_use, () => _busyMinutes.Add((int)Minute));
        NoteFirsts();
        while (!UI.UIService.IsInMainMenu && Loop.RealTime < LongestStart) Loop.Tick(Frame);
    }

    static double Minute => Loop.GameTime / 60;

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
        this.Sub(MessageId.on_earn_hero, () => Note($"hero {PlayerService.HeroService.GetAllHeroesOwned().Last()}"));
        this.Sub<int>(MessageId.skill_new_owned, id => Note($"skill {id}"));
        this.Sub<int>(MessageId.pet_new_owned, id => Note($"pet {id}"));
        this.Sub<int>(MessageId.gear_new_owned, id => Note($"gear {id}"));

        void Note(string first) => _firsts.TryAdd(first, Math.Round(Minute, 1));
    }

    /// <summary>Goes on for some time of the game, or until it is told to end. What is measured is this time alone.</summary>
    public PlayReport Play(double seconds, CancellationToken end = default)
    {
        (_frames, _bytes) = (0, GC.GetAllocatedBytesForCurrentThread());
        _watch.Restart();
        double start = Loop.GameTime, nextAct = start;
        do
        {
            Loop.Tick(Frame);
            _frames++;
            if (Loop.GameTime < nextAct) continue;
            nextAct++;
            PatientPlayer.LookPast();
            PatientPlayer.Act();
        }
        while (Loop.GameTime < start + seconds && !end.IsCancellationRequested);
        double taken = _watch.Elapsed.TotalSeconds, played = Loop.GameTime - start;
        var bytes = GC.GetAllocatedBytesForCurrentThread() - _bytes;
        return new PlayReport(
            PlayerService.CampaignService.GetCurrentStage(), PlayerService.CampaignService.GetMaxStage(),
            $"{PlayerService.MoneyService.GetMoney(MoneyType.gold)}", $"{PlayerService.PlayerStatsService.GetPower()}",
            _kills, _deaths, _frames, Math.Round(taken, 2), Math.Round(played / taken), Math.Round((double)bytes / _frames),
            Count(Scene.Root), Math.Round(GC.GetTotalMemory(forceFullCollection: true) / 1e6, 1), _errors,
            [.. Enumerable.Range((int)(start / 60), (int)(played / 60)).Except(_busyMinutes)], _firsts);
    }

    static int Count(SceneObject place) => 1 + place.Children.Sum(Count);
}
