namespace Skills;

/// <summary>A vertical band that sweeps once from the left wall to the right one, and hits each enemy once.</summary>
public sealed class Sweep
{
    const float BeforeWall = 5, BehindWall = 15;
    static readonly Vector2 s_band = new(2, 20);
    static readonly Collider[] s_found = new Collider[10];

    readonly HashSet<int> _hit = [];
    DamageTransfer _damageTransfer;

    /// <summary>Logical position of the band.</summary>
    public Vector2 Place { get; private set; }
    /// <summary>Called with each enemy before the hit.</summary>
    public Action<IAgent>? Reached { get; init; }

    public void Begin(in DamageTransfer hit)
    {
        _hit.Clear();
        (_damageTransfer, Place) = (hit, After(0));
    }

    /// <summary>Position of the band once it has moved the given distance.</summary>
    public static Vector2 After(float way) => new(way - BeforeWall - ManagerModeBase.WallBound, 0);

    /// <returns>False once the band has left the field.</returns>
    public bool Move(float way)
    {
        var place = Place;
        Place += new Vector2(way, 0);
        if (place.X > ManagerModeBase.WallBound + BehindWall) return false;
        int count = Physics.OverlapBox(place, s_band, LayerConstant.MobLayer, s_found);
        for (int i = 0; i < count; i++)
        {
            int id = s_found[i].InstanceId;
            if (!_hit.Add(id) || ManagerModeBase.Instance is not { } battle) continue;
            if (battle.GetEnemyById(id) is { } enemy) Reached?.Invoke(enemy);
            battle.OnAgentTakeDamage(id, _damageTransfer);
        }
        return true;
    }
}
