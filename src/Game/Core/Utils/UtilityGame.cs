using Boot;

namespace Utils;

public static class UtilityGame
{
    /// <summary>Whether the online services can be reached. Checked before mail, gift codes, events, sign-in and the leaderboard.</summary>
    public static bool CheckInternetConnection() => Host.Outside.Device.IsOnline;
}
