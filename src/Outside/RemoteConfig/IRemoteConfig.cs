namespace Outside;

/// <summary>Values that the operator can change without a new version of the game.</summary>
public interface IRemoteConfig
{
    /// <summary>What a key answers until the operator sets it.</summary>
    void SetDefaults(IReadOnlyDictionary<string, string> defaults);

    /// <summary>Brings the operator's values of now. False when they could not be had; the values before stay.</summary>
    Task<bool> Fetch();

    /// <summary>The value as text, "true" and "false" for a switch; empty for an unknown key.</summary>
    string Get(string key);
}
