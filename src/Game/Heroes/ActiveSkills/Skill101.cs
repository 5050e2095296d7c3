namespace Skills;

/// <summary>A fat moth with a lamp in its feet spits sparks at the nearest enemy.</summary>
public sealed class Skill101 : HoveringHelper
{
    /// <summary>Offset of the moth's lamp from the joint on which it hangs.</summary>
    static readonly Vector2 s_lamp = new(0, -46);

    /// <summary>Damage and target of the next shot.</summary>
    DamageTransfer _damageTransfer;

    public float attackRange { get; init; } = 10;
    public required string bulletAssetKey { get; init; }
    public required string assetKeyLeaves { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Figure.Puppet.Event += _ => Shoot();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Figure.Puppet.Play("appear", then: "idle");
    }

    /// <summary>In this skill's data, the interval is the number of shots a second.</summary>
    protected override void SetInterval() => IntervalDuration = 1 / skillData.skillInterval;

    protected override void OnIntervalTrigger()
    {
        if (Battlefield!.FindNearestEnemyInRange(Place, attackRange) is not { } enemy) return;
        _damageTransfer = LoadDamage(enemy);
        Figure.Puppet.Play("attack", then: "idle");
    }

    void Shoot()
    {
        if (_damageTransfer.specificTarget is not { } target || PoolUtil.Rent(bulletAssetKey)?.Get<HomingBullet>() is not { } spark) return;
        spark.SpawnAt(Place, new SeenPlace(Figure.Joint("lamp", s_lamp)));
        spark.Launch(target, _damageTransfer, rotateToTarget: true);
        spark.Announce(target);
    }

    protected override void OnStartExit()
    {
        Figure.Puppet.Play("disappear");
        FxAttack.Show(assetKeyLeaves, SeenPlace.Of(Object));
        base.OnStartExit();
    }
}
