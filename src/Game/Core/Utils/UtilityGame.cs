using Boot;

namespace Utils;

public static class UtilityGame
{
    /// <summary>Whether the online services can be reached.</summary>
    public static bool CheckInternetConnection() => Host.Outside.Device.IsOnline;
}
