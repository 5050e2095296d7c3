using VelBase.PubSub;
using Skills;

namespace Treasures;

/// <summary>
/// How a thing helps from when it begins to when it ends. Most only give something as long. Whoever takes it down and hangs it up again has
/// the same one, which knows what it has done in this wave.
/// </summary>
class TreasureAtWork(TreasureKind kind, int id)
{
    public int Id => id;
    public TreasureSkill Skill { get; } = kind.Table.GetSkill(id)!;
    public EffectData Effect => Skill.GetEffect(kind.GetLevel(id));

    protected TreasureTable Table => kind.Table;
    protected float Value => Skill.GetValue(kind.GetLevel(id));

    public static TreasureAtWork Of(TreasureKind kind, int id) => kind.Table.GetSkill(id)!.Help switch
    {
        TreasureHelp.cast => new CallsAgain(kind, id),
        TreasureHelp.cast_once_a_wave => new CallsOnceAWave(kind, id),
        TreasureHelp.while_running => new HelpsWhileRunning(kind, id),
        TreasureHelp.each_wave => new HelpsEachWave(kind, id),
        TreasureHelp.low_health => new HelpsInNeed(kind, id),
        _ => new TreasureAtWork(kind, id),
    };

    /// <summary>It outlives the skill with which it began.</summary>
    public virtual bool EndsByItself => false;

    public virtual void Begin() { }
    /// <summary>About every quarter second.</summary>
    public virtual void Beat() { }
    /// <summary>Also while it does not help.</summary>
    /// <param name="wave">The message that told of it.</param>
    public virtual void OnWave(MessageId wave) { }
    public virtual void End() { }
    /// <summary>Whatever it still gives.</summary>
    public virtual void TakeBack() { }
}

/// <summary>Calls a skill whenever its time has come and there is somebody to hit.</summary>
abstract class TreasureCaller(TreasureKind kind, int id) : TreasureAtWork(kind, id)
{
    /// <summary>When it may call, in game time.</summary>
    protected double NextAt { get; set; }
    /// <summary>Seconds from one call to the next.</summary>
    protected abstract float Pause { get; }

    public sealed override void Beat()
    {
        if (Loop.GameTime < NextAt || SingleBehaviour.Of<CalledSkills>().Call(Effect.effectTargetId) is not { } way) return;
        NextAt = Loop.GameTime + Pause;
        SingleBehaviour.Of<TreasureShow>().Called(Table, Id, way);
    }
}

sealed class CallsAgain(TreasureKind kind, int id) : TreasureCaller(kind, id)
{
    protected override float Pause => Value;

    public override void Begin() => NextAt = Loop.GameTime + Pause;
}

sealed class CallsOnceAWave(TreasureKind kind, int id) : TreasureCaller(kind, id)
{
    protected override float Pause => float.PositiveInfinity;

    public override void OnWave(MessageId wave)
    {
        // Else what was called at the end of a wave would strike in the next one, and once more.
        SingleBehaviour.Of<CalledSkills>().CallOff(Effect.effectTargetId);
        NextAt = 0;
    }
}

/// <summary>Does something for the hero who fights.</summary>
abstract class TreasureHelper(TreasureKind kind, int id) : TreasureAtWork(kind, id)
{
    IAgent? _hero;
    double _until;

    public bool Heals => Effect.effectType == EffectType.regen_health;

    /// <summary>Seconds for which the hero has it.</summary>
    protected virtual float Length => Effect.effectDuration;

    /// <summary>The hero still has it.</summary>
    public bool IsFelt => Loop.GameTime < _until && _hero == ManagerModeBase.Instance?.Player && !_hero!.AgentStats.IsDead();

    protected bool Help()
    {
        if (ManagerModeBase.Instance?.Player is not { AgentEffects: { } effects } hero || hero.AgentStats.IsDead()) return false;
        float length = Length;
        effects.ActiveEffect(Effect with { effectDuration = length }, Id);
        _hero = hero;
        _until = length == EffectConstant.DURATION_ENDLESS ? double.PositiveInfinity : Loop.GameTime + length;
        SingleBehaviour.Of<TreasureShow>().Helped(Table, Id, this);
        return true;
    }

    public sealed override void TakeBack()
    {
        _until = 0;
        ManagerModeBase.Instance?.Player?.AgentEffects?.RemoveEffect(Effect.effectType, Id);
    }
}

/// <summary>As long as the hero feels the skill for which it waits: some are over long before.</summary>
sealed class HelpsWhileRunning(TreasureKind kind, int id) : TreasureHelper(kind, id)
{
    public override bool EndsByItself => Length != EffectConstant.DURATION_ENDLESS;

    protected override float Length => PlayerService.SkillService.TryGetSkillEffectDataMessage(Skill.TargetId, out var skill)
        ? skill.effects.Select(effect => effect.effectDuration).DefaultIfEmpty(EffectConstant.DURATION_ENDLESS).Max()
        : EffectConstant.DURATION_ENDLESS;

    public override void Begin() => Help();
    public override void End() => TakeBack();
}

sealed class HelpsEachWave(TreasureKind kind, int id) : TreasureHelper(kind, id)
{
    double _at;
    bool _isUsed;

    public override void Begin() => _at = Loop.GameTime + Value;

    public override void Beat()
    {
        if (!_isUsed && Loop.GameTime >= _at) _isUsed = Help();
    }

    public override void OnWave(MessageId wave)
    {
        TakeBack();
        _isUsed = false;
        Begin();
    }

    public override void End() => TakeBack();
}

/// <summary>Once a wave, when a blow leaves the hero with little health.</summary>
sealed class HelpsInNeed(TreasureKind kind, int id) : TreasureHelper(kind, id)
{
    ISubscription? _health;
    bool _isUsed;

    public override void Begin() => _health = this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, message =>
    {
        if (_isUsed || message.CurrentHealthPercent > Value || message.InstanceId != ManagerModeBase.Instance?.Player?.InstanceId) return;
        // Its help changes the health again.
        _isUsed = true;
        _isUsed = Help();
    });

    /// <summary>In the forge it has to do for the whole run.</summary>
    public override void OnWave(MessageId wave) => _isUsed &= wave is MessageId.dungeon_ring_win or MessageId.dungeon_ring_start_wave;

    /// <summary>What it has given lasts.</summary>
    public override void End() => _health?.Unsubscribe();
}
