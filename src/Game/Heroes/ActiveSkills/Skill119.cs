namespace Skills;

/// <summary>A well opens in the sky. Coins burst from the enemies that it splashes, and the player earns more gold for a while.</summary>
public sealed class Skill119 : SkillBase
{
    const float Radius = 10, HEIGHT_GAP = 3;
    /// <summary>Position of the well in the view, and offset to the rings in the sky from which it comes.</summary>
    static readonly Vector2 s_place = new(0.6f, 1.62f), s_sky = new(0, 0.75f);
    const float Opens = 0.35f, RingEvery = 0.18f, RingLasts = 0.8f;
    static readonly Color s_gold = Color.Parse("#FFD667");
    /// <summary>Offset from the well's joint to the rim over which it spills.</summary>
    static readonly Vector2 s_rim = new(84, 76);

    readonly SpriteView[] _rings = new SpriteView[2];
    FigureView _well = null!;
    LastingEffectView? _luck;
    /// <summary>Side to which the well tips, -1 or 1.</summary>
    int _side;

    /// <summary>Effect of the coin that the hero throws at the sky.</summary>
    public required string assetKeyCoin { get; init; }
    public required string assetKeyExplosion { get; init; }
    public required string assetKeyImpactMoney { get; init; }
    public required string assetKeyLuck { get; init; }
    public required string assetKeyLeaves { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < _rings.Length; i++)
        {
            _rings[i] = Object.AddPicture("skills/sky-ripple", 1.2f, DrawOrder.Behind, order: -1).Get<SpriteView>()!;
            _rings[i].Object.Position = s_sky;
        }
        _well = Object.AddFigure("skill_119");
    }

    protected override SeenPlace Seen => SeenPlace.InView(s_place.X, s_place.Y);

    public override void OnEnter()
    {
        base.OnEnter();
        _side = -1;
        _well.Object.Active = false;
        FxAttack.Show(assetKeyCoin, Seen + s_sky);
    }

    protected override void Show()
    {
        for (int i = 0; i < _rings.Length; i++)
        {
            float spread = Math.Clamp((Age - i * RingEvery) / RingLasts, 0, 1);
            _rings[i].Object.Scale = new Vector2(Ease.QuadOut.At(spread));
            _rings[i].Tint = s_gold.Fade(2 * (1 - spread));
        }
        if (_well.Object.Active || Age < Opens) return;
        _well.Object.Active = true;
        _well.Puppet.Play("appear", then: "idle");
    }

    protected override void OnTriggerNears()
    {
        _side = -_side;
        _well.Puppet.Play(_side > 0 ? "attack" : "attack2", then: "idle");
    }

    protected override void OnIntervalTrigger()
    {
        var center = new Vector2(ManagerModeBase.Camera2D.Position.X, HEIGHT_GAP);
        FxAttack.Show(assetKeyExplosion, new SeenPlace(_well.Joint("body", s_rim * new Vector2(_side, 1))), _side);
        TriggerEffectForSelf();
        LastingEffectView.Begin(ref _luck, assetKeyLuck, player!, skillData.effects);
        ShowOnEnemies(assetKeyImpactMoney, center.X, Radius, static look => look.Ground);
        DamageDealerUtil.DamageInCircle(LoadDamage(), center, Radius, LayerConstant.MobLayer);
    }

    protected override void OnStartExit()
    {
        _well.Puppet.Play("disappear");
        FxAttack.Show(assetKeyLeaves, Seen + s_sky);
        base.OnStartExit();
    }
}

/// <summary>Coins that circle the hero as long as the well's effects last.</summary>
public sealed class Skill119Luck : LastingEffectView
{
    const int Coins = 6;
    const float Rate = 2.4f, Size = 0.5f, Coming = 0.3f;
    static readonly Vector2 s_orbit = new(0.95f, 0.28f);

    readonly SpriteView[] _coins = new SpriteView[Coins];

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < Coins; i++) _coins[i] = Object.AddPicture("fx/coin", Size).Get<SpriteView>()!;
    }

    protected override void Show()
    {
        Object.Position = Hero.SkeletonAnim.Chest.Point;
        Object.Scale = new Vector2(Math.Clamp(Math.Min(Age, Left) / Coming, 0, 1));
        for (int i = 0; i < Coins; i++)
        {
            var (sin, cos) = MathF.SinCos(Age * Rate + i * MathF.Tau / Coins);
            _coins[i].Object.Position = s_orbit * new Vector2(cos, sin);
            // The coins are behind the hero for half of their orbit.
            _coins[i].Layer = sin < 0 ? DrawOrder.Effects : DrawOrder.Behind;
        }
    }
}
