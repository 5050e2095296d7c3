namespace Skills;

/// <summary>Brambles sprout under the nearest enemy, and hurt and weaken enemies that touch them.</summary>
public sealed class Hero113Skill : HeroSkillBase
{
    /// <summary>Seconds until all brambles have grown, and share of a bramble's growth after which the next one starts.</summary>
    const float GrowTime = 0.35f, Later = 0.4f;

    // The fighters stand between the tall brambles and the low ones.
    static readonly (string Sprite, float Place, float Size, int Layer)[] s_bed =
    [
        ("hero_skills/bramble-2", -0.8f, 1.9f, DrawOrder.Behind),
        ("hero_skills/bramble-3", 0.6f, 2.1f, DrawOrder.Behind),
        ("hero_skills/bramble-1", -0.5f, 1, DrawOrder.Effects),
        ("hero_skills/bramble-2", 0.9f, 1.1f, DrawOrder.Effects),
    ];
    static readonly Collider[] s_touched = new Collider[10];

    readonly SceneObject[] _brambles = new SceneObject[s_bed.Length];
    Vector2 _bed;
    SeenPlace _seenBed;
    float _grown;

    /// <summary>Size of the area in which enemies touch the brambles.</summary>
    public Vector2 damageDetector { get; init; } = new(2.4f, 1);

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < s_bed.Length; i++)
        {
            var (sprite, place, size, layer) = s_bed[i];
            // The parent stands on the ground, so that the bramble grows upwards.
            _brambles[i] = new SceneObject("bramble", Object) { Position = new Vector2(place, 0) };
            _brambles[i].AddPicture(sprite, size, layer).Position = new Vector2(0, 0.55f * size);
        }
    }

    protected override SeenPlace Seen => _seenBed;

    protected override bool HasTarget(IAgent hero) => FindEnemy(hero) != null;

    static IAgent? FindEnemy(IAgent hero) =>
        Battlefield!.FindNearestEnemyInRange(hero.PivotPosition, hero.AgentBehavior.AttackDistance);

    public override void OnEnter()
    {
        Sprout();
        base.OnEnter();
        OnIntervalTrigger();
    }

    void Sprout()
    {
        if (FindEnemy(player!) is not { } enemy) return;
        (_bed, _seenBed) = (enemy.Position with { Y = 0 }, enemy.SkeletonAnim.Ground);
        _grown = 0;
        GamePlayHelper.AsyncSpawn("fx_dust", _seenBed);
    }

    protected override void UpdateStatus(float dt)
    {
        _grown = Math.Min(1, _grown + dt / GrowTime);
        // The brambles grow one after the other.
        for (int i = 0; i < _brambles.Length; i++)
            _brambles[i].Scale = new Vector2(1, Math.Clamp(Math.Min(Presence, _grown) * (1 + Later * (_brambles.Length - 1)) - i * Later, 0, 1));
    }

    protected override void OnIntervalTrigger()
    {
        int count = FindTouched();
        if (count == 0)
        {
            Sprout();
            count = FindTouched();
        }
        if (skillData.skillTarget == SkillTarget.single) count = Math.Min(count, 1);
        for (int i = 0; i < count; i++) Touch(s_touched[i].InstanceId);
    }

    int FindTouched() => Physics.OverlapBox(
        _bed + new Vector2(0, damageDetector.Y / 2), damageDetector, LayerConstant.MobLayer, s_touched);

    void Touch(int enemyId)
    {
        if (Battlefield!.GetAgentById(enemyId) is not { } enemy) return;
        Battlefield.OnAgentTakeDamage(enemyId, LoadDamage());
        if (!enemy.AgentStats.IsDead()) TriggerEffectForEnemy(enemy);
    }
}
