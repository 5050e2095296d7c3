using System.Globalization;

namespace Outside;

/// <summary>The batteries that a Linux system lists, each in a folder of its own.</summary>
public static class Batteries
{
    /// <summary>Charge of the first battery that powers the machine, 0 to 1; null without one. Mice and headphones don't count.</summary>
    public static float? Read(string folder)
    {
        if (!Directory.Exists(folder)) return null;
        foreach (string supply in Directory.GetDirectories(folder).Order(StringComparer.Ordinal))
            if (Line(supply, "type") == "Battery" && Line(supply, "scope") != "Device"
                && int.TryParse(Line(supply, "capacity"), CultureInfo.InvariantCulture, out int percent))
                return Math.Clamp(percent / 100f, 0, 1);
        return null;
    }

    static string? Line(string supply, string name)
    {
        try
        {
            return File.ReadAllText(Path.Combine(supply, name)).Trim();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Not every power supply has all of these files.
            return null;
        }
    }
}
