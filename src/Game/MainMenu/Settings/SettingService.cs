/*
 * Holds the player's switches in one collection, which the constructor loads or creates before
 * anything reads it. Each change writes the collection first and then saves it.
 */
namespace Setting;

public sealed class SettingService : PlayerServiceBase<PlayerSettingCollection>, IAudioSettings
{
    public SettingService() => CreateOrLoadPlayerCollection();

    public bool IsEnableBmg => Collection.IsEnableBMG;
    public bool IsEnableSoundEffect => Collection.IsEnableSoundEffect;
    public bool IsEnableAutoSleepMode => Collection.IsEnableAutoSleepMode;
    public bool IsEnableReminders => Collection.IsEnableReminders;

    public void ChangeBmg(bool isOn)
    {
        Collection.IsEnableBMG = isOn;
        SavePlayerCollection();
    }

    public void ChangeSoundEffect(bool isOn)
    {
        Collection.IsEnableSoundEffect = isOn;
        SavePlayerCollection();
    }

    public void ChangeReminders(bool isOn)
    {
        Collection.IsEnableReminders = isOn;
        SavePlayerCollection();
    }

    public void ChangeAutoSleep(bool isOn)
    {
        Collection.IsEnableAutoSleepMode = isOn;
        SavePlayerCollection();
        // SleepModeManager listens to this message: it takes over the new value and restarts its
        // count of idle seconds, so the switch works without a restart.
        this.Pub(MessageId.on_change_setting_auto_sleep_mode, isOn);
    }
}
