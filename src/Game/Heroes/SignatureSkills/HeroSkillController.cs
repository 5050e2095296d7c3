/*
 * Casts one hero's signature skill without player input. Init finds the hero's config row, fixed
 * steps try a cast and count the cooldown, and IAgentSkills.OnUpdate ticks the running skill. The
 * skill is held in _activatingSkill from the cast until its exit message, and blocks further casts
 * for that time.
 */
namespace Skills;

/// <summary>Casts the signature skill of its hero whenever the skill is ready and an enemy is near.</summary>
public sealed class HeroSkillController : SceneComponent, IAgentSkills
{
    const float AttemptInterval = 0.25f, ForgottenAt = -1;

    SkillChecker? _skillChecker;
    IAgent _agent = null!;
    SkillEffectDataMessage _skillMessage;
    float _autoSkillTimer;
    HeroSkillBase? _activatingSkill;
    bool _hasSkill;

    public void Init(IAgent agent)
    {
        _agent = agent;
        // Without a config row there is no subscription, and OnFixedUpdate does nothing.
        _hasSkill = PlayerService.HeroService.HeroConfigData.TryGetHeroSkillConfig(agent.HeroId, out var row);
        if (!_hasSkill) return;
        _skillMessage = new SkillEffectDataMessage(row);
        this.Sub<int>(MessageId.hero_skill_exit, OnHeroSkillExit);
    }

    void IAgentSkills.OnUpdate(float deltaTime) => _activatingSkill?.Tick(deltaTime);

    protected override void OnFixedUpdate(float dt)
    {
        if (!_hasSkill) return;
        UpdateAutoSkill(dt);
        UpdateCooldown(dt);
    }

    void UpdateAutoSkill(float dt)
    {
        if (_autoSkillTimer > 0) _autoSkillTimer -= dt;
        else if (!_agent.AgentStats.IsDead() && PlayerService.HeroService.IsHeroSkillUnlocked(_agent.HeroId))
        {
            _autoSkillTimer = AttemptInterval;
            ActiveSkill();
        }
    }

    void ActiveSkill()
    {
        // A checker between 0 and -1 no longer blocks a cast, although it still exists.
        if (ManagerModeBase.HitStop == HitStop.All || _activatingSkill != null || _skillChecker is { remainTime: > 0 }) return;
        if (SkillTemplates.RentHeroSkill(_agent.HeroId) is not { } skill) return;
        skill.InitData(_skillMessage);
        if (!skill.CanActiveSkill())
        {
            // This skill was never entered, so it is returned here and not through an exit
            // message.
            skill.DeSpawnSkill();
            return;
        }
        _activatingSkill = skill;
        // The full cooldown is stored now but stands still until OnHeroSkillExit lets it count.
        _skillChecker = new SkillChecker(canCount: false, skill.CooldownTime);
        skill.OnEnter();
    }

    /// <summary>The cooldown begins when the skill ends.</summary>
    void OnHeroSkillExit(int heroId)
    {
        // The message carries only an id, so other heroes' exits are filtered out, and so is one
        // that arrives while this skill still runs.
        if (heroId != _agent.HeroId || _activatingSkill is { IsRunning: true }) return;
        _skillChecker?.SetCanCount(true);
        _activatingSkill?.DeSpawnSkill();
        _activatingSkill = null;
    }

    void UpdateCooldown(float dt)
    {
        if (_skillChecker is not { canCount: true } checker) return;
        if (checker.remainTime - dt < ForgottenAt) _skillChecker = null;
        else checker.SetRemainTime(checker.remainTime - dt);
    }

    /// <summary>When the hero leaves the battle, its skill ends and its cooldown is reset.</summary>
    protected override void OnDisabled()
    {
        // Ending the skill comes first, because its exit handler works on the checker that is then
        // dropped.
        this.Pub(MessageId.hero_skill_force_end, _agent.HeroId);
        _skillChecker = null;
    }
}
