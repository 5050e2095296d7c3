namespace Skills;

/// <summary>The sea floods the road, and sleepy tentacles slap at random enemies near the hero.</summary>
public sealed class Skill118 : SkillBase
{
    /// <summary>Seconds from the rise of one tentacle to the next: if all slapped together, they would hide the hero.</summary>
    const float Wait = 0.25f;
    /// <summary>The water: its lowest and highest level, extra height of its rear layer, and distance and rate of its sway.</summary>
    const float Low = -2.63f, High = -2.11f, Behind = 0.22f, Swell = 0.35f, SwellRate = 1.1f;
    const float ShakeUnits = 5, ShakeTime = 0.12f;

    readonly SceneObject[] _water = new SceneObject[2];
    Skill118Tentacle[] _tentacles = [];

    public float attackRange { get; init; } = 4;
    /// <summary>Places of the tentacles, from the middle of the view, and whether each is drawn in front of the fighters.</summary>
    public required (Vector2 Place, bool IsBefore)[] places { get; init; }
    public required string assetKeyImpact { get; init; }
    public required string assetKeySleep { get; init; }
    public required string sfxSlap { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _tentacles = [.. places.Select(place => Object.Add(new Skill118Tentacle(this, place.Place, place.IsBefore)))];
        for (int i = 0; i < _water.Length; i++)
            _water[i] = Object.AddPicture("skills/sea-front", 1.1f, DrawOrder.Effects, order: 2 + i);
    }

    protected override SeenPlace Seen => SeenPlace.InView(0, 0);

    public override void OnEnter()
    {
        base.OnEnter();
        for (int i = 0; i < _tentacles.Length; i++) _tentacles[i].Appear(i * Wait, skillData.skillInterval);
    }

    protected override void UpdateStatus(float dt)
    {
        foreach (var tentacle in _tentacles) tentacle.Tick(dt);
    }

    protected override void Show()
    {
        float risen = Low + (High - Low) * Ease.QuadOut.At(Math.Min(Age * 3, 1) * (1 - ExitProgress));
        for (int i = 0; i < _water.Length; i++)
        {
            _water[i].Position = new Vector2(Swell * MathF.Sin(Age * SwellRate) * (i == 0 ? 1 : -1), risen + (i == 0 ? Behind : 0));
            _water[i].Scale = new Vector2(Picture.EdgeToEdgeScale, 1);
        }
    }

    protected override void OnStartExit()
    {
        base.OnStartExit();
        foreach (var tentacle in _tentacles) tentacle.StartExit();
        FxAttack.Show(assetKeySleep, SeenPlace.InView(places[0].Place.X, 1));
    }

    protected override void OnEnded()
    {
        foreach (var tentacle in _tentacles) tentacle.ForceDisable();
    }

    public IAgent? FindRandomEnemy() => Battlefield!.FindRandomEnemyInRange(player!.PivotPosition, attackRange);

    /// <summary>Deals one blow to a random enemy near the hero, and returns that enemy.</summary>
    public IAgent? DealDamageRandomEnemy()
    {
        if (FindRandomEnemy() is not { } enemy) return null;
        FxAttack.Show(assetKeyImpact, enemy.SkeletonAnim.Ground);
        enemy.SkeletonAnim.Flatten();
        AudioUtil.PlaySfx(sfxSlap, isRandomPitch: true);
        CamShakeUtil.ShakeBy(ShakeUnits, ShakeTime);
        Battlefield!.OnAgentTakeDamage(enemy.InstanceId, LoadDamage());
        return enemy;
    }
}

