namespace PlayerData;

/// <summary>Says for all records together whether they may be saved now.</summary>
public sealed class SaveSwitch
{
    /// <summary>The records are read, so one that is missing now is a new one.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>The features have taken up what was loaded, so what they hold is the player's state.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Nothing is saved any more until the game is started again.</summary>
    public bool IsShut { get; private set; }

    /// <summary>The cloud was seen in this run, and writing there overwrites nobody's progress.</summary>
    public bool IsCloudOurs { get; set; }

    public void Open() => IsOpen = !IsShut;

    public void Shut()
    {
        IsOpen = false;
        IsShut = true;
    }
}
