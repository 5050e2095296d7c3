namespace Battle;

/// <summary>One blow of a hero's combo.</summary>
/// <param name="IsStrong">Whether the blow throws its targets further back than usual.</param>
/// <param name="IsDash">Whether the blow is an <see cref="AttackDash"/>.</param>
/// <param name="Wave">Wave that the blow sends out instead of striking.</param>
/// <param name="Trail">Name of the weapon's trail in effects.json; null for the hero's usual one.</param>
public readonly record struct Blow(string Anim, bool IsStrong = false, bool IsDash = false, Wave? Wave = null, string? Trail = null)
{
    public static readonly Blow
        Swing = new("attack_1"),
        Thrust = new("attack_2"),
        Rise = new("attack_3", IsStrong: true),
        Dash = new("attack_dash", IsDash: true),
        Toll = new("attack_3", IsStrong: true, Wave: new Wave("hero_skills/bell-wave", 0.6f, 0)),
        Moon = new("attack_1", IsStrong: true, Wave: new Wave("hero_skills/moon-wave", 0.7f, 90));
}

/// <param name="Picture">Name of the picture, and key of the wave's template.</param>
/// <param name="Turn">Degrees by which the picture is turned to point ahead.</param>
public sealed record Wave(string Picture, float Size, float Turn);

/// <summary>How a hero fights. Its look is in looks.json, under the key of its template.</summary>
/// <param name="Voice">Number of the hero's set of sounds, 1 to 8.</param>
/// <param name="Trail">Name of the weapon's trail in effects.json.</param>
public sealed record HeroPlan(int Id, int Voice, string Trail, params Blow[] Combo)
{
    public string TrailOf(Blow blow) => blow.Trail ?? Trail;
}

/// <summary>Body and reach of an enemy type. A boss is 1.5 times as large as its plan.</summary>
/// <param name="Width">Width of the body in world units.</param>
/// <param name="Reach">Distance ahead up to which the enemy can strike.</param>
/// <param name="Size">Size of the figure.</param>
/// <param name="Stride">Speed in units a second for which the running animation is drawn.</param>
public sealed record EnemyPlan(
    string Type, float Width = 0.9f, float Height = 1.4f, float Reach = 0.7f, float Size = EnemyPlan.Common, float Stride = 2.4f)
{
    /// <summary>Sizes at which common enemies and bosses look right beside the hero, whose size is 1.</summary>
    public const float Common = 0.92f, Boss = 1 / EAgentBehavior.BossScale;

    public static EnemyPlan Giant(string type) => new(type, 1, 2, 1.2f, Boss, 1.25f);
}

public static class FighterTemplates
{
    const float HeroWidth = 0.9f;
    const float HeroHeight = 2.2f;
    /// <summary>Seconds until a hero's blow lands at attack speed 1, as in the animations.</summary>
    const float BlowTime = 0.4f;
    const float StrongTrail = 1.3f;
    /// <summary>Seconds of flight of the curios that the relic dungeon's enemy throws.</summary>
    public const float CurioFlight = 0.34f;

    static readonly HeroPlan[] s_heroes =
    [
        new(101, 1, "blow-wick", Blow.Swing, Blow.Thrust, Blow.Rise),
        new(102, 2, "blow-maren", Blow.Swing, Blow.Swing, Blow.Rise),
        new(103, 3, "blow-fizz", Blow.Thrust, Blow.Thrust, Blow.Rise with { Trail = "blow-fizz-last" }),
        new(104, 4, "blow-bodd", Blow.Swing, Blow.Rise, Blow.Toll),
        new(105, 5, "blow-tally", Blow.Thrust, Blow.Swing, Blow.Dash with { Trail = "blow-tally-dash" }),
        new(106, 6, "blow-corvin", Blow.Thrust, Blow.Dash, Blow.Rise),
        new(107, 7, "blow-ember", Blow.Swing, Blow.Thrust, Blow.Rise),
        new(108, 8, "blow-larkspur", Blow.Thrust, Blow.Swing, Blow.Dash),
        new(109, 1, "blow-halfmoon", Blow.Swing, Blow.Rise, Blow.Moon),
        new(110, 2, "blow-tom", Blow.Rise, Blow.Swing, Blow.Rise),
        new(111, 3, "blow-isolde", Blow.Swing, Blow.Thrust, Blow.Rise),
        new(112, 4, "blow-comet", Blow.Thrust, Blow.Rise, Blow.Rise),
        new(113, 5, "blow-thistle", Blow.Thrust, Blow.Swing, Blow.Dash),
        new(115, 6, "blow-driver", Blow.Swing, Blow.Swing, Blow.Rise),
    ];

