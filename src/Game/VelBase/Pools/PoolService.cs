/*
 * Keeps a queue of idle objects for each name. DeSpawn switches an object off and files it under
 * its name; Rent hands it out again, or makes one from the template of that key. The set of idle
 * objects mirrors the queues, so an object returned twice is queued once.
 */
namespace VelBase.Pools;

/// <summary>Holds the objects of all pools; see <see cref="PoolUtil"/>.</summary>
public sealed class PoolService : SceneComponent, IFindable
{
    readonly Dictionary<string, Queue<SceneObject>> _pools = [];
    readonly HashSet<SceneObject> _idle = [];

    public SceneObject? Rent(string key)
    {
        if (_pools.TryGetValue(key, out var pool))
        {
            while (pool.TryDequeue(out var kept))
            {
                _idle.Remove(kept);
                // Objects destroyed while they waited are dropped here, and the search goes on.
                if (kept.IsAlive()) return kept;
            }
        }
        if (Templates.Make(key) is not { } made) return null;
        made.Active = false;
        made.SetParent(Object);
        return made;
    }

    public int CountIdle(string key) => _pools.TryGetValue(key, out var pool) ? pool.Count : 0;

    public void DeSpawn(SceneObject instance)
    {
        if (!instance.IsAlive() || !_idle.Add(instance)) return;
        instance.Active = false;
        instance.SetParent(Object);
        if (!_pools.TryGetValue(instance.Name, out var pool)) _pools[instance.Name] = pool = [];
        pool.Enqueue(instance);
    }

    public void DeSpawnAll()
    {
        foreach (var rented in Object.Children.Where(child => child.Active).ToList()) DeSpawn(rented);
    }
}
