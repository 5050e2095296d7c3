namespace Tracking;

/// <summary>Counts visit days, playing time and purchases, and remembers purchases and gifts that are not settled yet.</summary>
public sealed class TrackingService : DailyServiceBase<PlayerTrackingCollection>, IUpdateRealTime
{
    public TrackingService()
    {
        CreateOrLoadPlayerCollection();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public double GetOnlineTime() => Collection.OnlineTime;
    public int GetIAPCount() => Collection.IAPCount;

    /// <summary>Whether the player has got this purchase already. The store may deliver it again.</summary>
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

    /// <summary>Remembers a gift code that is about to be used up.</summary>
    public void BeginClaim(string code, string gift)
    {
        Collection.Claims[code] = gift;
        SavePlayerCollection();
    }

    /// <summary>Called once the gift has arrived or is no longer expected.</summary>
    public void EndClaim(string code)
    {
        if (Collection.Claims.Remove(code)) SavePlayerCollection();
    }

    /// <summary>Date by a calendar that counts only the days on which the player opens the game.</summary>
    public DateTime VisitDay => Collection.VisitDay;

    /// <summary>Whether the clock shows an earlier day than it once did.</summary>
    public bool IsClockBehind => TimeService.TodayMidnight < Collection.LatestDay;

    protected override void OnNewDay()
    {
        // A corrected clock can return to a day that has been counted already.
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
