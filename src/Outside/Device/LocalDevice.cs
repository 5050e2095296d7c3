using System.Runtime.InteropServices;

namespace Outside;

public sealed class LocalDevice : IDevice
{
    public LocalDevice(string folder)
    {
        string file = Path.Combine(folder, "installation");
        string id = File.Exists(file) ? File.ReadAllText(file).Trim() : "";
        if (id.Length == 0)
        {
            id = Guid.NewGuid().ToString("N");
            LocalFile.Write(file, id);
        }
        InstallationId = id;
    }

    public string InstallationId { get; }
    public string Model { get; } = RuntimeInformation.OSDescription;
    public string Version { get; } = typeof(LocalDevice).Assembly.GetName().Version!.ToString(3);

    /// <summary>Off makes every outside service unreachable.</summary>
    public bool IsOnline { get; set; } = true;

    public float? Battery => Batteries.Read("/sys/class/power_supply");
}