    static readonly EnemyPlan[] s_enemies =
    [
        .. Enumerable.Range(401, 20).Select(type => new EnemyPlan($"{type}")),
        .. Enumerable.Range(4401, 10).Select(type => EnemyPlan.Giant($"{type}")),
        new("e_gem_dungeon", 1, 1.9f, 1.2f, EnemyPlan.Boss),
        new("e_gold_dungeon", 1.6f, 2, 0, EnemyPlan.Boss),
        EnemyPlan.Giant("e_relic_dungeon"),
        new("e_trait_dungeon", 1, 1.9f, 1.2f, EnemyPlan.Boss),
        EnemyPlan.Giant("e_angry_event"),
    ];

    static readonly string[] s_effects =
        ["hit", "hit-too", "critical", "heal", "puff", "dust", "slam", "vanish",
            "lights-freed", "lamp-flare", "lamp-glimmer", "cold-rage", "cold-flame", "lantern-bursts",
            "state-weak", "state-still", "dodge", "double-strike", "triple-strike"];

    /// <summary>Colours of the lights that boss 4405 throws.</summary>
    static readonly Color[] s_lures =
        [Color.Parse("#59C8F5"), Color.Parse("#8FF06A"), Color.Parse("#FF9A4A"), Color.Parse("#FF8AC2")];

    static readonly Vector2[] s_lurePlaces = [new(0.9f, 1.8f), new(0.4f, 2.1f), new(-0.3f, 2.1f), new(-0.9f, 1.8f)];

    /// <summary>Components that other wings add to every hero, such as its pets.</summary>
    static readonly List<Func<HeroPlan, SceneComponent>> s_heroParts = [];

    public static void AddToHeroes(Func<HeroPlan, SceneComponent> make) => s_heroParts.Add(make);

    /// <summary>Registers effects of effects.json as templates.</summary>
    public static void AddEffects(params ReadOnlySpan<string> recipes)
    {
        foreach (string recipe in recipes) Templates.Add($"fx_{recipe}", () => MakeEffect(recipe));
    }

    public static void Register()
    {
        s_heroParts.Clear();
        foreach (var hero in s_heroes)
        {
            Templates.Add($"hero_{hero.Id}", () => MakeHero(hero));
            Templates.Add($"hero_{hero.Id}_dead", () => MakeFallen($"hero_{hero.Id}", 1, new HeroLight(), new CocoaBreak(hero.Voice)));
        }
        foreach (var enemy in s_enemies)
        {
            Templates.Add($"Enemy{enemy.Type}", () => MakeEnemy(enemy));
            Templates.Add($"Enemy{enemy.Type}Dead", () => MakeFallen($"Enemy{enemy.Type}", enemy.Size, Fall(enemy)));
        }
        foreach (var wave in s_heroes.SelectMany(hero => hero.Combo).Select(blow => blow.Wave).OfType<Wave>().Distinct())
            Templates.Add(wave.Picture, () => MakeWave(wave));
        for (int lure = 0; lure < s_lures.Length; lure++)
        {
            var light = s_lures[lure];
            Templates.Add($"Boss4405Bullet_1_{lure + 1}", () => MakeBullet(light));
        }
        AddEffects(s_effects);
        foreach (string? trail in s_heroes.SelectMany(hero => hero.Combo.Select(hero.TrailOf).Append(hero.Trail)).Distinct())
            Templates.Add($"fx_{trail}", () => MakeEffect(trail, DrawOrder.Trails));
        Templates.Add("text_hp_in_game", () => Make(DrawOrder.Numbers, new TextHpInGame()));
    }

