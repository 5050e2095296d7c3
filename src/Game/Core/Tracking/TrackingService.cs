namespace Tracking;

/// <summary>Counts the player's time in the game and purchases, and knows what is still on its way to him.</summary>
public sealed class TrackingService : PlayerServiceBase<PlayerTrackingCollection>, IUpdateRealTime
{
    /// <summary>Days by which a clock has to leap to be called wrong.</summary>
    const int LeastLeap = 2;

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

    /// <summary>
    /// A clock that was set back and leaps to where it had been before was slow, and has been put right. If it is slow again, as after each
    /// start of some computers, those days come back.
    /// </summary>
    void FollowClock()
    {
        var (last, now) = (Collection.LastSeenTime, TimeService.ClockTime);
        Collection.LastSeenTime = now;
        int days = (int)Math.Round((now - last).TotalDays);
        if (Math.Abs(days) < LeastLeap) return;
        if (days < 0) Collection.SetBackFrom = last;
        else Collection.WasSlow = (Collection.SetBackFrom - last).TotalDays >= LeastLeap && (now - Collection.SetBackFrom).TotalDays > -1;
        if (Collection.WasSlow) Collection.DaysLeapt += days;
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
