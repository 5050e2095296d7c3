/*
 * Turns incoming hits into health loss for one fighter. TakeDamage checks sides, death and
 * immortality, lets CalculateDamage adjust the amount and ProcessTakeDamage apply it, then
 * notifies listeners and queues the further blows of a multiple strike. OnUpdate hands these to
 * the battle manager when they are due. Enemies override the calculation, while the hero overrides
 * the application in order to dodge. InitData belongs to each spawn, since it ends immortality and
 * reloads the passive effects.
 */
namespace Battle;

/// <summary>Decides whether a hit applies to its fighter, and how much damage it does.</summary>
public abstract class AgentDamages : SceneComponent, IDamageable, IAgentDamages
{
    /// <summary>Seconds between the blows of a double or triple strike. Their effects in effects.json have the same interval.</summary>
    const float BetweenBlows = 0.08f;

    /// <summary>
    /// Each blow waits equally long, so the queue is in order of due time and checking its head is
    /// enough.
    /// </summary>
    readonly Queue<(double At, DamageTransfer Blow)> _coming = [];

    public event Action<DamageTransfer>? OnTakenDamageAction;
    public bool IsImmortal { get; private set; }

    protected IAgent Agent { get; private set; } = null!;

    public virtual void Init(IAgent agent) => Agent = agent;

    public virtual void InitData() => IsImmortal = false;

    public void SetImmortal(bool isImmortal) => IsImmortal = isImmortal;

    public virtual void OnDamageComingPredict(in DamageTransfer transfer)
    {
        if (!IsImmortal && !Agent.AgentStats.IsDead()) Agent.AgentStats.ChangePredictHealth(isAdd: false, transfer.damageStat);
    }

    /// <summary>
    /// Returns whether the hit counts as taken, not whether it cost health: an immortal fighter or
    /// a dodging hero also gives true. An exception is logged and gives false.
    /// </summary>
    public bool TakeDamage(in DamageTransfer transfer)
    {
        try
        {
            if (!CheckCanDealDamage(transfer) || Agent.AgentStats.IsDead()) return false;
            if (IsImmortal) return true;
            // The adjusted damage goes into a copy. The blows queued below start from the
            // unadjusted hit, or the bonuses would be applied twice to them.
            var taken = transfer;
            taken.ChangeDamage(CalculateDamage(transfer));
            ProcessTakeDamage(taken);
            OnTakenDamageAction?.Invoke(taken);
            taken.InvokeDealDamageAction();
            // With moreBlows at 2, one blow lands now, the next about 0.08 seconds later with 1
            // left, and the last after the same wait with 0. Without a hit level, the later blows
            // do not make an enemy flinch again.
            if (transfer.moreBlows > 0)
                _coming.Enqueue((Loop.GameTime + BetweenBlows, transfer with { moreBlows = transfer.moreBlows - 1, hitLevel = HitLevel.None }));
            return true;
        }
        catch (Exception error)
        {
            LogHelper.LogError("DAMAGE", error);
            return false;
        }
    }

    protected override void OnUpdate(float seconds)
    {
        if (_coming.TryPeek(out var next) && Loop.GameTime >= next.At)
            ManagerModeBase.Instance?.OnAgentTakeDamage(Agent.InstanceId, _coming.Dequeue().Blow);
    }

    /// <summary>Pending blows would land in the fighter's next life.</summary>
    protected override void OnDisabled() => _coming.Clear();

    /// <summary>
    /// A hit with a specific target is decided by the id alone. Otherwise exactly one of the two
    /// fighters must be an enemy: hero against enemy passes, enemy against enemy or pet against
    /// hero does not.
    /// </summary>
    bool CheckCanDealDamage(in DamageTransfer transfer) => transfer.specificTarget is { } target
        ? target.InstanceId == Agent.InstanceId
        : (transfer.sourceDamage.CharacterType == CharacterType.Enemy) != (Agent.CharacterType == CharacterType.Enemy);

    /// <summary>Returns the damage of a hit after all bonuses and reductions.</summary>
    protected virtual BigNumber CalculateDamage(in DamageTransfer transfer) => transfer.damageStat;

