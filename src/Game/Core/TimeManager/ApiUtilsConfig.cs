namespace TimeManager;

/// <summary>The operator's time server. Without a host no request is made.</summary>
public sealed class ApiUtilsConfig
{
    public string apiHost = "";
    public int apiPort;
    public int apiVersion;
    public string apiSecretKey = "";
}
