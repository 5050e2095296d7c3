namespace Skills;

/// <summary>Eight candles take their places on a chandelier, sing one chord, and fly off one by one after the nearest enemy.</summary>
public sealed class Skill102 : HoveringSkill
{
    /// <summary>The candles' hops into their cups: seconds from one to the next, duration, and height above the cup at the start.</summary>
    const float Between = 0.06f, Hop = 0.16f, HopHeight = 60;
    const float Chord = 0.56f, Flare = 1.25f, Upright = 90, Leaning = 6;

    /// <summary>Candles that still stand in their cups.</summary>
    readonly List<Skill102Bullet> _bullets = [];

    public float attackRange { get; init; } = 10;
    /// <summary>Positions of the candles, in drawing units from the middle of the chandelier.</summary>
    public required Vector2[] bulletPositions { get; init; }
    public required string bulletAssetKey { get; init; }
    public required string assetKeyChord { get; init; }
    public required string assetKeyLeaves { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.AddPicture("skills/skill-102", 0.9f, order: -1);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var _ in bulletPositions)
            if (PoolUtil.Rent(bulletAssetKey)?.Get<Skill102Bullet>() is { } candle) _bullets.Add(candle);
    }

    protected override void OnStartExecute()
    {
        base.OnStartExecute();
        FxAttack.Show(assetKeyChord, SeenPlace.Of(Object));
    }

    protected override void Show()
    {
        for (int i = 0; i < _bullets.Count; i++)
        {
            float come = (Age - i * Between) / Hop;
            if (come <= 0) continue;
            float hop = Math.Max(0, 1 - come);
            var place = bulletPositions[i] + new Vector2(0, HopHeight * 4 * hop * (1 - hop) + HopHeight * hop);
            _bullets[i].Stand(SeenPlace.Of(Object) + place * BattleScale.Unit, Upright + (i % 2 == 0 ? Leaning : -Leaning),
                Age > Chord ? Flare - Math.Min(1, (Age - Chord) * 4) * (Flare - 1) : 1);
        }
    }

    protected override void OnIntervalTrigger()
    {
        if (_bullets.Count == 0)
        {
            FxAttack.Show(assetKeyLeaves, SeenPlace.Of(Object));
            OnExit();
            return;
        }
        if (Battlefield!.FindNearestEnemyInRange(Place, attackRange) is not { } enemy) return;
        var (candle, hit) = (_bullets[^1], LoadDamage(enemy));
        _bullets.RemoveAt(_bullets.Count - 1);
        candle.SpawnAt(Place, SeenPlace.Of(candle.Object));
        candle.Launch(enemy, hit, rotateToTarget: true);
        candle.Announce(enemy);
    }

    protected override void OnEnded()
    {
        foreach (var candle in _bullets) candle.ReturnPool();
        _bullets.Clear();
    }
}

/// <summary>A candle that stands in its cup until it is launched.</summary>
public sealed class Skill102Bullet : HomingBullet
{
    /// <summary>Scale of a candle in its cup.</summary>
    const float InCup = 0.68f;

    static readonly Vector2 s_behind = new(-1.05f, 0);

    /// <summary>Line of light that follows the candle in flight.</summary>
    SceneObject _light = null!;
    float _duration;
    bool _isLaunched;

    /// <summary>Seconds that a candle flies at most.</summary>
    public float timeLife { get; init; } = 1;

    protected override void OnCreated()
    {
        base.OnCreated();
        _light = Object.AddPicture("fx/speed-line", order: -1);
        _light.Position = s_behind;
        _light.Get<SpriteView>()!.Tint = Color.Parse("#FFE08A");
    }

    protected override void OnEnabled() => _isLaunched = _light.Active = false;

    public void Stand(SeenPlace place, float degrees, float flame)
    {
        (Object.Position, Object.Rotation) = (place.Point, degrees);
        Object.Scale = new Vector2(InCup * flame, InCup);
        Object.Active = true;
    }

    public override void Launch(Vector2 targetPosition, SeenPlace seenTarget, in DamageTransfer dmgTransfer, bool rotateToTarget)
    {
        (_duration, _isLaunched, _light.Active) = (0, true, true);
        Object.Scale = Vector2.One;
        base.Launch(targetPosition, seenTarget, dmgTransfer, rotateToTarget);
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_isLaunched) return;
        _duration += seconds;
        if (_duration > timeLife) ShowImpact(SeenPlace.Of(Object));
        else base.OnUpdate(seconds);
    }
}
