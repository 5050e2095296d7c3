using GiftCode;

namespace Boot;

/// <summary>
/// What whoever publishes the game may set in the file "settings.json" of content/operator: addresses and shared secrets. All are empty
/// at first, which turns their feature off, and none is ever logged. Nobody is kept from playing by a mistake in the file. One in the
/// player's folder counts in its stead.
/// <code>{"settings": {"TimeServer": {"apiHost": "time.example.org", "apiPort": 80}}}</code>
/// </summary>
public sealed class Settings
{
    public ApiUtilsConfig TimeServer { get; set; } = new();
    public GiftCodeConfigData GiftCodes { get; set; } = new();

    /// <summary>Web addresses: where players ask for help, who makes the game, where its newest version is, and where they rate it.</summary>
    public string SupportPage { get; set; } = "";
    public string PublisherPage { get; set; } = "";
    public string GamePage { get; set; } = "";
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
            LogHelper.LogError($"The settings do not count until this is mended: {error.Message}");
            return new Settings();
        }
    }
}
