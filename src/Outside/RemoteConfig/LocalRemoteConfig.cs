using System.Text.Json;

namespace Outside;

/// <summary>The operator's values from a JSON file that maps keys to texts, numbers and switches.</summary>
public sealed class LocalRemoteConfig(string file, IDevice device) : IRemoteConfig
{
    IReadOnlyDictionary<string, string> _defaults = new Dictionary<string, string>();
    Dictionary<string, string> _values = [];

    public void SetDefaults(IReadOnlyDictionary<string, string> defaults) => _defaults = defaults;

    public Task<bool> Fetch()
    {
        if (!device.IsOnline)
            return Task.FromResult(false);
        try
        {
            using JsonDocument document = LocalFile.ReadByHand(file);
            _values = document.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => TextOf(entry.Value));
            return Task.FromResult(true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return Task.FromResult(false);
        }
    }

    public string Get(string key) => _values.GetValueOrDefault(key) ?? _defaults.GetValueOrDefault(key) ?? "";

    static string TextOf(JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString()! : value.GetRawText();
}
