using Battle;
using Modes;

namespace Skills;

/// <summary>Maren lights the oil on her gloves: her ordinary blows flare and land far harder.</summary>
public sealed class Hero102Skill : HeroSkillBase
{
    static readonly Vector2 s_hand = new(0.3f, 0.62f), s_otherHand = new(-0.22f, 0.66f);

    readonly SceneObject[] _flames = new SceneObject[2];
    H102AttackState? _attack;
    float _flicker;

    public string psImpact { get; init; } = "hero_skill_102_impact";

    protected override void OnCreated()
    {
        base.OnCreated();
        _flames[0] = Object.AddPicture("hero_skills/hand-flame-1", 0.8f);
        _flames[1] = Object.AddPicture("hero_skills/hand-flame-2", 0.65f, DrawOrder.Land + 2);
    }

    public override void OnEnter()
    {
        _attack = player!.AgentStates.GetState(StateDefine.Attack) as H102AttackState;
        if (_attack == null) LogHelper.LogError("Cannot Get H102AttackState");
        _attack?.InjectImpactEffect(ShowImpact, skillData.skillDamage);
        base.OnEnter();
    }

    void ShowImpact(Vector2 point) => GamePlayHelper.AsyncSpawn(psImpact, point);

    protected override void UpdateStatus(float dt)
    {
        Object.Position = player!.Position;
        _flicker += dt;
        for (var i = 0; i < _flames.Length; i++)
        {
            var hand = i == 0 ? s_hand : s_otherHand;
            _flames[i].Position = hand * new Vector2(player.Direction, 1);
            _flames[i].Scale = Presence * new Vector2(1, 1 + 0.15f * MathF.Sin((_flicker + i * 0.1f) * 25));
        }
    }

    protected override void OnEnded() => _attack?.InjectImpactEffect(null, 1);
}
