namespace Skills;

/// <summary>A conductor with a sparkler sends up twelve rockets, each at a random enemy.</summary>
public sealed class Skill116 : HoveringHelper
{
    const int MAX_PROJECTILE = 12;
    /// <summary>Offset of the sparkler from the conductor's shoulder.</summary>
    static readonly Vector2 s_sparkler = new(54, 144);
    /// <summary>The musical staff in the sky: seconds until it is drawn, lowest brightness, and brightness lost each second.</summary>
    const float Drawn = 0.35f, Calm = 0.3f, Calming = 2;
    const float LastHeight = 2.7f;
    /// <summary>Offset from the conductor to the middle of the fully drawn staff.</summary>
    static readonly Vector2 s_staff = new(2.6f, 0.9f);

    SpriteView _staff = null!, _podium = null!;
    DamageTransfer _damageTransfer;
    int _numberFired;
    float _music, _drawn;

    public float attackRange { get; init; } = 10;
    public required string bulletAssetKey { get; init; }
    public required string startAssetKey { get; init; }
    /// <summary>Effect of the last firework, in the middle of the sky.</summary>
    public required string assetKeyLast { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _staff = Object.AddPicture("skills/staff", 0.92f, DrawOrder.Behind, order: -1).Get<SpriteView>()!;
        _podium = Object.AddPicture("skills/podium", 0.9f, DrawOrder.Behind).Get<SpriteView>()!;
        _podium.Object.Position = new Vector2(0, -0.2f);
        Figure.Puppet.Event += _ => Fire();
    }

    public override void OnEnter()
    {
        (_numberFired, _music, _drawn) = (0, 0, 0);
        base.OnEnter();
        FxAttack.Show(startAssetKey, player!.SkeletonAnim.Ground);
        Figure.Puppet.Play("idle", loop: true);
    }

    protected override void Show()
    {
        base.Show();
        _podium.Order = Figure.Order;
        int way = Figure.FacesLeft ? -1 : 1;
        _staff.Object.Position = s_staff * new Vector2(way * _drawn, 1);
        _staff.Object.Scale = new Vector2(way * _drawn, 1);
        _staff.Tint = Color.White.Fade(_music * (1 - ExitProgress));
    }

    protected override void UpdateStatus(float dt)
    {
        base.UpdateStatus(dt);
        if (_numberFired == 0) return;
        _drawn = Math.Min(1, _drawn + dt / Drawn);
        _music = Math.Max(Calm, _music - Calming * dt);
    }

    protected override void OnIntervalTrigger()
    {
        if (Battlefield!.FindRandomEnemyInRange(player!.PivotPosition, attackRange) is not { } enemy) return;
        _damageTransfer = LoadDamage(enemy);
        Figure.Puppet.Play("attack", then: "idle");
    }

    /// <summary>Called by the attack animation when the sparkler comes down.</summary>
    void Fire()
    {
        if (PoolUtil.Rent(bulletAssetKey)?.Get<Skill116Bullet>() is not { } rocket) return;
        rocket.SpawnAt(Place, new SeenPlace(Figure.Joint("arm-front", s_sparkler)));
        rocket.Launch(_damageTransfer.specificTarget!, _damageTransfer, rotateToTarget: true);
        _music = 1;
        if (++_numberFired < MAX_PROJECTILE) return;
        FxAttack.Show(assetKeyLast, SeenPlace.InView(0, LastHeight));
        Figure.Puppet.Play("disappear");
        OnStartExit();
    }
}

public sealed class Skill116Bullet : HomingBullet
{
    float _elapsed;

    /// <summary>Keys of the blasts, of which one is chosen at random.</summary>
    public required string[] assetKeysImpact { get; init; }
    /// <summary>Seconds that a rocket flies at most.</summary>
    public float timeLife { get; init; } = 2;

    string NextImpact => assetKeysImpact[(int)Chance.VisualRange(0, assetKeysImpact.Length)];

    protected override Vector2 AimOf(IAgent target) => target.PivotPosition;

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        _elapsed = 0;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        _elapsed += seconds;
        if (_elapsed > timeLife)
        {
            ReturnPool();
            FxAttack.Show(NextImpact, SeenPlace.Of(Object));
            return;
        }
        // If the target has died, the rocket bursts at the target's last position.
        ChaseTarget();
        Steer(seconds);
        if (!HasReached(TargetPos)) return;
        ReturnPool();
        damageTransfer.specificTarget = null;
        ExplosionObject.Burst(NextImpact, SeenTarget, TargetPos, damageTransfer);
        AudioUtil.PlaySfx("hit_enemy", isRandomPitch: true);
    }
}
