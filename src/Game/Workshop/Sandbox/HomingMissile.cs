namespace Sandbox;

/// <summary>Never stops, and keeps turning towards its target.</summary>
public sealed class HomingMissile : SceneComponent
{
    /// <summary>In units per second.</summary>
    public float moveSpeed { get; init; } = 5;
    /// <summary>In degrees per second.</summary>
    public float rotateSpeed { get; init; } = 200;

    public SceneObject? target { get; set; }

    protected override void OnUpdate(float seconds)
    {
        if (!target.IsAlive()) return;
        Object.Rotation = Heading.Turn(Object.Rotation, target.WorldPosition - Object.WorldPosition, rotateSpeed * seconds);
        Object.Position += Heading.Way(Object.Rotation) * moveSpeed * seconds;
    }
}

/// <summary>Shows and logs each touch of this object by a fighter.</summary>
public sealed class PlayerDamage : DamageDetector
{
    protected override void ProcessEnterAction(IDamageable damageable)
    {
        LogHelper.LogWarning("Impact col");
        GamePlayHelper.AsyncSpawn("fx_hit", SeenPlace.Of(Object));
    }
}