    protected virtual void ProcessTakeDamage(in DamageTransfer transfer)
    {
        if (!transfer.damageStat.IsGreaterThanZero()) return;
        Agent.SkeletonAnim.ShowHit(transfer);
        Agent.AgentStats.ChangeHealth(isAdd: false, transfer.damageStat, transfer.isCritical);
    }
}

/// <summary>Common enemies and bosses take damage with different bonuses.</summary>
public class EAgentDamages : AgentDamages
{
    readonly List<EffectData> _bossDamagedChangeEffectTalking = [];

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub(MessageId.effect_passive_changed, LoadBossEffects);
    }

    public override void InitData()
    {
        base.InitData();
        LoadBossEffects();
    }

    /// <summary>
    /// Clearing comes before the boss check, so that a pooled fighter that was a boss earlier keeps
    /// no boss effects. IsBoss must be set before this runs.
    /// </summary>
    void LoadBossEffects()
    {
        _bossDamagedChangeEffectTalking.Clear();
        if (!Agent.IsBoss) return;
        _bossDamagedChangeEffectTalking.AddRange(PlayerService.EffectService.GetEffectData(EffectType.boss_damaged_change));
    }

    /// <summary>
    /// A common enemy takes the bonus from every source: 100 damage with a bonus of 0.2 becomes
    /// 120. For a boss, only hits by the hero are changed, and those of pets pass as they are.
    /// </summary>
    protected override BigNumber CalculateDamage(in DamageTransfer transfer)
    {
        if (!Agent.IsBoss)
            return transfer.damageStat * (BigNumber.One + PlayerService.PlayerStatsService.GetPlayerStat(StatType.damage_bonus_enemy));
        return transfer.sourceDamage.CharacterType == CharacterType.Player
            ? EffectHelper.CalculateEffectValue(transfer.damageStat, _bossDamagedChangeEffectTalking) : transfer.damageStat;
    }
}

/// <summary>The hero dodges a share of the hits.</summary>
public sealed class PAgentDamages : AgentDamages
{
    List<EffectData> _evadePassiveBuff = [];
    EffectSum _evadeEffectBuff;

    /// <summary>Key of the sound that the hero makes when it is hurt.</summary>
    public string? Cry { get; init; }

    /// <summary>Chance of the hero to dodge a hit, from 0 to 1.</summary>
    public float DodgePercent { get; private set; }

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub<EffectHeroDodgeMessage>(MessageId.effect_hero_dodge_active, OnDodgeEffectActive);
        this.Sub(MessageId.effect_passive_changed, LoadDodgeEffectPassiveBuff);
    }

    public override void InitData()
    {
        base.InitData();
        LoadDodgeEffectPassiveBuff();
    }

    protected override void ProcessTakeDamage(in DamageTransfer transfer)
    {
        // A dodge skips the hit display and the health loss, but TakeDamage still notifies its
        // listeners. Each blow of a multiple strike rolls anew.
        if (Chance.Happens(DodgePercent))
        {
            Agent.SkeletonAnim.Dodge(transfer.sourceDamage.SkeletonAnim);
            return;
        }
        base.ProcessTakeDamage(transfer);
        if (Cry != null && !Agent.AgentStats.IsDead()) AudioUtil.PlaySfx(Cry, isRandomPitch: true, volume: 0.5f);
    }

    void LoadDodgeEffectPassiveBuff()
    {
        _evadePassiveBuff = PlayerService.EffectService.GetEffectData(EffectType.hero_dodge);
        LoadDodgeRateWithEffectBuff();
    }

    void OnDodgeEffectActive(EffectHeroDodgeMessage message)
    {
        // The message that ends a buff must carry the same calculation and value as the one that
        // started it, or a remainder stays in the sum.
        if (message.isActive) _evadeEffectBuff.Add(message.calculationType, message.value);
        else _evadeEffectBuff.Remove(message.calculationType, message.value);
        LoadDodgeRateWithEffectBuff();
    }

    /// <summary>
    /// The passive effects are applied to 0 first, then the timed buffs to that result. The cap
    /// comes last, so no mix of both can exceed it.
    /// </summary>
    void LoadDodgeRateWithEffectBuff()
    {
        float passive = EffectHelper.CalculateEffectValue(0, _evadePassiveBuff);
        DodgePercent = Math.Min(EffectHelper.CalculateEffectValue(passive, _evadeEffectBuff), HeroConstant.HERO_DODGE_MAX);
    }
}
