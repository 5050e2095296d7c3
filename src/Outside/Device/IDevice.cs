namespace Outside;

/// <summary>The machine and this installation of the game.</summary>
public interface IDevice
{
    /// <summary>Stays the same until the player's data is deleted.</summary>
    string InstallationId { get; }
    string Model { get; }

    /// <summary>The game's version, such as 1.1.1.</summary>
    string Version { get; }
    bool IsOnline { get; }

    /// <summary>Charge of the battery, 0 to 1; null if there is none.</summary>
    float? Battery { get; }
}
