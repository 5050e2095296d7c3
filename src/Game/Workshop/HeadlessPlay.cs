using System.Diagnostics;
using System.Text.Json;
using Boot;

namespace Workshop;

/// <summary>What came of playing without a window.</summary>
/// <param name="seconds">That it took.</param>
public sealed record PlayReport(
    int stage, int highestStage, string gold, string power, int kills, int deaths, long frames, double seconds, double timesRealTime,
    double bytesPerFrame, int objects, double memoryMB, int errors)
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
        while (!UI.UIService.IsInMainMenu && Loop.RealTime < LongestStart) Loop.Tick(Frame);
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
            PatientPlayer.Act();
        }
        while (Loop.GameTime < start + seconds && !end.IsCancellationRequested);
        double taken = _watch.Elapsed.TotalSeconds, played = Loop.GameTime - start;
        var bytes = GC.GetAllocatedBytesForCurrentThread() - _bytes;
        return new PlayReport(
            PlayerService.CampaignService.GetCurrentStage(), PlayerService.CampaignService.GetMaxStage(),
            $"{PlayerService.MoneyService.GetMoney(MoneyType.gold)}", $"{PlayerService.PlayerStatsService.GetPower()}",
            _kills, _deaths, _frames, Math.Round(taken, 2), Math.Round(played / taken), Math.Round((double)bytes / _frames),
            Count(Scene.Root), Math.Round(GC.GetTotalMemory(forceFullCollection: true) / 1e6, 1), _errors);
    }

    static int Count(SceneObject place) => 1 + place.Children.Sum(Count);
}
