namespace Setting;

public static class SettingTag
{
    public const string BMG = "bmg";
    public const string SOUND_EFFECT = "sound_effect";
    public const string AUTO_SLEEP_MODE = "auto_sleep_mode";
}

public sealed class PlayerSettingCollection : BasePlayerComponent
{
    [CloudField(SettingTag.BMG)] public bool IsEnableBMG { get; set; } = true;
    [CloudField(SettingTag.SOUND_EFFECT)] public bool IsEnableSoundEffect { get; set; } = true;

    /// <summary>Whether the sleep mode begins by itself.</summary>
    [CloudField(SettingTag.AUTO_SLEEP_MODE)] public bool IsEnableAutoSleepMode { get; set; } = true;

    /// <summary>Whether reminders may appear on the desktop. Not stored in the cloud, since it concerns only this device.</summary>
    public bool IsEnableReminders { get; set; }
}
