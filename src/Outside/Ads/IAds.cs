namespace Outside;

public interface IAds
{
    /// <summary>Loads the next advertisement. Returns false if there is none now.</summary>
    Task<bool> Load();

    /// <summary>Shows one advertisement until it ends or the player closes it.</summary>
    /// <param name="placement">Name of what the advertisement pays for, as in the reports for the game's operator.</param>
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
