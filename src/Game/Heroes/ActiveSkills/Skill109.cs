namespace Skills;

/// <summary>A foaming wave runs once over the whole field and lifts each enemy for a moment.</summary>
public sealed class Skill109 : SkillBase
{
    const float TossHeight = 1.1f;
    /// <summary>Distance from the wave's middle to its front.</summary>
    const float Front = 4.5f;
    /// <summary>Greatest distance between the wave's front and the view for the land to darken.</summary>
    const float Step = 1;
    /// <summary>Positions of the wave's drawings, from its middle on the road.</summary>
    static readonly Vector2 s_wave = new(0, 1.68f), s_tail = new(-4.4f, 0.05f), s_tongue = new(3.4f, -0.02f);

    readonly Sweep _sweep;
    bool _hasCome, _hasPassedHero, _hasStarfish;

    public Skill109() => _sweep = new Sweep { Reached = TakeAlong };

    public float moveSpeed { get; init; } = 10;
    public required string assetKeyHit { get; init; }
    public required string assetKeyPuddle { get; init; }
    public required string assetKeyStarfish { get; init; }
    public required string sfxCrest { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.AddPicture("skills/skill-109", 0.96f, DrawOrder.Behind, order: 1).Position = s_wave;
        Object.AddPicture("skills/tide-tail").Position = s_tail;
        var tongue = Object.AddPicture("skills/tide-tail", 0.5f, DrawOrder.Behind);
        (tongue.Position, tongue.Scale) = (s_tongue, new Vector2(-1, 0.7f));
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.DrawnOnRoad(Sweep.After(moveSpeed * Age));

    public override void OnEnter()
    {
        _sweep.Begin(LoadDamage());
        (_hasCome, _hasPassedHero, _hasStarfish) = (false, false, false);
        base.OnEnter();
    }

    protected override bool StartsOutsideView => true;

    protected override void Show()
    {
        if (_hasCome || Seen.Point.X + Front + Step < ManagerModeBase.Camera2D.Seen.Left) return;
        _hasCome = true;
        Darken();
    }

    protected override void UpdateStatus(float dt)
    {
        if (!_sweep.Move(moveSpeed * dt)) OnExit();
        else if (!_hasPassedHero && _sweep.Place.X > player!.Position.X)
        {
            _hasPassedHero = true;
            AudioUtil.PlaySfx(sfxCrest);
        }
    }

    void TakeAlong(IAgent enemy)
    {
        Toss(enemy, TossHeight);
        FxAttack.Show(assetKeyHit, enemy.SkeletonAnim.Chest);
        FxAttack.Show(assetKeyPuddle, enemy.SkeletonAnim.Ground);
        // One starfish a cast is enough.
        if (!_hasStarfish) FxAttack.Show(assetKeyStarfish, enemy.SkeletonAnim.Ground);
        _hasStarfish = true;
    }
}
