using System.Globalization;
using Boot;
using Outside;

namespace VelFirebase;

public static class RemoteConfigParam
{
    /// <summary>Key of the oldest version that may still be played.</summary>
    public const string GAME_VERSION = "game_version";

    /// <summary>Key of the version that offers no gift codes.</summary>
    public const string VERSION_DISABLE_COUPON = "version_disable_coupon";

    /// <summary>Key of the hero with whom a new player begins.</summary>
    public const string DEFAULT_HERO = "default_hero";
}

/// <summary>Reads the operator's remote settings at each start, and blocks versions of the game that are too old.</summary>
public static class VelFirebaseRemoteConfig
{
    static readonly Dictionary<string, string> s_defaults = new()
    {
        [RemoteConfigParam.GAME_VERSION] = "1.1.01",
        [RemoteConfigParam.VERSION_DISABLE_COUPON] = "0.0.00",
        [RemoteConfigParam.DEFAULT_HERO] = "101",
    };

    static IRemoteConfig Config => Host.Outside.RemoteConfig;

    public static async Task Initialize()
    {
        Config.SetDefaults(s_defaults);
        if (await Config.Fetch()) CheckForceUpdate();
        else LogHelper.LogWarning("[REMOTE CONFIG] The operator's values could not be loaded, so the default ones apply.");
    }

    /// <summary>Returns a version as a number, such as 12030 for 1.2.3; null if it is invalid.</summary>
    public static int? GetBundleCode(string version)
    {
        if (version.Length == 0) return 0;
        int[] weights = [10000, 1000, 10];
        string[] parts = version.Split('.');
        if (parts.Length < weights.Length) return null;
        int code = 0;
        for (int i = 0; i < weights.Length; i++)
        {
            if (!int.TryParse(parts[i], NumberStyles.None, CultureInfo.InvariantCulture, out int number)) return null;
            code += number * weights[i];
        }
        return code;
    }

    static void CheckForceUpdate()
    {
        string remote = Config.Get(RemoteConfigParam.GAME_VERSION), installed = Host.Outside.Device.Version;
        if (GetBundleCode(remote) > GetBundleCode(installed)) ShowActivityForceUpdate(new ForceUpdateData(installed, remote));
    }

    static void ShowActivityForceUpdate(ForceUpdateData data) =>
        ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)?.ShowAsync(new WindowOptions(nameof(ActivityType.activity_force_update)), data).Forget();
}
