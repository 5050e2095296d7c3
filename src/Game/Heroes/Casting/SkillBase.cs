namespace Skills;

public enum SkillState
{
    Enter = 0,
    Execute = 1,
    Exit = 2,
}

/// <summary>
/// A skill in the battle. Its caster rents it from the pool, checks <see cref="CanActiveSkill"/>, and then calls <see cref="OnEnter"/> once and
/// <see cref="Tick"/> at each step. During the check, its data may not be set yet. While the skill executes, it triggers at regular intervals. Even
/// in the pool, it receives the messages that end skills. The skill is drawn at <see cref="Seen"/>, but hits enemies by their logical positions.
/// </summary>
public abstract class SkillBase : SceneComponent
{
    const float Appearing = 0.15f;
    /// <summary>Rounding error that many small steps may leave where 0 is expected.</summary>
    const float Rounding = 1e-4f;
    static readonly Vector2 s_entrance = new(1.4f, 2.6f);

    float _stateDuration, _triggeredAt;
    SkillDusk _dusk = null!;

    /// <summary>Id of the skill; for a signature skill, that of its hero.</summary>
    public required int skillId { get; init; }
    /// <summary>Seconds from the cast until the skill executes.</summary>
    public float enterDuration { get; init; }
    /// <summary>Seconds in which the skill disappears.</summary>
    public float exitDuration { get; init; }
    /// <summary>Distance from the hero within which a cast needs an enemy. An override of <see cref="HasTarget"/> may ignore it.</summary>
    public float activeRange { get; init; } = 3.5f;
    public string sfxCast { get; init; } = "";
    /// <summary>Seconds before each trigger at which the skill's figure begins to strike.</summary>
    public float leadTime { get; init; }
    /// <summary>Darkness that lasts as long as the skill, not only for the moment of the cast.</summary>
    public Night? night { get; init; }

    public bool IsRunning { get; private set; }
    public float CooldownTime => skillData.skillCooldown;
    /// <summary>Seconds for which the skill will still execute; below 0 if it is endless.</summary>
    public float Duration { get; private set; }
    /// <summary>Share of the skill's whole time that is left; 1 if its end is unknown.</summary>
    public float ShareLeft => IsEndlessSkill ? 1 : Math.Max(0, 1 - Age / (enterDuration + skillData.skillDuration + exitDuration));
    /// <summary>Seconds to the next trigger.</summary>
    public float IntervalDuration { get; protected set; }

    protected SkillState skillState { get; private set; }
    protected SkillEffectDataMessage skillData { get; private set; }
    protected bool IsEndlessSkill => skillData.skillDuration < 0;
    /// <summary>Seconds since the cast.</summary>
    protected float Age { get; private set; }
    /// <summary>Seconds since the last trigger; a huge number before the first.</summary>
    protected float SinceTrigger => Age - _triggeredAt;
    protected float ExitProgress => skillState == SkillState.Exit ? Math.Min(1, _stateDuration / exitDuration) : 0;
    /// <summary>Size or opacity of the skill's pictures, 0 to 1, as the skill appears and disappears.</summary>
    protected float Presence => skillState == SkillState.Exit ? 1 - ExitProgress : Math.Min(1, Age / Appearing);
    /// <summary>The hero for whom the skill fights.</summary>
    protected IAgent? player { get; private set; }
    /// <summary>Place at which the skill is drawn, read in each frame.</summary>
    protected virtual SeenPlace Seen => player!.SkeletonAnim.Feet;

    /// <summary>Place to which a relic sends its spark when it calls this skill.</summary>
    public virtual SeenPlace Entrance => player!.SkeletonAnim.Ahead(s_entrance);

    protected static ManagerModeBase? Battlefield => ManagerModeBase.Instance;

    protected override void OnCreated()
    {
        this.Sub(MessageId.skill_remove_all_active_object, OnForceRemoveActiveSkill);
        this.Sub(MessageId.hero_change, OnHeroChanged);
    }

    public void InitData(in SkillEffectDataMessage message) => skillData = message;

    public bool CanActiveSkill()
    {
        player = Battlefield?.Player;
        return player is { Trans.Active: true } && !Battlefield!.IsDecided && HasTarget(player);
    }

    /// <summary>Whether there is an enemy that the skill could hit.</summary>
    protected virtual bool HasTarget(IAgent hero) => Battlefield!.HasEnemyInRange(hero.PivotPosition, activeRange);

    public virtual void OnEnter()
    {
        SetState(SkillState.Enter);
        Duration = skillData.skillDuration;
        SetInterval();
        (IsRunning, Age, _triggeredAt) = (true, 0, float.MinValue);
        Object.Position = Seen.Point;
        Object.Active = true;
        if (sfxCast != "") AudioUtil.PlaySfx(sfxCast);
        _dusk = SingleBehaviour.Of<SkillDusk>();
        if (!StartsOutsideView) Darken();
    }

    /// <summary>If true, the skill must call <see cref="Darken"/> itself when it comes into view.</summary>
    protected virtual bool StartsOutsideView => false;

    protected void Darken() => _dusk.DarkenBriefly(player!);

    protected sealed override void OnUpdate(float seconds)
    {
        if (!IsRunning || player == null) return;
        Age += seconds;
        Object.Position = Seen.Point;
        if (night is { } dark) _dusk.KeepNight(dark);
        Show();
    }

