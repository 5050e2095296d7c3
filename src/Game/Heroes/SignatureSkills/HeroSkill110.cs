namespace Skills;

/// <summary>An anchor the size of a ship falls again and again, and hits all enemies on the field.</summary>
public sealed class HeroSkill110 : HeroSkillBase
{
    const float Radius = 15, Height = 8, FallTime = 0.16f, RestTime = 0.3f;
    /// <summary>Height of the drawing's middle when the anchor has struck.</summary>
    const float Grounded = 1.7f;
    static readonly Vector2 s_before = new(2.3f, 0);

    SceneObject _anchor = null!;
    SeenPlace _seen;
    bool _hasStruck;

    public required string assetKeyCrash { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _anchor = Object.AddPicture("hero_skills/anchor", 1.1f);
    }

    protected override SeenPlace Seen => _seen;

    protected override bool HasTarget(IAgent hero) => IsStanding(hero) && base.HasTarget(hero);

    public override void OnEnter()
    {
        // The anchor hits the whole field, but is drawn in front of the hero.
        _seen = player!.SkeletonAnim.Ahead(s_before);
        base.OnEnter();
        FreezeFighters(HitStop.All);
        // The hero is frozen too, but must be seen raising the lantern.
        player.SetAnimSpeed(1);
        player.PlayAnim("skill", isLoop: false, 0);
    }

    // The anchor strikes at each trigger, rests on the ground, and is pulled up again.
    protected override void UpdateStatus(float dt)
    {
        float toPull = skillData.skillInterval - FallTime - RestTime;
        float raised = IntervalDuration < FallTime ? IntervalDuration / FallTime
            : _hasStruck ? Math.Clamp((toPull + FallTime - IntervalDuration) / toPull, 0, 1) : 1;
        _anchor.Position = new Vector2(0, Grounded + Height * raised * raised);
    }

    protected override void OnIntervalTrigger()
    {
        _hasStruck = true;
        CamShakeUtil.ShakeCam(ShakeType.HitStrong);
        GamePlayHelper.AsyncSpawn(assetKeyCrash, _seen);
        Strike(Vector2.Zero, Radius, HitLevel.Light);
    }

    protected override void OnEnded()
    {
        _hasStruck = false;
        ReleaseHero();
    }
}
