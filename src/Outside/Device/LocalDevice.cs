/*
 * Settles the installation's id once, in the constructor, from files in the given folder, and
 * supplies facts about the machine beside it.
 */
using System.Runtime.InteropServices;

namespace Outside;

public sealed class LocalDevice : IDevice
{
    const string Installation = "installation.json";
    /// <summary>File in which the game's first versions kept the id, as plain text.</summary>
    const string FirstInstallation = "installation";

    public LocalDevice(LocalFolder folder)
    {
        InstallationId = folder.Read<string>(Installation, IsId) ?? "";
        if (InstallationId.Length > 0) return;
        // A valid id from the older plain file is carried over, so the installation keeps its
        // identity; otherwise 32 hex digits are drawn, which pass IsId at the next start.
        InstallationId = folder.ReadText(FirstInstallation) is { } first && IsId(first) ? first : Guid.NewGuid().ToString("N");
        folder.TryWrite(Installation, InstallationId);
    }

    static bool IsId(string text) => text.Length is > 0 and <= 64 && text.All(char.IsAsciiLetterOrDigit);

    public string InstallationId { get; }
    public string Model { get; } = RuntimeInformation.OSDescription;
    public string Version { get; } = typeof(LocalDevice).Assembly.GetName().Version!.ToString(3);

    /// <summary>False simulates a missing network.</summary>
    public bool IsOnline { get; set; } = true;

    /// <summary>
    /// Reads the disk at each access.
    /// </summary>
    public float? Battery => Batteries.Read("/sys/class/power_supply");
}
