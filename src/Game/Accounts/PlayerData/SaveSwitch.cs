namespace PlayerData;

/// <summary>Decides whether the player's records may be saved now. It applies to all of them together.</summary>
public sealed class SaveSwitch
{
    /// <summary>Whether the records have been read. A record that is missing after that is a new one.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>Whether saving is on: the features have taken over the loaded records, so their state is the player's.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether saving is off until the game is started again.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>Whether the cloud was read in this run, and writing there overwrites no other progress.</summary>
    public bool MayOverwriteCloud { get; set; }

    public void Open() => IsOpen = !IsStopped;

    public void Stop()
    {
        IsOpen = false;
        IsStopped = true;
    }
}
