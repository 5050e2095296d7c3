/*
 * Looks a key up in the values of the last successful Fetch, then in the defaults.
 */
using System.Text.Json;

namespace Outside;

/// <summary>The operator's values from a JSON file that maps keys to texts, numbers and switches.</summary>
public sealed class LocalRemoteConfig(string file, IDevice device, Action<string> report) : IRemoteConfig
{
    IReadOnlyDictionary<string, string> _defaults = new Dictionary<string, string>();
    Dictionary<string, string> _values = [];

    public void SetDefaults(IReadOnlyDictionary<string, string> defaults) => _defaults = defaults;

    public Task<bool> Fetch()
    {
        if (!device.IsOnline || LocalFile.ReadByHand(file, report) is not { } values)
            return Task.FromResult(false);
        // The whole set is replaced, so a key that the operator has removed falls back to its
        // default.
        _values = values.ToDictionary(entry => entry.Key, entry => TextOf(entry.Value));
        return Task.FromResult(true);
    }

    public string Get(string key) => _values.GetValueOrDefault(key) ?? _defaults.GetValueOrDefault(key) ?? "";

    /// <summary>
    /// Raw text keeps a number as written, so 1.50 stays "1.50", and true becomes "true"; a text
    /// loses its quotes.
    /// </summary>
    static string TextOf(JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString()! : value.GetRawText();
}
