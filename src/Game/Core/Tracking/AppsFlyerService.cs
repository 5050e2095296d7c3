/*
 * Sends the first open, the finished tutorial and five early campaign stages through
 * Analytics.Send, which drops them in cheat mode and logs a failure instead of throwing it.
 */
using Boot;

namespace Tracking;

/// <summary>Reports a player's first steps, to measure which advertisements bring players.</summary>
public static class AppsFlyerService
{
    const int FirstStage = 10101, LastStage = 10105;

    public static void LogEventFirstOpen() => Log("af_first_open");

    public static void LogEventCompleteFirstTutorial() => Log("af_complete_tut");

    public static void LogEventCompleteCampaign(int stage)
    {
        // Stage 10101 becomes af_complete_stage_1 and 10105 becomes af_complete_stage_5; other
        // stages send nothing.
        if (stage is >= FirstStage and <= LastStage) Log($"af_complete_stage_{stage - FirstStage + 1}");
    }

    static void Log(string eventName) => Analytics.Send(eventName, () => Host.Outside.Attribution.LogEvent(eventName, []));
}
