namespace Engine;

/// <summary>The few values outside the player's records, such as the language, which is needed before any record is loaded.</summary>
public sealed class Preferences(SaveFolder saves)
{
    const string Name = "preferences";

    readonly Dictionary<string, string> _values = Load(saves);

    public string? Get(string key) => _values.GetValueOrDefault(key);

    public void Set(string key, string value)
    {
        _values[key] = value;
        saves.SaveSoon(Name, _values);
        saves.FlushSoon();
    }

    /// <summary>Reads a setting without changing the folder, which may belong to another running game.</summary>
    public static string? Peek(string folder, string key)
    {
        try
        {
            return new JsonFile(Path.Combine(folder, $"{Name}.json")).ReadAt<string>($"{Name}.{key}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Unreadable settings are dropped: none is worth keeping the player out.</summary>
    static Dictionary<string, string> Load(SaveFolder saves)
    {
        try
        {
            return saves.Load<Dictionary<string, string>>(Name) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }
}
