/*
 * Holds the account record that PlayerAuthService changes and saves, and the keys of its cloud
 * fields. PlayerAuthHelper fills a new record with the user's id, name and email, then calls
 * OnRegister for the time and the device. After that, the service renews the login time, sets the
 * flags and adds up the play time.
 */
using Boot;

namespace Authentication;

/// <summary>
/// The keys tie stored values to their properties, so a changed string no longer matches records
/// written under the old one.
/// </summary>
public static class AuthTag
{
    public const string PLAYER_NAME = "name";
    public const string DEVICE_ID = "device_id";
    public const string DEVICE_MODEL = "device_model";
    public const string EMAIL = "email";
    public const string REGISTER_TIME = "register_time";
    public const string LOGIN_TIME = "login_time";
    public const string IS_GET_SUPPORT_GIFT = "is_get_support_gift";
    public const string IS_RENAME = "is_rename";
    public const string PLAYER_ONLINE_TIME = "player_online_time";
}

/// <summary>The account: who the player is, and which device wrote the progress last.</summary>
public sealed class PlayerAuthCollection : BasePlayerComponent
{
    [CloudField(AuthTag.PLAYER_NAME)] public string PlayerName { get; set; } = "";
    [CloudField(AuthTag.DEVICE_ID)] public string DeviceId { get; set; } = "";
    [CloudField(AuthTag.DEVICE_MODEL)] public string DeviceModel { get; set; } = "";
    [CloudField(AuthTag.REGISTER_TIME)] public DateTime RegisterTime { get; set; } = TimeService.CurrentTime;
    [CloudField(AuthTag.LOGIN_TIME)] public DateTime LoginTime { get; set; } = TimeService.CurrentTime;
    [CloudField(AuthTag.IS_GET_SUPPORT_GIFT)] public bool IsGetSupportGift { get; set; }
    /// <summary>
    /// Turns true with the first renaming; from then on the price comes from the table instead of
    /// being 0.
    /// </summary>
    [CloudField(AuthTag.IS_RENAME)] public bool IsRename { get; set; }
    [CloudField(AuthTag.EMAIL)] public string Email { get; set; } = "";

    /// <summary>False while the player has yet to choose between this device's progress and the cloud's. Kept on the device only.</summary>
    public bool IsSelectedConflictData { get; set; } = true;

    /// <summary>Total seconds of play.</summary>
    [CloudField(AuthTag.PLAYER_ONLINE_TIME)] public long PlayerOnlineTime { get; set; }

    public void OnRegister()
    {
        // Set before the name, because the fallback name is built from this time.
        RegisterTime = TimeService.CurrentTime;
        if (string.IsNullOrEmpty(PlayerName)) PlayerName = $"Player_{RegisterTime.TimeInSeconds()}";
        DeviceId = Host.Outside.Device.InstallationId;
        DeviceModel = Host.Outside.Device.Model;
    }

    public void OnLogin() => LoginTime = TimeService.CurrentTime;

    /// <summary>
    /// Moves a total outside the range to the nearer limit, so -5 becomes 0.
    /// </summary>
    protected override void Mend() => PlayerOnlineTime = Math.Clamp(PlayerOnlineTime, 0, TimeConstant.SECONDS_OF_ONE_CENTURY);
}
