using Boot;
using Outside;

namespace Ads;

/// <summary>Keeps one advertisement at hand, and knows while it is on screen.</summary>
/// <param name="onScreenChange">Called when it appears and when it has gone, however that came.</param>
sealed class AdNetwork(Action onScreenChange)
{
    const int LongestWait = 64;

    /// <summary>When the last one did, if it did.</summary>
    double _failed = double.NegativeInfinity;

    public bool IsReady { get; private set; }
    public bool IsOnScreen { get; private set; }
    /// <summary>There is one, and none has failed just now. Nobody is led to a film otherwise.</summary>
    public bool IsReliable => (IsReady || IsOnScreen) && Loop.RealTime - _failed > LongestWait;

    /// <summary>Tries again, ever later, until there is one.</summary>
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
