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

    /// <summary>The player has got this purchase, but the store may ask again.</summary>
    public bool IsDelivered(string purchaseId) => Collection.Delivered.Contains(purchaseId);

    public void IncreaseIAP(string purchaseId)
    {
        Collection.IAPCount++;
        Collection.Delivered.Add(purchaseId);
        SavePlayerCollection();
    }

    /// <summary>The store knows of it.</summary>
    public void ForgetDelivered(string purchaseId)
    {
        if (Collection.Delivered.Remove(purchaseId)) SavePlayerCollection();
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
