namespace PlayerData;

/// <summary>
/// A record: all that one feature stores about the player. Its public members are kept on the device; those with a
/// <see cref="CloudFieldAttribute"/> in the cloud too, and <c>[JsonIgnore]</c> marks what lives for the run only.
/// </summary>
public abstract class BasePlayerComponent
{
    /// <summary>The account that the record belongs to.</summary>
    [CloudField(PlayerTag._ID)] public string PlayerId { get; set; } = "";

    /// <summary>Trusted time of the last write to the device.</summary>
    [CloudField(PlayerTag.LAST_SAVE_TIME)] public DateTime LastSaveTime { get; set; } = TimeService.CurrentTime;
}
