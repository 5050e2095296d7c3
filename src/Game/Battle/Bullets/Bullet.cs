using Modes;
using VelBase.Pools;

namespace Battle;

/// <summary>A pooled thing that carries one hit to what it touches first.</summary>
public abstract class Bullet : SceneComponent
{
    static readonly Collider[] s_scanCols = new Collider[1];

    /// <summary>Layers on which it hits.</summary>
    public int layerTarget { get; init; } = LayerConstant.MobLayer;
    public float colliderRadius { get; init; } = 0.25f;
    /// <summary>Keys of the effects at launch and at the hit; empty for none.</summary>
    public string startFxAssetKey { get; init; } = "";
    public string impactAssetKey { get; init; } = "";

    protected DamageTransfer damageTransfer;

    protected override void OnCreated() => this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);

    public virtual void SpawnAt(Vector2 position)
    {
        Object.Position = position;
        Object.Active = true;
    }

    /// <param name="rotateToTarget">Its picture points where it flies.</param>
    public virtual void Launch(Vector2 targetPosition, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        damageTransfer = dmgTransfer;
        Object.Rotation = rotateToTarget ? AngleTo(targetPosition) : 0;
        ShowStartEffect();
        Object.Active = true;
    }

    public void ReturnPool() => PoolUtil.ReturnGO(Object);

    protected virtual void ShowStartEffect() => Show(startFxAssetKey);

    protected virtual void ShowImpact()
    {
        ReturnPool();
        Show(impactAssetKey);
    }

    void Show(string key)
    {
        if (key != "") GamePlayHelper.AsyncSpawn(key, Object.Position);
    }

    /// <summary>Only the first collider counts. The bullet ends even if that fighter cannot be hurt any more.</summary>
    protected virtual void CheckImpact()
    {
        if (Physics.OverlapCircle(Object.Position, colliderRadius, layerTarget, s_scanCols) == 0) return;
        ManagerModeBase.Instance?.OnAgentTakeDamage(s_scanCols[0].InstanceId, damageTransfer);
        ShowImpact();
    }

    /// <summary>Degrees; 0 for a point that is reached.</summary>
    protected float AngleTo(Vector2 point)
    {
        var way = point - Object.Position;
        return way.Length() <= 1e-5f ? 0 : MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    protected static Vector2 Heading(float degrees) => new(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180));
}

/// <summary>Flies straight on.</summary>
public class BulletLinear : Bullet
{
    /// <summary>Beyond this from the middle nobody can be hit any more.</summary>
    const float FarAway = 30;

    /// <summary>Units a second.</summary>
    public float speed { get; init; } = 10;
    protected Vector2 direction { get; set; }

    public override void Launch(Vector2 targetPosition, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        var way = targetPosition - Object.Position;
        direction = way.Length() <= 1e-5f ? Vector2.Zero : Vector2.Normalize(way);
        base.Launch(targetPosition, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        Object.Position += direction * speed * seconds;
        if (Math.Max(Math.Abs(Object.Position.X), Math.Abs(Object.Position.Y)) > FarAway) ReturnPool();
        else CheckImpact();
    }
}

/// <summary>Bends towards its target, and looks for another one when that is gone. It hits enemies only.</summary>
public class HomingBullet : Bullet
{
    const float SearchInterval = 0.5f;
    const float SearchRange = 10;
    const float WaitingHeight = 3;

    IAgent? _target;
    Vector2 _targetPos;
    float _noTargetDuration;

    public float moveSpeed { get; init; } = 50;
    /// <summary>Degrees a second.</summary>
    public float rotateSpeed { get; init; } = 300;

    public override void Launch(Vector2 targetPosition, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _noTargetDuration = 0;
        _targetPos = targetPosition;
        _target = dmgTransfer.specificTarget;
        base.Launch(targetPosition, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        UpdateMovement(seconds);
        CheckImpact();
    }

    protected void UpdateMovement(float seconds)
    {
        if (_target != null && !_target.AgentStats.IsDead()) _targetPos = _target.Position;
        else if (ManagerModeBase.Instance is { } battle)
        {
            if (battle.Player is { } hero) _targetPos = hero.Position + new Vector2(0, WaitingHeight);
            _noTargetDuration += seconds;
            if (_noTargetDuration > SearchInterval)
            {
                _target = battle.FindNearestEnemyInRange(Object.Position, SearchRange);
                // Or the new target would refuse a hit that was meant for the old one.
                damageTransfer.specificTarget = _target;
                _noTargetDuration = 0;
            }
        }
        // The shorter way round.
        var turn = (AngleTo(_targetPos) - Object.Rotation) % 360;
        if (turn > 180) turn -= 360;
        if (turn < -180) turn += 360;
        Object.Rotation += Math.Clamp(turn, -rotateSpeed * seconds, rotateSpeed * seconds);
        Object.Position += Heading(Object.Rotation) * moveSpeed * seconds;
    }
}
