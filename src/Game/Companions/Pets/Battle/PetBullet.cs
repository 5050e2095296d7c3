namespace Pet;

/// <summary>The light of a pet. It flies straight to where its target was, and hits whoever it touches first.</summary>
public sealed class PetBullet : BulletLinear
{
    readonly bool _pointsAhead;
    readonly float _spin;

    /// <param name="pointsAhead">Its picture points where it flies.</param>
    /// <param name="spin">Degrees a second.</param>
    public PetBullet(float speed, bool pointsAhead, float spin)
    {
        // Over the hero's head.
        (this.speed, impactAssetKey, bow) = (speed, "fx_pet-hit", 0.5f);
        (_pointsAhead, _spin) = (pointsAhead, spin);
    }

    public void Launch(IAgent target, in DamageTransfer transfer)
    {
        Launch(target, transfer, _pointsAhead);
        // Or what flies to the left would lie on its back.
        Object.Scale = new Vector2(1, Math.Abs(Object.Rotation) > 90 ? -1 : 1);
    }

    protected override void OnUpdate(float seconds)
    {
        Object.Rotation += _spin * seconds;
        base.OnUpdate(seconds);
    }

    /// <summary>One that has missed goes out on the road.</summary>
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
