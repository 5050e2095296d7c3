namespace Skills;

/// <summary>The hero's light flows into an old pole. The giant who lit the first lamp rises behind the hero and swings the pole.</summary>
public sealed class Skill121 : HoveringSkill
{
    const float Radius = 10;
    /// <summary>Share of <see cref="SkillBase.enterDuration"/> after which the giant rises.</summary>
    const float Rises = 0.85f;
    /// <summary>Position of the giant: distance from the middle of the view towards the hero's back, and height over the road.</summary>
    const float Back = 1.1f, Below = -0.5f;
    /// <summary>Share of the view's movement by which the giant lags behind, and limit of that lag.</summary>
    const float Lag = 0.2f, MostLag = 0.6f;
    /// <summary>Control points of the light's curve to the pole, from the hero.</summary>
    static readonly Vector2 s_below = new(-3.4f, -1.4f), s_above = new(-2.6f, 4.2f);
    static readonly Vector2 s_lamp = new(0.28f, 0.9f), s_mist = new(0, 0.3f);
    const float TrailEvery = 0.06f;

    FigureView _giant = null!;
    SpriteView _pole = null!, _soul = null!, _mist = null!;
    float _view, _nextTrail;
    int _way;
    bool _swingsBack;

    public required string assetKeySoul { get; init; }
    /// <summary>Effects of the pole's trail, and of a new lamp at each enemy.</summary>
    public required string assetKeySwing { get; init; }
    public required string assetKeyImpact { get; init; }
    /// <summary>Effect at the end: lamps that stay in the air.</summary>
    public required string assetKeyLeaves { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _giant = Object.AddFigure("skill_121");
        _giant.Order = -2;
        _mist = Object.AddPicture("skills/light-mist", 1.1f, DrawOrder.Behind, order: -1).Get<SpriteView>()!;
        _pole = Object.AddPicture("skills/skill-121-pole", 0.94f, DrawOrder.Behind).Get<SpriteView>()!;
        _soul = Object.AddPicture("skills/soul", 0.87f).Get<SpriteView>()!;
    }

    protected override bool HasTarget(IAgent hero) => Battlefield!.HasEnemyInRange(hero.Position, activeRange);

    public override void OnEnter()
    {
        (_nextTrail, _swingsBack) = (0, true);
        base.OnEnter();
        _giant.Object.Active = false;
        Battlefield!.InvokeHitStopEffect(enterDuration, HitStop.All);
    }

    protected override void Show()
    {
        var hero = player!.SkeletonAnim;
        float flown = Math.Min(1, Age / enterDuration);
        if (flown < 1) Fly(hero, Ease.SineInOut.At(flown));
        _soul.Object.Active = flown < 1;
        _pole.Tint = Color.White.Fade(Math.Min(Age * 4, 1) * Math.Clamp((enterDuration + 0.2f - Age) * 5, 0, 1));

        if (!_giant.Object.Active && Age >= Rises * enterDuration)
        {
            _giant.Object.Active = true;
            (_way, _view) = (hero.Facing, ManagerModeBase.Camera2D.Position.X);
            _giant.FacesLeft = _way < 0;
            _giant.Puppet.Play("appear", then: "idle");
        }
        float lag = Math.Clamp((_view - ManagerModeBase.Camera2D.Position.X) * Lag, -MostLag, MostLag);
        var place = SeenPlace.InView(lag - Back * _way, Below).Point;
        _giant.Object.WorldPosition = place;
        _mist.Object.WorldPosition = SeenPlace.InView(s_mist.X, s_mist.Y).Point;
        _mist.Object.Scale = new Vector2(Picture.EdgeToEdgeScale, 1);
        _giant.Tint = _mist.Tint = Color.White.Fade(Math.Clamp((Age - Rises * enterDuration) * 3, 0, 1) * (1 - ExitProgress * ExitProgress));
    }

    /// <summary>Moves the light to the pole's lamp, on a curve behind the hero.</summary>
    void Fly(FighterLook hero, float part)
    {
        var (from, to) = (hero.Chest.Point, Object.Position + s_lamp * new Vector2(hero.Facing, 1));
        var (below, above) = (hero.Ahead(s_below).Point, hero.Ahead(s_above).Point);
        var before = _soul.Object.WorldPosition;
        float left = 1 - part;
        var point = left * left * left * from + 3 * left * left * part * below + 3 * left * part * part * above + part * part * part * to;
        _soul.Object.WorldPosition = point;
        _soul.Object.Rotation = MathF.Atan2(point.Y - before.Y, point.X - before.X) * 180 / MathF.PI;
        if (Age < _nextTrail) return;
        _nextTrail += TrailEvery;
        FxAttack.Show(assetKeySoul, new SeenPlace(point));
    }

    protected override void OnTriggerNears()
    {
        _swingsBack = !_swingsBack;
        // One animation shows the swing there and back.
        if (_swingsBack) return;
        _giant.Puppet.Play("attack", then: "idle");
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeySwing, SeenPlace.Of(_giant.Object), _giant.FacesLeft == _swingsBack ? 1 : -1);
        ShowOnEnemies(assetKeyImpact, player!.Position.X, Radius, static look => look.Ground);
        DamageDealerUtil.DamageInCircle(LoadDamage(), player.Position, Radius, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        _giant.Puppet.Play("disappear");
        FxAttack.Show(assetKeyLeaves, player!.SkeletonAnim.Ground);
        base.OnStartExit();
    }
}
