namespace Pet;

/// <summary>The one pet in the fight has the strength of all that are taken along.</summary>
public sealed class PetAgentStats : AgentStats
{
    public override void Init(IAgent agent)
    {
        base.Init(agent);
        // It hears of the buffs in its pool too, so that it knows them all when it comes back.
        this.Sub<EffectPetStatChangeMessage>(MessageId.effect_pet_stat_change_active, message => Change(message.isActive, message.effectData));
        this.Sub<EffectPetTypeStatChangeMessage>(MessageId.effect_pet_type_stat_change_active, message =>
        {
            if (PlayerService.PetService.GetPetType(Agent.PetId).Contains(message.PetType)) Change(message.IsActive, message.EffectData);
        });
        // That comes too when another pet is taken along or has grown, since each of them changes the hero.
        this.Sub(MessageId.pet_stat_change, () =>
        {
            if (IsEnabled) LoadStatsFromPet();
        });
    }

    public override void InitStats() => LoadStatsFromPet();

    void Change(bool isActive, in EffectData effect)
    {
        if (isActive) OnStatEffectBuffAdd(effect);
        else OnStatEffectBuffRemove(effect);
    }

    void LoadStatsFromPet()
    {
        var (attack, attackSpeed) = PlayerService.PetService.GetTeamStats();
        constantStats.Copy(PlayerService.PetService.GetPetGameplayStat(Agent.PetId));
        constantStats.ReplaceStat(StatType.health, BigNumber.One);
        constantStats.ReplaceStat(StatType.attack, attack);
        constantStats.ReplaceStat(StatType.attack_speed, BigNumber.Normal(attackSpeed));
        ApplyBuffs();
        CurrentHealth = BigNumber.One;
    }
}
