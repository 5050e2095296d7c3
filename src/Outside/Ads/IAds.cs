namespace Outside;

public interface IAds
{
    /// <summary>Returns false if there is no advertisement now.</summary>
    Task<bool> Load();

    /// <param name="placement">What the advertisement pays for, as named in the operator's reports.</param>
    Task<AdAnswer> Show(string placement);
}

public enum AdAnswer
{
    /// <summary>No advertisement could be shown.</summary>
    Failed,

    /// <summary>The player left before the end.</summary>
    Left,

    /// <summary>The reward is earned.</summary>
    Watched,
}