    /// <summary>The components that make a hero visible and let it be hit.</summary>
    public static SceneComponent[] HeroBody(int heroId) =>
    [
        new Body(),
        new Collider { Layer = LayerConstant.Player, Size = new Vector2(HeroWidth, HeroHeight), Offset = new Vector2(0, HeroHeight / 2) },
        new FighterLook($"hero_{heroId}", Role.Hero) { Height = 276, ShadowWidth = 180 },
        new UiHealthBar(Palette.HeroLife) { Size = new Vector2(160, 20) },
    ];

    static SceneObject MakeHero(HeroPlan plan) => Make(DrawOrder.Fighters,
    [
        .. HeroBody(plan.Id),
        new AgentEffects(),
        new PAgentStats(),
        new PAgentDamages { Cry = $"hero_{plan.Voice}_get_hurt" },
        new PAgentBehavior(),
        new AgentStates(
            new HJumpState(), new HRunState(), new HDashInState(), new HSkillState(), new HDieState(), new StopState(),
            new HLandingState { attackAnimFx = new PairAttackAnimFx("landing", "fx_slam", $"hero_{plan.Voice}_attack") },
            plan.Id == 102 ? new H102AttackState(Combo(plan)) : new HAttackState(Combo(plan))),
        .. s_heroParts.Select(make => make(plan)),
        new HeroAgent(plan.Id) { BodyHeight = HeroHeight / 2 },
    ]);

    static AttackStep[] Combo(HeroPlan plan) => [.. plan.Combo.Select(blow =>
    {
        var (trail, size) = ($"fx_{plan.TrailOf(blow)}", blow is { IsStrong: true, Trail: null } ? StrongTrail : 1);
        var show = new PairAttackAnimFx(blow.Anim, trail, $"hero_{plan.Voice}_attack", size);
        var shake = blow.IsStrong ? ShakeType.HitStrong : ShakeType.HitLight;
        return blow switch
        {
            { Wave.Picture: var wave } =>
                new AttackSonicWave(show) { defaultFrameTrigger = BlowTime, hitShakeType = shake, assetKeySonicFx = wave },
            { IsDash: true } => new AttackDash(show with { assetKeyFx = $"fx_{plan.Trail}" })
                { defaultFrameTrigger = BlowTime, hitShakeType = shake, assetKeyDash = trail },
            _ => new AttackStep(show) { defaultFrameTrigger = BlowTime, hitShakeType = shake },
        };
    })];

    public static EnemyPlan PlanOf(string enemyType) => s_enemies.First(plan => plan.Type == enemyType);

    /// <summary>The components that make an enemy visible and let it be hit.</summary>
    public static SceneComponent[] EnemyBody(EnemyPlan plan) =>
    [
        new Body(),
        new Collider { Layer = LayerConstant.Mob, Size = new Vector2(plan.Width, plan.Height), Offset = new Vector2(0, plan.Height / 2) },
        plan.Size == EnemyPlan.Boss
            ? new FighterLook($"Enemy{plan.Type}", Role.Giant) { Height = 256, Size = plan.Size, Stride = plan.Stride }
            : new FighterLook($"Enemy{plan.Type}", Role.Foe) { Size = plan.Size, Stride = plan.Stride },
        new UiHealthBar(Palette.FoeLife),
    ];

    static SceneObject MakeEnemy(EnemyPlan plan) => Make(DrawOrder.Fighters,
    [
        .. EnemyBody(plan),
        new AgentEffects(),
        new EAgentStats(),
        new EAgentDamages(),
        plan.Type == "e_trait_dungeon" ? new ETraitBehavior() : new EAgentBehavior(),
        new AgentStates(StatesOf(plan)),
        plan.Type == "e_gold_dungeon"
            ? new EGoldDungeonAgent(plan.Type) { BodyHeight = plan.Height / 2 }
            : new EnemyAgent(plan.Type) { BodyHeight = plan.Height / 2 },
    ]);

