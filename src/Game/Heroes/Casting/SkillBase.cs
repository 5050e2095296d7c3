namespace Skills;

public enum SkillState
{
    Enter = 0,
    Execute = 1,
    Exit = 2,
}

/// <summary>
/// A skill at work in the battle. Whoever casts it rents it, gives it its data, asks <see cref="CanActiveSkill"/> and then calls
/// <see cref="OnEnter"/> and, at each step, <see cref="Tick"/>. It comes in, works, goes out, and announces its end. While it lies in its
/// pool it still hears the messages that end skills, and answers them. Its object, with all pictures on it, stands at <see cref="Seen"/>;
/// whom it hits is up to the places of the fighters.
/// </summary>
public abstract class SkillBase : SceneComponent
{
    const float Appearing = 0.15f;
    /// <summary>What is left after many small steps where nothing should be.</summary>
    const float Rounding = 1e-4f;
    static readonly Vector2 s_entrance = new(1.4f, 2.6f);

    float _stateDuration, _triggeredAt;
    SkillDusk _dusk = null!;

    /// <summary>Of a signature skill that of its hero.</summary>
    public required int skillId { get; init; }
    /// <summary>Seconds before it begins to work.</summary>
    public float enterDuration { get; init; }
    /// <summary>Seconds that it needs to go away.</summary>
    public float exitDuration { get; init; }
    /// <summary>How near an enemy has to be.</summary>
    public float activeRange { get; init; } = 3.5f;
    /// <summary>Heard when it is cast.</summary>
    public string sfxCast { get; init; } = "";
    /// <summary>Seconds that its figure needs to strike.</summary>
    public float leadTime { get; init; }
    /// <summary>It darkens the land as long as it works, not only for the moment of the cast.</summary>
    public Night? night { get; init; }

    /// <summary>From the cast to the end.</summary>
    public bool IsRunning { get; private set; }
    public float CooldownTime => skillData.skillCooldown;
    /// <summary>Seconds of work left.</summary>
    public float Duration { get; private set; }
    /// <summary>Seconds to the next trigger.</summary>
    public float IntervalDuration { get; protected set; }

    protected SkillState skillState { get; private set; }
    protected SkillEffectDataMessage skillData { get; private set; }
    protected bool IsEndlessSkill => skillData.skillDuration < 0;
    /// <summary>Seconds since the cast.</summary>
    protected float Age { get; private set; }
    /// <summary>Seconds since the last trigger; many before the first.</summary>
    protected float SinceTrigger => Age - _triggeredAt;
    /// <summary>How much of its leaving has passed, 0 to 1.</summary>
    protected float Leaving => skillState == SkillState.Exit ? Math.Min(1, _stateDuration / exitDuration) : 0;
    /// <summary>How much of it is there, 0 to 1: it grows when it comes and shrinks when it goes.</summary>
    protected float Presence => skillState == SkillState.Exit ? 1 - Leaving : Math.Min(1, Age / Appearing);
    /// <summary>The hero whom it serves.</summary>
    protected IAgent? player { get; private set; }
    /// <summary>Where it is seen, asked for each picture: what goes with somebody only names him.</summary>
    protected virtual SeenPlace Seen => player!.SkeletonAnim.Feet;

    /// <summary>Where whoever calls it sees it begin, before the cast: in the air before the hero.</summary>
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
        return player is { Trans.Active: true } && HasTarget(player);
    }

    /// <summary>Whether there is anybody worth the cast.</summary>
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
        if (!ComesFromAfar) Darken();
    }

    /// <summary>Nobody sees it yet when it is cast: it darkens the land when it comes.</summary>
    protected virtual bool ComesFromAfar => false;

    protected void Darken() => _dusk.Fall(player!);

    protected sealed override void OnUpdate(float seconds)
    {
        if (!IsRunning || player == null) return;
        Age += seconds;
        Object.Position = Seen.Point;
        if (night is { } dark) _dusk.Keep(dark);
        Show();
    }

    /// <summary>One frame of its pictures.</summary>
    protected virtual void Show() { }

    public void Tick(float dt)
    {
        // Between two battles there is nobody to serve.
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

    /// <summary>What moves in every phase.</summary>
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

    /// <summary>Its figure begins to move, so that it strikes with the trigger.</summary>
    protected virtual void OnTriggerNears() { }

    protected virtual void OnStartExecute() => SetState(SkillState.Execute);

    protected virtual void OnStartExit()
    {
        SetState(SkillState.Exit);
        if (exitDuration == 0) OnExit();
    }

    /// <summary>The end, however it came.</summary>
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

    /// <summary>Puts away what the cast has changed. Once a cast.</summary>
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

    /// <summary>One hit, critical or not for everybody whom it reaches.</summary>
    protected DamageTransfer LoadDamage(IAgent? specificTarget = null, HitLevel hitLevel = HitLevel.None)
    {
        var damage = GetCalculatedDamage(out bool isCritical);
        return new DamageTransfer(damage, isCritical, player!, specificTarget, hitLevel: hitLevel);
    }

    /// <summary>An effect on every enemy so near to a place of the road; to its left it is mirrored.</summary>
    protected static void ShowOnEnemies(string effectKey, float from, float range, Func<FighterLook, SeenPlace> place)
    {
        foreach (var enemy in Battlefield!.DictEnemies.Values)
        {
            float away = enemy.Position.X - from;
            if (Math.Abs(away) < range) FxAttack.Show(effectKey, place(enemy.SkeletonAnim), away < 0 ? -1 : 1);
        }
    }

    /// <summary>An enemy is seen to be thrown up, and falls back to where it stood.</summary>
    protected static void Toss(IAgent enemy, float height)
    {
        const float Flight = 0.4f;
        var look = enemy.SkeletonAnim;
        Tween.Run(look, "toss", Flight, part => look.Nudge = new Vector2(0, 4 * part * (1 - part) * height), Ease.Linear);
    }

    /// <summary>The one enemy whom a skill for single targets may hurt.</summary>
    protected IAgent? SingleTarget => skillData.skillTarget == SkillTarget.single ? player?.AgentBehavior.Enemy : null;

    protected void TriggerEffectForSelf() => TriggerEffects(EffectTarget.self, player);

    /// <summary>What a skill gives to enemies makes them weaker.</summary>
    protected void TriggerEffectForEnemy(IAgent enemy)
    {
        TriggerEffects(EffectTarget.enemy, enemy);
        foreach (var effect in skillData.effects)
            if (effect.effectTarget == EffectTarget.enemy) enemy.SkeletonAnim.Weaken(effect.effectDuration);
    }

    void TriggerEffects(EffectTarget kind, IAgent? agent) =>
        agent?.AgentEffects?.AddEffects(skillData.effects.Where(effect => effect.effectTarget == kind), Object.Name);
}
