using Battle;
using VelBase.Pools;

namespace Skills;

/// <summary>Lobs a giant pumpkin into the middle of the fight.</summary>
public sealed class Skill112 : SkillBase
{
    static readonly Vector2 s_start = new(-7, 7);

    public required string assetKeyBullet { get; init; }
    public Vector2 force { get; init; } = new(5, 2);

    public override void OnEnter()
    {
        base.OnEnter();
        PoolUtil.Rent(assetKeyBullet)?.Get<Skill112Bullet>()?.Launch(new Vector2(player!.Position.X, 0) + s_start, force, LoadDamage());
    }
}

public sealed class Skill112Bullet : SceneComponent
{
    DamageTransfer _damageTransfer;
    Body _rigid2D = null!;

    /// <summary>Blasts of which one is drawn: it grins, or it sulks.</summary>
    public required string[] assetKeysImpact { get; init; }
    /// <summary>Degrees a second.</summary>
    public float turn { get; init; } = -90;

    protected override void OnCreated()
    {
        _rigid2D = Get<Body>()!;
        this.Sub(MessageId.skill_remove_all_active_object, ReturnPool);
    }

    public void Launch(Vector2 position, Vector2 force, in DamageTransfer hit)
    {
        _damageTransfer = hit;
        Object.Position = position;
        Object.Rotation = 0;
        _rigid2D.Velocity = force;
        Object.Active = true;
    }

    protected override void OnUpdate(float seconds)
    {
        Object.Rotation += turn * seconds;
        if (Object.Position.Y >= 0) return;
        ReturnPool();
        ExplosionObject.Burst(Chance.Pick(assetKeysImpact), Object.Position with { Y = 0 }, _damageTransfer);
    }

    void ReturnPool() => PoolUtil.ReturnGO(Object);
}
