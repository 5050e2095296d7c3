using System.Collections;

namespace PlayerData;

/// <summary>
/// A record: all data that one feature stores about the player. Its public members are kept on the device, and those with a
/// <see cref="CloudFieldAttribute"/> also in the cloud. <c>[JsonIgnore]</c> marks members that are not stored.
/// </summary>
public abstract class BasePlayerComponent : IMendable
{
    /// <summary>Id of the account that the record belongs to.</summary>
    [CloudField(PlayerTag._ID)] public string PlayerId { get; set; } = "";

    /// <summary>Time of the last write to the device, corrected by the server's clock.</summary>
    [CloudField(PlayerTag.LAST_SAVE_TIME)] public DateTime LastSaveTime { get; set; } = TimeService.CurrentTime;

    /// <summary>
    /// Replaces values that the feature cannot work with, such as a level below 1. Nulls that the types forbid, and copies of a
    /// dictionary's keys in its values, are already corrected.
    /// </summary>
    protected virtual void Mend()
    {
    }

    void IMendable.Mend()
    {
        foreach (var map in SaveJson.Options.GetTypeInfo(GetType()).Properties.Select(member => member.Get?.Invoke(this)).OfType<IDictionary>())
            if (map.GetType().GenericTypeArguments is [_, var held] && CloudKeyAttribute.In(held) is { } key)
                foreach (DictionaryEntry entry in map) key.SetValue(entry.Value, entry.Key);
        Mend();
    }
}
