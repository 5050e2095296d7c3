namespace Pet;

/// <summary>The one pet in the fight has the strength of all pets that are taken along.</summary>
public sealed class PetAgentStats : AgentStats
{
    public override void Init(IAgent agent)
    {
        base.Init(agent);
        // This message also follows every change to the player's pets, such as a new level or another place.
        this.Sub(MessageId.pet_stat_change, () =>
        {
            if (IsEnabled) LoadStatsFromPet();
        });
    }

    public override void InitStats() => LoadStatsFromPet();

    void LoadStatsFromPet()
    {
        var (attack, attackSpeed) = PlayerService.PetService.GetTeamStats();
        constantStats.Copy(PlayerService.PetService.GetPetGameplayStat(Agent.PetId));
        constantStats.ReplaceStat(StatType.health, BigNumber.One);
        constantStats.ReplaceStat(StatType.attack, attack);
        constantStats.ReplaceStat(StatType.attack_speed, BigNumber.Normal(attackSpeed));
        currentStats.Copy(EffectHelper.GetStatChangeFromEffects(PlayerService.PetService.GetTimedEffects(Agent.PetId), constantStats));
        CurrentHealth = BigNumber.One;
    }
}
