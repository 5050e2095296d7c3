namespace Pet;

/// <summary>A pet looks for its enemies anew with each shot.</summary>
public sealed class PetAgentBehavior : AgentBehavior
{
    public override void InitData() { }
}
