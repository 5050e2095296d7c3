namespace Skills;

/// <summary>A bonfire on legs strolls to and fro along the road and singes the enemies near it.</summary>
public sealed class Skill113 : SkillBase
{
    const float CastRange = 2, ShortestWay = 1, LongestWay = 3, Gliding = 15;
    /// <summary>Share by which the fire shoots up when it burns enemies, and for how many seconds.</summary>
    const float Stretch = 0.5f, Beat = 0.3f;

    FigureView _fire = null!;
    Vector2 _place;
    /// <summary>Logical position along the road, smoothed so that the drawn fire glides.</summary>
    float _seenX;
    int _direction;
    float _duration, _dirLength;

    /// <summary>Distance to each side, and height, within which the fire burns enemies.</summary>
    public Vector2 area { get; init; } = new(1.2f, 2.5f);
    public float speed { get; init; } = 2;
    public required string assetKeyFlare { get; init; }
    public required string assetKeyStep { get; init; }
    public required string assetKeySinged { get; init; }
    public required string assetKeyAshes { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _fire = Object.AddFigure("skill_113");
        _fire.Puppet.Event += name =>
        {
            if (name == "step") FxAttack.Show(assetKeyStep, SeenPlace.Of(Object));
        };
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.DrawnOnRoad(_place with { X = _seenX });

    protected override bool HasTarget(IAgent hero) => Battlefield!.FindNearestEnemyInRange(hero.Position, CastRange) != null;

    public override void OnEnter()
    {
        _place = new Vector2(_seenX = player!.Position.X, 0);
        _direction = Chance.Happens(0.5f) ? 1 : -1;
        SetOut();
        base.OnEnter();
        _fire.Puppet.Play("appear", then: "idle");
        FxAttack.Show(assetKeyFlare, Seen);
    }

    void SetOut() => (_duration, _dirLength) = (0, Chance.Range(ShortestWay, LongestWay));

    protected override void UpdateStatus(float dt)
    {
        if (skillState == SkillState.Exit) return;
        _place.X += speed * _direction * dt;
        _duration += dt;
        if (_duration > _dirLength) Turn();
        // A fire that already walks away from the wall must not turn again.
        if (Math.Abs(_place.X) >= ManagerModeBase.WallBound && Math.Sign(_place.X) == _direction) Turn();
    }

    void Turn()
    {
        _direction = -_direction;
        SetOut();
    }

    protected override void Show()
    {
        _seenX += (_place.X - _seenX) * Math.Min(1, Loop.GameStep * Gliding);
        _fire.FacesLeft = _direction < 0;
        // The fire shoots up quickly and shrinks back slowly.
        float beat = Math.Clamp(SinceTrigger / Beat, 0, 1);
        float up = Stretch * MathF.Sin(MathF.PI * MathF.Sqrt(beat));
        _fire.Object.Scale = new Vector2(1 + up * 0.3f, 1 + up);
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeyFlare, SeenPlace.Of(Object));
        ShowOnEnemies(assetKeySinged, _place.X, area.X, static look => look.Head);
        DamageDealerUtil.DamageInArea(LoadDamage(), _place - new Vector2(area.X, 0), _place + area, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        _fire.Puppet.Play("disappear");
        FxAttack.Show(assetKeyAshes, SeenPlace.Of(Object));
        base.OnStartExit();
    }
}
