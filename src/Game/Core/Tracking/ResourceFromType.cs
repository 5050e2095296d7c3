namespace Tracking;

/// <summary>How the player paid for a reward: by playing, with money, or by watching an advertisement.</summary>
public enum ResourceFromType
{
    cheat = -1,
    normal = 0,
    iap = 1,
    ads = 2,
}
