/*
 * Gives each timed effect its action at the start, at the intervals and at the end, through the
 * hooks that it overrides from EffectBase. An effect either calls the stats or behavior of its
 * Agent directly, or publishes a message and leaves the change to the subscribers. The amounts
 * come from Data, and the end reads Data again to undo what the start did. Effects that pile up
 * share the counting in GrowingEffect, so their subclasses say only how one step is given and
 * taken back.
 */
using Pet;

namespace Effects;

public class EffectStatChange : EffectBase
{
    public override EffectType EffectType => EffectType.stat_change;

    /// <summary>
    /// Intervals add nothing here, so the buff is applied once, and the exit passes the same Data
    /// to remove it.
    /// </summary>
    protected override void OnEnterStatus() => Agent.AgentStats.OnStatEffectBuffAdd(Data);
    protected override void OnExitStatus() => Agent.AgentStats.OnStatEffectBuffRemove(Data);
}

public sealed class EffectBaseStatChange : EffectStatChange
{
    public override EffectType EffectType => EffectType.base_stat_change;
}

public sealed class EffectRegenHealth : EffectBase
{
    public override EffectType EffectType => EffectType.regen_health;

    protected override void OnEnterStatus() => Agent.AgentStats.RegenHealthByPercent(Data.effectValue);
    /// <summary>
    /// Each interval heals again, and no exit hook takes the health back: a start and three
    /// intervals heal four times.
    /// </summary>
    protected override void OnIntervalTrigger() => OnEnterStatus();
}

/// <summary>Shortens the cooldowns of the skill bar, at once and at every interval.</summary>
public class EffectCooldownAllSkills : EffectBase
{
    public override EffectType EffectType => EffectType.cooldown_all_skills;

    protected override void OnEnterStatus() => this.Pub(MessageId.effect_cooldown_skill_effect_active, Data);
    protected override void OnIntervalTrigger() => OnEnterStatus();
}

/// <summary>
/// Publishes the same message as its parent, with its own Data; only the reported type is
/// overridden.
/// </summary>
public sealed class EffectCooldownLongestSkill : EffectCooldownAllSkills
{
    public override EffectType EffectType => EffectType.cooldown_longest_skill;
}

/// <summary>Adds its amount at the start and again at every interval, and removes all of it at the end.</summary>
public abstract class GrowingEffect : EffectBase
{
    /// <summary>
    /// Number of steps given and not yet taken back.
    /// </summary>
    int _given;

    protected abstract void Give();
    /// <summary>
    /// Must undo exactly one Give. Both read Data, so its values have to stay the same until the
    /// exit.
    /// </summary>
    protected abstract void TakeBack();

    protected sealed override void OnEnterStatus()
    {
        // Set, not increased, so each run of the effect counts from its own start.
        _given = 1;
        Give();
    }

    protected sealed override void OnIntervalTrigger()
    {
        _given++;
        Give();
    }

    protected sealed override void OnExitStatus()
    {
        // Counts the field itself down to 0: after a start and two intervals it takes back three
        // steps, and a repeated exit would take back none.
        for (; _given > 0; _given--) TakeBack();
    }
}

public sealed class EffectAttackRange : GrowingEffect
{
    public override EffectType EffectType => EffectType.attack_range;

    protected override void Give() => Agent.AgentBehavior.OnAttackRangeEffectAdd(Data.effectCalculation, Data.effectValue);
    protected override void TakeBack() => Agent.AgentBehavior.OnAttackRangeEffectRemove(Data.effectCalculation, Data.effectValue);
}

public sealed class EffectCampaignGoldEarn : GrowingEffect
{
    public override EffectType EffectType => EffectType.campaign_gold_earn;

    protected override void Give() => Publish(isActive: true);
    protected override void TakeBack() => Publish(isActive: false);

    void Publish(bool isActive) => this.Pub(MessageId.effect_campaign_gold_earn_active,
        new EffectCampaignGoldEarnMessage(isActive, Data.effectCalculation, Data.effectValue));
}

public sealed class EffectHeroDodge : GrowingEffect
{
    public override EffectType EffectType => EffectType.hero_dodge;

    protected override void Give() => Publish(isActive: true);
    protected override void TakeBack() => Publish(isActive: false);

    void Publish(bool isActive) => this.Pub(MessageId.effect_hero_dodge_active,
        new EffectHeroDodgeMessage(isActive, Data.effectCalculation, Data.effectValue));
}

public sealed class EffectPetStatChange : EffectBase
{
    public override EffectType EffectType => EffectType.pet_stat_change;

    protected override void OnEnterStatus() => Publish(isActive: true);
    protected override void OnExitStatus() => Publish(isActive: false);

    void Publish(bool isActive)
    {
        // The same test guards start and end, so an effect without a stat sends neither message.
        if (Data.effectTargetId != (int)StatType.none)
            this.Pub(MessageId.effect_pet_stat_change_active, new EffectPetStatChangeMessage(isActive, Data));
    }
}

/// <summary>Changes one stat of the pets of one kind.</summary>
public class EffectPetTypeAttackChange : EffectBase
{
    public override EffectType EffectType => EffectType.pet_type_attack_change;

    protected virtual StatType Stat => StatType.attack;

    protected override void OnEnterStatus() => Publish(isActive: true);
    protected override void OnExitStatus() => Publish(isActive: false);

    void Publish(bool isActive)
    {
        // Data's target is a kind of pet, but a stat change expects a stat there. The copy carries
        // the stat, while the kind travels separately, read from the unchanged Data.
        var change = Data with { effectType = EffectType.pet_stat_change, effectTargetId = (int)Stat };
        this.Pub(MessageId.effect_pet_type_stat_change_active,
            new EffectPetTypeStatChangeMessage(isActive, (PetType)Data.effectTargetId, change));
    }
}

public sealed class EffectPetTypeAttackSpeedChange : EffectPetTypeAttackChange
{
    public override EffectType EffectType => EffectType.pet_type_attack_speed_change;

    protected override StatType Stat => StatType.attack_speed;
}

/// <summary>An effect that works only as a passive bonus, such as that of a worn ring. As a timed effect it does nothing.</summary>
public sealed class PassiveEffect(EffectType effectType) : EffectBase
{
    /// <summary>
    /// Set by the constructor, so one class can serve several types.
    /// </summary>
    public override EffectType EffectType => effectType;

    protected override void OnEnterStatus() { }
}
