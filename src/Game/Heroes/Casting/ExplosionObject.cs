namespace Skills;

/// <summary>A pooled blast that hits enemies in its range as soon as it appears.</summary>
public sealed class ExplosionObject : SceneComponent
{
    public float damageRange { get; init; } = 1.5f;

    /// <summary>Shows a blast and deals its damage. An empty key does nothing.</summary>
    public static void Burst(string key, SeenPlace place, Vector2 center, in DamageTransfer hit)
    {
        if (key == "" || PoolUtil.Rent(key) is not { } blast) return;
        blast.Position = place.Point;
        blast.Active = true;
        blast.Get<ExplosionObject>()?.SetDamageTransfer(center, hit);
    }

    void SetDamageTransfer(Vector2 center, in DamageTransfer hit) =>
        DamageDealerUtil.DamageInCircle(hit, center, damageRange, LayerConstant.MobLayer);
}
