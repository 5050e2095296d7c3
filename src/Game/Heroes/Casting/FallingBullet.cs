using Battle;

namespace Skills;

/// <summary>Falls from the sky and bursts on the ground, or on the first enemy that it touches.</summary>
public class FallingBullet : BulletLinear
{
    static readonly Collider[] s_touched = new Collider[1];

    /// <summary>Height at which it bursts.</summary>
    public float groundHeight { get; init; }
    /// <summary>0 for one that flies through enemies.</summary>
    public float touchRadius { get; init; }

    protected virtual string BurstKey => impactAssetKey;

    protected override void CheckImpact()
    {
        var isTouching = touchRadius > 0 && Physics.OverlapCircle(Object.Position, touchRadius, layerTarget, s_touched) > 0;
        if (isTouching || Object.Position.Y <= groundHeight) ShowImpact();
    }

    protected override void ShowImpact()
    {
        ReturnPool();
        ExplosionObject.Burst(BurstKey, Object.Position with { Y = Math.Max(0, Object.Position.Y - groundHeight) }, damageTransfer);
    }
}
