/*
 * Launches a wheel that then lives apart from its skill. Skill103 loads the damage once and hands
 * it over with position, direction and lifetime; it keeps no reference, so the wheel may roll on
 * after the skill ends. The wheel moves in logical coordinates, is drawn through the hero's view,
 * and goes back to the pool when its time is up or all skill objects are removed.
 */
namespace Skills;

/// <summary>Sends a burning wheel ahead of the hero.</summary>
public sealed class Skill103 : SkillBase
{
    public required string assetKeyBullet { get; init; }
    /// <summary>Seconds that the wheel rolls.</summary>
    public float bulletTimeLife { get; init; } = 5;

    protected override bool HasTarget(IAgent hero) => Battlefield!.HasEnemyInRange(hero.Position, activeRange);

    public override void OnEnter()
    {
        base.OnEnter();
        PoolUtil.Rent(assetKeyBullet)?.Get<Skill103Bullet>()?.Launch(player!.Position, player.Direction, LoadDamage(), bulletTimeLife);
    }
}

/// <summary>A wheel that rolls to and fro between the walls and hits each enemy once a pass.</summary>
public sealed class Skill103Bullet : SceneComponent
{
    const float Touch = 0.1f;

    readonly PassingHit _hit = new(Touch);
    DamageTransfer _damageTransfer;
    Vector2 _place, _velocity;
    float _timeLife;

    public float speed { get; init; } = 8;

    protected override void OnCreated() => this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);

    /// <summary>
    /// Places the wheel before activating it, so that a pooled wheel doesn't flash up where it last
    /// vanished. A direction of 0 rolls right.
    /// </summary>
    public void Launch(Vector2 position, int direction, in DamageTransfer hit, float timeLife)
    {
        (_damageTransfer, _timeLife) = (hit, timeLife);
        _hit.Begin(hit);
        (_place, _velocity) = (position, new Vector2(direction < 0 ? -speed : speed, 0));
        Show();
        Object.Active = true;
    }

    void Show()
    {
        if (ManagerModeBase.Instance?.Player is { } hero) Object.Position = hero.SkeletonAnim.DrawnOnRoad(_place).Point;
    }

    protected override void OnUpdate(float seconds)
    {
        _timeLife -= seconds;
        if (_timeLife <= 0)
        {
            ReturnPool();
            return;
        }
        _velocity.Y += Physics.Gravity * seconds;
        _place += _velocity * seconds;
        BounceOffWalls();
        // Gravity is added on each update, so the fall speed is cleared on the road, or it would
        // keep growing.
        if (_place.Y < 0) _place.Y = _velocity.Y = 0;
        Show();
        _hit.DamageAround(_place);
    }

    void BounceOffWalls()
    {
        if (Math.Abs(_place.X) <= ManagerModeBase.WallBound) return;
        // Without the clamp, the wheel could still be outside on the next update and turn back
        // into the wall.
        _place.X = Math.Clamp(_place.X, -ManagerModeBase.WallBound, ManagerModeBase.WallBound);
        _velocity.X = -_velocity.X;
        // Starts a new pass, so that enemies already hit can be hit again.
        _hit.Begin(_damageTransfer);
    }

    void ReturnPool() => PoolUtil.ReturnGO(Object);
}
