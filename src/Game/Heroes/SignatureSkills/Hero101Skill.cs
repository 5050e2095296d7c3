/*
 * Draws a spinning ring around the player and strikes within activeRange at each interval trigger.
 * UpdateStatus turns and scales the ring in every state, but scatters impact effects during
 * Execute only; the strikes come separately from OnIntervalTrigger.
 */
namespace Skills;

/// <summary>Wick whirls his pole, which hits the enemies near him again and again.</summary>
public sealed class Hero101Skill : HeroSkillBase
{
    const float TurnsPerSecond = 2.5f, DrawnRadius = 1.05f;

    SceneObject _ring = null!;
    float _impactTimer;

    public string psImpact { get; init; } = "hero_skill_101_impact";
    public required string[] sfxPunch { get; init; }
    public float impactInterval { get; init; } = 0.05f;

    protected override void OnCreated()
    {
        base.OnCreated();
        _ring = Object.AddPicture("hero_skills/pole-ring");
    }

    protected override SeenPlace Seen => player!.SkeletonAnim.Chest;

    public override void OnEnter()
    {
        // Starts full, so the first impact appears on the first step of Execute instead of one
        // interval later.
        _impactTimer = impactInterval;
        base.OnEnter();
    }

    protected override void UpdateStatus(float dt)
    {
        _ring.Rotation -= 360 * TurnsPerSecond * dt;
        // Dividing by the radius in the drawing fits the ring to the range: at full presence, a
        // range of 2.1 gives scale 2.
        _ring.Scale = new Vector2(Presence * activeRange / DrawnRadius);
        if (skillState != SkillState.Execute) return;
        _impactTimer += dt;
        if (_impactTimer <= impactInterval) return;
        // Resets to 0 without keeping the excess, so a long step brings one impact, not several.
        _impactTimer = 0;
        var (sin, cos) = MathF.SinCos(Chance.VisualRange(0, MathF.Tau));
        // Places the impact in a random direction, between half the range and its full width.
        GamePlayHelper.AsyncSpawn(psImpact, Seen + new Vector2(cos, sin) * activeRange * Chance.VisualRange(0.5f, 1));
    }

    protected override void OnIntervalTrigger()
    {
        Strike(player!.PivotPosition, activeRange);
        AudioUtil.PlaySfx(sfxPunch[(int)Chance.VisualRange(0, sfxPunch.Length)], isRandomPitch: true);
    }
}
