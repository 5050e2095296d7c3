namespace Outside;

public interface IAds
{
    /// <summary>Fetches the next one. False: there is none now.</summary>
    Task<bool> Load();

    /// <summary>Shows one advertisement to its end.</summary>
    /// <param name="placement">What the player gets for it, as the operator's reports name it.</param>
    Task<AdAnswer> Show(string placement);
}

public enum AdAnswer
{
    /// <summary>None could be shown.</summary>
    Failed,

    /// <summary>The player left before the end.</summary>
    Left,

    /// <summary>The reward is earned.</summary>
    Watched,
}
