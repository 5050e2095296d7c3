namespace Skills;

/// <summary>A bullet that falls from the sky and bursts on the ground, or on the first enemy that it touches.</summary>
public class FallingBullet : BulletLinear
{
    /// <summary>Height over the road at which the bullet bursts.</summary>
    public float groundHeight { get; init; }
    /// <summary>Distance at which an enemy makes the bullet burst; 0 if it flies through enemies.</summary>
    public float touchRadius { get; init; }

    protected virtual string BurstKey => impactAssetKey;

    protected override void CheckImpact()
    {
        if (touchRadius > 0 && IsTouching(touchRadius, out _, out var seen)) ShowImpact(seen);
        else if (Place.Y <= groundHeight) ShowImpact(SeenTarget);
    }

    protected override void ShowImpact(SeenPlace place)
    {
        ReturnPool();
        ExplosionObject.Burst(BurstKey, place, Place with { Y = Math.Max(0, Place.Y - groundHeight) }, damageTransfer);
    }
}
