namespace Sandbox;

/// <summary>Only shows the hits: this enemy gains levels instead of dying.</summary>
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
