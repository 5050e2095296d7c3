/*
 * A pet starts in PetFlyState, which loops the idle animation and asks on every update whether an
 * attack can begin. PetAttackState returns here when its time is up.
 */
namespace Pet;

public abstract class PetState : AgentState<PetAgent>;

/// <summary>The states of a pet, which always begins in the air.</summary>
public sealed class PetAgentStates(params IEnumerable<IState> states) : AgentStates(states)
{
    public override void OnSpawned(Vector2 startForce) => Begin(GetState(StateDefine.Fly));
}

public sealed class PetFlyState : PetState
{
    public override int StateId => StateDefine.Fly;

    public override void Enter(HitLevel hitLevel) => Agent.PlayAnim(AnimName.Idle, isLoop: true, 0);

    public override void OnUpdate() => States.IsAttackStateAvailable(enterIfAvailable: true);
}
