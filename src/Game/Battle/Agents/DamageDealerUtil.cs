namespace Battle;

/// <summary>Hits each fighter in an area once.</summary>
public static class DamageDealerUtil
{
    const int MostHits = 30;

    static readonly Collider[] s_dmgCols = new Collider[MostHits];

    /// <returns>Number of fighters found.</returns>
    public static int DamageInCircle(in DamageTransfer transfer, Vector2 center, float radius, int layerMask) =>
        Deal(transfer, Physics.OverlapCircle(center, radius, layerMask, s_dmgCols));

    public static int DamageInArea(in DamageTransfer transfer, Vector2 cornerA, Vector2 cornerB, int layerMask) =>
        Deal(transfer, Physics.OverlapBox((cornerA + cornerB) / 2, Vector2.Abs(cornerA - cornerB), layerMask, s_dmgCols));

    static int Deal(in DamageTransfer transfer, int count)
    {
        // Copies the ids first, since a hit may cause another one, which uses the same buffer.
        Span<int> ids = stackalloc int[MostHits];
        for (int i = 0; i < count; i++) ids[i] = s_dmgCols[i].InstanceId;
        for (int i = 0; i < count; i++) ManagerModeBase.Instance?.OnAgentTakeDamage(ids[i], transfer);
        return count;
    }
}
