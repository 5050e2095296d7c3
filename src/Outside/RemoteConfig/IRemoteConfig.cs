namespace Outside;

/// <summary>Values that the game's operator can change without a new version.</summary>
public interface IRemoteConfig
{
    void SetDefaults(IReadOnlyDictionary<string, string> defaults);

    /// <summary>Loads the operator's current values. If that fails, the previous ones stay.</summary>
    Task<bool> Fetch();

    /// <summary>The value as text, "true" and "false" for a switch; empty for an unknown key.</summary>
    string Get(string key);
}
