using TimeManager;

namespace Boot;

/// <summary>
/// What a deployment may set in the file "settings.json" of the player's folder: addresses and shared secrets. All are empty at
/// first, which turns their feature off, and none is ever logged.
/// </summary>
public sealed class Settings
{
    public ApiUtilsConfig TimeServer { get; set; } = new();
}
