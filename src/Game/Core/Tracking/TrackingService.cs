namespace Tracking;

/// <summary>Counts the player's time in the game and purchases, and knows what is still on its way to him.</summary>
public sealed class TrackingService : PlayerServiceBase<PlayerTrackingCollection>, IUpdateRealTime
{
    /// <summary>A clock that is less behind than this is not called slow.</summary>
    static readonly TimeSpan s_slow = TimeSpan.FromDays(2);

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

    public IReadOnlyDictionary<string, string> Claims => Collection.Claims;

    /// <summary>The player is about to use up this gift code.</summary>
    public void BeginClaim(string code, string gift)
    {
        Collection.Claims[code] = gift;
        SavePlayerCollection();
    }

    /// <summary>The gift is there, or there is none.</summary>
    public void EndClaim(string code)
    {
        if (Collection.Claims.Remove(code)) SavePlayerCollection();
    }

    /// <summary>See <see cref="TimeService.LastingTime"/>.</summary>
    public int DaysLeapt
    {
        get
        {
            FollowClock();
            return Collection.DaysLeapt;
        }
    }

    /// <summary>A clock that was slow has been put right when it leaps past the latest time that it ever told.</summary>
    void FollowClock()
    {
        var (last, latest, now) = (Collection.LastSeenTime, Collection.LatestTime, TimeService.CurrentTime);
        if (latest - last >= s_slow && now >= latest) Collection.DaysLeapt += (int)Math.Round((now - last).TotalDays);
        (Collection.LastSeenTime, Collection.LatestTime) = (now, now > latest ? now : latest);
    }

    public void UpdateRealTime(float deltaTime)
    {
        FollowClock();
        DateTime now = TimeService.CurrentTime, login = PlayerService.PlayerAuthService.GetLoginTime();
        if (_lastCalculateOnlineTime < login) _lastCalculateOnlineTime = login;
        // A clock that was set back takes nothing away.
        Collection.OnlineTime += Math.Max(0, (now - _lastCalculateOnlineTime).TotalSeconds);
        _lastCalculateOnlineTime = now;
        SavePlayerCollection();
    }
}
