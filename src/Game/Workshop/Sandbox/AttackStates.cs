/*
 * Runs attacks as character states: the base class handles timing, and each subclass decides what
 * a strike does. CheckEnterTransition lets an attack begin, EnterBehaviour starts the animation,
 * and the skeleton's AttackEvent triggers the strike in the middle of it. ExitBehaviour then sets
 * the time before which no new attack may start. Ranged states strike through FireBullet, while
 * the melee state reports its damage directly.
 */
namespace Sandbox;

/// <summary>Plays one attack, which strikes or shoots once.</summary>
public abstract class AttackState : CharacterState
{
    /// <summary>
    /// Game time, zero at first, so the first attack need not wait.
    /// </summary>
    double _canStartAt;
    /// <summary>Seconds until the attack's animation ends.</summary>
    float _secondsLeft;
    bool _hasStruck;

    public override CharacterStateType CharacterStateType => CharacterStateType.Attack;
    protected override bool IsOver => _secondsLeft <= 0;

    protected virtual float TimeScale => 1;
    /// <summary>Seconds from the end of one attack to the next.</summary>
    protected virtual float WaitBetweenAttack => 1 / characterBridge.AgentStats.GetCurrentAttackSpeed();

    public override void SetCharacterBridge(CharacterBridge bridge)
    {
        base.SetCharacterBridge(bridge);
        Skeleton.AttackEvent += () =>
        {
            // The event may arrive while another state is current, or more than once in one
            // animation. Without an enemy _hasStruck stays false, so a later event of the same
            // animation can still strike.
            if (Controller.CurrentState != this || _hasStruck || bridge.AgentBehavior.Enemy is not { } enemy) return;
            _hasStruck = true;
            Attack(enemy);
        };
    }

    /// <summary>
    /// The check for an enemy is also what allows EnterBehaviour to use Enemy without a test.
    /// </summary>
    public override bool CheckEnterTransition(CharacterState fromState) =>
        characterBridge.AgentBehavior.Enemy != null && Loop.GameTime >= _canStartAt;

    public override void EnterBehaviour(float seconds, CharacterState? fromState)
    {
        _hasStruck = false;
        characterBridge.SetDirection(characterBridge.AgentBehavior.Enemy!.Position.X < characterBridge.Position.X ? -1 : 1);
        _secondsLeft = Skeleton.PlayAttack(TimeScale);
    }

    public override void UpdateBehaviour(float seconds)
    {
        base.UpdateBehaviour(seconds);
        _secondsLeft -= seconds;
    }

    /// <summary>
    /// The wait counts from leaving the state, however it was left. With an attack speed of 2, an
    /// exit at 10.0 allows the next attack at 10.5.
    /// </summary>
    public override void ExitBehaviour(float seconds, CharacterState toState) => _canStartAt = Loop.GameTime + WaitBetweenAttack;

    protected abstract void Attack(IAgent enemy);

    protected DamageTransfer Damage(IAgent enemy) =>
        new(characterBridge.AgentStats.GetCurrentAttack(), isCritical: false, characterBridge, specificTarget: enemy);

    /// <param name="place">Offset from the feet at which the bullet starts, for a character that looks to the right.</param>
    protected void FireBullet(string key, IAgent enemy, in DamageTransfer transfer, Vector2 place)
    {
        // If the pool yields no bullet, the shot is dropped and no damage is announced.
        if (PoolUtil.Rent(key)?.Get<Bullet>() is not { } bullet) return;
        var look = characterBridge.SkeletonAnim;
        // Facing mirrors only the horizontal offset, so the height stays the same on both sides.
        bullet.SpawnAt(characterBridge.Position + place * new Vector2(look.Facing, 1), look.Ahead(place));
        // Announced before the launch, ahead of the hit itself. EnemySearch passes over enemies
        // that are predicted dead.
        enemy.AgentDamages?.OnDamageComingPredict(transfer);
        bullet.Launch(enemy, transfer, rotateToTarget: true);
    }
}

/// <summary>The hero shoots one to three bullets at once, as often as the attack speed allows.</summary>
public sealed class PlayerAttackState(string bulletAttack1) : AttackState
{
    const float DELTA_X = 0.75f, DELTA_Y_DOUBLE_SHOOT = 0.5f, DELTA_Y_TRIPLE_SHOOT = 0.75f;
    static readonly Vector2 s_shootPos = new(0.7f, 1.1f);
    /// <summary>
    /// Indexed by the number of bullets minus one, so that number must be 1 to 3. Offsets are added
    /// to s_shootPos: two bullets start at -0.05, 1.6 and 0.7, 0.6.
    /// </summary>
    static readonly Vector2[][] s_formations =
    [
        [Vector2.Zero],
        [new(-DELTA_X, DELTA_Y_DOUBLE_SHOOT), new(0, -DELTA_Y_DOUBLE_SHOOT)],
        [Vector2.Zero, new(-DELTA_X, DELTA_Y_TRIPLE_SHOOT), new(-2 * DELTA_X, -DELTA_Y_TRIPLE_SHOOT)],
    ];

    protected override float TimeScale => characterBridge.AgentStats.GetCurrentAttackSpeed();
    /// <summary>
    /// The attack speed already shortens the animation through TimeScale, so a pause on top would
    /// count it twice.
    /// </summary>
    protected override float WaitBetweenAttack => 0;

    protected override void Attack(IAgent enemy)
    {
        // One transfer serves the whole volley, and each bullet carries it undivided.
        var transfer = HAttackState.DamageOf(characterBridge);
        transfer.specificTarget = enemy;
        transfer.OnDealDamageAction += _ => AudioUtil.PlaySfx("hit_enemy", isRandomPitch: true);
        foreach (var place in s_formations[characterBridge.AgentStats.GetMultiShoot() - 1])
            FireBullet(bulletAttack1, enemy, transfer, s_shootPos + place);
    }
}

public sealed class PetRangeAttackState(string bulletLinear) : AttackState
{
    static readonly Vector2 s_mouth = new(0.5f, 0.2f);

    protected override void Attack(IAgent enemy)
    {
        // Damage and critical flag come from the same call and have to travel together in the
        // transfer.
        var damage = characterBridge.AgentStats.GetAttackCalculated(out bool isCritical);
        FireBullet(bulletLinear, enemy, new DamageTransfer(damage, isCritical, characterBridge, specificTarget: enemy), s_mouth);
        AudioUtil.PlaySfx("pet_shot", isRandomPitch: true);
    }
}

public sealed class EnemyMeleeAttackState : AttackState
{
    /// <summary>
    /// Strikes at the moment of the animation's event, with no bullet in between. Without a running
    /// mode nothing happens.
    /// </summary>
    protected override void Attack(IAgent enemy) => ManagerModeBase.Instance?.OnAgentTakeDamage(enemy.InstanceId, Damage(enemy));
}

public sealed class EnemyRangeAttackState(string bullet) : AttackState
{
    static readonly Vector2 s_shootPosition = new(0.4f, 0.9f);

    protected override void Attack(IAgent enemy) => FireBullet(bullet, enemy, Damage(enemy), s_shootPosition);
}
