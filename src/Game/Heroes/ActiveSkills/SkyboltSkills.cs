namespace Skills;

/// <summary>A skill that drops its bullets from the sky one after the other, and ends after the last.</summary>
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
        else if (Fire()) BulletCount++;
    }

    /// <returns>False if there is no target; the bullet then waits for the next trigger.</returns>
    protected abstract bool Fire();

    /// <param name="from">Logical position on the road over which the bullet starts.</param>
    protected T? RentBullet<T>(float from, SeenPlace seenFrom) where T : Bullet
    {
        var bullet = PoolUtil.Rent(assetKeyBullet)?.Get<T>();
        bullet?.SpawnAt(new Vector2(from, SPAWN_GAP_HEIGHT), seenFrom + new Vector2(0, SPAWN_GAP_HEIGHT));
        return bullet;
    }
}

/// <summary>Eight stars fall on random enemies. One of them has a larger blast.</summary>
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

    protected override bool Fire()
    {
        if (Battlefield!.FindRandomEnemyInRange(player!.Position, Reach) is not { } enemy) return false;
        if (RentBullet<Skill110Bullet>(player.Position.X, player.SkeletonAnim.Ground) is not { } star) return false;
        star.IsSpecialImpact = BulletCount + 1 == _specialImpactIndex;
        star.Launch(enemy.Position with { Y = 0 }, enemy.SkeletonAnim.Ground, LoadDamage(SingleTarget), rotateToTarget: true);
        return true;
    }
}

public sealed class Skill110Bullet : FallingBullet
{
    public required string assetKeySpecialImpact { get; init; }
    public bool IsSpecialImpact { get; set; }

    protected override string BurstKey => IsSpecialImpact ? assetKeySpecialImpact : impactAssetKey;
}

/// <summary>Nine roasting chestnuts fall at random places round the hero.</summary>
public sealed class Skill111() : BoltSkill(9)
{
    const float Spread = 5;

    protected override bool Fire()
    {
        float x = Math.Clamp(player!.Position.X + Chance.Range(-Spread, Spread), -ManagerModeBase.WallBound, ManagerModeBase.WallBound);
        var place = new Vector2(x, 0);
        var seen = player.SkeletonAnim.DrawnOnRoad(place);
        RentBullet<FallingBullet>(x, seen)?.Launch(place, seen, LoadDamage(SingleTarget), rotateToTarget: true);
        return true;
    }
}

/// <summary>One slanting ray of the morning sun strikes the ground at the hero's feet.</summary>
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
        var (ground, seen) = (new Vector2(player!.Position.X, 0), player.SkeletonAnim.Ground);
        ray.SpawnAt(ground + s_start, seen + s_start);
        ray.Launch(ground, seen, LoadDamage(), rotateToTarget: false);
    }
}