    static IState[] StatesOf(EnemyPlan plan)
    {
        if (plan.Type == "e_gold_dungeon")
            return [new EIdleState(), new EGoldDungeonHitState(), new EDieState(), new StopState()];
        var attack = plan.Type == GameplayConstant.ANGLER
            ? new E4405AttackState { attackRange = 5, stateLength = 0.7f, frameTrigger = 0.3f, listFirePos = s_lurePlaces }
            : plan.Type == "e_relic_dungeon" ? new EAttackState { attackRange = plan.Reach, frameTrigger = CurioFlight, stateLength = 0.5f }
            : plan.Size == EnemyPlan.Boss ? new EAttackState { attackRange = plan.Reach, stateInterval = 0.5f, beat = 1.85f }
            : new EAttackState { attackRange = plan.Reach };
        return [new EJumpState(), new ERunState(), new EHitState(), new EDieState(), new StopState(), new EIdleState(), attack];
    }

    /// <summary>Returns the body of a beaten enemy. The gold dungeon's vault stays until the player has seen how the fight ended.</summary>
    static DeadBody Fall(EnemyPlan enemy) => enemy switch
    {
        { Type: "e_gold_dungeon" } =>
            new DeadBody { Burst = "fx_vanish", Animation = AnimName.Idle, Lightness = 0, Rest = ManagerModeBase.AfterFight },
        // The angry giant only sits down to sleep.
        { Type: "e_angry_event" } => new DeadBody { Burst = "fx_vanish", Animation = "sit", Lightness = 0, Rest = ManagerModeBase.AfterFight },
        { Type: "e_gem_dungeon" } => new DeadBody { Burst = "fx_geode", Lightness = 0, Rest = 0 },
        { Type: "e_relic_dungeon" } => new DeadBody { Burst = "fx_curios-out", Lightness = 0.3f, Rest = 0.44f },
        { Size: EnemyPlan.Boss } => new DeadBody { Burst = "fx_lights-freed", Lightness = 0.3f, Rest = 0.44f },
        _ => new DeadBody { Burst = "fx_vanish" },
    };

    static SceneObject MakeFallen(string look, float size, params IEnumerable<SceneComponent> parts) =>
        Make(DrawOrder.Fighters, [new FigureView(look) { Size = BattleScale.Figure * size, ShadowWidth = 140 }, .. parts]);

    static SceneObject MakeEffect(string recipe, int order = 0)
    {
        var effect = Make(DrawOrder.Effects, new EffectView { Order = order }, new FxAttack(recipe));
        effect.Scale = new Vector2(BattleScale.Figure);
        return effect;
    }

    static SceneObject MakeWave(Wave wave)
    {
        var made = Make(DrawOrder.Effects, new HSonicWave());
        var view = new SpriteView { Layer = DrawOrder.Effects, Sprite = Art.Sprite(wave.Picture), Size = BattleScale.Figure * wave.Size };
        new SceneObject("visual", made) { Rotation = wave.Turn }.Add(view);
        return made;
    }

    static SceneObject MakeBullet(Color light) => Make(DrawOrder.Effects,
        new SpriteView { Sprite = Art.Sprite("fx/glow"), Size = BattleScale.Figure * 0.35f, Tint = light },
        new SpriteView { Sprite = Art.Sprite("fx/spark"), Size = BattleScale.Figure, Tint = light },
        new BulletLinear { speed = 9, layerTarget = LayerConstant.PlayerLayer, impactAssetKey = "fx_hit" });

    public static SceneObject Make(int layer, params IEnumerable<SceneComponent> parts)
    {
        var made = new SceneObject("");
        foreach (var part in parts)
        {
            if (part is Drawable drawable) drawable.Layer = layer;
            made.Add(part);
        }
        return made;
    }
}
