using VelBase.PubSub;
using Skills;

namespace Treasures;

/// <summary>
/// The help of one treasure: a lasting effect, or what a subclass does. The object is kept when the treasure is taken down, so that hanging it up
/// again doesn't bring its help twice in one wave.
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

    /// <summary>Whether the help may outlast the skill that started it.</summary>
    public virtual bool EndsByItself => false;

    public virtual void Begin() { }
    /// <summary>Called about every quarter second while the treasure helps.</summary>
    public virtual void Beat() { }
    /// <summary>Called when a wave begins or a floor of the forge is won, even while the treasure does not help.</summary>
    public virtual void OnWave(MessageId wave) { }
    public virtual void End() { }
    /// <summary>Removes the effect from the hero.</summary>
    public virtual void TakeBack() { }
}

/// <summary>Calls a skill whenever its pause is over and there is an enemy to hit.</summary>
abstract class TreasureCaller(TreasureKind kind, int id) : TreasureAtWork(kind, id)
{
    /// <summary>Game time from which the skill may be called again.</summary>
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
        // Otherwise a skill that was called at the end of a wave would be cast twice in the next one.
        SingleBehaviour.Of<CalledSkills>().CallOff(Effect.effectTargetId);
        NextAt = 0;
    }
}

/// <summary>Gives an effect to the fighting hero.</summary>
abstract class TreasureHelper(TreasureKind kind, int id) : TreasureAtWork(kind, id)
{
    IAgent? _hero;
    double _until;

    public bool Heals => Effect.effectType == EffectType.regen_health;

    /// <summary>Seconds for which the effect lasts.</summary>
    protected virtual float Length => Effect.effectDuration;

    public bool IsActive => Loop.GameTime < _until && _hero == ManagerModeBase.Instance?.Player && !_hero!.AgentStats.IsDead();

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

/// <summary>Helps while the effects of a certain skill last, even if the skill itself has ended.</summary>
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

/// <summary>Helps once a wave, when a blow leaves the hero with little health.</summary>
sealed class HelpsInNeed(TreasureKind kind, int id) : TreasureHelper(kind, id)
{
    ISubscription? _health;
    bool _isUsed;

    public override void Begin() => _health = this.Sub<HealthBarChangeMessage>(MessageId.character_health_change, message =>
    {
        if (_isUsed || message.CurrentHealthPercent > Value || message.InstanceId != ManagerModeBase.Instance?.Player?.InstanceId) return;
        // The help changes the hero's health, which calls this handler again.
        _isUsed = true;
        _isUsed = Help();
    });

    /// <summary>In the forge, the treasure helps only once in a run.</summary>
    public override void OnWave(MessageId wave) => _isUsed &= wave is MessageId.dungeon_ring_win or MessageId.dungeon_ring_start_wave;

    /// <summary>The hero keeps an effect that has already begun.</summary>
    public override void End() => _health?.Unsubscribe();
}
