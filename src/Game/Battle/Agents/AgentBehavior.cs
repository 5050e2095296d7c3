namespace Battle;

/// <summary>
/// A fighter's attack distance and opponent, by which fighters act in the workshop's sandbox. In real fights, each attack has its own range, and only
/// the skill of hero 113 uses this distance.
/// </summary>
public abstract class AgentBehavior : SceneComponent, IAgentBehavior
{
    EffectSum _attackRangeEffectBuff;
    float _attackDistance;

    public IAgent? Enemy { get; protected set; }
    public float AttackDistance { get; private set; }
    public Vector2 PositionWithMaxAttackRange => Agent.Position + new Vector2(AttackDistance, 0);
    protected IAgent Agent { get; private set; } = null!;

    public virtual void Init(IAgent agent) => Agent = agent;

    public abstract void InitData();

    public void SetAttackDistance(float distance)
    {
        _attackDistance = distance;
        ApplyBuffs();
    }

    public bool CheckIfCurrentEnemyInRange() => Enemy != null && CheckIfInRangeAttack(Enemy.Position);

    public bool CheckIfInRangeAttack(Vector2 point) => Vector2.Distance(Agent.Position, point) <= AttackDistance;

    public void OnAttackRangeEffectAdd(CalculationType calculation, float value)
    {
        _attackRangeEffectBuff.Add(calculation, value);
        ApplyBuffs();
    }

    public void OnAttackRangeEffectRemove(CalculationType calculation, float value)
    {
        _attackRangeEffectBuff.Remove(calculation, value);
        ApplyBuffs();
    }

    /// <summary>Resets the attack range to its value without timed buffs, until the next buff starts or ends.</summary>
    public void RefreshAttackRange() => AttackDistance = _attackDistance;

    void ApplyBuffs() => AttackDistance = EffectHelper.CalculateEffectValue(_attackDistance, _attackRangeEffectBuff);
}

public class PAgentBehavior : AgentBehavior
{
    /// <summary>Whether an enemy has been in range in this stage. Used only in the workshop's sandbox.</summary>
    public bool InWave { get; set; }

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub(MessageId.effect_passive_changed, LoadData);
    }

    public override void InitData() => LoadData();

    void LoadData()
    {
        var row = Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>().GetHeroBaseStats(Agent.HeroId);
        SetAttackDistance(PlayerService.EffectService.GetCharacterAttackDistance(EffectTarget.hero, row.attackDistance));
    }
}

/// <summary>The behaviour of an enemy, whose opponent is the hero.</summary>
public class EAgentBehavior : AgentBehavior
{
    public const float BossScale = 1.5f;

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub(MessageId.hero_change, FindHero, MessagePriority.NORMAL);
    }

    public override void InitData()
    {
        Agent.Trans.Scale = new Vector2(Agent.IsBoss ? BossScale : 1);
        var row = Singleton.Of<LoadResourceService>().LoadCsv<EnemyBaseStatData>().GetEnemyBaseStats(Agent.EnemyType);
        SetAttackDistance(PlayerService.EffectService.GetCharacterAttackDistance(EffectTarget.enemy, row.attackDistance));
        FindHero();
    }

    void FindHero() => Enemy = ManagerModeBase.Instance?.Player;
}
