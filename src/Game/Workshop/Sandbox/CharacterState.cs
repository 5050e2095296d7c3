/*
 * Defines what a character does while it idles, runs, is frozen or dies. CharacterStateController
 * drives the states: in a physics step it calls CheckExitTransition on the current one, offers the
 * change to the queued ones through CheckEnterTransition, and on a change calls ExitBehaviour on
 * the old and EnterBehaviour on the new, before UpdateBehaviour. The states read their orders from
 * the controller's characterActions and act on body and figure through the bridge, so
 * SetCharacterBridge has to come first.
 */
namespace Sandbox;

/// <summary>One state of a character, such as running. It is updated in the physics steps.</summary>
public abstract class CharacterState : SceneComponent
{
    protected CharacterBridge characterBridge { get; private set; } = null!;
    protected CharacterStateController Controller => characterBridge.CharacterStateController;
    protected CharacterSkeletonBridge Skeleton => characterBridge.CharacterSkeletonBridge;

    public abstract CharacterStateType CharacterStateType { get; }

    /// <summary>Whether the character may change its state. It can freeze or die at any time.</summary>
    protected virtual bool IsOver => true;

    public virtual void SetCharacterBridge(CharacterBridge bridge) => characterBridge = bridge;

    public virtual void EnterBehaviour(float seconds, CharacterState? fromState) { }

    /// <summary>Stops the character, unless it is in the air.</summary>
    public virtual void UpdateBehaviour(float seconds)
    {
        if (characterBridge.IsGrounded) Move(0);
    }

    public virtual void ExitBehaviour(float seconds, CharacterState toState) { }

    protected void Move(float speed) => characterBridge.Rig2D.Velocity = characterBridge.Rig2D.Velocity with { X = speed };

    /// <summary>Queues the states that the character's actions ask for.</summary>
    public virtual void CheckExitTransition()
    {
        var actions = Controller.characterActions;
        // Freeze is queued alone, so nothing else can win. Once frozen, the state refuses to enter
        // itself and the character stays there until the value is false.
        if (actions.freeze.value) Controller.EnqueueTransition(CharacterStateType.Freeze);
        else if (IsOver)
        {
            // The order is the priority: attack is tried first, then running or idling.
            if (actions.attack.value) Controller.EnqueueTransition(CharacterStateType.Attack);
            // A character without a running state, such as a pet, gets false here and falls back
            // to idling.
            if (!actions.movement.Detected || !Controller.EnqueueTransition(CharacterStateType.Run))
                Controller.EnqueueTransition(CharacterStateType.Idle);
        }
    }

    /// <summary>
    /// Refusing itself keeps a state that is queued again in every step from restarting its
    /// animation.
    /// </summary>
    public virtual bool CheckEnterTransition(CharacterState fromState) => fromState != this;
}

public sealed class IdleState : CharacterState
{
    public override CharacterStateType CharacterStateType => CharacterStateType.Idle;

    public override void EnterBehaviour(float seconds, CharacterState? fromState) => Skeleton.PlayIdle();
}

/// <summary>Holds the character in place, even in the air.</summary>
public sealed class FreezeState : CharacterState
{
    public override CharacterStateType CharacterStateType => CharacterStateType.Freeze;

    public override void EnterBehaviour(float seconds, CharacterState? fromState)
    {
        characterBridge.SaveVelocity();
        characterBridge.SetAnimSpeed(0);
    }

    public override void ExitBehaviour(float seconds, CharacterState toState)
    {
        // This runs before the next state's EnterBehaviour, so an attack can still set its own
        // animation speed afterwards.
        characterBridge.SetAnimSpeed(1);
        characterBridge.RevertVelocity(autoState: false);
    }
}

/// <summary>Replaces the character with a figure that falls or sits down.</summary>
public sealed class DieState : CharacterState
{
    public override CharacterStateType CharacterStateType => CharacterStateType.Die;

    public override void EnterBehaviour(float seconds, CharacterState? fromState)
    {
        var look = characterBridge.SkeletonAnim;
        if (characterBridge.CharacterType == CharacterType.Player)
        {
            look.Leave(GameplayConstant.HeroDead(characterBridge.HeroId))?.Get<CocoaBreak>()?.Begin(isHit: true);
            // The hero is only switched off, whereas an enemy is despawned.
            characterBridge.SetActive(false);
            return;
        }
        look.Leave(GameplayConstant.EnemyDead(characterBridge.EnemyType))?.Get<DeadBody>()?.Fall();
        characterBridge.DeSpawnCharacter();
    }

    /// <summary>
    /// Queues nothing, not even a freeze, so a physics step can't end death. Spawning does, by
    /// clearing the state and forcing idle.
    /// </summary>
    public override void CheckExitTransition() { }
}

public class MovingState : CharacterState
{
    public override CharacterStateType CharacterStateType => CharacterStateType.Run;

    public override void EnterBehaviour(float seconds, CharacterState? fromState) => Skeleton.PlayRun();

    /// <summary>
    /// Also steers in the air, unlike the base method. The direction is -1, 0 or 1, so -1 at a
    /// speed of 3 gives a velocity of -3.
    /// </summary>
    public override void UpdateBehaviour(float seconds) => Move(Controller.characterActions.movement.value.X * Controller.MoveSpeed);

    /// <summary>
    /// The base UpdateBehaviour stops only a grounded character, so without this one in the air
    /// would drift on.
    /// </summary>
    public override void ExitBehaviour(float seconds, CharacterState toState) => Move(0);
}

/// <summary>Publishes when the hero runs, since the pet then doesn't attack.</summary>
public sealed class PlayerRunState : MovingState
{
    public override void EnterBehaviour(float seconds, CharacterState? fromState)
    {
        base.EnterBehaviour(seconds, fromState);
        this.Pub(MessageId.player_move, true);
    }

    public override void ExitBehaviour(float seconds, CharacterState toState)
    {
        // Forced death calls this too, so the pet also hears of the stop when the hero dies
        // running.
        base.ExitBehaviour(seconds, toState);
        this.Pub(MessageId.player_move, false);
    }
}
