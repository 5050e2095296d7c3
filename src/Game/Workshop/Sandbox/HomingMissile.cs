namespace Sandbox;

/// <summary>Turns towards its target as fast as it can, and never stops.</summary>
public sealed class HomingMissile : SceneComponent
{
    /// <summary>Units and degrees a second.</summary>
    public float moveSpeed { get; init; } = 5;
    public float rotateSpeed { get; init; } = 200;

    public SceneObject? target { get; set; }

    protected override void OnUpdate(float seconds)
    {
        if (!target.IsAlive()) return;
        Object.Rotation = Heading.Turn(Object.Rotation, target.WorldPosition - Object.WorldPosition, rotateSpeed * seconds);
        Object.Position += Heading.Way(Object.Rotation) * moveSpeed * seconds;
    }
}

/// <summary>Shows, and tells in the log, when somebody touches its object.</summary>
public sealed class PlayerDamage : DamageDetector
{
    protected override void ProcessEnterAction(IDamageable damageable)
    {
        LogHelper.LogWarning("Impact col");
        GamePlayHelper.AsyncSpawn("fx_hit", SeenPlace.Of(Object));
    }
}
