namespace Skills;

/// <summary>Captain Larkspur hangs from her kite and throws seven lanterns onto the road.</summary>
public sealed class HeroSkill108 : HeroSkillBase
{
    const int MAX_FIRE = 7;
    const float FirstTarget = -6, NextTarget = 2, FireDelay = 0.5f;
    /// <summary>The captain's logical height, out of reach of all enemies, and her drawn height, below the sign that shows the stage.</summary>
    const float Height = 3, SeenHeight = 200 * BattleScale.Unit;
    const float Opening = 0.1f;
    /// <summary>Offset by which the lanterns stand in front of the fighters.</summary>
    const float NearSide = -80 * BattleScale.Unit;
    const string Aloft = "_aloft";

    SceneObject _kite = null!;
    int _numberFire;

    public required string assetKeyBullet { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _kite = Object.AddPicture("hero_skills/sky-kite", 0.8f, DrawOrder.Behind);
        _kite.Position = new Vector2(0, 1.95f);
    }

    protected override bool HasTarget(IAgent hero) => IsStanding(hero) && base.HasTarget(hero);

    public override void OnEnter()
    {
        _numberFire = 0;
        base.OnEnter();
        FreezeFighters(HitStop.All);
        TakeHeroOver("skill_a");
        // Her own weapon is the kite.
        player!.SkeletonAnim.HoldsOwnWeapon = true;
        Dress(Aloft);
    }

    protected override void OnStartExecute()
    {
        base.OnStartExecute();
        player!.Position = player.Position with { Y = Height };
    }

    protected override void UpdateStatus(float dt)
    {
        // The captain stays frozen until she is down, even if the other fighters move again.
        player!.SaveVelocity();
        player.SkeletonAnim.Lift = SeenHeight * Ease.QuadOut.At((Age - Opening) / (enterDuration - Opening)) * (1 - ExitProgress * ExitProgress);
    }

    protected override void Show() => _kite.Scale = new Vector2(Math.Clamp((Age - Opening) / Opening, 0, 1) * (1 - ExitProgress), 1);

    protected override void OnIntervalTrigger()
    {
        if (Age < enterDuration + FireDelay || _numberFire >= MAX_FIRE) return;
        if (PoolUtil.Rent(assetKeyBullet)?.Get<HeroSkill108Bullet>() is not { } lantern) return;
        var (look, aside) = (player!.SkeletonAnim, FirstTarget + NextTarget * _numberFire++);
        if (aside != 0) player.SetDirection(Math.Sign(aside));
        player.PlayAnim("skill_b", isLoop: false, 0);
        lantern.SpawnAt(player.PivotPosition, look.Chest);
        lantern.Launch(new Vector2(player.Position.X + aside, 0), look.Ground + new Vector2(aside, NearSide),
            LoadDamage(hitLevel: HitLevel.Light), rotateToTarget: true);
        CamShakeUtil.ShakeCam(ShakeType.HitLight);
    }

    protected override void OnStartExit()
    {
        player!.PlayAnim("skill_c", isLoop: false, 0);
        base.OnStartExit();
    }

    protected override void OnEnded()
    {
        if (player is not { } hero) return;
        Dress();
        hero.SkeletonAnim.HoldsOwnWeapon = false;
        hero.Position = hero.Position with { Y = 0 };
        hero.SkeletonAnim.Lift = null;
        ReleaseHero();
    }
}

/// <summary>A lantern that hits each enemy once as it flies past.</summary>
public sealed class HeroSkill108Bullet : BulletLinear
{
    readonly PassingHit _hit = new(radius: 1);

    /// <summary>Effect of the lantern that stays on the road.</summary>
    public required string assetKeyStands { get; init; }

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _hit.Begin(dmgTransfer);
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void CheckImpact()
    {
        _hit.DamageAround(Place);
        if (Place.Y <= 0) ShowImpact(SeenTarget);
    }

    protected override void ShowImpact(SeenPlace place)
    {
        ReturnPool();
        FxAttack.Show(impactAssetKey, place);
        FxAttack.Show(assetKeyStands, place);
    }
}
