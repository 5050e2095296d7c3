/*
 * Throws parcels in two steps. An interval picks the nearest enemy, stores the damage and starts
 * the attack animation; the animation's event then calls Throw, which launches the parcel at the
 * stored target. After ten attacks the next interval starts the exit. Intervals without an enemy
 * in range aren't counted.
 */
namespace Skills;

/// <summary>A crow in a postal cap throws ten parcels, each at the nearest enemy.</summary>
public sealed class Skill105 : HoveringHelper
{
    const int MAX_BULLET = 10;
    /// <summary>
    /// Animation tracks: the attack plays on its own track while the body keeps flying.
    /// </summary>
    const int Body = 0, Arms = 1;

    DamageTransfer _damageTransfer;
    int _numberThrow;

    public float attackRange { get; init; } = 4;
    public required string bulletAssetKey { get; init; }
    public required string assetKeyDives { get; init; }
    public required string assetKeyLeaves { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Subscribed once on creation; doing so in OnEnter would add a handler, and so a throw,
        // for each use.
        Figure.Puppet.Event += _ => Throw();
    }

    public override void OnEnter()
    {
        _numberThrow = 0;
        base.OnEnter();
        Figure.Puppet.Stop(Arms);
        Figure.Puppet.Play("fly", loop: true, Body);
        // Needs base.OnEnter first, because PlaceAt reads the seat chosen there.
        FxAttack.Show(assetKeyDives, PlaceAt(arrival / 2), player!.SkeletonAnim.Facing);
    }

    protected override void OnIntervalTrigger()
    {
        if (_numberThrow >= MAX_BULLET)
        {
            OnStartExit();
            return;
        }
        // Range is measured from the hero, although the parcel starts at the crow.
        if (Battlefield!.FindNearestEnemyInRange(player!.PivotPosition, attackRange) is not { } enemy) return;
        _damageTransfer = LoadDamage(enemy);
        _numberThrow++;
        Figure.Puppet.Play("attack", track: Arms);
    }

    /// <summary>Called by the attack animation when the parcel leaves the crow's feet.</summary>
    void Throw()
    {
        if (_damageTransfer.specificTarget is not { } target) return;
        var hit = _damageTransfer;
        // Clearing the target makes a further event throw nothing until the next attack.
        _damageTransfer.specificTarget = null;
        if (PoolUtil.Rent(bulletAssetKey)?.Get<Skill105Bullet>() is not { } parcel) return;
        parcel.SpawnAt(Place, new SeenPlace(Figure.Joint("parcel")));
        parcel.Launch(target, hit, rotateToTarget: false);
    }

    protected override void OnStartExit()
    {
        Figure.Puppet.Stop(Arms);
        Figure.Puppet.Play("disappear");
        FxAttack.Show(assetKeyLeaves, SeenPlace.Of(Object));
        base.OnStartExit();
    }
}

public sealed class Skill105Bullet : BulletLinear
{
    float _duration;

    /// <summary>Seconds that a parcel flies at most.</summary>
    public float timeLife { get; init; } = 1;
    /// <summary>Spin in degrees a second.</summary>
    public float turn { get; init; } = -400;

    protected override void OnEnabled() => _duration = 0;

    protected override void OnUpdate(float seconds)
    {
        _duration += seconds;
        Object.Rotation += turn * seconds;
        // A parcel that runs out of time bursts where it is, without moving further.
        if (_duration > timeLife) ShowImpact(SeenPlace.Of(Object));
        else base.OnUpdate(seconds);
    }
}
