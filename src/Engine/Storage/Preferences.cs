namespace Engine;

/// <summary>The few settings that are asked for before any save is loaded, such as the language. Written at every change.</summary>
public sealed class Preferences(SaveFolder saves)
{
    const string Name = "preferences";

    readonly Dictionary<string, string> _values = saves.Load<Dictionary<string, string>>(Name) ?? [];

    public string? Get(string key) => _values.GetValueOrDefault(key);

    public void Set(string key, string value)
    {
        _values[key] = value;
        saves.Save(Name, _values);
    }
}
