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
        if (PoolUtil.Rent(assetKeyBullet)?.Get<Skill112Bullet>() is not { } pumpkin) return;
        pumpkin.SpawnAt(new Vector2(player!.Position.X, 0) + s_start, player.SkeletonAnim.Ground + s_start);
        pumpkin.Launch(force, player, LoadDamage());
    }
}

public sealed class Skill112Bullet : Bullet
{
    const float GravityScale = 0.5f;
    /// <summary>Distance in front of the hero at which the pumpkin is seen to land, in drawing units.</summary>
    const float Ahead = 280;

    IAgent _hero = null!;
    Vector2 _velocity, _landing;

    /// <summary>Keys of the blasts, of which one is chosen at random.</summary>
    public required string[] assetKeysImpact { get; init; }
    /// <summary>Spin in degrees a second.</summary>
    public float turn { get; init; } = -90;

    public void Launch(Vector2 force, IAgent hero, in DamageTransfer hit)
    {
        float weight = -Physics.Gravity * GravityScale;
        float seconds = (force.Y + MathF.Sqrt(force.Y * force.Y + 2 * weight * Place.Y)) / weight;
        (_hero, _velocity, _landing) = (hero, force, new Vector2(Place.X + force.X * seconds, 0));
        Launch(_landing, Middle, hit, rotateToTarget: false);
    }

    /// <summary>Drawn position at which the pumpkin will land. It moves with the hero.</summary>
    SeenPlace Middle => _hero.SkeletonAnim.Beside(-Ahead, 0);

    protected override void OnUpdate(float seconds)
    {
        _velocity.Y += Physics.Gravity * GravityScale * seconds;
        AimAt(_landing, Middle);
        Fly(_velocity * seconds);
        Object.Rotation += turn * seconds;
        if (Place.Y < 0) ShowImpact(SeenTarget);
    }

    protected override void ShowImpact(SeenPlace place)
    {
        ReturnPool();
        ExplosionObject.Burst(Chance.Pick(assetKeysImpact), place, Place with { Y = 0 }, damageTransfer);
    }
}
