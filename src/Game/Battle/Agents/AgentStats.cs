/*
 * Keeps a fighter's health and fighting values, and announces changes of health and death as
 * messages. Init runs once per created fighter, and InitStats again at each spawn. Damage and
 * healing go through ChangeHealth, which publishes the new health and then, if none is left, the
 * death. Timed buffs are summed per stat, and after each change ApplyBuffs rebuilds the current
 * stats from the constant ones.
 */
namespace Battle;

/// <summary>Payload of <see cref="MessageId.character_health_change"/>, by which the health bars are updated.</summary>
public readonly struct HealthBarChangeMessage(int instanceId, float currentHealthPercent, in BigNumber currentHealth)
{
    readonly BigNumber _currentHealth = currentHealth;

    public int InstanceId { get; } = instanceId;
    /// <summary>Share of the full health, 0 to 1.</summary>
    public float CurrentHealthPercent { get; } = currentHealthPercent;
    public string CurrentHealthValueValue => _currentHealth.GetValueTextInNormal(includeNormalType: false);
}

/// <summary>The stats of a fighter: constant ones without timed buffs, and current ones with them.</summary>
public abstract class AgentStats : SceneComponent, IAgentStats
{
    /// <summary>Lowest share of health that is shown for a living fighter.</summary>
    const float LeastPercent = 0.01f;

    readonly Dictionary<StatType, EffectSum> _statChangeBuffTaking = [];
    /// <summary>
    /// The healing effects that were last loaded, kept to notice whether a change of the passive
    /// effects concerns them.
    /// </summary>
    List<EffectData> _healing = [];

    protected Stats constantStats { get; } = new();
    protected Stats currentStats { get; } = new();
    protected IAgent Agent { get; private set; } = null!;
    public BigNumber CurrentHealth { get; protected set; } = BigNumber.One;
    /// <summary>Full health of an enemy, minus only the damage that was announced with <see cref="IAgentDamages.OnDamageComingPredict"/>.</summary>
    public BigNumber PredictHealth { get; protected set; } = BigNumber.One;

    BigNumber MaxHealth => currentStats.GetStat(StatType.health);

    public virtual void Init(IAgent agent)
    {
        Agent = agent;
        InitStats();
        // Passive effects can change in the middle of a life. Dead or disabled fighters are
        // skipped, because InitStats loads the healing again at their next spawn.
        this.Sub(MessageId.effect_passive_changed, () =>
        {
            // Unchanged healing is not restarted.
            if (IsEnabled && !IsDead() && !GetHealing().SequenceEqual(_healing)) CheckToTriggerRegenHealthEffect();
        });
    }

    public virtual void InitStats()
    {
        _statChangeBuffTaking.Clear();
        CheckToTriggerRegenHealthEffect();
    }

    protected void Load(Stats stats)
    {
        constantStats.Copy(stats);
        currentStats.Copy(stats);
    }

    /// <summary>
    /// Replaces only the stats that are listed in statReplace; the others keep their constant
    /// values. The current stats must be restored before health is filled, because the maximum is
    /// read from them.
    /// </summary>
    public virtual void InitStatCustom(Stats statReplace)
    {
        InitStats();
        foreach (var (type, value) in statReplace.allStats) constantStats.ReplaceStat(type, value);
        RestoreConstants();
        CurrentHealth = PredictHealth = MaxHealth;
        PublishHealth();
    }

    /// <summary>Resets the current stats to those without timed buffs.</summary>
    protected virtual void RestoreConstants() => currentStats.Copy(constantStats);

    /// <summary>
    /// The old healing is removed even if no new one follows, so healing that is no longer granted
    /// stops. Effects with a duration or interval of 0 are not started, and pets never heal this
    /// way.
    /// </summary>
    public void CheckToTriggerRegenHealthEffect()
    {
        if (Agent.CharacterType == CharacterType.Pet || Agent.AgentEffects is not { } effects) return;
        effects.RemoveEffect(EffectType.regen_health, Agent.InstanceId);
        _healing = GetHealing();
        foreach (var effect in _healing)
            if (effect.effectDuration != 0 && effect.effectInterval != 0) effects.ActiveEffect(effect, Agent.InstanceId);
    }

    List<EffectData> GetHealing() => PlayerService.EffectService.GetEffectData(
        Agent.CharacterType == CharacterType.Player ? EffectTarget.hero : EffectTarget.enemy, EffectType.regen_health);

    /// <summary>
    /// Rolls anew at each call, so the damage and the flag of one attack must come from the same
    /// call. The critical stat is the whole factor, not an extra: 100 attack with 1.5 gives 150.
    /// </summary>
    public BigNumber GetAttackCalculated(out bool isCritical)
    {
        isCritical = Chance.Happens(currentStats.GetCriticalChance());
        return isCritical ? GetCurrentAttack() * currentStats.GetStat(StatType.critical_damage) : GetCurrentAttack();
    }

    public BigNumber GetCurrentAttack() => currentStats.GetStat(StatType.attack);

