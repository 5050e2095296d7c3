namespace Skills;

/// <summary>Bodd stands still and rings his bell, while all enemies are frozen.</summary>
public sealed class HeroSkill104 : HeroSkillBase
{
    const float Radius = 10, ShakeTime = 0.5f, Swing = 28;
    const int Vibrato = 10;
    static readonly Vector2 s_aboveHero = new(0, 2.9f);

    SceneObject _bell = null!;

    public Vector2 shake { get; init; } = new(2, 2);
    /// <summary>Effect at each stroke of the bell.</summary>
    public required string assetKeyWave { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _bell = Object.AddPicture("hero_skills/bell");
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.Feet + s_aboveHero;

    protected override bool HasTarget(IAgent hero) => IsStanding(hero) && base.HasTarget(hero);

    public override void OnEnter()
    {
        base.OnEnter();
        FreezeFighters(HitStop.ExclusePlayer);
        TakeHeroOver();
    }

    protected override void UpdateStatus(float dt)
    {
        // The bell swings to and fro once between strokes.
        _bell.Rotation = Swing * MathF.Sin(MathF.Tau * IntervalDuration / skillData.skillInterval);
        _bell.Scale = new Vector2(Presence);
    }

    protected override void OnIntervalTrigger()
    {
        GamePlayHelper.AsyncSpawn(assetKeyWave, Seen);
        Strike(player!.Position, Radius, HitLevel.Light);
        CamShakeUtil.ShakeCustom(ShakeTime, shake, Vibrato);
    }

    protected override void OnEnded() => ReleaseHero();
}
