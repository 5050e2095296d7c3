namespace VelBase.Pools;

/// <summary>
/// Keeps objects that battles need all the time, such as fighters and bullets, for the next use. An object belongs to the pool of its name, which is
/// the key of its template in <see cref="Templates"/>.
/// </summary>
public static class PoolUtil
{
    /// <summary>Returns an object from its pool, or a new one, still switched off: place it, then switch it on. Null if it has no template.</summary>
    public static SceneObject? Rent(string source) => SingleBehaviour.Of<PoolService>().Rent(source);

    /// <summary>Switches the object off and keeps it for the next use. Returning it twice is harmless.</summary>
    public static void ReturnGO(SceneObject instance) => SingleBehaviour.Of<PoolService>().DeSpawn(instance);

    /// <summary>Returns all objects in use to their pools, except those that were given another parent.</summary>
    public static void ReturnAll() => SingleBehaviour.Of<PoolService>().DeSpawnAll();
}
