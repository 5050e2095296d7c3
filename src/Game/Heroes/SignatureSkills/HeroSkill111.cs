/*
 * Starts one Sweep with the skill's damage on entry, moves it by moveSpeed * dt at each update,
 * and calls OnExit as soon as Move returns false.
 */
namespace Skills;

/// <summary>The beam of a lighthouse sweeps once from wall to wall.</summary>
public sealed class HeroSkill111 : HeroSkillBase
{
    readonly Sweep _sweep = new();

    public float moveSpeed { get; init; } = 16;

    protected override void OnCreated()
    {
        base.OnCreated();
        var beam = Object.AddPicture("hero_skills/beam");
        beam.Rotation = -90;
        beam.Position = new Vector2(0, 3.2f);
    }

    /// <summary>
    /// Half a second in, the drawn place is Sweep.After(16 * 0.5), a distance of 8.
    /// </summary>
    protected override SeenPlace Seen => player!.SkeletonAnim.DrawnOnRoad(Sweep.After(moveSpeed * Age));

    public override void OnEnter()
    {
        _sweep.Begin(LoadDamage());
        base.OnEnter();
    }

    protected override void UpdateStatus(float dt)
    {
        if (!_sweep.Move(moveSpeed * dt)) OnExit();
    }
}
