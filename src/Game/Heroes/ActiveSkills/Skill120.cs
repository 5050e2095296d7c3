namespace Skills;

/// <summary>The road cracks open from end to end, and light from below beats in the crack like a heart. Each beat hits all enemies.</summary>
public sealed class Skill120 : SkillBase
{
    const float CastRange = 4, Radius = 20, TossHeight = 0.36f;
    const float ShakeUnits = 6, ShakeTime = 0.25f;

    readonly List<Skill120Fissure> _listFissure = [];

    public required string assetKeyFissure { get; init; }
    /// <summary>Distance from one piece of the crack to the next: the width of a piece.</summary>
    public float fxDistance { get; init; } = 5;
    public required string assetKeyEmbers { get; init; }
    public required string assetKeyHit { get; init; }

    protected override SeenPlace Seen => player!.SkeletonAnim.Ground;

    protected override bool HasTarget(IAgent hero) => Battlefield!.HasEnemyInRange(hero.Position, CastRange);

    public override void OnEnter()
    {
        SpawnFissure(0);
        // A wide window shows more than the arena, which is then in its middle.
        float end = Math.Max(ManagerModeBase.WallBound, ManagerModeBase.Camera2D.Seen.Right);
        for (float posX = fxDistance; posX - fxDistance / 2 < end; posX += fxDistance)
        {
            SpawnFissure(posX);
            SpawnFissure(-posX);
        }
        base.OnEnter();
    }

    void SpawnFissure(float x)
    {
        if (PoolUtil.Rent(assetKeyFissure)?.Get<Skill120Fissure>() is not { } fissure) return;
        fissure.Open(x, (player!.SkeletonAnim.Ground).Point);
        _listFissure.Add(fissure);
    }

    protected override void OnStartExecute()
    {
        base.OnStartExecute();
        CamShakeUtil.ShakeBy(ShakeUnits, ShakeTime);
    }

    protected override void OnIntervalTrigger()
    {
        FxAttack.Show(assetKeyEmbers, SeenPlace.InView(0, 0));
        ShowOnEnemies(assetKeyHit, 0, Radius, static look => look.Ground);
        foreach (var enemy in Battlefield!.DictEnemies.Values) Toss(enemy, TossHeight);
        foreach (var fissure in _listFissure) fissure.Beat();
        DamageDealerUtil.DamageInCircle(LoadDamage(), Vector2.Zero, Radius, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        foreach (var fissure in _listFissure) fissure.Close();
        base.OnStartExit();
    }

    protected override void OnEnded()
    {
        foreach (var fissure in _listFissure) fissure.Release();
        _listFissure.Clear();
    }
}

/// <summary>One piece of the crack.</summary>
public sealed class Skill120Fissure : SceneComponent
{
    /// <summary>Seconds until the line of light reaches the road's ends, and half the road's length.</summary>
    const float Running = 0.2f, FarEnd = 9;
    /// <summary>Seconds until the road begins to open, and seconds in which it opens or closes.</summary>
    const float Opens = 0.3f, Opening = 0.15f;
    /// <summary>The light: usual height, height at a beat, and seconds in which it rises and sinks.</summary>
    const float Calm = 0.38f, High = 0.88f, Rising = 0.08f, Sinking = 0.4f;
    /// <summary>Seconds in which the line of light fades when the road closes.</summary>
    const float Cooling = 1;
    /// <summary>Horizontal scale that hides the gaps between the pieces.</summary>
    const float Wide = 1.002f;

    SpriteView _seam = null!, _light = null!;
    SceneObject _crack = null!;
    float _age, _closedAt, _sinceBeat, _opens, _half;

    protected override void OnCreated()
    {
        _light = Object.AddPicture("skills/hearth-light", layer: DrawOrder.Behind, order: -3).Get<SpriteView>()!;
        _half = _light.Sprite!.Size.Y / 2 * BattleScale.Unit;
        _seam = Object.AddPicture("skills/hearth-seam", layer: DrawOrder.Behind, order: -2).Get<SpriteView>()!;
        _crack = Object.AddPicture("skills/skill-120", layer: DrawOrder.Behind, order: -1);
        Object.Scale = new Vector2(Wide, 1);
    }

    /// <param name="hero">Point under the hero, from which the line of light starts.</param>
    public void Open(float x, Vector2 hero)
    {
        Object.Position = new Vector2(x, hero.Y);
        (_age, _closedAt, _sinceBeat) = (0, float.MaxValue, float.MaxValue);
        _opens = Running * Math.Min(1, Math.Abs(x - hero.X) / FarEnd);
        Show();
        Object.Active = true;
    }

    public void Beat() => _sinceBeat = 0;
    public void Close() => _closedAt = _age;
    public void Release() => PoolUtil.ReturnGO(Object);

    protected override void OnUpdate(float seconds)
    {
        _age += seconds;
        _sinceBeat += seconds;
        Show();
    }

    void Show()
    {
        float sinceClosed = Math.Max(0, _age - _closedAt);
        float open = Math.Clamp((_age - Opens) / Opening, 0, 1) * (1 - Math.Min(1, sinceClosed / Opening));
        _crack.Active = open > 0;
        _crack.Scale = new Vector2(1, open);
        _seam.Tint = Color.White.Fade(_age < _opens ? 0 : 1 - sinceClosed / Cooling);
        float beat = _sinceBeat < Rising ? _sinceBeat / Rising : Math.Max(0, 1 - (_sinceBeat - Rising) / Sinking);
        float height = open * (Calm + (High - Calm) * Ease.QuadOut.At(beat));
        _light.Object.Scale = new Vector2(1, height);
        _light.Object.Position = new Vector2(0, _half * height);
    }
}
