namespace PlayerData;

/// <summary>Decides whether the player's records may be saved now.</summary>
public sealed class SaveSwitch
{
    /// <summary>Whether the records have been read. Until then, new records are only temporary.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>Whether saving is on. It is off while features may still have new records, which would overwrite the player's.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether saving is off until the game is started again.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>Whether the cloud can be overwritten without losing another device's progress.</summary>
    public bool MayOverwriteCloud { get; set; }

    public void Open() => IsOpen = !IsStopped;

    public void Stop()
    {
        IsOpen = false;
        IsStopped = true;
    }
}
