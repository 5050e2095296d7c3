/*
 * Puts a flame on each of the hero's hands and alters the hero's attack state while the skill
 * lasts. OnEnter gives that state an impact callback and the skill's damage value; OnEnded
 * replaces them with null and 1, since the state belongs to the hero, not to the skill.
 */
namespace Skills;

/// <summary>Maren lights the oil on her gloves: her ordinary blows flare and land far harder.</summary>
public sealed class Hero102Skill : HeroSkillBase
{
    /// <summary>Offset from the shoulder to the hand that holds no weapon.</summary>
    static readonly Vector2 s_otherHand = new(31, -29);

    readonly SceneObject[] _flames = new SceneObject[2];
    H102AttackState? _attack;
    float _flicker;

    public string psImpact { get; init; } = "hero_skill_102_impact";

    protected override void OnCreated()
    {
        base.OnCreated();
        _flames[0] = Object.AddPicture("hero_skills/hand-flame-1", 0.8f);
        _flames[1] = Object.AddPicture("hero_skills/hand-flame-2", 0.65f, DrawOrder.Behind);
    }

    public override void OnEnter()
    {
        _attack = player!.AgentStates.GetState(StateDefine.Attack) as H102AttackState;
        // A state of another type also ends up null here: the flames still burn, but the blows
        // stay as they were.
        if (_attack == null) LogHelper.LogError("Cannot Get H102AttackState");
        _attack?.InjectImpactEffect(ShowImpact, skillData.skillDamage);
        base.OnEnter();
    }

    void ShowImpact(SeenPlace place) => GamePlayHelper.AsyncSpawn(psImpact, place);

    protected override void UpdateStatus(float dt)
    {
        _flicker += dt;
        var look = player!.SkeletonAnim;
        for (int i = 0; i < _flames.Length; i++)
        {
            _flames[i].WorldPosition = (i == 0 ? look.Joint("weapon") : look.Joint("arm-back", s_otherHand)).Point;
            // Height swings between 0.85 and 1.15 times Presence; the second flame runs 2.5
            // radians ahead, so the two never flicker in step.
            _flames[i].Scale = Presence * new Vector2(1, 1 + 0.15f * MathF.Sin((_flicker + i * 0.1f) * 25));
        }
    }

    protected override void OnEnded() => _attack?.InjectImpactEffect(null, 1);
}