    /// <summary>Updates the skill's pictures in each frame.</summary>
    protected virtual void Show() { }

    public void Tick(float dt)
    {
        // Between two battles there is no hero.
        if (IsRunning && Battlefield?.Player == null) OnExit();
        if (IsRunning) UpdateState(dt);
        if (IsRunning) UpdateStatus(dt);
        if (!IsRunning || skillState != SkillState.Execute) return;
        if (skillData.skillInterval > 0) UpdateInterval(dt);
        if (!IsRunning || IsEndlessSkill) return;
        Duration -= dt;
        if (Duration <= Rounding) OnStartExit();
    }

    void UpdateState(float dt)
    {
        _stateDuration += dt;
        if (skillState == SkillState.Enter && _stateDuration > enterDuration) OnStartExecute();
        else if (skillState == SkillState.Exit && _stateDuration > exitDuration) OnExit();
    }

    /// <summary>Called at each step, in every phase of the skill.</summary>
    protected virtual void UpdateStatus(float dt) { }

    void UpdateInterval(float dt)
    {
        if (IntervalDuration > Rounding)
        {
            float before = IntervalDuration;
            IntervalDuration -= dt;
            if (before > leadTime && IntervalDuration <= leadTime) OnTriggerNears();
            return;
        }
        SetInterval();
        _triggeredAt = Age;
        OnIntervalTrigger();
    }

    protected virtual void SetInterval() => IntervalDuration = skillData.skillInterval;

    protected virtual void OnIntervalTrigger() { }

    /// <summary>Called <see cref="leadTime"/> before a trigger, so that the figure can begin to strike.</summary>
    protected virtual void OnTriggerNears() { }

    protected virtual void OnStartExecute() => SetState(SkillState.Execute);

    protected virtual void OnStartExit()
    {
        SetState(SkillState.Exit);
        if (exitDuration == 0) OnExit();
    }

    /// <summary>Ends the skill at once. <see cref="OnStartExit"/> lets it disappear first.</summary>
    public void OnExit()
    {
        SetState(SkillState.Exit);
        if (IsRunning)
        {
            IsRunning = false;
            OnEnded();
        }
        AnnounceExit();
    }

    /// <summary>Undoes what the cast has changed. Called once for each cast.</summary>
    protected virtual void OnEnded() { }

    protected virtual void AnnounceExit()
    {
        this.Pub(MessageId.skill_exit, skillId);
        DeSpawnSkill();
    }

    public void DeSpawnSkill() => PoolUtil.ReturnGO(Object);

    protected virtual void OnForceRemoveActiveSkill()
    {
        OnExit();
        DeSpawnSkill();
    }

    void OnHeroChanged()
    {
        player = Battlefield?.Player;
        if (player == null) OnExit();
    }

    protected void SetState(SkillState state) => (skillState, _stateDuration) = (state, 0);

    // --- Hits and effects ---

    public BigNumber GetCalculatedDamage(out bool isCritical)
    {
        isCritical = false;
        return player == null ? BigNumber.Zero : player.AgentStats.GetAttackCalculated(out isCritical) * skillData.skillDamage;
    }

    /// <summary>Creates one hit, which is critical for all its targets or for none.</summary>
    protected DamageTransfer LoadDamage(IAgent? specificTarget = null, HitLevel hitLevel = HitLevel.None)
    {
        var damage = GetCalculatedDamage(out bool isCritical);
        return new DamageTransfer(damage, isCritical, player!, specificTarget, hitLevel: hitLevel);
    }

    /// <summary>Shows an effect on each enemy within range, mirrored on the left of <paramref name="from"/>.</summary>
    protected static void ShowOnEnemies(string effectKey, float from, float range, Func<FighterLook, SeenPlace> place)
    {
        foreach (var enemy in Battlefield!.DictEnemies.Values)
        {
            float away = enemy.Position.X - from;
            if (Math.Abs(away) < range) FxAttack.Show(effectKey, place(enemy.SkeletonAnim), away < 0 ? -1 : 1);
        }
    }

    /// <summary>Shows an enemy being thrown up and falling back.</summary>
    protected static void Toss(IAgent enemy, float height)
    {
        const float Flight = 0.4f;
        var look = enemy.SkeletonAnim;
        Tween.Run(look, "toss", Flight, part => look.Nudge = new Vector2(0, 4 * part * (1 - part) * height), Ease.Linear);
    }

    /// <summary>The hero's opponent if the skill may hurt only one enemy, otherwise null. In real fights, the hero has none.</summary>
    protected IAgent? SingleTarget => skillData.skillTarget == SkillTarget.single ? player?.AgentBehavior.Enemy : null;

    protected void TriggerEffectForSelf() => TriggerEffects(EffectTarget.self, player);

    /// <summary>Applies the skill's effects to an enemy, which looks weakened as long as they last.</summary>
    protected void TriggerEffectForEnemy(IAgent enemy)
    {
        TriggerEffects(EffectTarget.enemy, enemy);
        foreach (var effect in skillData.effects)
            if (effect.effectTarget == EffectTarget.enemy) enemy.SkeletonAnim.Weaken(effect.effectDuration);
    }

    void TriggerEffects(EffectTarget kind, IAgent? agent) =>
        agent?.AgentEffects?.AddEffects(skillData.effects.Where(effect => effect.effectTarget == kind), Object.Name);
}
