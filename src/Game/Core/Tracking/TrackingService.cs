namespace Tracking;

/// <summary>Counts the player's time in the game and purchases.</summary>
public sealed class TrackingService : PlayerServiceBase<PlayerTrackingCollection>, IUpdateRealTime
{
    DateTime _lastCalculateOnlineTime = TimeService.CurrentTime;

    public TrackingService()
    {
        CreateOrLoadPlayerCollection();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public double GetOnlineTime() => Collection.OnlineTime;
    public int GetIAPCount() => Collection.IAPCount;

    public void IncreaseIAP()
    {
        Collection.IAPCount++;
        SavePlayerCollection();
    }

    public void UpdateRealTime(float deltaTime)
    {
        DateTime now = TimeService.CurrentTime, login = PlayerService.PlayerAuthService.GetLoginTime();
        if (_lastCalculateOnlineTime < login) _lastCalculateOnlineTime = login;
        // A clock that was set back takes nothing away.
        Collection.OnlineTime += Math.Max(0, (now - _lastCalculateOnlineTime).TotalSeconds);
        _lastCalculateOnlineTime = now;
        SavePlayerCollection();
    }
}
