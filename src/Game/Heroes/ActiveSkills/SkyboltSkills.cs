using Battle;
using Modes;
using VelBase.Pools;

namespace Skills;

/// <summary>Lets one thing after the other fall from the sky, and ends when all have fallen.</summary>
public abstract class BoltSkill(int numberBullet) : SkillBase
{
    protected const float SPAWN_GAP_HEIGHT = 8;

    protected int BulletCount { get; private set; }

    public required string assetKeyBullet { get; init; }

    public override void OnEnter()
    {
        base.OnEnter();
        BulletCount = 0;
    }

    protected override void OnIntervalTrigger()
    {
        if (BulletCount >= numberBullet) OnExit();
        else if (FindPlace() is { } place)
        {
            BulletCount++;
            Fire(place);
        }
    }

    /// <summary>Where the next one falls; nothing lets it wait.</summary>
    protected abstract float? FindPlace();

    protected abstract void Fire(float place);

    protected T? RentBullet<T>(float x) where T : Bullet
    {
        var bullet = PoolUtil.Rent(assetKeyBullet)?.Get<T>();
        bullet?.SpawnAt(new Vector2(x, SPAWN_GAP_HEIGHT));
        return bullet;
    }
}

/// <summary>Eight stars on random enemies; one of them is the special one.</summary>
public sealed class Skill110() : BoltSkill(NUMBER_BULLET)
{
    const int NUMBER_BULLET = 8;
    const float Reach = 5;

    int _specialImpactIndex;

    public override void OnEnter()
    {
        base.OnEnter();
        _specialImpactIndex = Chance.Next(1, NUMBER_BULLET + 1);
    }

    protected override float? FindPlace() => Battlefield!.FindRandomEnemyInRange(player!.Position, Reach)?.Position.X;

    protected override void Fire(float place)
    {
        if (RentBullet<Skill110Bullet>(player!.Position.X) is not { } star) return;
        star.IsSpecialImpact = BulletCount == _specialImpactIndex;
        star.Launch(new Vector2(place, 0), LoadDamage(SingleTarget), rotateToTarget: true);
    }
}

public sealed class Skill110Bullet : FallingBullet
{
    public required string assetKeySpecialImpact { get; init; }
    public bool IsSpecialImpact { get; set; }

    protected override string BurstKey => IsSpecialImpact ? assetKeySpecialImpact : impactAssetKey;
}

/// <summary>Nine roasting chestnuts at random places round the hero.</summary>
public sealed class Skill111() : BoltSkill(9)
{
    const float Spread = 5;

    protected override float? FindPlace() =>
        Math.Clamp(player!.Position.X + Chance.Range(-Spread, Spread), -ManagerModeBase.WallBound, ManagerModeBase.WallBound);

    protected override void Fire(float place) =>
        RentBullet<FallingBullet>(place)?.Launch(new Vector2(place, 0), LoadDamage(SingleTarget), rotateToTarget: true);
}

/// <summary>One slanting ray of morning that strikes the ground at the hero's feet.</summary>
public sealed class Skill115 : SkillBase
{
    const float Reach = 3;
    static readonly Vector2 s_start = new(-5, 10);

    public required string assetKeyBullet { get; init; }

    protected override bool HasTarget(IAgent hero) => Battlefield!.FindNearestEnemyInRange(hero.Position, Reach) != null;

    public override void OnEnter()
    {
        base.OnEnter();
        if (PoolUtil.Rent(assetKeyBullet)?.Get<FallingBullet>() is not { } ray) return;
        var ground = new Vector2(player!.Position.X, 0);
        ray.SpawnAt(ground + s_start);
        ray.Launch(ground, LoadDamage(), rotateToTarget: false);
    }
}
