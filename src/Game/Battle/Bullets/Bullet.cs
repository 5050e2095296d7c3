namespace Battle;

/// <summary>A pooled bullet that usually hits the first fighter it touches. Its scene object is at the drawn position.</summary>
public abstract class Bullet : SceneComponent
{
    static readonly Collider[] s_scanCols = new Collider[1];

    /// <summary>Offsets from the logical to the drawn position, at the start and at the target.</summary>
    Vector2 _leaving, _arriving;
    /// <summary>Last movement of the logical position.</summary>
    Vector2 _step;
    float _way, _flown;
    bool _pointsAhead;
    /// <summary>The target from whose predicted health this hit is subtracted.</summary>
    IAgent? _expecting;

    /// <summary>Physics layers of the fighters that the bullet can hit.</summary>
    public int layerTarget { get; init; } = LayerConstant.MobLayer;
    public float colliderRadius { get; init; } = 0.25f;
    /// <summary>Height of the drawn arc in the middle of the flight.</summary>
    public float arcHeight { get; init; }
    /// <summary>Keys of the effects at launch and at the hit; empty for none.</summary>
    public string startFxAssetKey { get; init; } = "";
    public string impactAssetKey { get; init; } = "";

    protected DamageTransfer damageTransfer;

    /// <summary>Logical position of the bullet.</summary>
    protected Vector2 Place { get; private set; }
    protected SeenPlace SeenTarget { get; private set; }

    protected override void OnCreated() => this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);

    /// <param name="seen">Drawn position from which the bullet starts.</param>
    public void SpawnAt(Vector2 position, SeenPlace seen)
    {
        (Place, _leaving) = (position, seen.Point - position);
        Object.Position = seen.Point;
        Object.Active = true;
    }

    public void Launch(IAgent target, in DamageTransfer dmgTransfer, bool rotateToTarget) =>
        Launch(target.PivotPosition, target.SkeletonAnim.Chest, dmgTransfer, rotateToTarget);

    /// <param name="seenTarget">Drawn position of the target.</param>
    /// <param name="rotateToTarget">Whether the picture points in the direction of flight.</param>
    public virtual void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        damageTransfer = dmgTransfer;
        (_way, _flown, _pointsAhead) = (Vector2.Distance(Place, targetPosition), 0, rotateToTarget);
        AimAt(targetPosition, seenTarget);
        Object.Rotation = rotateToTarget ? Heading.Of(seenTarget.Point - Object.Position) : 0;
        GamePlayHelper.AsyncSpawn(startFxAssetKey, SeenPlace.Of(Object));
        Object.Active = true;
    }

    /// <summary>Subtracts the hit from the target's predicted health. If the bullet misses, the health is added again.</summary>
    public void Announce(IAgent target)
    {
        _expecting = target;
        target.AgentDamages?.OnDamageComingPredict(damageTransfer);
    }

    protected override void OnDisabled()
    {
        _expecting?.AgentStats.ChangePredictHealth(isAdd: true, damageTransfer.damageStat);
        _expecting = null;
    }

    protected void AimAt(Vector2 targetPosition, SeenPlace seenTarget) =>
        (SeenTarget, _arriving) = (seenTarget, seenTarget.Point - targetPosition);

    protected void Fly(Vector2 step)
    {
        Place += step;
        _step = step;
        _flown += step.Length();
        float part = _flown < _way ? _flown / _way : 1;
        var seen = Place + Vector2.Lerp(_leaving, _arriving, part) + new Vector2(0, 4 * part * (1 - part) * arcHeight);
        if (_pointsAhead) Object.Rotation = Heading.Of(seen - Object.Position);
        Object.Position = seen;
    }

    /// <summary>Whether the last step brought the bullet to the point or past it.</summary>
    protected bool HasReached(Vector2 point)
    {
        const float Near = 0.2f;
        var before = point - Place + _step;
        float part = _step == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(before, _step) / _step.LengthSquared(), 0, 1);
        return Vector2.DistanceSquared(before, _step * part) < Near * Near;
    }

    public void ReturnPool() => PoolUtil.ReturnGO(Object);

    protected virtual void ShowImpact(SeenPlace place)
    {
        ReturnPool();
        GamePlayHelper.AsyncSpawn(impactAssetKey, place);
    }

    /// <summary>Hits the first fighter that the bullet touches, even if that isn't the target.</summary>
    protected virtual void CheckImpact()
    {
        if (!IsTouching(colliderRadius, out int id, out var seen)) return;
        if (_expecting?.InstanceId == id) _expecting = null;
        damageTransfer.specificTarget = null;
        ManagerModeBase.Instance?.OnAgentTakeDamage(id, damageTransfer);
        ShowImpact(seen);
    }

    /// <param name="seen">Drawn position of the touched fighter, or of the bullet if there is none.</param>
    protected bool IsTouching(float radius, out int id, out SeenPlace seen)
    {
        bool isTouching = Physics.OverlapCircle(Place, radius, layerTarget, s_scanCols) > 0;
        id = isTouching ? s_scanCols[0].InstanceId : 0;
        seen = ManagerModeBase.Instance?.GetAgentById(id)?.SkeletonAnim.Chest ?? SeenPlace.Of(Object);
        return isTouching;
    }
}

