namespace TimeManager;

/// <summary>Address and key of one of the operator's servers. Without a host, no request is made.</summary>
public class ApiUtilsConfig
{
    public string apiHost = "";
    public int apiPort;
    public int apiVersion;
    public string apiSecretKey = "";
}
