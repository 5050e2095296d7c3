namespace Tracking;

/// <summary>Counts the player's days and time in the game and his purchases, and knows what is still on its way to him.</summary>
public sealed class TrackingService : DailyServiceBase<PlayerTrackingCollection>, IUpdateRealTime
{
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

    /// <summary>See <see cref="LastingTime"/>.</summary>
    public DateTime VisitDay => Collection.VisitDay;

    /// <summary>It tells an earlier day than it once did.</summary>
    public bool IsClockBehind => TimeService.TodayMidnight < Collection.LatestDay;

    protected override void OnNewDay()
    {
        // Set right again, or wrong again, it comes back to a day that has begun already.
        if (Collection.Day == Collection.LatestDay) return;
        bool isBehind = IsClockBehind;
        if (isBehind || !Collection.CountedBehind) Collection.VisitDay = Collection.VisitDay.AddDays(1);
        Collection.CountedBehind = isBehind;
        if (!isBehind) Collection.LatestDay = Collection.Day;
    }

    public void UpdateRealTime(float deltaTime)
    {
        Collection.OnlineTime += deltaTime;
        SavePlayerCollection();
    }
}
