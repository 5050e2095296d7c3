using System.Collections;

namespace PlayerData;

/// <summary>
/// A record: all that one feature stores about the player. Its public members are kept on the device; those with a
/// <see cref="CloudFieldAttribute"/> in the cloud too, and <c>[JsonIgnore]</c> marks what lives for the run only.
/// </summary>
public abstract class BasePlayerComponent : IMendable
{
    /// <summary>The account that the record belongs to.</summary>
    [CloudField(PlayerTag._ID)] public string PlayerId { get; set; } = "";

    /// <summary>Trusted time of the last write to the device.</summary>
    [CloudField(PlayerTag.LAST_SAVE_TIME)] public DateTime LastSaveTime { get; set; } = TimeService.CurrentTime;

    /// <summary>
    /// Says what the feature needs of this record, by putting that in the place of anything else: a level of at least 1. There are no nulls
    /// any more where the types allow none, and what is kept in maps knows its key.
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
