namespace Pet;

/// <summary>The light that a pet shoots. It does not follow its target, and hits the first enemy that it touches.</summary>
public sealed class PetBullet : BulletLinear
{
    readonly bool _pointsAhead;
    readonly float _spin;

    /// <param name="pointsAhead">Whether the picture is turned in the direction of flight.</param>
    /// <param name="spin">Degrees a second.</param>
    public PetBullet(float speed, bool pointsAhead, float spin)
    {
        // The light is drawn flying over the hero's head.
        (this.speed, impactAssetKey, arcHeight) = (speed, "fx_pet-hit", 0.5f);
        (_pointsAhead, _spin) = (pointsAhead, spin);
    }

    public void Launch(IAgent target, in DamageTransfer transfer)
    {
        Launch(target, transfer, _pointsAhead);
        // Otherwise a light that flies to the left would be upside down.
        Object.Scale = new Vector2(1, Math.Abs(Object.Rotation) > 90 ? -1 : 1);
    }

    protected override void OnUpdate(float seconds)
    {
        Object.Rotation += _spin * seconds;
        base.OnUpdate(seconds);
    }

    /// <summary>A light that has missed goes out when it reaches the road.</summary>
    protected override void CheckImpact()
    {
        if (Place.Y > 0)
        {
            base.CheckImpact();
            return;
        }
        ReturnPool();
        GamePlayHelper.AsyncSpawn("fx_pet-gather", SeenPlace.Of(Object));
    }
}
