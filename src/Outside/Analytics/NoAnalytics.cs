namespace Outside;

/// <summary>Nothing about the player leaves the machine.</summary>
public sealed class NoAnalytics : IAnalytics
{
    public void SetUser(string id) { }
}