/// <summary>A bullet that flies straight on.</summary>
public class BulletLinear : Bullet
{
    /// <summary>Distance from the middle of the battlefield at which a bullet ends.</summary>
    const float FarAway = 30;

    /// <summary>Speed in units a second.</summary>
    public float speed { get; init; } = 10;
    protected Vector2 direction { get; set; }

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        var way = targetPosition - Place;
        direction = way.Length() <= 1e-5f ? Vector2.Zero : Vector2.Normalize(way);
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        Fly(direction * speed * seconds);
        if (Math.Max(Math.Abs(Place.X), Math.Abs(Place.Y)) > FarAway) ReturnPool();
        else CheckImpact();
    }
}

/// <summary>A bullet that turns towards its target, and looks for another one when the target is gone. It hits enemies only.</summary>
public class HomingBullet : Bullet
{
    const float SearchInterval = 0.5f;
    const float SearchRange = 10;
    static readonly Vector2 s_waiting = new(0, 3);

    IAgent? _target;
    float _heading, _noTargetDuration;

    protected Vector2 TargetPos { get; private set; }

    public float moveSpeed { get; init; } = 50;
    /// <summary>Degrees by which the bullet can turn in a second.</summary>
    public float rotateSpeed { get; init; } = 300;

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _noTargetDuration = 0;
        TargetPos = targetPosition;
        _target = dmgTransfer.specificTarget;
        _heading = rotateToTarget ? Heading.Of(targetPosition - Place) : 0;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        UpdateMovement(seconds);
        CheckImpact();
    }

    protected void UpdateMovement(float seconds)
    {
        if (!ChaseTarget()) LookForAnother(seconds);
        Steer(seconds);
    }

    /// <summary>Aims at the target's current position. Returns false if there is no living target.</summary>
    protected bool ChaseTarget()
    {
        if (_target == null || _target.AgentStats.IsDead()) return false;
        Chase(AimOf(_target), _target.SkeletonAnim.Chest);
        return true;
    }

    protected virtual Vector2 AimOf(IAgent target) => target.Position;

    void LookForAnother(float seconds)
    {
        if (ManagerModeBase.Instance is not { } battle) return;
        if (battle.Player is { } hero) Chase(hero.Position + s_waiting, hero.SkeletonAnim.Feet + s_waiting);
        _noTargetDuration += seconds;
        if (_noTargetDuration <= SearchInterval) return;
        _target = battle.FindNearestEnemyInRange(Place, SearchRange);
        _noTargetDuration = 0;
    }

    protected void Steer(float seconds)
    {
        _heading = Heading.Turn(_heading, TargetPos - Place, rotateSpeed * seconds);
        Fly(Heading.Way(_heading) * moveSpeed * seconds);
    }

    void Chase(Vector2 position, SeenPlace seen)
    {
        TargetPos = position;
        AimAt(position, seen);
    }
}
