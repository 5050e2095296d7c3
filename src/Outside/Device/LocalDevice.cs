using System.Runtime.InteropServices;

namespace Outside;

public sealed class LocalDevice : IDevice
{
    /// <summary>Files with the id of the installation. The first versions of the game wrote the second one, as plain text.</summary>
    const string Installation = "installation.json", FirstInstallation = "installation";

    public LocalDevice(LocalFolder folder)
    {
        InstallationId = folder.Read<string>(Installation, IsId) ?? "";
        if (InstallationId.Length > 0) return;
        InstallationId = folder.ReadText(FirstInstallation) is { } first && IsId(first) ? first : Guid.NewGuid().ToString("N");
        folder.TryWrite(Installation, InstallationId);
    }

    static bool IsId(string text) => text.Length is > 0 and <= 64 && text.All(char.IsAsciiLetterOrDigit);

    public string InstallationId { get; }
    public string Model { get; } = RuntimeInformation.OSDescription;
    public string Version { get; } = typeof(LocalDevice).Assembly.GetName().Version!.ToString(3);

    /// <summary>If false, the services act as if there were no network.</summary>
    public bool IsOnline { get; set; } = true;

    public float? Battery => Batteries.Read("/sys/class/power_supply");
}
