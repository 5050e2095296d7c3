namespace Skills;

/// <summary>The hero Tally puts a postmark on the nearest enemies and sends each a letter, while all fighters are frozen.</summary>
public sealed class HeroSkill105 : HeroSkillBase
{
    const int TARGET_NUMBER = 4;
    const float SPAWN_DELAY_TIME = 0.2f, FlightTime = 0.5f, Radius = 1.5f;
    /// <summary>Seconds until the first postmark, between postmarks, and for stamping one.</summary>
    const float FirstMark = 0.1f, NextMark = 0.07f, MarkTime = 0.1f;
    /// <summary>Height of the letters over an enemy's head, and distance between letters to the same enemy.</summary>
    const float Above = 75 * BattleScale.Unit, Aside = 60 * BattleScale.Unit;

    /// <summary>Offset from Tally's feet to her bag, from which the letters come.</summary>
    static readonly Vector2 s_bag = new(-0.5f, 0.75f);
    static readonly Collider[] s_scanCols = new Collider[10];

    /// <summary>The marked enemies, the nearest first. If there are too few, the nearest one is repeated.</summary>
    readonly List<IAgent> _listTargets = [];
    readonly List<HeroSkill105Projectile> _listProjectiles = [];
    readonly Address[] _addresses = new Address[TARGET_NUMBER];
    readonly SceneObject[] _postmarks = new SceneObject[TARGET_NUMBER];
    int _sent;
    bool _isDelivered;

    /// <summary>Logical position of a marked enemy, and drawn position of its letter, kept if the enemy dies.</summary>
    record struct Address(Vector2 Place, SeenPlace Seen);

    public required string assetKeyProjectile { get; init; }
    /// <summary>Effect on each marked enemy at the first trigger.</summary>
    public required string assetKeyImpact { get; init; }
    /// <summary>Effect on each marked enemy at later triggers.</summary>
    public required string assetKeySlam { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < TARGET_NUMBER; i++) _postmarks[i] = Object.AddPicture("hero_skills/postmark", 0.62f);
    }

    protected override bool HasTarget(IAgent hero) => IsStanding(hero) && base.HasTarget(hero);

    public override void OnEnter()
    {
        (_sent, _isDelivered) = (0, false);
        MarkTargets();
        base.OnEnter();
        FreezeFighters(HitStop.All);
        Stamp();
    }

    void MarkTargets()
    {
        var place = player!.PivotPosition;
        int count = Physics.OverlapCircle(place, 2 * activeRange, LayerConstant.MobLayer, s_scanCols);
        _listTargets.Clear();
        _listTargets.AddRange(s_scanCols.Take(count).Select(found => Battlefield!.GetEnemyById(found.InstanceId)).OfType<IAgent>()
            .OrderBy(enemy => Vector2.DistanceSquared(enemy.PivotPosition, place)).Take(TARGET_NUMBER));
        while (_listTargets.Count is > 0 and < TARGET_NUMBER) _listTargets.Add(_listTargets[0]);
        ReadAddresses();
    }

    void ReadAddresses()
    {
        for (int i = 0; i < _listTargets.Count; i++)
        {
            var target = _listTargets[i];
            if (target.AgentStats.IsDead()) continue;
            var (before, all) = (0, 0);
            for (int other = 0; other < _listTargets.Count; other++)
            {
                if (_listTargets[other] != target) continue;
                all++;
                if (other < i) before++;
            }
            _addresses[i] = new(target.PivotPosition, target.SkeletonAnim.Head + new Vector2((before - (all - 1) / 2f) * Aside, Above));
        }
    }

    /// <summary>Shows Tally stamping, although she is frozen too.</summary>
    void Stamp()
    {
        player!.SetAnimSpeed(1);
        player.PlayAnim("attack_1", isLoop: false, 0);
        AudioUtil.PlaySfx("letter_stamp");
    }

    protected override void UpdateStatus(float dt)
    {
        if (_isDelivered || _sent >= _listTargets.Count || Age < SPAWN_DELAY_TIME * (_sent + 1)) return;
        if (PoolUtil.Rent(assetKeyProjectile)?.Get<HeroSkill105Projectile>() is { } letter)
        {
            letter.DoMove(player!.SkeletonAnim.Ahead(s_bag), _addresses[_sent].Seen, FlightTime);
            _listProjectiles.Add(letter);
        }
        _sent++;
    }

    protected override void Show()
    {
        // Even frozen enemies are drawn coming down from a leap.
        if (!_isDelivered) ReadAddresses();
        for (int i = 0; i < TARGET_NUMBER; i++)
        {
            float age = Age - FirstMark - i * NextMark;
            bool isWaiting = !_isDelivered && i < _listTargets.Count && age > 0 && Age < SPAWN_DELAY_TIME * (i + 1) + FlightTime;
            _postmarks[i].Active = isWaiting;
            if (!isWaiting) continue;
            _postmarks[i].WorldPosition = _addresses[i].Seen.Point;
            _postmarks[i].Scale = new Vector2(2 - Math.Min(1, age / MarkTime));
        }
    }

    protected override void OnTriggerNears()
    {
        if (_isDelivered) Stamp();
    }

    protected override void OnIntervalTrigger()
    {
        var hit = LoadDamage();
        for (int i = 0; i < _listTargets.Count; i++)
        {
            FxAttack.Show(_isDelivered ? assetKeySlam : assetKeyImpact, _addresses[i].Seen);
            DamageDealerUtil.DamageInCircle(hit, _addresses[i].Place, Radius, LayerConstant.MobLayer);
        }
        if (!_isDelivered) AudioUtil.PlaySfx("letter_open");
        _isDelivered = true;
        ReturnLetters();
    }

    void ReturnLetters()
    {
        foreach (var letter in _listProjectiles) letter.ReturnPool();
        _listProjectiles.Clear();
    }

    protected override void OnEnded()
    {
        ReturnLetters();
        ReleaseHero();
    }
}

/// <summary>A letter that flies in a high arc, and waits until it is opened.</summary>
public sealed class HeroSkill105Projectile : SceneComponent
{
    const float Bow = 1.3f, Bob = 7 * BattleScale.Unit, BobRate = 7;

    SeenPlace _from, _to;
    float _time, _duration;

    public void DoMove(SeenPlace from, SeenPlace to, float duration)
    {
        (_from, _to, _time, _duration) = (from, to, 0, duration);
        Object.Position = from.Point;
        Object.Scale = Vector2.Zero;
        Object.Active = true;
    }

    protected override void OnUpdate(float seconds)
    {
        _time += seconds;
        float part = Math.Min(1, _time / _duration);
        float height = part < 1 ? 4 * part * (1 - part) * Bow : Bob * MathF.Sin((_time - _duration) * BobRate);
        Object.Position = (_from + (_to - _from) * part + new Vector2(0, height)).Point;
        // The letter is drawn flying to the right.
        Object.Scale = Math.Min(1, 0.4f + 2 * part) * new Vector2((_to - _from).X < 0 ? -1 : 1, 1);
    }

    public void ReturnPool() => PoolUtil.ReturnGO(Object);
}
