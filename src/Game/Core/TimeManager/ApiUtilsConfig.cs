namespace TimeManager;

/// <summary>A server of the operator, such as that of the time. Without a host no request is made.</summary>
public class ApiUtilsConfig
{
    public string apiHost = "";
    public int apiPort;
    public int apiVersion;
    public string apiSecretKey = "";
}