/// <summary>One tentacle in a nightcap. It sleeps, wakes up, slaps, and sleeps on.</summary>
public sealed class Skill118Tentacle(Skill118 owner, Vector2 place, bool isBefore) : SceneComponent
{
    /// <summary>Seconds from waking up to the blow, duration of the blow, and seconds until the next try if no enemy is near.</summary>
    const float FRAME_TRIGGER_DMG = 0.55f, Slaps = 0.22f, TriesAgain = 0.5f;
    /// <summary>Offset of the tentacle's tip from the middle of the blow's drawing.</summary>
    static readonly Vector2 s_tip = new Vector2(153, -160) * BattleScale.Unit;
    static readonly Vector2 s_aboveGround = new(0, 0.45f);
    /// <summary>Distance from root to tip in the blow's drawing, and limits of its horizontal scale.</summary>
    const float Reach = 284 * BattleScale.Unit, Narrowest = 0.6f, Widest = 1.3f;

    FigureView _arm = null!;
    SceneObject _slap = null!;
    SkillState _state;
    float _interval, _stateDuration, _waiting, _attacking;
    SeenPlace _hit;

    bool IsIdle => _attacking <= 0;

    protected override void OnCreated()
    {
        int layer = isBefore ? DrawOrder.Effects : DrawOrder.Behind;
        _arm = Object.AddFigure("skill_118", layer);
        _arm.Order = -1;
        _arm.FacesLeft = place.X > 0;
        _arm.Object.AddPicture("skills/foam", layer: layer);
        _slap = Object.AddPicture("skills/tentacle-slap", layer: layer, order: -1);
        ForceDisable();
    }

    public void ForceDisable()
    {
        _arm.Object.Active = _slap.Active = false;
        (_waiting, _attacking) = (0, 0);
    }

    /// <param name="wait">Seconds before the tentacle rises.</param>
    public void Appear(float wait, float interval)
    {
        (_state, _waiting, _interval, _stateDuration, _attacking) = (SkillState.Enter, wait, interval, 0, 0);
        (_arm.Object.Position, _arm.Tint) = (place, Color.White);
    }

    void Rise()
    {
        _arm.Object.Active = true;
        _arm.Puppet.Play("appear", completed: () =>
        {
            if (_state != SkillState.Enter) return;
            // The first blow is tried at once.
            (_state, _stateDuration) = (SkillState.Execute, _interval);
            _arm.Puppet.Play("idle", loop: true);
        });
    }

    public void Tick(float dt)
    {
        if (_waiting > 0 || !_arm.Object.Active && _state == SkillState.Enter)
        {
            _waiting -= dt;
            if (_waiting <= 0) Rise();
            return;
        }
        if (!IsIdle) Attack(dt);
        if (_state != SkillState.Execute) return;
        _stateDuration += dt;
        if (_stateDuration > _interval && IsIdle) TryAttack();
    }

    void TryAttack()
    {
        if (owner.FindRandomEnemy() == null)
        {
            _stateDuration -= TriesAgain;
            return;
        }
        (_stateDuration, _attacking) = (0, FRAME_TRIGGER_DMG + Slaps);
        _arm.Puppet.Play("attack", then: "idle");
    }

    void Attack(float dt)
    {
        float before = _attacking;
        _attacking -= dt;
        if (before > Slaps && _attacking <= Slaps && owner.DealDamageRandomEnemy() is { } enemy)
        {
            _hit = enemy.SkeletonAnim.Ground + s_aboveGround;
            (_slap.Active, _arm.Tint) = (true, Color.Clear);
        }
        if (!IsIdle) return;
        (_slap.Active, _arm.Tint) = (false, Color.White);
        if (_state == SkillState.Exit) Sink();
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_slap.Active) return;
        // The tip lies on the enemy, and the root as near to its usual place as the limits of the scale allow.
        float way = (_hit - SeenPlace.Of(_arm.Object)).X / Reach;
        _slap.Scale = new Vector2(Math.Clamp(Math.Abs(way), Narrowest, Widest) * (way < 0 ? -1 : 1), 1);
        _slap.WorldPosition = _hit.Point - s_tip * _slap.Scale;
    }

    /// <summary>Lets the tentacle sink. A blow that has begun is finished first.</summary>
    public void StartExit()
    {
        (_state, _waiting) = (SkillState.Exit, 0);
        if (IsIdle) Sink();
    }

    void Sink() => _arm.Puppet.Play("disappear", completed: () => _arm.Object.Active = false);
}
