namespace Sandbox;

/// <summary>Moves its object forwards and turns it towards the target. Without a target it stands still.</summary>
public sealed class HomingMissile : SceneComponent
{
    /// <summary>Speed in units a second.</summary>
    public float moveSpeed { get; init; } = 5;
    /// <summary>Degrees by which the object can turn in a second.</summary>
    public float rotateSpeed { get; init; } = 200;

    public SceneObject? target { get; set; }

    protected override void OnUpdate(float seconds)
    {
        if (!target.IsAlive()) return;
        Object.Rotation = Heading.Turn(Object.Rotation, target.WorldPosition - Object.WorldPosition, rotateSpeed * seconds);
        Object.Position += Heading.Way(Object.Rotation) * moveSpeed * seconds;
    }
}

/// <summary>Shows a hit and writes to the log when this object touches a fighter.</summary>
public sealed class PlayerDamage : DamageDetector
{
    protected override void ProcessEnterAction(IDamageable damageable)
    {
        LogHelper.LogWarning("Impact col");
        GamePlayHelper.AsyncSpawn("fx_hit", SeenPlace.Of(Object));
    }
}
