/*
 * Lets the hero fire a rocket at each interval trigger, facing whichever side has an enemy.
 * HasTarget decides whether she must turn round, and OnEnter and OnEnded rely on that answer, so
 * it has to run before the skill starts. Between shots the fuse's Active flag tells whether a
 * rocket is in hand: TakeRocket sets it, firing clears it, and Show reads it. The rocket itself is
 * pooled and bursts on touch or when its time is up.
 */
namespace Skills;

/// <summary>Fizz tries out rockets of her own making, and is sorry before the dust has settled.</summary>
public sealed class HeroSkill103 : HeroSkillBase
{
    const float Reach = 2, Recoil = 0.16f;
    const int Arms = 1;
    const string EmptyHanded = "_empty";
    /// <summary>Offset from Fizz's hand to the rocket's tail, in drawing units.</summary>
    static readonly Vector2 s_tail = new(-26, -4);

    SceneObject _fuse = null!;
    bool _flipOnAttack, _isSorry;
    int _savedDirection;

    public required string assetKeyBullet { get; init; }
    public required string assetKeyFuse { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _fuse = new SceneObject("fuse", Object);
        _fuse.Add(new Trail(assetKeyFuse, 0.04f));
    }

    protected override bool HasTarget(IAgent hero)
    {
        // An enemy ahead wins over one behind. With none ahead the flag is true even if nobody is
        // behind, but then the result is false.
        _flipOnAttack = !hero.HasOpponentAhead(Reach, LayerConstant.MobLayer);
        return !_flipOnAttack || hero.HasOpponentBehind(Reach, LayerConstant.MobLayer);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        TakeHeroOver();
        // Her own weapon is the rocket.
        player!.SkeletonAnim.HoldsOwnWeapon = true;
        // Kept so that OnEnded can undo the turn: a hero facing 1 with an enemy only behind fights
        // facing -1 and ends facing 1 again.
        _savedDirection = player.Direction;
        if (_flipOnAttack) player.SetDirection(-_savedDirection);
        TakeRocket();
    }

    protected override void OnTriggerNears() => TakeRocket();

    void TakeRocket()
    {
        Dress();
        player!.PlayAnim("aim", isLoop: false, Arms);
        (_fuse.Active, _isSorry) = (true, false);
    }

    protected override void Show()
    {
        // The apology waits until the recoil has played for 0.16 seconds, and _isSorry keeps it
        // from restarting each frame.
        if (_fuse.Active) _fuse.WorldPosition = player!.SkeletonAnim.Joint("weapon", s_tail).Point;
        else if (!_isSorry && SinceTrigger > Recoil)
        {
            _isSorry = true;
            player!.PlayAnim("sorry", isLoop: false, Arms);
        }
    }

    protected override void OnIntervalTrigger()
    {
        // Without a rocket from the pool nothing changes: she stays armed with the fuse lit.
        if (PoolUtil.Rent(assetKeyBullet)?.Get<HeroSkill103Bullet>() is not { } rocket) return;
        var (look, place) = (player!.SkeletonAnim, player.PivotPosition);
        var target = place + new Vector2(activeRange * player.Direction, 0);
        rocket.SpawnAt(place, look.Joint("weapon"));
        // The drawn target is the road point below the logical one, raised by the height of her
        // chest.
        rocket.Launch(target, look.DrawnOnRoad(target with { Y = 0 }) + (look.Chest - look.Ground), LoadDamage(), rotateToTarget: true);
        Dress(EmptyHanded);
        player.PlayAnim(AnimName.Hit, isLoop: false, Arms);
        AudioUtil.PlaySfx("test_rocket");
        _fuse.Active = false;
    }

    protected override void OnEnded()
    {
        if (player is not { } hero) return;
        Dress();
        hero.SkeletonAnim.HoldsOwnWeapon = false;
        if (_flipOnAttack) hero.SetDirection(_savedDirection);
        ReleaseHero();
    }
}

/// <summary>A rocket that bursts on the first enemy, or after <see cref="timeLife"/> seconds.</summary>
public sealed class HeroSkill103Bullet : BulletLinear
{
    float _timer;

    public float timeLife { get; init; } = 0.5f;

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
        // Set at each launch, because a pooled rocket comes back with its old timer run down.
        _timer = timeLife;
    }

    protected override void OnUpdate(float seconds)
    {
        _timer -= seconds;
        base.OnUpdate(seconds);
    }

    protected override void CheckImpact()
    {
        // Touching is tested first, so a rocket that meets an enemy as its time runs out bursts at
        // the enemy.
        if (IsTouching(colliderRadius, out _, out var seen)) ShowImpact(seen);
        else if (_timer < 0) ShowImpact(SeenPlace.Of(Object));
    }

    protected override void ShowImpact(SeenPlace place)
    {
        ReturnPool();
        ExplosionObject.Burst(impactAssetKey, place, Place, damageTransfer);
        CamShakeUtil.ShakeCam(ShakeType.HitLight);
    }
}