    public float GetCurrentAttackSpeed() => currentStats.GetAttackSpeed();

    /// <summary>
    /// The double shot is rolled only after the triple one fails. With chances of 0.1 and 0.2, 10%
    /// of the attacks are triple, 0.9 * 0.2 = 18% double and 72% single.
    /// </summary>
    public int GetMultiShoot()
    {
        if (Chance.Happens(currentStats.GetTripleShot())) return StatConstant.NUMBER_TRIPLE_SHOOT;
        return Chance.Happens(currentStats.GetDoubleShot()) ? StatConstant.NUMBER_DOUBLE_SHOOT : 1;
    }

    public BigNumber GetCurrentHealth() => CurrentHealth;

    /// <summary>
    /// Rounds to whole percents. A living fighter with 0.4% left would round to 0 and look dead, so
    /// it gets 0.01 instead.
    /// </summary>
    public float GetCurrentHealthPercent() =>
        IsDead() ? 0 : Math.Max(LeastPercent, MathF.Round(CurrentHealth / MaxHealth, 2, MidpointRounding.ToEven));

    public bool IsDead() => !CurrentHealth.IsGreaterThanZero();

    public bool IsPredictDead() => !PredictHealth.IsGreaterThanZero();

    /// <summary>
    /// Damage is not limited to the health that is left, so death is tested as "not above zero".
    /// Each call that leaves no health announces the death, so hits on the dead must be held back
    /// earlier, as TakeDamage in AgentDamages does.
    /// </summary>
    public void ChangeHealth(bool isAdd, in BigNumber change, bool isCritical)
    {
        CurrentHealth = isAdd ? Fill(CurrentHealth, change) : CurrentHealth - change;
        if (!isAdd) GamePlayHelper.ShowHpTextInGame(Agent, change, isCritical);
        PublishHealth();
        if (IsDead()) NotifyCharacterDie();
    }

    /// <summary>
    /// Changes only the forecast: nothing is published, and no death follows.
    /// </summary>
    public void ChangePredictHealth(bool isAdd, in BigNumber change) =>
        PredictHealth = isAdd ? Fill(PredictHealth, change) : PredictHealth - change;

    /// <summary>
    /// Healing stops at the current maximum, buffs included: 90 + 20 with a maximum of 100 gives
    /// 100.
    /// </summary>
    BigNumber Fill(in BigNumber health, in BigNumber change)
    {
        var filled = health + change;
        return filled > MaxHealth ? MaxHealth : filled;
    }

    public void RegenHealthByPercent(float percent) => ChangeHealth(isAdd: true, MaxHealth * percent, isCritical: false);

    /// <summary>
    /// Sets the health instead of adding to it: 0.5 with a maximum of 200 gives 100. It shows no
    /// number and announces no death.
    /// </summary>
    public void ChangeHealthByPercent(float percent)
    {
        CurrentHealth = MaxHealth * percent;
        PublishHealth();
    }

    protected void PublishHealth() =>
        this.Pub(MessageId.character_health_change, new HealthBarChangeMessage(Agent.InstanceId, GetCurrentHealthPercent(), CurrentHealth));

    protected virtual void NotifyCharacterDie()
    {
        Agent.AgentEffects?.RemoveAllEffect();
        this.Pub(MessageId.character_die, Agent.InstanceId);
    }

    public void OnStatEffectBuffAdd(in EffectData effect)
    {
        var stat = (StatType)effect.effectTargetId;
        if (stat == StatType.none) return;
        // The sum is a value, so it must be stored again after the change, or the change would be
        // lost.
        var sum = _statChangeBuffTaking.GetValueOrDefault(stat);
        sum.Add(effect.effectCalculation, effect.effectValue);
        _statChangeBuffTaking[stat] = sum;
        ApplyBuffs();
    }

    public void OnStatEffectBuffRemove(in EffectData effect)
    {
        var stat = (StatType)effect.effectTargetId;
        // The sums may have been cleared by InitStats before a buff ends; then there is nothing to
        // undo.
        if (!_statChangeBuffTaking.TryGetValue(stat, out var sum)) return;
        sum.Remove(effect.effectCalculation, effect.effectValue);
        if (sum.IsEmpty) _statChangeBuffTaking.Remove(stat);
        else _statChangeBuffTaking[stat] = sum;
        ApplyBuffs();
    }

    /// <summary>Applies the running buffs. If the maximum health changes, the current health changes in proportion.</summary>
    protected void ApplyBuffs()
    {
        // The old maximum must be read before the constants are restored. Health of 50 out of 100
        // becomes 75 when a buff raises the maximum to 150, and 50 again when the buff ends.
        var maxBefore = MaxHealth;
        RestoreConstants();
        foreach (var (stat, sum) in _statChangeBuffTaking)
            currentStats.ReplaceStat(stat, EffectHelper.CalculateEffectValue(currentStats.GetStat(stat), sum));
        if (MaxHealth != maxBefore) CurrentHealth = MaxHealth * (CurrentHealth / maxBefore);
    }
}
