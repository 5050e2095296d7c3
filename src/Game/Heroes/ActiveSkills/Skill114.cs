/*
 * Turns each interval trigger into two shots at one aim. The trigger stores the damage, the
 * logical target and the drawn target in fields, fires at once and starts a countdown, which
 * UpdateStatus runs down to fire again with the same stored values. Each shot is a pooled bullet
 * that keeps its own copy of the logical target and bursts on reaching that point, wherever the
 * enemy is by then.
 */
namespace Skills;

/// <summary>A tin gunner under a small balloon aims at the nearest enemy and fires two quick shots.</summary>
public sealed class Skill114 : HoveringHelper
{
    const float SecondShot = 0.1f;
    /// <summary>Offset of the muzzle from the gun's joint.</summary>
    static readonly Vector2 s_muzzle = new(90, -4);

    DamageTransfer _damageTransfer;
    Vector2 _target;
    SeenPlace _seenTarget;
    float _secondShotIn;

    public float range { get; init; } = 3;
    public required string bulletAssetKey { get; init; }
    public required string assetKeyAim { get; init; }

    public override void OnEnter()
    {
        // A countdown left from an earlier cast would otherwise fire at that cast's target.
        _secondShotIn = 0;
        base.OnEnter();
        Figure.Puppet.Play("appear", then: "idle");
    }

    protected override void UpdateStatus(float dt)
    {
        base.UpdateStatus(dt);
        // The first test makes the shot fire once per countdown: with steps of 0.04, 0.1 falls to
        // 0.06, 0.02 and -0.02, fires, and then stays at or below zero.
        if (_secondShotIn > 0 && (_secondShotIn -= dt) <= 0) Shoot();
    }

    protected override void OnIntervalTrigger()
    {
        // Without an enemy in range the trigger passes unused, and a countdown already running
        // keeps its old aim.
        if (Battlefield!.FindNearestEnemyInRange(player!.Position, range) is not { } enemy) return;
        (_damageTransfer, _target, _seenTarget) = (LoadDamage(), enemy.PivotPosition, enemy.SkeletonAnim.Chest);
        FxAttack.Show(assetKeyAim, _seenTarget);
        Figure.Puppet.Play("shoot", then: "idle");
        Shoot();
        _secondShotIn = SecondShot;
    }

    void Shoot()
    {
        if (PoolUtil.Rent(bulletAssetKey)?.Get<Skill114Bullet>() is not { } shot) return;
        // The muzzle is read anew for each shot, so the second leaves from where the gun has moved
        // to.
        shot.SpawnAt(Place, new SeenPlace(Figure.Joint("gun", s_muzzle)));
        shot.Launch(_target, _seenTarget, _damageTransfer, rotateToTarget: true);
        AudioUtil.PlaySfx("hit_enemy", isRandomPitch: true);
    }

    protected override void OnStartExit()
    {
        Figure.Puppet.Play("disappear");
        base.OnStartExit();
    }
}

/// <summary>A shot that bursts where its target stood when the gunner aimed.</summary>
public sealed class Skill114Bullet : BulletLinear
{
    Vector2 _targetPos;

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _targetPos = targetPosition;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void CheckImpact()
    {
        if (!HasReached(_targetPos)) return;
        ReturnPool();
        ExplosionObject.Burst(impactAssetKey, SeenTarget, _targetPos, damageTransfer);
    }
}
