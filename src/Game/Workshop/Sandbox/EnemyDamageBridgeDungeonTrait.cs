namespace Sandbox;

/// <summary>
/// Shows the hits, but takes no health. The enemy's behaviour counts the damage, and raises the enemy's level instead of letting it die.
/// </summary>
public sealed class EnemyDamageBridgeDungeonTrait : EAgentDamages
{
    public override void OnDamageComingPredict(in DamageTransfer transfer) { }

    protected override void ProcessTakeDamage(in DamageTransfer transfer)
    {
        if (!transfer.damageStat.IsGreaterThanZero()) return;
        Agent.SkeletonAnim.ShowHit(transfer);
        GamePlayHelper.ShowHpTextInGame(Agent, transfer.damageStat, transfer.isCritical);
    }
}
