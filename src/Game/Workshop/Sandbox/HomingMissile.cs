namespace Sandbox;

/// <summary>Flies forwards and turns towards its target.</summary>
public sealed class HomingMissile : SceneComponent
{
    /// <summary>Units a second.</summary>
    public float moveSpeed { get; init; } = 5;
    /// <summary>Degrees a second.</summary>
    public float rotateSpeed { get; init; } = 200;

    public SceneObject? target { get; set; }

    protected override void OnUpdate(float seconds)
    {
        if (!target.IsAlive()) return;
        Object.Rotation = Heading.Turn(Object.Rotation, target.WorldPosition - Object.WorldPosition, rotateSpeed * seconds);
        Object.Position += Heading.Way(Object.Rotation) * moveSpeed * seconds;
    }
}

/// <summary>Shows a hit when this object touches a fighter.</summary>
public sealed class PlayerDamage : DamageDetector
{
    protected override void ProcessEnterAction(IDamageable damageable)
    {
        LogHelper.LogWarning("Impact col");
        GamePlayHelper.AsyncSpawn("fx_hit", SeenPlace.Of(Object));
    }
}
