namespace Skills;

/// <summary>The Night Driver rings his bell, and the last tram comes and runs into an enemy.</summary>
public sealed class Hero115Skill : HeroSkillBase
{
    const float SPAWN_GAP_LEFT = 8, SPAWN_HEIGHT_RANGE = 1;
    const float Swing = 24, FirstStroke = 0.2f, NextStroke = 0.35f, Fading = 0.3f;
    /// <summary>Height at which the rails are drawn.</summary>
    const float RailLine = -0.36f;

    SceneObject _bell = null!;
    SpriteView _rails = null!;
    int _strokes;

    /// <summary>Key of the tram's template.</summary>
    public required string projectileSample { get; init; }
    public required string assetKeyStroke { get; init; }

    /// <summary>Place of the bell, behind the driver's cap.</summary>
    protected override SeenPlace Seen => player!.SkeletonAnim.Beside(100, 415);

    protected override void OnCreated()
    {
        base.OnCreated();
        _bell = new SceneObject("bell", Object);
        _bell.AddPicture("hero_skills/tram-bell", 0.72f).Position = new Vector2(0, -0.37f);
        _rails = Object.AddPicture("hero_skills/rail-light", 1, DrawOrder.Behind).Get<SpriteView>()!;
    }

    public override void OnEnter()
    {
        _strokes = 0;
        base.OnEnter();
        AudioUtil.PlaySfx("tram_bell");
    }

    protected override void Show()
    {
        _bell.Rotation = Swing * MathF.Sin((Age - FirstStroke) / NextStroke * MathF.PI);
        _bell.Scale = new Vector2(Math.Max(0, Presence - 5 * ExitProgress));
        if (_strokes < 2 && Age >= FirstStroke + _strokes * NextStroke)
        {
            _strokes++;
            FxAttack.Show(assetKeyStroke, SeenPlace.Of(Object) - new Vector2(0, 0.5f));
        }
        LayRails();
    }

    void LayRails()
    {
        var seen = ManagerModeBase.Camera2D.Seen;
        float laid = Ease.QuadOut.At(Age / enterDuration);
        _rails.Object.WorldPosition = new Vector2(seen.Left + seen.Width * laid / 2, RailLine);
        _rails.Object.Scale = new Vector2(laid * Picture.EdgeToEdgeScale, 1);
        _rails.Tint = Color.White.Fade(Math.Min(1, (1 - ExitProgress) * exitDuration / Fading));
    }

    protected override void OnStartExecute()
    {
        base.OnStartExecute();
        var place = player!.Position + new Vector2(-SPAWN_GAP_LEFT, Chance.Range(-SPAWN_HEIGHT_RANGE, SPAWN_HEIGHT_RANGE));
        PoolUtil.Rent(projectileSample)?.Get<Hero115SkillProjectile>()?.Depart(place, player.SkeletonAnim, LoadDamage(SingleTarget));
        OnStartExit();
    }
}

/// <summary>The tram. It rolls to the right until it meets an enemy.</summary>
public sealed class Hero115SkillProjectile : SceneComponent
{
    const int SKILL_ID = 115;
    /// <summary>Position beyond which the tram can meet no enemy.</summary>
    const float LastStop = 20;
    /// <summary>Seconds for which a hit squeezes the tram, and for which it then flies home.</summary>
    const float Squeezed = 0.09f, GoingHome = 1;
    /// <summary>Tilt at the end of the flight home, and opacity at its start.</summary>
    const float Tilt = 9, Paleness = 0.7f;
    /// <summary>The flight home: its least distance, how far it leads past the middle of the picture, and its height.</summary>
    const float Shortest = 3, PastMiddle = 2, Rise = 1.6f;
    /// <summary>Measures of the drawing, and height at which its wheels touch the road.</summary>
    const float Size = 0.68f, Length = 900 * Size * BattleScale.Unit, Height = 470 * Size * BattleScale.Unit, WheelLine = -0.12f;

    static readonly Collider[] s_met = new Collider[10];

    SceneObject _wake = null!;
    SpriteView _tram = null!;
    FighterLook _driver = null!;
    DamageTransfer _damageTransfer;
    Vector2 _place;
    /// <summary>Seconds since the tram met an enemy; below 0 before that.</summary>
    float _home;
    /// <summary>Distance of the flight home.</summary>
    float _way;

    public required float moveSpeed { get; init; }
    /// <summary>Key of the blast's template.</summary>
    public required string explosionObj { get; init; }
    /// <summary>Area in which the tram meets enemies. It is high, because the tram may start at the height of a leaping hero.</summary>
    public Vector2 detector { get; init; } = new(1, 9);

    protected override void OnCreated()
    {
        _tram = Object.AddPicture("hero_skills/tram", Size, DrawOrder.Behind, order: 1).Get<SpriteView>()!;
        _wake = new SceneObject("wake", Object) { Position = new Vector2(-Length, 0) };
        _wake.Add(new Trail("hero_skill_115_wake", 0.03f));
        this.Sub<int>(MessageId.hero_skill_force_end, heroId =>
        {
            if (heroId == SKILL_ID) ReturnPool();
        });
    }

    public void Depart(Vector2 place, FighterLook driver, in DamageTransfer hit)
    {
        (_place, _driver, _damageTransfer, _home) = (place, driver, hit, -1);
        Show();
        Object.Active = _wake.Active = true;
        AudioUtil.PlaySfx("tram_arrives");
    }

    protected override void OnUpdate(float seconds)
    {
        if (_home >= 0) _home += seconds;
        else
        {
            var step = new Vector2(moveSpeed * seconds, 0);
            _place += step;
            if (FindPassenger(step) is { } enemy) Explode(enemy);
        }
        Show();
        if (_place.X > LastStop || _home > Squeezed + GoingHome) ReturnPool();
    }

    /// <param name="step">The tram's last step, which may be long on a slow computer.</param>
    IAgent? FindPassenger(Vector2 step)
    {
        int count = Physics.OverlapBox(_place - step / 2, detector + step, LayerConstant.MobLayer, s_met);
        for (int i = 0; i < count; i++)
        {
            if (ManagerModeBase.Instance?.GetEnemyById(s_met[i].InstanceId) is { } enemy && !enemy.AgentStats.IsDead()
                && !enemy.AgentStats.IsPredictDead()) return enemy;
        }
        return null;
    }

    void Explode(IAgent enemy)
    {
        _home = 0;
        _wake.Active = false;
        Object.Position = enemy.SkeletonAnim.Ground.Point with { Y = WheelLine };
        _way = Math.Max(Shortest, (SeenPlace.InView(PastMiddle, 0) - SeenPlace.Of(Object)).X);
        ExplosionObject.Burst(explosionObj, enemy.SkeletonAnim.Ground, enemy.Position, _damageTransfer);
        CamShakeUtil.ShakeCam(ShakeType.HitStrong);
    }

    void Show()
    {
        float home = Math.Clamp((_home - Squeezed) / GoingHome, 0, 1);
        if (_home < 0) Object.Position = _driver.DrawnOnRoad(_place with { Y = 0 }).Point with { Y = WheelLine };
        _tram.Object.Position = new Vector2(-Length / 2, Height / 2) + new Vector2(_way, Rise) * Ease.QuadOut.At(home);
        _tram.Object.Scale = new Vector2(_home is >= 0 and < Squeezed ? 0.9f : 1, 1);
        _tram.Object.Rotation = Tilt * home;
        _tram.Tint = Color.White.Fade(home > 0 ? Paleness * (1 - home) : 1);
    }

    void ReturnPool() => PoolUtil.ReturnGO(Object);
}
