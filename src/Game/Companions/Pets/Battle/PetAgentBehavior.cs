namespace Pet;

/// <summary>Needs no data, since a pet looks for an enemy with each shot.</summary>
public sealed class PetAgentBehavior : AgentBehavior
{
    public override void InitData() { }
}
