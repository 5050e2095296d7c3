using GiftCode;

namespace Boot;

/// <summary>
/// The operator's settings, from the file "settings.json" in content/operator: addresses and shared secrets. Servers and pages without an
/// address are not used. Secrets are never logged. A mistake in the file is logged, and the whole file is ignored. A "settings.json" in the
/// player's folder replaces the file in the content folder.
/// <code>{"settings": {"TimeServer": {"apiHost": "time.example.org", "apiPort": 80}}}</code>
/// </summary>
public sealed class Settings
{
    public ApiUtilsConfig TimeServer { get; set; } = new();
    public GiftCodeConfigData GiftCodes { get; set; } = new();

    /// <summary>Web address of the help for players.</summary>
    public string SupportPage { get; set; } = "";
    /// <summary>Web address behind the button "About us".</summary>
    public string PublisherPage { get; set; } = "";
    /// <summary>Web address of the game's newest version.</summary>
    public string GamePage { get; set; } = "";
    /// <summary>Web address where players can rate the game.</summary>
    public string RatePage { get; set; } = "";

    public static Settings Read(string playerFolder)
    {
        const string Name = "settings.json";
        string file = Path.Combine(playerFolder, Name);
        if (!File.Exists(file)) file = Path.Combine(ContentFile.Folder, "operator", Name);
        if (!File.Exists(file)) return new Settings();
        try
        {
            return new JsonFile(file).ReadAt<Settings>("settings");
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError($"The settings are ignored until this is fixed: {error.Message}");
            return new Settings();
        }
    }
}
