namespace Skills;

/// <summary>Corvin sends his owl Tuft, who flies over the field and dives on an enemy.</summary>
public sealed class HeroSkill106 : HeroSkillBase
{
    const float Reach = 10, Landing = 0.1f;
    /// <summary>Distance that no enemy moves within a frame. If the prey does, its object has been reused for another enemy.</summary>
    const float Elsewhere = 1;
    const int Arms = 1;
    const string WithoutOwl = "_alone";

    SceneObject _landing = null!, _sitting = null!;
    HeroSkill106Projectile? _owl;
    IAgent? _prey;
    SeenPlace _seat;

    public required string assetKeyBullet { get; init; }
    public required string assetKeyImpact { get; init; }
    public required string assetKeyFeathers { get; init; }
    /// <summary>Effect with which the owl vanishes at the end.</summary>
    public required string assetKeyBack { get; init; }

    protected override SeenPlace Seen => _prey == null ? player!.SkeletonAnim.Head : _seat;

    protected override void OnCreated()
    {
        base.OnCreated();
        _landing = Object.AddPicture("hero_skills/tuft-dive", 0.92f);
        (_landing.Position, _landing.Scale) = (new Vector2(0, 0.9f), new Vector2(1.1f, 0.82f));
        _sitting = Object.AddPicture("hero_skills/tuft-sit", 0.8f);
        _sitting.Position = new Vector2(0, 0.62f);
    }

    public override void OnEnter()
    {
        _prey = null;
        (_landing.Active, _sitting.Active) = (false, false);
        base.OnEnter();
        Dress(WithoutOwl);
        player!.PlayAnim("send", isLoop: false, Arms);
        FxAttack.Show(assetKeyFeathers, Seen);
        _owl?.ReturnPool();
        _owl = PoolUtil.Rent(assetKeyBullet)?.Get<HeroSkill106Projectile>();
        _owl?.FlyRound(player, LoadDamage(), ChoosePrey);
    }

    void ChoosePrey()
    {
        // The skill may have ended before the owl comes back.
        if (_owl == null) return;
        if (player != null && Battlefield!.FindNearestEnemyInRange(player.PivotPosition, Reach) is { } prey) _owl.DiveOn(prey, () => Catch(prey));
        else OnExit();
    }

    void Catch(IAgent prey)
    {
        if (_owl == null) return;
        _owl.ReturnPool();
        (_prey, _seat) = (prey, prey.SkeletonAnim.Ground);
        FxAttack.Show(assetKeyImpact, _seat);
        OnStartExit();
        Strike(prey.PivotPosition, activeRange);
        CamShakeUtil.ShakeCam(ShakeType.HitStrong);
    }

    protected override void Show()
    {
        if (_prey == null) return;
        _landing.Active = ExitProgress * exitDuration < Landing;
        _sitting.Active = !_landing.Active;
        if (_landing.Active || _prey.AgentStats.IsDead()) return;
        var head = _prey.SkeletonAnim.Head;
        if (Math.Abs((head - _seat).X) < Elsewhere) _seat = head;
    }

    protected override void OnEnded()
    {
        _owl?.ReturnPool();
        _owl = null;
        Dress();
        FxAttack.Show(assetKeyBack, SeenPlace.Of(Object));
    }
}

/// <summary>The owl, which circles once over the whole field and then dives on one enemy.</summary>
public sealed class HeroSkill106Projectile : SceneComponent
{
    const float Wall = ManagerModeBase.WallBound;
    /// <summary>Height at which the owl passes the middle of the picture, and rate at which it climbs towards the edges.</summary>
    const float Lowest = 2.5f, Climb = 0.13f;
    /// <summary>Share of the circle after which the owl is above the picture.</summary>
    const float Gone = 0.68f;
    const float DiveHeight = 6, Caught = 1.1f, RoadLine = -0.15f;
    static readonly SmoothPath s_path = new(new(-Wall, 5), new(0, 2), new(Wall, 5), new(0, 7));

    readonly PassingHit _hit = new(radius: 3);
    SceneObject _gliding = null!, _diving = null!, _shadow = null!;
    IAgent _hero = null!;
    IAgent? _prey;
    Action _arrived = null!;
    float _time;

    public float pathTime { get; init; } = 2;
    public float path2Time { get; init; } = 0.5f;

    protected override void OnCreated()
    {
        _gliding = new SceneObject("glide", Object).Add(new Trail("hero_skill_106_wake")).Object;
        _gliding.AddPicture("hero_skills/tuft-glide", 1.05f);
        _diving = new SceneObject("dive", Object).Add(new Trail("hero_skill_106_dive")).Object;
        _diving.AddPicture("hero_skills/tuft-dive", 0.92f);
        _shadow = Object.AddPicture("fx/shadow", 1, DrawOrder.Behind);
    }

    public void FlyRound(IAgent hero, in DamageTransfer hit, Action arrived)
    {
        (_hero, _prey, _arrived, _time) = (hero, null, arrived, 0);
        _hit.Begin(hit);
        Glide();
        Object.Active = true;
    }

    public void DiveOn(IAgent prey, Action arrived)
    {
        (_prey, _arrived, _time) = (prey, arrived, 0);
        AudioUtil.PlaySfx("owl_dive");
        Dive();
    }

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        if (_prey == null) Glide();
        else Dive();
        if (_time < (_prey == null ? pathTime : path2Time)) return;
        // The owl returns to its pool, unless the callback sends it to an enemy.
        var arrived = _arrived;
        _arrived = ReturnPool;
        arrived();
    }

    void Glide()
    {
        float part = _time / pathTime;
        var place = s_path.At(part);
        _hit.DamageAround(place);
        float seen = _hero.SkeletonAnim.DrawnOnRoad(place with { Y = 0 }).Point.X;
        float aside = seen - SeenPlace.InView(0, 0).Point.X;
        Object.Position = new Vector2(seen, Lowest + Climb * aside * aside);
        (_gliding.Active, _diving.Active) = (part < Gone, false);
        _gliding.Scale = new Vector2(1, 1 + 0.16f * MathF.Sin(_time * 20));
        ShowShadow(0.8f);
    }

    void Dive()
    {
        float part = Math.Min(1, _time / path2Time);
        var place = _prey!.SkeletonAnim.Ground.Point;
        Object.Position = place + new Vector2(0, Caught + DiveHeight * (1 - part * part));
        (_gliding.Active, _diving.Active) = (false, true);
        ShowShadow(0.5f + part);
    }

    void ShowShadow(float size)
    {
        _shadow.WorldPosition = Object.Position with { Y = RoadLine };
        _shadow.Scale = new Vector2(size);
    }

    public void ReturnPool() => PoolUtil.ReturnGO(Object);
}
