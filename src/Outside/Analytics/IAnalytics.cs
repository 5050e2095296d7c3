namespace Outside;

public interface IAnalytics
{
    /// <summary>Whose events and crashes the following ones are.</summary>
    void SetUser(string id);
}
