using Battle;
using Modes;
using VelBase.Pools;

namespace Skills;

/// <summary>Sends a burning wheel off the way the hero looks.</summary>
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

/// <summary>Rolls to and fro between the walls and hits each enemy once a pass.</summary>
public sealed class Skill103Bullet : SceneComponent
{
    const float Touch = 0.1f;

    static readonly Collider[] s_scanCols = new Collider[5];

    readonly HashSet<int> _damagedAgents = [];
    DamageTransfer _damageTransfer;
    Body _rig2D = null!;
    float _timeLife;

    public float speed { get; init; } = 8;

    protected override void OnCreated()
    {
        _rig2D = Get<Body>()!;
        this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);
    }

    public void Launch(Vector2 position, int direction, in DamageTransfer hit, float timeLife)
    {
        Object.Position = position;
        _damagedAgents.Clear();
        (_damageTransfer, _timeLife) = (hit, timeLife);
        _rig2D.Velocity = new Vector2(direction < 0 ? -speed : speed, 0);
        Object.Active = true;
    }

    protected override void OnUpdate(float seconds)
    {
        _timeLife -= seconds;
        if (_timeLife <= 0)
        {
            ReturnPool();
            return;
        }
        BounceOffWalls();
        StayAboveGround();
        var count = Physics.OverlapCircle(Object.Position, Touch, LayerConstant.MobLayer, s_scanCols);
        for (var i = 0; i < count; i++)
        {
            var id = s_scanCols[i].InstanceId;
            if (_damagedAgents.Add(id)) ManagerModeBase.Instance?.OnAgentTakeDamage(id, _damageTransfer);
        }
    }

    void BounceOffWalls()
    {
        var x = Object.Position.X;
        if (Math.Abs(x) <= ManagerModeBase.WallBound) return;
        Object.Position = Object.Position with { X = Math.Clamp(x, -ManagerModeBase.WallBound, ManagerModeBase.WallBound) };
        _rig2D.Velocity = _rig2D.Velocity with { X = -_rig2D.Velocity.X };
        _damagedAgents.Clear();
    }

    void StayAboveGround()
    {
        if (Object.Position.Y >= 0) return;
        Object.Position = Object.Position with { Y = 0 };
        _rig2D.Velocity = _rig2D.Velocity with { Y = 0 };
    }

    void ReturnPool() => PoolUtil.ReturnGO(Object);
}
