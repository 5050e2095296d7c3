/*
 * Begin stores the damage and forgets earlier hits, so one instance can serve flight after flight;
 * DamageAround then reports only enemies whose id is new to the set.
 */
namespace Battle;

/// <summary>A moving hit, which damages each enemy near it once.</summary>
sealed class PassingHit(float radius = 0.75f)
{
    /// <summary>
    /// Shared by all instances, so its contents count only within one DamageAround call.
    /// </summary>
    static readonly Collider[] s_found = new Collider[20];

    readonly HashSet<int> _damagedAgents = [];
    DamageTransfer _transfer;

    public void Begin(in DamageTransfer transfer)
    {
        _transfer = transfer;
        _damagedAgents.Clear();
    }

    public void DamageAround(Vector2 position)
    {
        int count = Physics.OverlapCircle(position, radius, LayerConstant.MobLayer, s_found);
        for (int i = 0; i < count; i++)
            if (_damagedAgents.Add(s_found[i].InstanceId)) ManagerModeBase.Instance?.OnAgentTakeDamage(s_found[i].InstanceId, _transfer);
    }
}
