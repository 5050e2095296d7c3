namespace Tracking;

/// <summary>Counts the player's visit days, playing time and purchases, and remembers purchases and gifts that are not settled yet.</summary>
public sealed class TrackingService : DailyServiceBase<PlayerTrackingCollection>, IUpdateRealTime
{
    public TrackingService()
    {
        CreateOrLoadPlayerCollection();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public double GetOnlineTime() => Collection.OnlineTime;
    public int GetIAPCount() => Collection.IAPCount;

    /// <summary>Whether the player has got this purchase already, in case the store delivers it again.</summary>
    public bool IsDelivered(string purchaseId) => Collection.Delivered.Contains(purchaseId);

    public void IncreaseIAP(string purchaseId)
    {
        Collection.IAPCount++;
        Collection.Delivered.Add(purchaseId);
        SavePlayerCollection();
    }

    /// <summary>Called once the store knows that the purchase was delivered.</summary>
    public void ForgetDelivered(string purchaseId)
    {
        if (Collection.Delivered.Remove(purchaseId)) SavePlayerCollection();
    }

    public IReadOnlyDictionary<string, string> Claims => Collection.Claims;

    /// <summary>Remembers a gift code that is about to be used up, and its gift.</summary>
    public void BeginClaim(string code, string gift)
    {
        Collection.Claims[code] = gift;
        SavePlayerCollection();
    }

    /// <summary>Removes a gift code whose gift has arrived or is no longer expected.</summary>
    public void EndClaim(string code)
    {
        if (Collection.Claims.Remove(code)) SavePlayerCollection();
    }

    /// <summary>Today's date by the calendar that advances only on days on which the player opens the game.</summary>
    public DateTime VisitDay => Collection.VisitDay;

    /// <summary>Whether the clock shows an earlier day than it once did, or a day before the game existed.</summary>
    public bool IsClockBehind => TimeService.TodayMidnight < Collection.LatestDay;

    protected override void OnNewDay()
    {
        // A clock that is corrected, or wrong again, can return to a day that has been counted already.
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
