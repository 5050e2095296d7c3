using Boot;
using Outside;

namespace Ads;

/// <summary>Keeps one advertisement loaded, and knows whether one is on screen.</summary>
/// <param name="onScreenChange">Called when an advertisement appears, and when it has gone.</param>
sealed class AdNetwork(Action onScreenChange)
{
    const int LongestWait = 64;

    /// <summary>Real time at which the last advertisement failed, if it did.</summary>
    double _failed = double.NegativeInfinity;

    public bool IsReady { get; private set; }
    public bool IsOnScreen { get; private set; }
    /// <summary>Whether the game may offer advertisements. After a failure, it offers none for a minute.</summary>
    public bool IsReliable => (IsReady || IsOnScreen) && Loop.RealTime - _failed > LongestWait;

    /// <summary>Loads an advertisement, with longer and longer pauses between attempts.</summary>
    public async Task Load()
    {
        for (int wait = 2; !await Host.Outside.Ads.Load(); wait = Math.Min(wait * 2, LongestWait)) await Wait.RealSeconds(wait);
        IsReady = true;
    }

    public async Task<AdAnswer> Show(AdPlacementType placement)
    {
        (IsReady, IsOnScreen) = (false, true);
        onScreenChange();
        var answer = AdAnswer.Failed;
        try
        {
            return answer = await Host.Outside.Ads.Show(placement.ToString());
        }
        catch (Exception error)
        {
            Loop.Report(error, $"showing an advertisement for {placement}");
            return answer;
        }
        finally
        {
            (IsOnScreen, _failed) = (false, answer == AdAnswer.Failed ? Loop.RealTime : double.NegativeInfinity);
            onScreenChange();
            Load().Forget();
        }
    }
}
