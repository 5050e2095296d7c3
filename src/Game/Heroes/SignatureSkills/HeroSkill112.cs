/*
 * Each interval trigger shows a ring, drops one pooled star at a random place between the walls,
 * and strikes around the hero without waiting for the star. The star flies as a BulletLinear,
 * bursts once it is below the road, and shrinks for half a second before it goes back to the pool.
 */
namespace Skills;

/// <summary>Granny Comet knits stars while she fights, and lets them fall.</summary>
public sealed class HeroSkill112 : HeroSkillBase
{
    const float Radius = 10, StartHeight = 7;
    static readonly Vector2 s_overHead = new(0, 0.75f);

    SceneObject _yarn = null!;
    int _stars;

    public required string assetKeyBullet { get; init; }
    public required string assetKeyRing { get; init; }
    /// <summary>Effect at the end of the skill.</summary>
    public required string assetKeyLeaves { get; init; }

    protected override SeenPlace Seen => player!.SkeletonAnim.Head + s_overHead;

    protected override void OnCreated()
    {
        base.OnCreated();
        _yarn = Object.AddPicture("hero_skills/star-yarn", 0.72f);
    }

    public override void OnEnter()
    {
        _stars = 0;
        base.OnEnter();
    }

    protected override void Show()
    {
        _yarn.Scale = new Vector2(Ease.BackOut.At(Presence));
        // The yarn trembles, and rolls itself up at the end.
        _yarn.Rotation = 4 * MathF.Sin(Age * 38) - 360 * ExitProgress;
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeyRing, player!.SkeletonAnim.Ground);
        DropStar();
        Strike(player.Position, Radius);
    }

    void DropStar()
    {
        // If no star can be rented, the count stays as it is and the hero's own strike still
        // follows.
        if (PoolUtil.Rent(assetKeyBullet)?.Get<HeroSkill112Bullet>() is not { } star) return;
        var place = new Vector2(Chance.Range(-ManagerModeBase.WallBound, ManagerModeBase.WallBound), 0);
        var seen = player!.SkeletonAnim.DrawnOnRoad(place);
        star.SpawnAt(place with { Y = StartHeight }, seen + new Vector2(0, StartHeight));
        star.Launch(place, seen, LoadDamage(), rotateToTarget: false);
        // The count rises after the test, so stars 0, 2, 4 and so on play the sound.
        if (_stars++ % 2 == 0) AudioUtil.PlaySfx("wish_star");
    }

    protected override void OnEnded() => FxAttack.Show(assetKeyLeaves, SeenPlace.Of(Object));
}

/// <summary>A star that bursts on the road and then unravels.</summary>
public sealed class HeroSkill112Bullet : BulletLinear
{
    const float ReturnDelay = 0.5f;

    /// <summary>Seconds since the star burst; below 0 before that.</summary>
    float _unravelling;

    /// <summary>
    /// A star from the pool may come back shrunk to nothing with its timer past ReturnDelay. Both
    /// are reset before the flight, or OnUpdate would return it at once.
    /// </summary>
    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        (_unravelling, Object.Scale) = (-1, Vector2.One);
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_unravelling < 0)
        {
            base.OnUpdate(seconds);
            return;
        }
        _unravelling += seconds;
        // After 0.25 s the scale is 0.5. Max keeps a long last step from turning it negative.
        Object.Scale = new Vector2(Math.Max(0, 1 - _unravelling / ReturnDelay));
        if (_unravelling >= ReturnDelay) ReturnPool();
    }

    protected override void CheckImpact()
    {
        if (Place.Y < 0) ShowImpact(SeenTarget);
    }

    protected override void ShowImpact(SeenPlace place)
    {
        // Zero switches OnUpdate from flying to shrinking, so the base update no longer runs and
        // cannot cause a second burst.
        _unravelling = 0;
        // The damage is centred at road height, since the star is already below it.
        ExplosionObject.Burst(impactAssetKey, place, Place with { Y = 0 }, damageTransfer);
        CamShakeUtil.ShakeCam(ShakeType.HitLight);
    }
}
