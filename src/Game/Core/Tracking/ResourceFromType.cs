namespace Tracking;

/// <summary>How a gain was paid for: played for, bought, or by watching an ad.</summary>
public enum ResourceFromType
{
    cheat = -1,
    normal = 0,
    iap = 1,
    ads = 2,
}
