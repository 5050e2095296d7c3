using Boot;

namespace Utils;

public static class UtilityGame
{
    /// <summary>Whether what lies outside can be reached. Asked before mail, gift codes, events, sign-in and the leaderboard.</summary>
    public static bool CheckInternetConnection() => Host.Outside.Device.IsOnline;
}
